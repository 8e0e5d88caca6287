using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Duels;

/// <summary>The row of a duel with a friend: an entry's row that names her, and invites the challenger to see the two looks.</summary>
public sealed class CompetitionPlayerChallengeNotificationTracker : CompetitionNotificationTracker
{
    private Label competingAgainstText = null!;
    private Node checkCompetitionEntryImage = null!;
    private CompetitionEntrySaveData? entryData;

    public static new Node Build()
    {
        var row = new CompetitionPlayerChallengeNotificationTracker();
        var opponent = Kit.Text("", Theme.SmallStrong, Theme.DeepLilac).AlignedLeft().AtMostLines(3).Bind(out row.competingAgainstText);
        var invitation = NotificationIndicator.Build().CenteredOn(Anchor.BottomRight, -44, 52).As(out row.checkCompetitionEntryImage);
        return Build(row, opponent).Holding(invitation);
    }

    public override void Setup(CompetitionObject competition, CompetitionEntrySaveData entry, CityObject? city)
    {
        entryData = entry;
        base.Setup(competition, entry, city);
        SetupName();
    }

    // The row of a saved duel is there before the friends are.
    protected override void OnWake()
    {
        base.OnWake();
        this.ListenUntilDestroyed(EventManager.OnConfirmedFriendStatusChanged, (_, _) => SetupName());
        this.ListenUntilDestroyed(EventManager.OnBarebonesPlayerProfileUpdated, _ => SetupName());
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        checkCompetitionEntryImage.Active = entryData is { inProgressShown: false, status: CompetitionCompletionStatus.Entered };
    }

    private void SetupName() =>
        competingAgainstText.Text = $"Competing against {FriendNames.Of(entryData?.competitorUIDS.FirstOrDefault() ?? "", "a player")}";
}

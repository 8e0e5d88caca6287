using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Duels;

/// <summary>The challenges that the player has received, by competition. It follows them while it is open.</summary>
public sealed class CompetitionPlayerChallengesPopup : Popup
{
    private readonly Dictionary<CompetitionObject, CompetitionPlayerChallengeTab> competitionChallengeTabs = [];
    private Node content = null!;
    private Node emptyPlaceholder = null!;
    private Label sentText = null!;

    public static Node Build()
    {
        var popup = new CompetitionPlayerChallengesPopup();
        var empty = Kit.EmptyList(
            Icons.Duel,
            "No challenges waiting",
            "To challenge a friend, tap <b>Duel</b> in your city.");
        var sent = Kit.Text("", Theme.SmallStrong, Theme.DeepLilac).AtMostLines(4).Bind(out popup.sentText);
        return DuelSheet.Build(popup, "Challenges", sent, out popup.content, empty.As(out popup.emptyPlaceholder));
    }

    /// <summary>Opens it in place of all other popups, unless it is open.</summary>
    public static void Open()
    {
        if (!BaseScene.Shows<CompetitionPlayerChallengesPopup>())
        {
            BaseScene.Instance?.CloseAllPopups();
            BaseScene.Instance?.OpenPopup<Popup>(PopupNames.COMPETITION_PLAYER_CHALLENGES_POPUP_NAME, closeOnBackgroundClick: false);
        }
    }

    protected override void OnWake()
    {
        Notifications.Instance?.Hide();
        CompetitionPlayerChallenges.GetCachedReceivedCompetitionPlayerChallenges().ForEach(challenge => Show(challenge, added: true));
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnCompetitionPlayerChallengeStatusChanged, Show);
        this.Listen(EventManager.OnCachedChallengeDataStateChanged, (_, _) => ShowSent());
        ShowSent();
    }

    private static bool IsPlayerBusyWith(CompetitionObject competition) => competition == CompetitionObject.Current
        && SceneNames.IsCurrentScene(
            SceneNames.DRESSUP_SCENE_NAME,
            SceneNames.COMPETITIONENTER_SCENE_NAME,
            SceneNames.COMPETITIONCOMPLETED_FRIENDS_SCENE_NAME,
            SceneNames.COMPETITIONCOMPLETED_RANDOMS_SCENE_NAME);

    private void ShowSent()
    {
        var sent = CompetitionPlayerChallenges.DescribeSent();
        (sentText.Node.Active, sentText.Text) = (sent is not "", $"Waiting for an answer: {sent}");
    }

    private void Show(CompetitionPlayerChallenge challenge, bool added)
    {
        if (challenge.Competition is not { } competition || IsPlayerBusyWith(competition))
        {
            return;
        }

        if (!competitionChallengeTabs.TryGetValue(competition, out var tab))
        {
            content.Holding(CompetitionPlayerChallengeTab.Build(out tab, competition));
            competitionChallengeTabs.Add(competition, tab);
        }

        tab.Show(challenge, added);
        emptyPlaceholder.Active = !competitionChallengeTabs.Values.Any(each => each.Node.Active);
    }
}

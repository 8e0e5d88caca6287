using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>The card of one competition: what it asks, costs and pays, and the way in.</summary>
public sealed partial class CompetitionInfoPopup : Popup
{
    private SetCompetitionData competitionData = null!;
    private Label competitionDurationText = null!;
    private Label competitionEntranceFeeText = null!;
    private Label remarkText = null!;
    private Label wayThereText = null!;
    private Node rewardedItemGroup = null!;
    private Action? onCompetitionEnterStarted;
    private (long Duration, bool Doubled, CompetitionReward? Offer, int MissingCherries, string WayThere) terms;

    public CompetitionObject? Competition { get; private set; }

    /// <summary>Set when the card leads to a duel with a friend.</summary>
    public IFriendEntry? FriendDuel { get; set; }

    public void Setup(CompetitionObject competition, Action? onCompetitionEnterStarted = null)
    {
        (Competition, this.onCompetitionEnterStarted) = (competition, onCompetitionEnterStarted);
        competitionData.SetData(competition);
        terms = TermsOf(competition);
        competitionDurationText.Text = TimeFormatter.FormatMilliseconds(terms.Duration);
        competitionEntranceFeeText.Text = competition.CherryFeeOf(FriendDuel).ToString(CultureInfo.InvariantCulture);
        remarkText.Text = competition.IsFaked
            ? "Your first entry wins extra coins!"
            : $"{RewardType.Cherries.Counted(terms.MissingCherries).ToLowerInvariant()} short. Vote to earn them.";
        remarkText.Node.Active = competition.IsFaked || terms.MissingCherries > 0;
        wayThereText.Text = terms.WayThere;

        rewardedItemGroup.DestroyChildren();
        foreach (var reward in competition.RewardsOf(FriendDuel is not null).OrderBy(reward => reward.TargetStars))
        {
            AddRewardSlot(terms.Doubled ? reward.Doubled() : reward);
        }
    }

    public void InvokeActionOnEnterCompetitionButtonClick()
    {
        if (Competition is not null)
        {
            Competition.BeginEnteringCompetition(FriendDuel);
            onCompetitionEnterStarted?.Invoke();
        }
    }

    /// <summary>A buff or a special offer may run out, cherries may come in, and a plane may land, while the card is open.</summary>
    protected override void OnFrame()
    {
        if (Competition is { } competition && terms != TermsOf(competition))
        {
            Setup(competition, onCompetitionEnterStarted);
        }
    }

    private static string WayThere(CompetitionObject competition) => CityObjectList.All.FindCityFromCompetition(competition) switch
    {
        { Locked: true } => "Unlock this city to enter",
        { } city when TutorialState.IsTutorialActive() && city.Index < TravelController.Destination?.Index =>
            $"You can fly back once you reach {TutorialState.FourthCityName}",
        _ => "Travel to this city to enter",
    };

    private (long Duration, bool Doubled, CompetitionReward? Offer, int MissingCherries, string WayThere) TermsOf(CompetitionObject competition) => (
        competition.DurationWithBuffOf(FriendDuel is not null),
        PlayerBuffsSystem.BuffActive(BuffType.DoubleCompetitionRewards),
        competition.TemporaryReward,
        Math.Max(0, competition.CherryFeeOf(FriendDuel) - CherriesSystem.Wallet.Balance),
        WayThere(competition));

    private void AddRewardSlot(CompetitionReward reward)
    {
        rewardedItemGroup.Holding(BuildSlot(reward, out var slot));
        slot.Show(reward.RewardedObject ?? reward);
        slot.SetNeededStars(reward.ShownStars);
    }
}

using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>The card of one competition: what it asks, costs and pays, and the way in.</summary>
public sealed class CompetitionInfoPopup : Popup
{
    private const float Width = 968;

    private SetCompetitionData competitionData = null!;
    private Label competitionDurationText = null!;
    private Label competitionEntranceFeeText = null!;
    private Label remarkText = null!;
    private Label wayThereText = null!;
    private Node rewardedItemGroup = null!;
    private Action? onCompetitionEnterStarted;
    private (long Duration, bool Doubled, string Offer, int MissingCherries, string WayThere) terms;

    public CompetitionObject? Competition { get; private set; }

    /// <summary>Set when the card leads to a duel with a friend.</summary>
    public IFriendEntry? FriendDuel { get; set; }

    /// <summary>The card as a dialog of its own.</summary>
    public static Node BuildStandAlone()
    {
        var card = new CompetitionInfoPopup();
        return Kit.Overlay(card, BuildColumn(card, canEnter: true, card.Close).AsPaperPanel(Width));
    }

    /// <summary>The card as a panel of the map.</summary>
    /// <param name="canEnter">False for a city where the player is not: the card then says how she gets there.</param>
    public static Node Build(out CompetitionInfoPopup card, bool canEnter, Action onClose)
    {
        card = new CompetitionInfoPopup();
        return BuildColumn(card, canEnter, onClose).AsMapPanel(Width).With(card);
    }

    public void Setup(CompetitionObject competition, Action? onCompetitionEnterStarted = null)
    {
        (Competition, this.onCompetitionEnterStarted) = (competition, onCompetitionEnterStarted);
        competitionData.SetData(competition);
        terms = TermsOf(competition);
        competitionDurationText.Text = TimeFormatter.FormatMilliseconds(terms.Duration);
        competitionEntranceFeeText.Text = competition.CherryFeeOf(FriendDuel).ToString(CultureInfo.InvariantCulture);
        var remark = competition switch
        {
            _ when terms.MissingCherries > 0 =>
                $"{RewardType.Cherries.Counted(terms.MissingCherries).ToLowerInvariant()} short. Vote to earn them.\n",
            { IsFaked: true } when FriendDuel is null => "Your first entry is free!\n",
            _ when competition.HasWonIn([], withFriend: FriendDuel is not null) => "New garments or shoes win full prizes again.\n",
            _ => "",
        };
        var ifInTime = terms.Doubled ? ", double if answered in time" : "";
        var duel = FriendDuel is { FriendName: var friend }
            ? $"Duel with {friend}, who enters for free.\nPrizes go to the winner{ifInTime}.\n"
            : "";
        remarkText.Text = $"{duel}{terms.Offer}{remark}Judges love: {competition.JuryTaste}";
        wayThereText.Text = terms.WayThere;

        rewardedItemGroup.DestroyChildren();
        foreach (var reward in competition.RewardsOf(FriendDuel is not null).OrderBy(reward => reward.TargetStars))
        {
            rewardedItemGroup.Holding(BuildRewardSlot(competition, terms.Doubled ? reward.Doubled() : reward));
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

    /// <summary>A slot with words is wider.</summary>
    internal static Node BuildRewardSlot(CompetitionObject competition, CompetitionReward reward)
    {
        var isOffer = reward == competition.TemporaryReward;
        var node = RewardedItem.BuildSmall(out var slot).Sized(isOffer || reward.Type == RewardType.City ? 207 : 171, 184);
        slot.Show(reward.RewardedObject ?? reward);
        slot.SetNeededStars(reward.ShownStars);
        if (isOffer)
        {
            slot.SetTextWithColor("Special offer", Theme.DeepRose);
        }

        return node;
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

    private static Node BuildColumn(CompetitionInfoPopup card, bool canEnter, Action onClose)
    {
        var banner = Kit.Layers(
            Kit.Art(null, Fit.Cover, Theme.CardRadius).Fill().Bind(out Image picture),
            Kit.Row(16,
                    Fact(Kit.Amount(Icons.Clock).Tinted(Theme.DeepLilac).Bind(out card.competitionDurationText)),
                    Fact(Kit.Amount(Icons.Cherry).Bind(out card.competitionEntranceFeeText)))
                .FitContent()
                .At(Anchor.TopLeft, 16, -16),
            Kit.CloseButton(onClose).At(Anchor.TopRight, -16, -16));
        picture.Focus = new Vector2(0.5f, 0.25f);
        var wayThere = Kit.Amount(Icons.Plane, color: Theme.DeepLilac).Tinted(Theme.DeepLilac).Sized(height: 72).Bind(out card.wayThereText);
        var action = canEnter
            ? Kit.MainButton("Dress up", card.InvokeActionOnEnterCompetitionButtonClick, Icons.Hanger)
            : wayThere;
        return Kit.Column(16,
                banner.Sized(height: canEnter ? 416 : 336), // The travel panel lies beneath another city's card.
                Kit.Heading().OneLine().Bind(out Label name),
                Kit.Text("", Theme.Small, Theme.SoftInk).Bind(out Label description),
                Kit.Row(0).Padded(Insets.Symmetric(0, 16)).As(out card.rewardedItemGroup),
                Kit.Text("", Theme.SmallStrong, Theme.DeepRose).Bind(out card.remarkText),
                action)
            .Named("CompetitionCard")
            .With(
                new SetCompetitionData(name, description, picture) { InitializeWithCurrentCompetition = false },
                out card.competitionData);
    }

    private static Node Fact(Node amount) => amount.Padded(Insets.Symmetric(20, 8)).Filled(Theme.White, Box.Round);

    private (long Duration, bool Doubled, string Offer, int MissingCherries, string WayThere) TermsOf(CompetitionObject competition) => (
        competition.DurationWithBuffOf(FriendDuel is not null),
        PlayerBuffsSystem.BuffActive(BuffType.DoubleCompetitionRewards),
        SpecialOffers.TermsOf(competition),
        Math.Max(0, competition.CherryFeeOf(FriendDuel) - CherriesSystem.Wallet.Balance),
        WayThere(competition));
}

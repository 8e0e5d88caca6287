/*
 * Shows the stars, verdict, rewards and advice of a finished duel, then hands the result on. The
 * opener first calls the setters and sets ActionOnClick; SetReward also notes which slots were
 * earned. Star filling and slot highlighting are two separate timers that agree only because they
 * get the same delay and seconds per star. The button collects the earned currencies, and after a
 * short delay runs the action and loads the map.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Competition;

/// <summary>Closes a result: under each star is the reward that it wins, which lights up as the star fills.</summary>
public sealed partial class CompetitionCompletedSuccessPopup : Popup
{
    private const float CloseDelay = 0.5f;
    private const float HighlightSeconds = 0.15f;
    private const float UnreachedOpacity = 0.5f;

    /// <summary>
    /// Indexed by full stars, so it needs one entry for each score from 0 to 5.
    /// </summary>
    private static readonly string[] Verdicts =
        ["Not this time", "A brave start!", "Nice look!", "Great look!", "Gorgeous!", "Flawless!"];

    /// <summary>
    /// The slot at index 0 belongs to the first star. Build fills the array.
    /// </summary>
    private readonly RewardedItem[] slots = new RewardedItem[CompetitionStars.MaxStars];
    /// <summary>
    /// Filled by SetReward, and read when the button is clicked.
    /// </summary>
    private readonly HashSet<RewardedItem> earnedSlots = [];
    private Node trophy = null!;
    private Label titleText = null!;
    private Node reason = null!;
    private Node advice = null!;
    private Label reasonText = null!;
    private Label betterThanText = null!;
    private Label buttonText = null!;
    private CompetitionStars stars = null!;
    private bool buttonClicked;

    /// <summary>Takes the result, just before the popup returns to the map.</summary>
    public Action? ActionOnClick { get; set; }

    public static bool IsRewardShownToUser(RewardType rewardType) =>
        rewardType is RewardType.Coins or RewardType.Bucks or RewardType.Cherries or RewardType.ClothingItem or RewardType.City;

    public void SetStarsScore(float starScore, float starScorePrevious, float delay, float starFillUpDuration)
    {
        var score = CompetitionStars.CeilToFulls(starScore);
        titleText.Text = Verdicts[(int)score];
        trophy.Active = score > 2;
        // Linear, and as long as the number of stars: 3 stars at 0.7 seconds fill in 2.1, each at
        // the same pace. Highlight counts on that to light a slot as its star is full.
        stars.EaseType = Ease.Linear;
        stars.SetSeeThroughStars(starScorePrevious);
        Tween.Delay(Node, delay, () => stars.UpdateStarScore(
            score, score * starFillUpDuration, shouldSpawnStarParticles: true, shouldSpawnLevelUpParticles: true, shouldPlaySound: true));
    }

    /// <summary>The stars of a lost duel count, but they are no cause for a trophy.</summary>
    public void ShowDefeat() => (titleText.Text, trophy.Active) = (Verdicts[0], false);

    /// <param name="advised">The pieces that the reason names, shown so that she finds them in her wardrobe.</param>
    public void ShowReason(string text, params IReadOnlyList<ClothingObject> advised)
    {
        reasonText.Text = text;
        (reason.Active, advice.Active) = (text is not "", advised.Count > 0);
        // Clears earlier advice, so that a second call replaces the pieces instead of adding to
        // them.
        advice.DestroyChildren();
        advice.Holding(advised.Select(BuildAdvice));
    }

    public void SetReward(
        IReadOnlyCollection<CompetitionReward> received,
        IEnumerable<CompetitionReward> notReceived,
        float starScore,
        float delay,
        float duration)
    {
        // Received rewards go first, so that Find prefers the one she won when two share a star.
        var shown = received.Concat(notReceived)
            .Where(reward => IsRewardShownToUser(reward.Type) && (reward.Amount > 0 || !reward.Type.IsCurrency()))
            .ToList();
        foreach (var (index, slot) in slots.Index())
        {
            // Slots count from 0 and stars from 1. A star without a reward this time falls back to
            // a prize that she already owns.
            if (shown.Find(reward => reward.ShownStars == index + 1) is not { } reward)
            {
                ShowPrizeOwned(slot, index + 1);
                continue;
            }

            slot.Show(reward.RewardedObject ?? reward);
            if (received.Contains(reward))
            {
                earnedSlots.Add(slot);
            }
        }

        buttonText.Text = received.Count > 0 ? "Collect" : "Continue";
        Run(Highlight((int)CompetitionStars.CeilToFulls(starScore), delay, duration));
    }

    public void SetBetterThan(float betterThanRatio) => betterThanText.Text =
        Invariant($"<b>{Markup.Colored("BETTER THAN: ", Theme.White)}{BetterThanPercentage.ToPercent(betterThanRatio)}% of players</b>");

    public void NextButtonClicked()
    {
        // The popup stays for another half second after the click, and a second tap in that time
        // must not collect again.
        if (buttonClicked)
        {
            return;
        }

        buttonClicked = true;
        // Only currencies are collected from their slots; a garment just changes which sound
        // plays.
        var currencies = earnedSlots.Where(slot => slot.RewardType.IsCurrency()).ToList();
        currencies.ForEach(slot => slot.Collect());
        if (earnedSlots.Count > 0)
        {
            SoundManager.Instance.Play(currencies.Count > 0 ? Sound.Reward : Sound.CompetitionsRewardsCollect);
        }

        // The action runs before the scene changes, and is cleared so that it can't run twice.
        Tween.Delay(Node, CloseDelay, () =>
        {
            ActionOnClick?.Invoke();
            ActionOnClick = null;
            Transition.LoadScene(SceneNames.COMPETITIONMAP_SCENE_NAME);
        });
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        // SetStarsScore and ShowDefeat decide about the trophy, so they must have run by now. A
        // lost duel gets no fanfare.
        if (trophy.Active)
        {
            SoundManager.Instance.Play(Sound.PopupAward);
        }
    }

    /// <summary>What this star won her before, if there ever was anything.</summary>
    private static void ShowPrizeOwned(RewardedItem slot, int stars)
    {
        var rewards = CompetitionObject.Current?.AllRewards.Where(reward => reward.ShownStars == stars);
        // No current competition, or no owned prize at this star, gives null, and the slot is then
        // scaled to nothing.
        var prize = rewards?.Select(reward => reward.RewardedObject).FirstOrDefault(prize => prize?.IsOwned() == true);
        slot.Icon.Picture = prize?.Visual;
        slot.Node.Scale = prize is null ? Vector2.Zero : Vector2.One;
        slot.ShowCheckMark();
    }

    /// <summary>
    /// With 3 stars, a delay of 0.5 and 0.7 per star, slots light up at 1.2, 1.9 and 2.6 seconds,
    /// and then the rest fade to half. With 0 stars, all of them fade right after the delay.
    /// </summary>
    private IEnumerable<Wait> Highlight(int reached, float delay, float secondsPerStar)
    {
        yield return Wait.Seconds(delay);
        foreach (var slot in slots.Take(reached))
        {
            yield return Wait.Seconds(secondsPerStar);
            slot.StartHighlighting(HighlightSeconds);
        }

        foreach (var slot in slots.Skip(reached))
        {
            slot.Node.FadeTo(UnreachedOpacity, Theme.Quick);
        }
    }
}

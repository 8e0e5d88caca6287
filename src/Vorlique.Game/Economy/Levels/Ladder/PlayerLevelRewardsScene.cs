/*
 * Shows the ladder of level rewards and moves the view along it. On the first frame the bar starts
 * its climb, and the view either jumps to a reward in focus or follows the bar's tip. Each later
 * frame updates the claim button and stops the following when the player takes hold of the scroll
 * view. Claiming all grants the rewards that are ready at that moment.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>The ladder of levels with their rewards, climbed by the bar of the player's stars.</summary>
public sealed class PlayerLevelRewardsScene : Component
{
    /// <summary>How many levels below the bar's tip the view starts from.</summary>
    private const float LevelsBehind = 2;

    /// <summary>
    /// In rising order of level, so a search finds the lowest level that gives the reward.
    /// </summary>
    private readonly List<RewardedLevelItem> items = [];
    private LevelRewardsPopupLikesBar likesBar = null!;
    private ScrollView scroll = null!;
    private Node claimAll = null!;

    /// <summary>The item, tattoo pack or slot to jump to, if not to a reward that waits; set it just before loading the screen.</summary>
    public static IRewardable? FocusedRewardable { get; set; }

    public static Node Build()
    {
        var screen = new PlayerLevelRewardsScene();
        var bar = LevelRewardsPopupLikesBar.Build(out screen.likesBar);
        // Rows count as reached up to the level last celebrated, not the current one; levels
        // gained since are announced one by one as the bar climbs past them.
        var rows = PlayerLevelSystem.PlayerLevels.Reverse()
            .Select(level => RewardedLevel.Build(level, reached: level.LevelID <= screen.likesBar.PreviouslyReachedLevelID));
        var ladder = Kit.Column(0, [bar, .. rows, screen.likesBar.BuildScore()])
            .Padded(Insets.Symmetric(0, LevelRewardsPopupLikesBar.Padding));
        screen.items.AddRange(ladder.FindAll<RewardedLevelItem>().OrderBy(item => item.LevelID));

        var header = Kit.Column(4,
                Kit.Row(Kit.BackButton(screen.CloseButtonClicked), Kit.Title("Level Rewards").Flexible(), Kit.Space(Theme.TapSize)),
                Kit.Caption("Your best stars in each competition raise your level."))
            .Padded(Theme.Gap);
        var footer = Kit.Column(Kit.MainButton("Claim lasting rewards", screen.ClaimAll)).Padded(Theme.Gap).As(out screen.claimAll);
        var page = Kit.Column(0, header, Kit.Divider(), Kit.ScrollDown(ladder).Flexible().Bind(out screen.scroll), footer)
            .Fill(StandardScene.BarInsets);
        return StandardScene.BuildTitled(Kit.Backdrop(), page.With(screen));
    }

    /// <summary>
    /// Ignores taps while a transition runs, so a double tap does not load the scene twice.
    /// </summary>
    public void CloseButtonClicked()
    {
        if (!Transition.IsBusy)
        {
            Transition.LoadScene(SceneNames.WayBack);
        }
    }

    /// <summary>
    /// The bar sets off from where it stands, so new likes during a climb continue it and do not
    /// restart it from the bottom.
    /// </summary>
    protected override void OnEnable() =>
        this.Listen(EventManager.OnPlayerLevelGatheredLikesChanged, _ => Tween.Delay(Node, 0.1f, likesBar.Setup));

    protected override void OnFirstFrame()
    {
        likesBar.Setup();
        // A timed reward is not jumped to: only a waiting one with a duration of 0 counts.
        var waiting = PlayerLevelSystem.WaitingReward is { LevelReward.Duration: 0 } lasting ? lasting : null;
        // A requested focus wins over a waiting reward. If no item gives it, the waiting one is
        // not tried and the view follows the bar.
        if ((FocusedRewardable ?? waiting) is { } focus && items.Find(item => item.Gives(focus)) is { } focused)
        {
            scroll.Offset = OffsetCentring(focused.LevelID);
            focused.StartPulsing();
            return;
        }

        // Places the view at once, two levels below the tip, for the time before the climb starts.
        // The gap then shrinks to 0 with the bar's own delay, duration and easing, so view and tip
        // arrive together.
        FollowBar(LevelsBehind);
        Tween.Value(scroll.Node, LevelsBehind, 0, LevelRewardsPopupLikesBar.ClimbTime, FollowBar)
            .After(LevelRewardsPopupLikesBar.ClimbStart)
            .Eased(Ease.InOutSine);
    }

    protected override void OnFrame()
    {
        claimAll.Active = items.Exists(item => item.IsReady);
        if (scroll.IsInHand)
        {
            // Stops only the view's movement; the bar's tween belongs to another node and climbs
            // on.
            Tween.CancelAll(scroll.Node);
        }
    }

    /// <summary>
    /// The field is static and would otherwise make the next visit jump to the same reward.
    /// </summary>
    protected override void OnDestroy() => FocusedRewardable = null;

    private void ClaimAll()
    {
        // FindAll makes a separate list first, so items that stop being ready during the claims
        // don't disturb the loop.
        items.FindAll(item => item.IsReady).ForEach(item => item.FinalizeClaimReward());
        SoundManager.Instance.Play(Sound.Reward);
        // Asked after the claims, so a reward that still waits brings the second text.
        ToastSystem.Show(PlayerLevelSystem.WaitingReward is null ? "Claimed!" : "Claimed! Timed rewards wait for your tap.");
    }

    private void FollowBar(float levelsBehind) => scroll.Offset = OffsetCentring(likesBar.LevelShown - levelsBehind);

    /// <summary>
    /// Ladder heights count from the foot but scroll offsets from the top, hence the subtraction;
    /// half the view's height puts the level in the middle. With a range of 3000 and a view of
    /// 1200, level 5 stands at 1536 and gives 3600 - 1536 = 2064. Level 1, at 192, would give 3408
    /// and is held at 3000, the bottom.
    /// </summary>
    private float OffsetCentring(float level) =>
        Math.Clamp(scroll.Range + scroll.Node.Height / 2 - LevelRewardsPopupLikesBar.HeightAt(level), 0, scroll.Range);
}

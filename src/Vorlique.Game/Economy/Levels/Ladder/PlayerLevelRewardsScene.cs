using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>The ladder of levels with their rewards, climbed by the bar of the player's stars.</summary>
public sealed partial class PlayerLevelRewardsScene : Component
{
    /// <summary>How many levels below the bar's tip the view starts from.</summary>
    private const float LevelsBehind = 2;

    private readonly List<RewardedLevelItem> items = [];
    private LevelRewardsPopupLikesBar likesBar = null!;
    private ScrollView scroll = null!;

    /// <summary>The item, tattoo pack or slot to jump to, if not to a reward that waits; set it just before loading the screen.</summary>
    public static IRewardable? FocusedRewardable { get; set; }

    public void CloseButtonClicked()
    {
        if (!Transition.IsBusy)
        {
            Transition.LoadScene(SceneNames.WayBack);
        }
    }

    protected override void OnEnable() =>
        this.Listen(EventManager.OnPlayerLevelGatheredLikesChanged, _ => Tween.Delay(Node, 0.1f, likesBar.Setup));

    protected override void OnFirstFrame()
    {
        // New levels come first, and the view passes their rewards as it climbs.
        var hasNewLevel = likesBar.PreviouslyReachedLevelID < PlayerLevelSystem.CurrentPlayerLevel.LevelID;
        var focus = FocusedRewardable ?? (hasNewLevel ? null : PlayerLevelSystem.WaitingReward);
        likesBar.Setup();
        if (focus is not null && items.Find(item => item.Gives(focus)) is { } focused)
        {
            scroll.Offset = OffsetCentring(focused.LevelID);
            focused.StartPulsing();
            return;
        }

        FollowBar(LevelsBehind);
        Tween.Value(scroll.Node, LevelsBehind, 0, LevelRewardsPopupLikesBar.ClimbTime, FollowBar)
            .After(LevelRewardsPopupLikesBar.ClimbStart)
            .Eased(Ease.InOutSine);
    }

    protected override void OnFrame()
    {
        if (scroll.IsInHand)
        {
            Tween.CancelAll(scroll.Node);
        }
    }

    protected override void OnDestroy() => FocusedRewardable = null;

    private void FollowBar(float levelsBehind) => scroll.Offset = OffsetCentring(likesBar.LevelShown - levelsBehind);

    private float OffsetCentring(float level) =>
        Math.Clamp(scroll.Range + scroll.Node.Height / 2 - LevelRewardsPopupLikesBar.HeightAt(level), 0, scroll.Range);
}

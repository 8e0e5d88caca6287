using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>The ladder of levels with their rewards, climbed by the bar of the player's stars.</summary>
public sealed partial class PlayerLevelRewardsScene : Component
{
    private const float ScrollSeconds = 0.5f;

    private readonly List<RewardedLevelItem> items = [];
    private LevelRewardsPopupLikesBar likesBar = null!;
    private ScrollView scroll = null!;

    /// <summary>The item, tattoo pack or slot to jump to; set it just before loading the screen.</summary>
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
        likesBar.Setup();
        if (FocusedRewardable is { } focus && items.Find(item => item.Gives(focus)) is { } focused)
        {
            scroll.Offset = OffsetCentring(focused.LevelID);
            focused.StartPulsing();
            return;
        }

        var start = OffsetCentring(likesBar.PreviouslyReachedLevelID - 2);
        var end = OffsetCentring(likesBar.PreviouslyReachedLevelID);
        scroll.Offset = start;
        Tween.Value(scroll.Node, start, end, ScrollSeconds, offset => scroll.Offset = offset).After(0.3f).Eased(Ease.InOutSine);
    }

    protected override void OnFrame()
    {
        if (Pointer.IsDown)
        {
            Tween.CancelAll(scroll.Node);
        }
    }

    protected override void OnDestroy() => FocusedRewardable = null;

    private float OffsetCentring(int levelID) =>
        Math.Clamp(scroll.Range + scroll.Node.Height / 2 - LevelRewardsPopupLikesBar.HeightAt(levelID), 0, scroll.Range);
}

/*
 * Carries progress news, such as daily rewards, gathered likes, levels reached and wheel spins,
 * from the code that raises it to the listeners of the static events.
 */
namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<int> OnDailyRewardClaimed = new();
    public static readonly GameEvent OnPayCashForDailyBonusClicked = new();
    /// <summary>
    /// The level rewards screen ignores the number and restarts its bar, which reads the score
    /// afresh.
    /// </summary>
    public static readonly GameEvent<int> OnPlayerLevelGatheredLikesChanged = new();
    public static readonly GameEvent<int> OnLevelPopupIDReached = new();
    public static readonly GameEvent<int> OnWheelSpinned = new();

    public static void DailyRewardClaimed(int rewardIndex) => OnDailyRewardClaimed.Raise(rewardIndex);

    public static void PayCashForDailyBonusClicked() => OnPayCashForDailyBonusClicked.Raise();

    public static void PlayerLevelGatheredLikesChanged(int likesGathered) => OnPlayerLevelGatheredLikesChanged.Raise(likesGathered);

    /// <summary>
    /// The likes bar calls this once per level it passes, after saving that level as reached.
    /// </summary>
    public static void LevelPopupIDReached(int levelID) => OnLevelPopupIDReached.Raise(levelID);

    public static void WheelSpinned(int amountSpinned) => OnWheelSpinned.Raise(amountSpinned);
}

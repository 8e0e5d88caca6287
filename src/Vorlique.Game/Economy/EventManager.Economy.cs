/*
 * Gives the economy its part of the game-wide event hub. Each event is a static field that
 * listeners subscribe to, paired with a method that raises it, so the sender and its listeners
 * need not know each other.
 */
using Vorlique.Game.Economy;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<WatchedAdEventArgs> OnWatchedAd = new();
    public static readonly GameEvent<RewardType> OnRequestedOwnedCurrencyReceivedEffect = new();
    /// <summary>
    /// EconomyFeature answers this by resolving the player's level again, so whoever changes the
    /// statistics need not touch the level.
    /// </summary>
    public static readonly GameEvent<CompetitionStatisticsObject> OnCompetitionStatisticsChanged = new();
    /// <summary>
    /// Carries the level now in force. ActivateIfLevel compares it directly, and EconomyFeature
    /// passes its LevelID on to the player's profile.
    /// </summary>
    public static readonly GameEvent<PlayerLevel> OnPlayerLevelChanged = new();
    public static readonly GameEvent<DiscountedIBuyable> OnDiscountedIBuyableClaimed = new();
    public static readonly GameEvent<int> OnDailyRewardClaimed = new();
    /// <summary>
    /// Has no payload: listeners learn only that the button was clicked, not whether a payment
    /// followed.
    /// </summary>
    public static readonly GameEvent OnPayCashForDailyBonusClicked = new();
    public static readonly GameEvent<int> OnPlayerLevelGatheredLikesChanged = new();
    public static readonly GameEvent<int> OnLevelPopupIDReached = new();
    public static readonly GameEvent<int> OnWheelSpinned = new();

    public static void PlayerLevelChanged(PlayerLevel level) => OnPlayerLevelChanged.Raise(level);

    public static void DiscountedIBuyableClaimed(DiscountedIBuyable offer) => OnDiscountedIBuyableClaimed.Raise(offer);

    public static void WatchedAd(WatchedAdEventArgs eventArgs) => OnWatchedAd.Raise(eventArgs);

    public static void RequestOwnedCurrencyReceivedEffect(RewardType type) => OnRequestedOwnedCurrencyReceivedEffect.Raise(type);

    public static void CompetitionStatisticsChanged(CompetitionStatisticsObject entry) => OnCompetitionStatisticsChanged.Raise(entry);

    public static void DailyRewardClaimed(int rewardIndex) => OnDailyRewardClaimed.Raise(rewardIndex);

    public static void PayCashForDailyBonusClicked() => OnPayCashForDailyBonusClicked.Raise();

    public static void PlayerLevelGatheredLikesChanged(int likesGathered) => OnPlayerLevelGatheredLikesChanged.Raise(likesGathered);

    public static void LevelPopupIDReached(int levelID) => OnLevelPopupIDReached.Raise(levelID);

    public static void WheelSpinned(int amountSpinned) => OnWheelSpinned.Raise(amountSpinned);
}

using Vorlique.Game.Economy;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<WatchedAdEventArgs> OnWatchedAd = new();
    public static readonly GameEvent<RewardType> OnRequestedOwnedCurrencyReceivedEffect = new();
    public static readonly GameEvent<CompetitionStatisticsObject> OnCompetitionStatisticsChanged = new();
    public static readonly GameEvent<PlayerLevel> OnPlayerLevelChanged = new();
    public static readonly GameEvent<DiscountedIBuyable> OnDiscountedIBuyableClaimed = new();

    public static void PlayerLevelChanged(PlayerLevel level) => OnPlayerLevelChanged.Raise(level);

    public static void DiscountedIBuyableClaimed(DiscountedIBuyable offer) => OnDiscountedIBuyableClaimed.Raise(offer);

    public static void WatchedAd(WatchedAdEventArgs eventArgs) => OnWatchedAd.Raise(eventArgs);

    public static void RequestOwnedCurrencyReceivedEffect(RewardType type) => OnRequestedOwnedCurrencyReceivedEffect.Raise(type);

    public static void CompetitionStatisticsChanged(CompetitionStatisticsObject entry) => OnCompetitionStatisticsChanged.Raise(entry);
}

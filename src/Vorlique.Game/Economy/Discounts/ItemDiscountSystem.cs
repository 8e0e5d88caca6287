/*
 * Decides when the sale changes and stores its offers and times. OnFrame draws anew when the
 * stored midnight has come, and OnWatchedAd does so for the refresh ad if six hours have passed
 * since the last one. Both set their time first and then call RefreshDiscountedItems, which
 * replaces the offers and raises the event. BringTimesBackTo corrects stored times that lie ahead
 * of the given clock.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>Keeps the daily sale: draws its offers each day, and for an advertisement at most every six hours.</summary>
public sealed class ItemDiscountSystem : Component
{
    public const string IAP_REFRESH_DISCOUNTED_ITEMS_AD_LOCATION_STRING = "refresh_discounted_items";
    public const string IAP_CLAIM_DISCOUNTED_ITEM_AD_LOCATION_STRING = "claim_discounted_item";

    private const long Day = TimeSpan.MillisecondsPerDay;
    private const long AdRefreshInterval = 6 * TimeSpan.MillisecondsPerHour;

    private static readonly SavedRecord<ItemDiscountSystemSaveData> Record = new("ItemDiscountSystemSaveData");

    /// <summary>Raised after every draw. A claimed offer stays on the list until the next one.</summary>
    public static readonly GameEvent<IReadOnlyList<DiscountedIBuyable>> OnDiscountedItemsChanged = new(survivesReset: true);

    public static IReadOnlyList<DiscountedIBuyable> CurrentDiscountedItems => Record.Data.discountedItems;

    /// <summary>
    /// Compares by reference with the catalogue's object. An offer whose item has left the
    /// catalogue yields null and so matches no item.
    /// </summary>
    public static DiscountedIBuyable? OfferOf(IBuyable item) => CurrentDiscountedItems.FirstOrDefault(offer => offer.IBuyable == item);

    /// <summary>In server milliseconds; -1 until the save has loaded.</summary>
    public static long NextNaturalItemRefreshAt => FileDatabase.Loaded ? Record.Data.nextNaturalItemRefreshAt : -1;

    /// <inheritdoc cref="NextNaturalItemRefreshAt"/>
    public static long NextAdRefreshAt => FileDatabase.Loaded ? Record.Data.lastAdWatchedAtMilliseconds + AdRefreshInterval : -1;

    /// <summary>
    /// The check for loading is needed because NextAdRefreshAt is -1 before that, which any server
    /// time would pass.
    /// </summary>
    public static bool CanRefreshForAd => FileDatabase.Loaded && MultiplayerController.ServerTime >= NextAdRefreshAt;

    /// <summary>The coming midnight of the device's time zone.</summary>
    public static long GetNextNaturalRefreshTimestamp(long now, TimeSpan utcOffset)
    {
        var offset = (long)utcOffset.TotalMilliseconds;
        // Rounds down to the local day, adds one and turns back to server time. With now at hour
        // 50 and an offset of 2, local hour 52 leads to local midnight 72, which is hour 70. At
        // midnight exactly the result is the next one, so it lies after now.
        return (now + offset) / Day * Day + Day - offset;
    }

    internal static void BringTimesBackTo(long now)
    {
        if (NextNaturalItemRefreshAt > now)
        {
            // The clocks may have changed, or she has travelled to another midnight, or past it.
            var lastDay = Record.Data.absoluteLastRefreshDay;
            // Without a recorded day there is nothing to compare, so the time just moves to the
            // coming midnight. If the local day is already a later one, the time becomes now and
            // OnFrame can draw at once.
            var hasPassedMidnight = lastDay > 0 && MultiplayerController.GetAbsoluteLocalDay(now) > lastDay;
            Record.Change(data => data.nextNaturalItemRefreshAt =
                hasPassedMidnight ? now : GetNextNaturalRefreshTimestamp(now, Clock.UtcOffset));
        }

        // A last ad in the future would stretch the wait beyond six hours; from here it is six
        // hours at most.
        if (Record.Data.lastAdWatchedAtMilliseconds > now)
        {
            Record.Change(data => data.lastAdWatchedAtMilliseconds = now);
        }
    }

    protected override void OnEnable() => this.Listen(EventManager.OnWatchedAd, OnWatchedAd);

    protected override void OnFrame()
    {
        var now = MultiplayerController.ServerTime;
        if (FileDatabase.Loaded && MultiplayerController.ServerTimeAvailable && now >= NextNaturalItemRefreshAt)
        {
            // Counted from now and not from the stored time, so several days away bring one draw.
            // It is set before the refresh, so listeners to the event already see the new time.
            Record.Data.nextNaturalItemRefreshAt = GetNextNaturalRefreshTimestamp(now, Clock.UtcOffset);
            Record.Data.absoluteLastRefreshDay = MultiplayerController.GetAbsoluteLocalDay(now);
            RefreshDiscountedItems();
        }
    }

    private static void OnWatchedAd(WatchedAdEventArgs ad)
    {
        // Ads for other purposes pass through here too, and the interval is checked again when the
        // ad has ended. The nightly draw keeps its time.
        if (ad is { Success: true, Location: IAP_REFRESH_DISCOUNTED_ITEMS_AD_LOCATION_STRING } && CanRefreshForAd)
        {
            Record.Data.lastAdWatchedAtMilliseconds = MultiplayerController.ServerTime;
            RefreshDiscountedItems();
            ToastSystem.Show("Items refreshed!");
        }
    }

    private static void RefreshDiscountedItems()
    {
        // The present offers go in so that the draw can avoid them. If the stock is too small the
        // list becomes empty, and the event is raised all the same.
        Record.Change(data => data.discountedItems = DiscountDraw.From(ClothesFilter.GetBaseRewardableClothesList(), data.discountedItems));
        OnDiscountedItemsChanged.Raise(CurrentDiscountedItems);
    }
}

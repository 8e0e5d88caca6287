/*
 * Stores the discounted items and two times; the list starts empty, the times at zero.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Dressup;

public sealed class ItemDiscountSystemSaveData : SaveData
{
    public List<DiscountedIBuyable> discountedItems = [];
    public long lastAdWatchedAtMilliseconds;
    public long nextNaturalItemRefreshAt;
}

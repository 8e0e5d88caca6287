using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

public sealed class ItemDiscountSystemSaveData : SaveData
{
    public List<DiscountedIBuyable> discountedItems = [];
    public long lastAdWatchedAtMilliseconds;
    public long nextNaturalItemRefreshAt;

    /// <summary>The local day of the last daily draw. Older saves lack it.</summary>
    public int absoluteLastRefreshDay;
}

/*
 * Picks the offers of a sale from a shuffled copy of the stock. From fills the six places in order
 * by calling Take, which removes each item from the pool and notes its type, so earlier places
 * choose first. Take walks through WideningSearches until something fits.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>Draws the six offers of a sale: by level and currency, and no two of one clothing type where the stock allows.</summary>
public sealed class DiscountDraw
{
    /// <summary>
    /// Must match the number of items that From draws: one free, one for an ad and two pairs.
    /// </summary>
    public const int OfferCount = 6;

    private const int LowestLevel = 1;
    private const int HighestLevel = 10;

    private readonly List<ClothingObject> pool;
    private readonly HashSet<ClothingType> takenTypes = [];

    private DiscountDraw(List<ClothingObject> pool) => this.pool = pool;

    /// <summary>The new offers in the order they are shown; none when the stock is too small.</summary>
    public static List<DiscountedIBuyable> From(IEnumerable<ClothingObject> stock, IReadOnlyList<DiscountedIBuyable> oldOffers)
    {
        var pool = stock.ToList();
        // Old offers are left out when enough others remain. With 6 old offers, a stock of 12
        // excludes them, while one of 11 lets them return.
        if (pool.Count - oldOffers.Count >= OfferCount)
        {
            pool.RemoveAll(item => oldOffers.Any(offer => offer.itemID == item.Id));
        }

        if (pool.Count < OfferCount)
        {
            return [];
        }

        // All the chance in picking items lies here, as the searches below take the first match in
        // this order.
        ListExtensions.Shuffle(pool);
        var draw = new DiscountDraw(pool);
        return
        [
            new(draw.Take(1, 3, ContentLockType.Coins).Id, 0, DiscountedItemType.Free),
            new(draw.Take(3, 5, ContentLockType.Coins).Id, 0, DiscountedItemType.Ad),
            .. draw.TakePair(DiscountedItemType.Regular, [0.5f, 0.3f]),
            .. draw.TakePair(DiscountedItemType.Premium, [0.7f, 0.3f]),
        ];
    }

    // First the levels widen upward, then downward, and at last any currency will do.
    private static IEnumerable<Predicate<ClothingObject>> WideningSearches(int minLevel, int maxLevel, ContentLockType currency)
    {
        // For levels 3 to 5 this gives 3-5, 3-6 and so on up to 3-10, then 2-10 and 1-10.
        var ranges = Enumerable.Range(maxLevel, HighestLevel - maxLevel + 1).Select(max => (Min: minLevel, Max: max))
            .Concat(Enumerable.Range(LowestLevel, minLevel - LowestLevel).Reverse().Select(min => (Min: min, Max: HighestLevel)));
        foreach (var (min, max) in ranges)
        {
            yield return item => item.Price.ContentLock == currency && item.Level >= min && item.Level <= max;
        }

        yield return item => item.Level is >= LowestLevel and <= HighestLevel;
    }

    private IEnumerable<DiscountedIBuyable> TakePair(DiscountedItemType type, float[] fractions)
    {
        // Lets chance decide whether the Coins or the Bucks item gets the larger discount; the
        // sorting below then puts the smaller one first.
        ListExtensions.Shuffle(fractions);
        DiscountedIBuyable[] pair =
        [
            new(Take(5, 10, ContentLockType.Coins).Id, fractions[0], type),
            new(Take(5, 10, ContentLockType.Bucks).Id, fractions[1], type),
        ];
        return pair.OrderBy(offer => offer.discountPercent);
    }

    private ClothingObject Take(int minLevel, int maxLevel, ContentLockType currency)
    {
        var ofNewTypes = pool.FindAll(item => !takenTypes.Contains(item.ExternalType));
        // A new type counts for more than level or currency: an item of a new type that fits
        // neither still wins over a perfect fit of a type already taken. The last resort covers
        // levels outside 1 to 10, and the pool cannot be empty, since From starts with at least
        // six.
        var taken = BestOf(ofNewTypes) ?? BestOf(pool) ?? pool[0];
        takenTypes.Add(taken.ExternalType);
        pool.Remove(taken);
        return taken;

        ClothingObject? BestOf(List<ClothingObject> items) =>
            WideningSearches(minLevel, maxLevel, currency).Select(items.Find).FirstOrDefault(found => found is not null);
    }
}

/*
 * Decides whether the wheel can give a prize of clothes or a pack, and draws it. CanGive and Draw
 * share PoolOf, CountOf and Packs, so they agree on the stock, which is read afresh on each call.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Economy;

/// <summary>The clothes and packs that the wheel can still give.</summary>
public static class WheelClothes
{
    private static List<ClothingCategoryObject> Packs =>
        [.. Catalogue.Packs.Where(pack => !pack.IsOwned() && pack.CorrectVersion() && pack.HasViewableContent())];

    public static bool CanGive(PrizeTier tier, RewardType type) => type switch
    {
        RewardType.ClothingItem => PoolOf(tier).Count >= CountOf(tier),
        RewardType.ClothingCategory => Packs.Count > 0,
        _ => true,
    };

    /// <summary>Draws a prize's clothes or pack; fewer, or none, when the stock has run short.</summary>
    public static List<IRewardable> Draw(PrizeTier tier, RewardType type)
    {
        if (type == RewardType.ClothingCategory)
        {
            return Packs.GetRandom() is { } pack ? [pack] : [];
        }

        var pool = PoolOf(tier);
        if (tier == PrizeTier.Epic)
        {
            // Takes two neighbours from a random start and leaves the pool in its order, where the
            // other tiers shuffle.
            return [.. pool.Skip(Dice.Range(0, pool.Count - 1)).Take(CountOf(tier))];
        }

        ListExtensions.Shuffle(pool);
        return [.. pool.Take(CountOf(tier))];
    }

    /// <summary>
    /// Common and Rare share the last case here and in PoolOf: one item from the same pool.
    /// </summary>
    private static int CountOf(PrizeTier tier) => tier switch { PrizeTier.Legendary => 10, PrizeTier.Epic => 2, _ => 1 };

    private static List<ClothingObject> PoolOf(PrizeTier tier) => ClothesFilter.GetListOfAvailableClothesForWheelOfFortune(tier switch
    {
        PrizeTier.Legendary => [6, 7, 8],
        PrizeTier.Epic => [3, 4, 5, 6],
        _ => [1, 2],
    });
}

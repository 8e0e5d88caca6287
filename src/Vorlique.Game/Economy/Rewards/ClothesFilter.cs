using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Wardrobe.ClothingType;

namespace Vorlique.Game.Economy;

/// <summary>The pool from which the discount shop and the prize wheel draw their items.</summary>
public static class ClothesFilter
{
    private static readonly ClothingType[] RewardableTypes =
        [Dress, Earrings, Glasses, Haircut, Jacket, Necklace, Pants, Purse, Shoes, Shorts, Skirt, Socks, Swimwear, Top];

    public static List<ClothingObject> GetBaseRewardableClothesList() => [.. Catalogue.Clothes.Where(IsRewardable)];

    /// <summary>The rewardable items of some levels, less those that are on sale.</summary>
    public static List<ClothingObject> GetListOfAvailableClothesForWheelOfFortune(IReadOnlyList<int> levelsToPickFrom) =>
        GetBaseRewardableClothesList().FindAll(item =>
            levelsToPickFrom.Contains(item.Level) && ItemDiscountSystem.CurrentDiscountedItems.All(offer => offer.itemID != item.Id));

    private static bool IsRewardable(ClothingObject item) =>
        item is { IsAlternative: false, Price.ContentLock: ContentLockType.Coins or ContentLockType.Bucks }
        && !item.IsOwned()
        && item.CorrectVersion()
        && RewardableTypes.Contains(item.ExternalType)
        && !item.HasAtLeastOneFilter([Filter.ExclusiveUnreleased, Filter.ExclusiveNewArrival]);
}

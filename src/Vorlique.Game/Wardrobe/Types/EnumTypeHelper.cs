/*
 * Answers stateless questions about lock, reward and clothing types. A value is a currency if
 * Wallet.Of finds something for it, while tattoos and make-up are ranges of enum values.
 */
using Vorlique.Game.Economy;

namespace Vorlique.Game.Wardrobe;

/// <summary>Groups the values of the game's enumerations.</summary>
public static class EnumTypeHelper
{
    public static bool IsCurrency(this ContentLockType type) => Wallet.Of(type) is not null;

    public static bool IsCurrency(this RewardType type) => Wallet.Of(type) is not null;

    /// <summary>
    /// Holds for these four pairs alone; a lock such as Ads matches no reward.
    /// </summary>
    public static bool IsTheSame(this RewardType rewardType, ContentLockType contentLockType) => (rewardType, contentLockType)
        is (RewardType.Coins, ContentLockType.Coins)
        or (RewardType.Bucks, ContentLockType.Bucks)
        or (RewardType.Cherries, ContentLockType.Cherries)
        or (RewardType.Tokens, ContentLockType.Tokens);

    public static RewardType GetRewardTypeForClothingType(this ClothingType type) => type switch
    {
        ClothingType.Haircut => RewardType.HaircutVariations,
        _ when IsClothingTypeTattoo(type) => RewardType.TattooVariations,
        _ => RewardType.None,
    };

    /// <summary>
    /// Compares numeric values, so a ClothingType member placed between these two bounds would
    /// count as a tattoo, and GetRewardTypeForClothingType would follow.
    /// </summary>
    public static bool IsClothingTypeTattoo(this ClothingType type) =>
        type is >= ClothingType.TattooArmLeftUpper and <= ClothingType.TattooChest;

    public static bool IsClothingTypeMakeup(this ClothingType type) => type is >= ClothingType.EyeLash and <= ClothingType.LipGloss;
}

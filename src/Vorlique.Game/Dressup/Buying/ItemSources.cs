/*
 * Searches the competitions and the catalogue's packs in list order for the first one that gives
 * an item, and returns null when none does.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>Where an item that is not for sale comes from.</summary>
internal static class ItemSources
{
    /// <summary>
    /// Both the regular clothing rewards and the temporary reward of a competition count.
    /// </summary>
    public static CompetitionObject? AwardedBy(this ClothingObject item) =>
        CompetitionObjectList.All.FirstOrDefault(competition =>
            competition.HasClothingReward(item) || competition.TemporaryReward?.RewardedObject == item);

    public static ClothingCategoryObject? PackedIn(this ClothingObject item) => Catalogue.Packs.FirstOrDefault(pack => pack.Contains(item));
}

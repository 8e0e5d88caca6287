using Vorlique.Game.Competition;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

/// <summary>Looks through the catalogue for what meets a dress code. It changes nothing, and runs inside the game.</summary>
public static class Outfitter
{
    /// <summary>The garments and accessories in the picker that she owns or that coins buy.</summary>
    public static List<ClothingObject> OwnedOrForCoins() => [.. Stock(ContentLockType.Coins)];

    public static int Cost(ClothingObject item) => item.IsOwned() ? 0 : item.Price.Amount;

    /// <summary>The cheapest items that can be worn together and meet all requirements; null if there are none.</summary>
    public static ClothingObject[]? Cheapest(CompetitionObject competition, IEnumerable<ClothingObject> stock)
    {
        var byPrice = stock.OrderBy(Cost).ToList();
        return Complete([]);

        ClothingObject[]? Complete(ClothingObject[] worn) =>
            competition.RequirementsHardHolders.FirstOrDefault(requirement => !worn.Any(item => Meets(item, requirement))) is not { } open
                ? worn
                : byPrice.Where(item => GoesOver(worn, item) && Meets(item, open))
                    .DistinctBy(item => item.ExternalType)
                    .Select(item => Complete([.. worn, item]))
                    .MinBy(look => look?.Sum(Cost) ?? int.MaxValue);
    }

    public static bool Meets(ClothingObject item, RequirementsHolder requirement) =>
        item.HasAllFilters(RequirementsHelper.FindFilters(requirement))
        && requirement.RequirementsList.OfType<RequirementClothingTypes>().All(types => types.HasClothingType(item.ExternalType));

    public static IEnumerable<ClothingObject> Stock(params ContentLockType[] currencies) => Catalogue.Clothes
        .Where(item => item is { IsAlternative: false, IsEmpty: false } && Catalogue.RemovableTypes.Contains(item.ExternalType))
        .Where(item => !item.HasFilter(Filter.ExclusiveUnreleased) && (item.IsOwned() || currencies.Contains(item.Price.ContentLock)));

    public static bool GoesOver(IEnumerable<ClothingObject> worn, ClothingObject item) =>
        !worn.Any(other => other.IsOfInternalType(item.ExternalType) || item.IsOfInternalType(other.ExternalType));
}

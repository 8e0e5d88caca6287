using Vorlique.Game.Competition;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Wardrobe.ClothingType;

namespace Vorlique.Tools;

/// <summary>Chooses clothes for a competition by looking through the catalogue. It changes nothing, and runs inside the game.</summary>
public static class Outfitter
{
    /// <summary>How much of what the dress code leaves in her purse she will spend on the rest of one look.</summary>
    private const double TreatShare = 0.4;

    /// <summary>How many of a theme's tags her own taste can outweigh. No screen lists them, so she only half guesses them.</summary>
    private const double Whim = 5;

    /// <summary>How many of those tags it is worth to her never to have worn an item.</summary>
    private const double Novelty = 1;

    private static readonly ClothingType[][] PartsOfALook =
        [[Dress, Top], [Skirt, Pants, Shorts], [Shoes], [Purse, Jacket], [Earrings, Necklace, Hat, Glasses]];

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

    /// <summary>The ids of a whole look: the dress code as cheaply as may be, and the rest as near the theme as her purse allows.</summary>
    internal static int[] Choose(string competitionName, int seed, bool spendsBucks)
    {
        var (competition, dice) = (CompetitionObjectList.All.Named(competitionName), new Random(seed));
        var liked = Stock(ContentLockType.Coins, ContentLockType.Bucks).OrderByDescending(Appeal).ToList();
        var look = Cheapest(competition, liked.Intersect(OwnedOrForCoins()))!.ToList();
        var treats = new Dictionary<ContentLockType, double>
        {
            [ContentLockType.Coins] = TreatShare * (CoinsSystem.Wallet.Balance - look.Sum(Cost)),
            [ContentLockType.Bucks] = spendsBucks ? TreatShare * BucksSystem.Wallet.Balance : 0,
        };
        foreach (var part in PartsOfALook)
        {
            var choice = liked.Find(item => part.Contains(item.ExternalType) && GoesOver(look, item) && Cost(item) <= Allowance(item));
            if (choice is not null)
            {
                treats[choice.Price.ContentLock] = Allowance(choice) - Cost(choice);
                look.Add(choice);
            }
        }

        return [.. look.Select(item => item.Id)];

        double Appeal(ClothingObject item) =>
            competition.RequirementsSoftHolders.Count(tag => Meets(item, tag)) + (item.Worn ? 0 : Novelty) + Whim * dice.NextDouble();

        double Allowance(ClothingObject item) => treats.GetValueOrDefault(item.Price.ContentLock);
    }

    private static IEnumerable<ClothingObject> Stock(params ContentLockType[] currencies) => Catalogue.Clothes
        .Where(item => item is { IsAlternative: false, IsEmpty: false } && Catalogue.RemovableTypes.Contains(item.ExternalType))
        .Where(item => !item.HasFilter(Filter.ExclusiveUnreleased) && (item.IsOwned() || currencies.Contains(item.Price.ContentLock)));

    public static bool GoesOver(IEnumerable<ClothingObject> worn, ClothingObject item) =>
        !worn.Any(other => other.IsOfInternalType(item.ExternalType) || item.IsOfInternalType(other.ExternalType));
}

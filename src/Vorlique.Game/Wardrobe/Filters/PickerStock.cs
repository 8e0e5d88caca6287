namespace Vorlique.Game.Wardrobe;

/// <summary>Decides which items of a source list the wardrobe picker may show at all, and in which order.</summary>
public static class PickerStock
{
    private static readonly ClothingType[] NeverOffered =
    [
        ClothingType.None, ClothingType.EthnicityArms, ClothingType.UNUSED, ClothingType.EyeEffect, ClothingType.EyeLash,
        ClothingType.LingerieBottom, ClothingType.LingerieTop, ClothingType.LipGloss,
    ];

    public static List<ClothingObject> Arrange(IReadOnlyList<ClothingObject> source, int playerLevel, IReadOnlySet<ClothingObject> hidden)
    {
        var offered = source.Where(item => IsListed(item) && IsWithinReach(item, playerLevel) && !hidden.Contains(item));
        var stock = offered
            .OrderByDescending(item => item.IsOwned() && item.Price != Price.Free) // What she started with comes after all that is new.
            .ThenByDescending(item => item.IsOwned() && !item.Worn)
            .ThenByDescending(item => item.IsOwned())
            .ThenBy(item => item.Price.ContentLock)
            .ThenBy(item => item.Price.Amount)
            .ToList();
        LeadWithEmptyItem(stock, judgedBy: source);
        return stock;
    }

    /// <summary>A list of one type starts with that type's "wear nothing" item, when the catalogue has one.</summary>
    public static void LeadWithEmptyItem(List<ClothingObject> clothes, IReadOnlyList<ClothingObject> judgedBy)
    {
        if (judgedBy is [var first, ..]
            && judgedBy.All(item => item.ExternalType == first.ExternalType)
            && Catalogue.EmptyItemOf(first.ExternalType) is { } empty
            && !clothes.Contains(empty))
        {
            clothes.Insert(0, empty);
        }
    }

    private static bool IsListed(ClothingObject item) =>
        item is { IsAlternative: false, IsEmpty: false, Tags.IsEmpty: false }
        && item.CorrectVersion()
        && !NeverOffered.Contains(item.ExternalType)
        && !item.HasFilter(Filter.ExclusiveUnreleased);

    private static bool IsWithinReach(ClothingObject item, int playerLevel) =>
        item.IsOwned()
        || (!item.HasFilter(Filter.OtherDailyCompetitionReward)
            && (item.Price.ContentLock != ContentLockType.LevelingReward || playerLevel >= item.Price.Amount)
            && item.ExternalType != ClothingType.Hat);
}

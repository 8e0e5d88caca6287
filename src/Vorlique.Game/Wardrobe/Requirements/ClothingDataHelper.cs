namespace Vorlique.Game.Wardrobe;

/// <summary>Tools for authoring requirements: reads their comma-separated form and lists the ways tags can be combined.</summary>
public static class ClothingDataHelper
{
    private const int MaxCombinedGroups = 4;

    public static List<Filter> PickedFilters(string requirementsCsv) => Picked<Filter>(requirementsCsv);

    public static List<ClothingType> PickedClothingTypes(string requirementsCsv) => Picked<ClothingType>(requirementsCsv);

    /// <summary>Sorts filters into their groups, leaving out the exclusive ones and the groups with no pick.</summary>
    public static List<List<Filter>> SplitFiltersInGroups(IReadOnlyList<Filter> pickedFilters) =>
    [
        .. Enum.GetValues<FilterGroup>()
            .Where(group => group != FilterGroup.Exclusive)
            .Select(group => pickedFilters.Intersect(Catalogue.FilterGroups[group]).ToList())
            .Where(picked => picked.Count > 0),
    ];

    /// <summary>Every non-empty choice of at most one filter from each group; none at all for more than four groups.</summary>
    public static IEnumerable<IEnumerable<Filter>> FindAllPossibleCombinationsOfFilters(IEnumerable<IEnumerable<Filter>> groups)
    {
        if (groups.Count() is 0 or > MaxCombinedGroups)
        {
            return [];
        }

        var ofTheRest = FindAllPossibleCombinationsOfFilters(groups.Skip(1));
        return groups.First().SelectMany(filter => ofTheRest.Prepend([]).Select(rest => rest.Prepend(filter))).Concat(ofTheRest);
    }

    private static List<T> Picked<T>(string csv)
        where T : struct, Enum =>
    [
        .. csv.Split(',', StringSplitOptions.TrimEntries)
            .Where(piece => Enum.GetNames<T>().Contains(piece, StringComparer.OrdinalIgnoreCase))
            .Select(piece => Enum.Parse<T>(piece, ignoreCase: true)),
    ];
}

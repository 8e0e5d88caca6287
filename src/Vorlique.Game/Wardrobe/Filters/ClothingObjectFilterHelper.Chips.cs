using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

public static partial class ClothingObjectFilterHelper
{
    public static readonly GameEvent<List<Filter>> OnCurrentAvailableFiltersChanged = new(survivesReset: true);

    private static readonly FilterGroup[] ChipOrder =
    [
        FilterGroup.Color, FilterGroup.Season, FilterGroup.Occasion, FilterGroup.Exclusive, FilterGroup.Other,
        FilterGroup.Taste, FilterGroup.Style, FilterGroup.Model, FilterGroup.Material, FilterGroup.Requirement,
    ];

    private static FilterCounts counts = new();

    /// <summary>The filters that some item of the selected tab carries, whatever filters are active.</summary>
    public static IReadOnlyList<Filter> CurrentAvailableFilters { get; private set; } = [];

    /// <summary>How many items the selected tab holds before filtering.</summary>
    public static int GroupedClothesCount => groupedClothes.Count;

    public static List<Filter> CurrentActiveUIExcludedFilters => RemoveUIExcludedFilters(ActiveFilters);

    public static List<Filter> CurrentActiveInvalidExcludedFilters => RemoveInvalidExcludedFilters(ActiveFilters);

    /// <summary>How many items of the tab match the active filters and carry this one.</summary>
    public static int GetClothesCountByFilter(Filter filter) => counts.CountOf(filter);

    /// <summary>True when a matching item carries the filter, or switching it on would bring more items in.</summary>
    public static bool IsFilterClickable(Filter filter) => counts.Clickable.Contains(filter);

    public static bool IsFilterActive(Filter filter) => ActiveFilters.Contains(filter);

    public static bool IsFilterAvailable(Filter filter) => CurrentAvailableFilters.Contains(filter);

    public static List<Filter> RemoveInvalidExcludedFilters(IEnumerable<Filter> filters) =>
        [.. filters.Where(filter => GetClothesCountByFilter(filter) > 0)];

    /// <summary>Those of the given filters that occur in the tab, ordered by the first item that carries each.</summary>
    public static List<Filter> GetAvailableFiltersFromAvailableClothes(IReadOnlyList<Filter> filters)
    {
        var found = new List<Filter>();
        var missing = FilterSet.Of(filters);
        foreach (var item in groupedClothes.Where(item => item.Tags.Overlaps(missing)))
        {
            found.AddRange(filters.Reverse().Where((item.Tags & missing).Contains));
            missing = missing.Except(item.Tags);
        }

        return found;
    }

    private static void UpdateCurrentAvailableFiltersList()
    {
        var available = ChipOrder.SelectMany(group => GetAvailableFiltersFromAvailableClothes(Catalogue.FilterGroups[group]));
        CurrentAvailableFilters = [.. available.Distinct()];
        OnCurrentAvailableFiltersChanged.Raise([.. CurrentAvailableFilters]);
    }
}

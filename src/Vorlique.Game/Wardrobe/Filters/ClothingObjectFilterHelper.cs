using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

/// <summary>
/// The wardrobe's one selection (source list, tab, type and active filters) and the items that follow from it.
/// Operations replace the lists, so readers fetch them again after each event.
/// </summary>
public static partial class ClothingObjectFilterHelper
{
    public static readonly GameEvent<ClothingTypeGroupedObject?> OnGroupedTypeChanged = new(survivesReset: true);
    public static readonly GameEvent<ClothingTypeObject?> OnSpecificTypeChanged = new(survivesReset: true);
    public static readonly GameEvent<List<Filter>> OnFiltersChanged = new(survivesReset: true);

    private static readonly List<Filter> ActiveFilters = [];

    /// <summary>The active filters that a line beside the model switched on. They end with the type that it showed.</summary>
    private static readonly List<Filter> RequiredFilters = [];

    private static IReadOnlyList<ClothingObject> source = [];
    private static IReadOnlyList<ClothingObject> groupedClothes = [];

    public static ClothingTypeGroupedObject? GroupedType { get; private set; }

    public static ClothingTypeObject? SpecificType { get; private set; }

    /// <summary>Set when an item changed hands since the last full refresh.</summary>
    public static bool ReupdateFilters { get; set; }

    /// <summary>Every item the picker may show, whatever the tab and filters.</summary>
    public static IReadOnlyList<ClothingObject> CurrentAvailableClothes { get; private set; } = [];

    /// <summary>What the picker shows, in display order.</summary>
    public static IReadOnlyList<ClothingObject> CurrentFilteredClothes { get; private set; } = [];

    public static List<Filter> CurrentActiveFilters => [.. ActiveFilters];

    public static List<Filter> CurrentRequiredFilters => [.. RequiredFilters];

    /// <summary>Sets the picker's source. Nothing is shown until a tab or a filter is chosen next.</summary>
    public static void SetAvailableClothes(IEnumerable<ClothingObject> clothes)
    {
        source = [.. clothes.Distinct()];
        Restock();
    }

    /// <summary>Sets the same source again, as its items are offered now.</summary>
    public static void Restock()
    {
        var playerLevel = Economy.PlayerLevelSystem.CurrentPlayerLevel.LevelID;
        var hidden = Map.CityObjectList.All.FindClothesFromLockedCompetitions();
        CurrentAvailableClothes = PickerStock.Arrange(source, playerLevel, hidden);
        CurrentFilteredClothes = groupedClothes = [];
        CacheAllClothingFilters();
    }

    public static void SetActiveGroupedClothingType(ClothingTypeGroupedObject? groupedType)
    {
        if (groupedType == GroupedType && SpecificType is null)
        {
            return;
        }

        RemoveFilters([.. RequirementFilterList, .. RequiredFilters]);
        SpecificType = null;
        GroupedType = groupedType;
        if (ClothingObject.Current is { } current && groupedType?.HasClothingType(current.ExternalType) != true)
        {
            ClothingObject.Current = null;
        }

        RefreshTab();
        OnGroupedTypeChanged.Raise(groupedType);
    }

    public static void SetActiveSpecificClothingType(ClothingTypeObject? specificType)
    {
        if (specificType == SpecificType)
        {
            return;
        }

        RemoveFilters([.. RequiredFilters]);
        SpecificType = specificType;
        RefreshTab();
        OnSpecificTypeChanged.Raise(specificType);
    }

    /// <summary>Switches a filter on. "Owned" and "Unowned" replace each other.</summary>
    public static void AddFilter(Filter filter)
    {
        if (IsFilterActive(filter))
        {
            return;
        }

        if (filter is Filter.ExclusiveOwned or Filter.ExclusiveUnowned)
        {
            ActiveFilters.RemoveAll(active => active is Filter.ExclusiveOwned or Filter.ExclusiveUnowned);
        }

        AddFilters([filter]);
    }

    public static void AddFilters(IReadOnlyList<Filter> filters, bool endWithType = false)
    {
        RequiredFilters.AddRange(endWithType ? filters : []);
        ActiveFilters.AddRange([.. filters.Except(ActiveFilters)]);
        ApplyFilters();
    }

    public static void RemoveFilter(Filter filter) => RemoveFilters([filter]);

    public static void RemoveFilters(IEnumerable<Filter> filters)
    {
        var removed = FilterSet.Of(filters);
        RequiredFilters.RemoveAll(removed.Contains);
        if (ActiveFilters.RemoveAll(removed.Contains) > 0)
        {
            ApplyFilters();
        }
    }

    public static void ClearFilters() => RemoveFilters(ActiveFilters);

    /// <summary>Reads the items' tags again after their state changed. Which items are available, and their order, stay.</summary>
    public static void FiltersReupdate()
    {
        CacheAllClothingFilters();
        RefreshTab();
    }

    public static void FullFiltersReupdate()
    {
        FiltersReupdate();
        OnFiltersChanged.Raise(CurrentActiveFilters);
        ReupdateFilters = false;
    }

    public static List<ClothingType> GetDistinctClothingTypes(IEnumerable<ClothingObject> clothes) =>
        [.. clothes.Where(item => item.CorrectVersion()).Select(item => item.ExternalType).Distinct()];

    /// <summary>Applies the filtering rules to any list, leaving the selection alone.</summary>
    public static List<ClothingObject> GenerateClothingObjectsFromFilters(IEnumerable<ClothingObject> items, IEnumerable<Filter> filters) =>
        Matching(items.Distinct(), new FilterSelection(filters));

    private static List<ClothingObject> Matching(IEnumerable<ClothingObject> clothes, FilterSelection selection) =>
        [.. clothes.Where(item => selection.Matches(item.Tags) && selection.FitsOwnership(item))];

    private static void CacheAllClothingFilters()
    {
        foreach (var item in CurrentAvailableClothes)
        {
            item.AllCachedFilters = item.Tags;
        }
    }

    private static void ApplyFilters()
    {
        Recompute();
        OnFiltersChanged.Raise(CurrentActiveFilters);
    }

    private static void RefreshTab()
    {
        Recompute();
        UpdateCurrentAvailableFiltersList();
    }

    private static void Recompute()
    {
        groupedClothes = ClothesOfSelectedTab();

        // A tab with nothing that the judges love, such as hair, shows what it has.
        var isLoved = groupedClothes.Any(item => item.AllCachedFilters.Contains(Filter.ExclusiveJudgesLove));
        var selection = new FilterSelection(ActiveFilters.Where(filter => isLoved || filter != Filter.ExclusiveJudgesLove));
        var filtered = Matching(groupedClothes, selection);
        PickerStock.LeadWithEmptyItem(filtered, judgedBy: filtered);
        CurrentFilteredClothes = filtered;
        counts = new FilterCounts(groupedClothes, selection);
    }

    private static IReadOnlyList<ClothingObject> ClothesOfSelectedTab()
    {
        if (GroupedType is null)
        {
            return CurrentAvailableClothes;
        }

        HashSet<ClothingType> wanted = SpecificType is null ? [.. GroupedType.GetClothingTypes()] : [SpecificType.ExternalType];
        return [.. CurrentAvailableClothes.Where(item => wanted.Contains(item.ExternalType) && (!item.IsEmpty || wanted.Count == 1))];
    }
}

namespace Vorlique.Game.Wardrobe;

/// <summary>Tags the current competition's hand-picked items, so that a requirement can name them like any other filter.</summary>
public static class RequirementRuntimeFiltersSystem
{
    private static readonly List<(ClothingObject Item, Filter Tag)> Tagged = [];

    /// <summary>Moves the requirement tags to these items and their colour alternatives.</summary>
    public static void TagHandPicked(IEnumerable<ClothingObjectsAndRequirementFilter> sets)
    {
        ClearRuntimeRequirementFilters();
        Tagged.AddRange(
            from set in sets
            from item in set.Clothes
            from variant in item.Alternatives.Prepend(item)
            select (variant, set.Requirement));
        Tagged.ForEach(pair => pair.Item.AddRuntimeFilter(pair.Tag));
    }

    public static void ClearRuntimeRequirementFilters()
    {
        Tagged.ForEach(pair => pair.Item.RemoveRuntimeFilter(pair.Tag));
        Tagged.Clear();
    }
}

/*
 * Keeps the tags of one requirement entry, or those of a worn item when RequirementsHelper
 * describes it. Matching asks that the item's entry hold the whole list, unlike the types, where
 * one is enough.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

/// <summary>Asks that an item carry all of these tags.</summary>
public sealed class RequirementFilters(params IEnumerable<Filter> startingFilters) : RequirementBase
{
    private List<Filter> filters = [.. startingFilters];

    public IReadOnlyList<Filter> Filters => filters;

    public int RequirementsCount() => filters.Count;

    public void AddRequirement(Filter filter) => filters = [.. filters.Union([filter])];

    public bool HasFilter(Filter filter) => filters.Contains(filter);

    public bool HasAtLeastOneFilter(IEnumerable<Filter> wanted) => wanted.Any(HasFilter);

    public bool HasAllFilters(IEnumerable<Filter> wanted) => wanted.All(HasFilter);

    /// <summary>
    /// All tags must be found in the same entry of the holder. An empty list passes if the holder
    /// has a tag entry at all, and fails if it has none.
    /// </summary>
    public bool IsSubSetOf(RequirementsHolder holder) =>
        holder.RequirementsList.OfType<RequirementFilters>().Any(entry => entry.HasAllFilters(filters));

    public string GetCsvString() => string.Join(", ", filters);

    public string GetBeautifulCsvString() =>
        string.Join(", ", filters.Select(filter => ClothingObjectFilterHelper.GetFilterName(filter).SplitCamelCase()));
}

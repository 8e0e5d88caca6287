namespace Vorlique.Game.Wardrobe;

/// <summary>The active filters as a test on items, which need every chosen exclusive tag and one of each other group.</summary>
internal sealed class FilterSelection
{
    private readonly bool ownedOnly;
    private readonly bool unownedOnly;
    private readonly FilterSet required;
    private readonly FilterSet exclusiveGroup;
    private readonly (FilterSet Chosen, FilterSet Others)[] choices;

    public FilterSelection(IEnumerable<Filter> activeFilters)
    {
        var active = FilterSet.Of(activeFilters);
        ownedOnly = active.Contains(Filter.ExclusiveOwned);
        unownedOnly = active.Contains(Filter.ExclusiveUnowned);
        exclusiveGroup = TagsOf(FilterGroup.Exclusive);
        required = active & exclusiveGroup;
        choices =
        [
            .. Enum.GetValues<FilterGroup>()
                .Where(group => group != FilterGroup.Exclusive)
                .Select(TagsOf)
                .Where(active.Overlaps)
                .Select(group => (group & active, group.Except(active))),
        ];
    }

    public bool FitsOwnership(ClothingObject item) =>
        !(ownedOnly || unownedOnly) || item.IsEmpty || !(item.IsOwned() ? unownedOnly : ownedOnly);

    public bool Matches(FilterSet tags) => tags.ContainsAll(required) && FirstUnmetChoice(tags, 0) < 0;

    /// <summary>The tags of an item that are switched off, and that would bring it in because only their own group keeps it out.</summary>
    public FilterSet TagsThatWouldAdmit(FilterSet tags)
    {
        var unmet = FirstUnmetChoice(tags, 0);
        var oneGroupAway = unmet >= 0 && FirstUnmetChoice(tags, unmet + 1) < 0 && tags.ContainsAll(required);
        return oneGroupAway ? (tags & choices[unmet].Others).Except(exclusiveGroup) : default;
    }

    private static FilterSet TagsOf(FilterGroup group) => FilterSet.Of(Catalogue.FilterGroups[group]);

    private int FirstUnmetChoice(FilterSet tags, int start)
    {
        for (var i = start; i < choices.Length; i++)
        {
            if (!tags.Overlaps(choices[i].Chosen))
            {
                return i;
            }
        }

        return -1;
    }
}

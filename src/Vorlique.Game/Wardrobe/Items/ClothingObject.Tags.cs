namespace Vorlique.Game.Wardrobe;

public partial class ClothingObject
{
    private List<Filter> filters = [];
    private FilterSet authoredTags;
    private FilterSet runtimeTags;

    /// <summary>The tags written in the catalogue, in their order.</summary>
    public IReadOnlyList<Filter> NonRuntimeFilters
    {
        get => filters;
        internal set => Author(value);
    }

    /// <summary>Every tag the item has right now: authored, put on at run time, or following from its save record.</summary>
    public FilterSet Tags => authoredTags | runtimeTags | OwnershipTags();

    /// <summary><see cref="Tags"/> as a list, the authored ones first.</summary>
    public List<Filter> AllFilters => [.. filters, .. Tags.Except(authoredTags)];

    /// <summary>The tags as the filter engine saw them at its last refresh.</summary>
    public FilterSet AllCachedFilters { get; internal set; }

    public bool HasFilter(Filter filter) => Tags.Contains(filter);

    public bool HasSerializedFilter(Filter filter) => authoredTags.Contains(filter);

    public bool HasAtLeastOneFilter(IEnumerable<Filter> wanted) => Tags.Overlaps(FilterSet.Of(wanted));

    public bool HasAllFilters(IEnumerable<Filter> wanted) => Tags.ContainsAll(FilterSet.Of(wanted));

    public void AddRuntimeFilter(Filter filter) => runtimeTags = runtimeTags.With(filter);

    public void RemoveRuntimeFilter(Filter filter) => runtimeTags = runtimeTags.Except(FilterSet.Of(filter));

    public void AddSerializedFilter(Filter filter) => Author([.. filters, filter]);

    public void RemoveSerializedFilter(Filter filter)
    {
        Author(filters.Except([filter]));
        RemoveRuntimeFilter(filter);
    }

    public int GetSerializedFilterCount() => filters.Count;

    public int GetRuntimeFilterCount() => Tags.Except(authoredTags).Count();

    public int GetAllFilterCount() => Tags.Count();

    private void Author(IEnumerable<Filter> tags)
    {
        filters = [.. tags.Distinct()];
        authoredTags = FilterSet.Of(filters);
    }

    private FilterSet OwnershipTags()
    {
        FilterSet tags = default;
        if (IsEmpty)
        {
            return tags;
        }

        var record = Record.Data;
        var owned = record.isBought || Price.ContentLock == ContentLockType.Free;
        tags = tags.With(owned ? Filter.ExclusiveOwned : Filter.ExclusiveUnowned);
        tags = owned && record.wornTimes == 0 ? tags.With(Filter.OtherNewUnworn) : tags;
        return record.isFavorite ? tags.With(Filter.ExclusiveFavorite) : tags;
    }
}

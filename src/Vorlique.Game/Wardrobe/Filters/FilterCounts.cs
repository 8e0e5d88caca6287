namespace Vorlique.Game.Wardrobe;

/// <summary>What the filter chips show for one tab and one selection: how many matches carry each tag, and which can be pressed.</summary>
internal sealed class FilterCounts
{
    private readonly int[] countByValue = new int[FilterSet.HighestValue + 1];

    public FilterCounts()
    {
    }

    public FilterCounts(IEnumerable<ClothingObject> tab, FilterSelection selection)
    {
        foreach (var tags in tab.Select(item => item.AllCachedFilters))
        {
            if (selection.Matches(tags))
            {
                tags.CountInto(countByValue);
                Clickable |= tags;
            }
            else
            {
                Clickable |= selection.TagsThatWouldAdmit(tags);
            }
        }
    }

    public FilterSet Clickable { get; }

    public int CountOf(Filter filter) => countByValue[(int)filter];
}

namespace Vorlique.Protocol;

/// <summary>Which children of a node a query takes, and in which order. The default is the whole node in key order.</summary>
/// <param name="OrderBy">The field of each child to sort by, ties going by key; null sorts by key.</param>
/// <param name="StartAt">In key order, the text from which on children are taken. It need not be a legal key.</param>
/// <param name="Limit">How many children to take at most.</param>
/// <param name="FromEnd">The limit keeps the last children instead of the first.</param>
public sealed record Selection(string? OrderBy = null, string? StartAt = null, int? Limit = null, bool FromEnd = false)
{
    public static Selection Whole { get; } = new();

    /// <summary>The children of a node in this selection's order, which is always ascending, and never more than its limit.</summary>
    public IEnumerable<KeyValuePair<string, DataValue>> Sort(DataValue node)
    {
        var sorted = OrderBy is null
            ? node.Children.AsEnumerable()
            : node.Children.OrderBy(child => PlaceOf(child.Key, child.Value), Comparer<Place>.Create(Place.Compare));
        return Limit is not { } limit ? sorted : FromEnd ? sorted.TakeLast(limit) : sorted.Take(limit);
    }

    public Place PlaceOf(string key, DataValue child) => new(OrderBy is null ? DataValue.Missing : child[OrderBy], key);

    /// <summary>Whether a child's key lies in the selected range, whatever the limit.</summary>
    public bool Admits(string key) => StartAt is null || NodeKey.Compare(key, StartAt) >= 0;
}

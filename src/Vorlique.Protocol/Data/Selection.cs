using System.Globalization;

namespace Vorlique.Protocol;

/// <summary>Which children of a node a query takes, and in which order. The default is the whole node in key order.</summary>
/// <param name="OrderBy">The field of each child to sort by, ties going by key; null sorts by key.</param>
/// <param name="StartAt">In key order, the text from which on children are taken. It need not be a legal key.</param>
/// <param name="Limit">How many children to take at most.</param>
/// <param name="FromEnd">The limit keeps the last children instead of the first.</param>
public sealed record Selection(string? OrderBy = null, string? StartAt = null, int? Limit = null, bool FromEnd = false)
{
    public static Selection Whole { get; } = new();

    /// <summary>The children of a node in this selection's order, which is always ascending.</summary>
    public IEnumerable<KeyValuePair<string, DataValue>> Sort(DataValue node) =>
        OrderBy is { } field ? node.Children.OrderBy(child => child.Value[field], Comparer<DataValue>.Create(Compare)) : node.Children;

    private static int Compare(DataValue left, DataValue right) => (left.Leaf, right.Leaf) switch
    {
        _ when left.Kind != right.Kind => left.Kind.CompareTo(right.Kind),
        (bool a, bool b) => a.CompareTo(b),
        (long a, long b) => a.CompareTo(b),
        (string a, string b) => NodeKey.CompareText(a, b),
        ({ } a, { } b) => Convert.ToDouble(a, CultureInfo.InvariantCulture).CompareTo(Convert.ToDouble(b, CultureInfo.InvariantCulture)),
        _ => 0,
    };
}

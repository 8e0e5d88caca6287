using System.Globalization;

namespace Vorlique.Protocol;

/// <summary>Where a child stands in a query's order: by the field that is sorted on, if any, and then by key.</summary>
public sealed record Place(DataValue Rank, string Key)
{
    public static int Compare(Place left, Place right) =>
        Compare(left.Rank, right.Rank) is not 0 and var order ? order : NodeKey.Compare(left.Key, right.Key);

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

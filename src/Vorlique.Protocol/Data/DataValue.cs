using System.Collections.Immutable;

namespace Vorlique.Protocol;

/// <summary>The kinds of value, in the order in which a query sorts them.</summary>
public enum DataKind
{
    Missing,
    Bool,
    Number,
    Text,
    Branch,

    /// <summary>Only in a write: the backend stores its own time, in milliseconds since 1970, in its place.</summary>
    ServerTime,
}

/// <summary>An immutable JSON tree as the database keeps it: no nulls, no empty branches, children in key order.</summary>
public sealed class DataValue : IEquatable<DataValue>
{
    private static readonly ImmutableSortedDictionary<string, DataValue> NoChildren =
        ImmutableSortedDictionary.Create<string, DataValue>(NodeKey.Order);

    private DataValue(DataKind kind, object? leaf = null) => (Kind, Leaf) = (kind, leaf);

    public static DataValue Missing { get; } = new(DataKind.Missing);

    public static DataValue ServerTime { get; } = new(DataKind.ServerTime);

    public DataKind Kind { get; }

    /// <summary>A leaf's <see cref="bool"/>, <see cref="long"/>, <see cref="double"/> or <see cref="string"/>; otherwise null.</summary>
    public object? Leaf { get; }

    public ImmutableSortedDictionary<string, DataValue> Children { get; private init; } = NoChildren;

    /// <summary>The branch was written as a JSON array, and reads back as one while its keys run from 0 without a gap.</summary>
    public bool IsArray { get; private init; }

    public bool Exists => Kind != DataKind.Missing;

    public long? Integer => Leaf as long?;

    public string? Text => Leaf as string;

    public int Height => Children.IsEmpty ? 0 : 1 + Children.Values.Max(child => child.Height);

    public DataValue this[string key] => Children.GetValueOrDefault(key, Missing);

    public static implicit operator DataValue(bool value) => new(DataKind.Bool, value);

    public static implicit operator DataValue(long value) => new(DataKind.Number, value);

    public static implicit operator DataValue(string? value) => value is null ? Missing : new(DataKind.Text, value);

    /// <summary>A number; whole ones become integers, so that 2.0 and 2 are the same value.</summary>
    public static DataValue Number(double value) =>
        double.IsInteger(value) && Math.Abs(value) < 9e18 ? (long)value : new DataValue(DataKind.Number, value);

    public static DataValue Branch(IEnumerable<KeyValuePair<string, DataValue>> children, bool isArray = false) =>
        BranchOf(NoChildren.SetItems(children.Where(child => child.Value.Exists)), isArray);

    public static DataValue Record(params IEnumerable<(string Key, DataValue Value)> fields) =>
        Branch(fields.Select(field => KeyValuePair.Create(field.Key, field.Value)));

    public DataValue At(ReadOnlySpan<string> keys) => keys.IsEmpty ? this : this[keys[0]].At(keys[1..]);

    /// <summary>This tree with the node at <paramref name="keys"/> replaced, or removed when the value is missing.</summary>
    public DataValue With(ReadOnlySpan<string> keys, DataValue value)
    {
        if (keys.IsEmpty)
        {
            return value;
        }

        var child = this[keys[0]].With(keys[1..], value);
        if (child.Exists)
        {
            return BranchOf(Children.SetItem(keys[0], child), IsArray);
        }

        return Kind == DataKind.Branch ? BranchOf(Children.Remove(keys[0]), IsArray) : this;
    }

    /// <summary>This tree with every server-time placeholder filled in.</summary>
    public DataValue Stamped(long now) => Kind switch
    {
        DataKind.ServerTime => now,
        DataKind.Branch => Branch(Children.Select(child => KeyValuePair.Create(child.Key, child.Value.Stamped(now))), IsArray),
        _ => this,
    };

    public bool Equals(DataValue? other) =>
        other is not null
        && (Kind, IsArray, Children.Count) == (other.Kind, other.IsArray, other.Children.Count)
        && Equals(Leaf, other.Leaf)
        && Children.All(child => child.Value.Equals(other[child.Key]));

    public override bool Equals(object? obj) => Equals(obj as DataValue);

    public override int GetHashCode() => HashCode.Combine(Kind, Leaf, Children.Count);

    public override string ToString() => DataJson.Write(this);

    private static DataValue BranchOf(ImmutableSortedDictionary<string, DataValue> children, bool isArray) =>
        children.IsEmpty ? Missing : new DataValue(DataKind.Branch) { Children = children, IsArray = isArray };
}

using System.Globalization;

namespace Vorlique.Services;

/// <summary>A node as it was when it was read.</summary>
public sealed class DataSnapshot(string key, DataValue data, Selection? selection = null)
{
    public string Key => key;

    public DataValue Data => data;

    public bool Exists => Data.Exists;

    /// <summary>A leaf's <see cref="bool"/>, <see cref="long"/>, <see cref="double"/> or <see cref="string"/>; otherwise null.</summary>
    public object? Value => Data.Leaf;

    /// <summary>The node as JSON; "null" when it is missing.</summary>
    public string Json => Data.ToString();

    /// <summary>The children in the query's ascending order.</summary>
    public IEnumerable<DataSnapshot> Children =>
        (selection ?? Selection.Whole).Sort(Data).Select(child => new DataSnapshot(child.Key, child.Value));

    public bool HasChild(string path) => Child(path).Exists;

    /// <summary>The node below at a key, or at several joined by slashes; a snapshot that does not exist when there is none.</summary>
    public DataSnapshot Child(string path)
    {
        var keys = path.Split('/');
        return new DataSnapshot(keys[^1], Data.At(keys));
    }

    /// <summary>The leaf as a number; 0 when it is missing or not a number.</summary>
    public long AsLong() => Value is double number ? (long)number : Data.Integer ?? 0;

    public int AsInt() => int.CreateSaturating(AsLong());

    /// <summary>The leaf as text; empty when it is missing.</summary>
    public string AsText() => Convert.ToString(Value, CultureInfo.InvariantCulture) ?? "";

    /// <summary>The node as a record; null when it is missing.</summary>
    /// <exception cref="System.Text.Json.JsonException">The node does not have the record's shape.</exception>
    public T? As<T>()
        where T : class => RecordJson.Read<T>(Json);
}

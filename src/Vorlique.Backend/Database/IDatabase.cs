namespace Vorlique.Backend;

/// <summary>The trees as rules see them.</summary>
public interface IDatabaseReader
{
    /// <summary>Server time in milliseconds since 1970.</summary>
    long Now { get; }

    DataValue Read(NodePath path, Selection? selection = null);

    /// <summary>The keys of the selected children, in ascending order, without reading their values.</summary>
    IReadOnlyList<string> Keys(NodePath list, Selection? selection = null);

    /// <summary>How many children a node has. The work grows with the count, so counting stops at <paramref name="atMost"/>.</summary>
    int Count(NodePath list, int atMost = int.MaxValue);

    /// <summary>Whether a node exists, however large it is.</summary>
    bool Exists(NodePath path);
}

/// <summary>The trees as functions and operators see them: no rules apply, and all that one call writes commits together.</summary>
public interface IDatabase : IDatabaseReader
{
    /// <summary>Replaces a node, or removes it when the value is missing.</summary>
    void Write(NodePath path, DataValue value);

    /// <summary>Removes a node as housekeeping: no function is triggered, and no listener takes it for somebody's deletion.</summary>
    void Prune(NodePath path);
}

/// <summary>One node that a write replaced.</summary>
public sealed record Change(NodePath Path, DataValue Before, DataValue After)
{
    /// <summary>The node went as housekeeping. What it held was not read, so <see cref="Before"/> is missing.</summary>
    public bool IsPruning { get; init; }

    /// <summary>The trigger's pattern, for the function that it runs.</summary>
    public PathPattern? Pattern { get; init; }

    /// <summary>The keys of the node's children before and after.</summary>
    internal IEnumerable<string> Keys => Before.Children.Keys.Union(After.Children.Keys);

    internal Touch Touch => new(Path, IsPruning);

    /// <summary>The key that stands for a name of the trigger's pattern.</summary>
    public string this[string name] => Pattern!.KeyOf(name, Path);

    /// <summary>The same change seen at a node inside it.</summary>
    public Change At(NodePath inner)
    {
        var keys = inner.Keys.AsSpan()[Path.Depth..];
        return new Change(inner, Before.At(keys), After.At(keys));
    }
}

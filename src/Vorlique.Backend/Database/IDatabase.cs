namespace Vorlique.Backend;

/// <summary>The trees as rules see them.</summary>
public interface IDatabaseReader
{
    /// <summary>Server time in milliseconds since 1970.</summary>
    long Now { get; }

    DataValue Read(NodePath path, Selection? selection = null);
}

/// <summary>The trees as functions and operators see them: no rules apply, and all that one call writes commits together.</summary>
public interface IDatabase : IDatabaseReader
{
    /// <summary>Replaces a node, or removes it when the value is missing.</summary>
    void Write(NodePath path, DataValue value);
}

/// <summary>One node that a write replaced.</summary>
public sealed record Change(NodePath Path, DataValue Before, DataValue After)
{
    /// <summary>The same change seen at a node inside it.</summary>
    public Change At(NodePath inner)
    {
        var keys = inner.Keys.AsSpan()[Path.Depth..];
        return new Change(inner, Before.At(keys), After.At(keys));
    }
}

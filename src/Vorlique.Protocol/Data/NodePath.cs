using System.Collections.Immutable;

namespace Vorlique.Protocol;

/// <summary>The address of one node. It holds legal keys only, so a path built from it always lies inside it.</summary>
public sealed class NodePath : IEquatable<NodePath>
{
    private NodePath(DatabaseShard shard, ImmutableArray<string> keys) => (Shard, Keys) = (shard, keys);

    public DatabaseShard Shard { get; }

    public ImmutableArray<string> Keys { get; }

    public int Depth => Keys.Length;

    /// <summary>The last key; empty for a shard's root.</summary>
    public string Key => Depth == 0 ? "" : Keys[^1];

    public NodePath Parent => Ancestor(Depth - 1);

    public static NodePath Root(DatabaseShard shard) =>
        Enum.IsDefined(shard) ? new(shard, []) : throw new ArgumentException($"Database shard '{shard}' does not exist!");

    /// <summary>Reads the form that <see cref="ToString"/> writes: the shard's name, then the keys, joined by slashes.</summary>
    /// <exception cref="ArgumentException">The shard is unknown or a key is illegal.</exception>
    public static NodePath Parse(string text)
    {
        var parts = text.Split('/', 2);
        if (parts[0] is not [>= 'A', ..] || parts[0].Contains(',') || !Enum.TryParse<DatabaseShard>(parts[0], out var shard))
        {
            throw new ArgumentException($"A path starts with a shard: {string.Join(", ", Enum.GetNames<DatabaseShard>())}.");
        }

        return parts.Length == 1 ? Root(shard) : Root(shard).Child(parts[1]);
    }

    /// <summary>The node below this one at a key, or at several keys joined by slashes.</summary>
    /// <exception cref="ArgumentException">A key is empty or illegal, or the path gets too deep.</exception>
    public NodePath Child(string relativePath)
    {
        var added = relativePath.Split('/', Limits.Depth + 1);
        if (Depth + added.Length > Limits.Depth)
        {
            throw new ArgumentException($"A path has at most {Limits.Depth} keys.");
        }

        return added.All(NodeKey.IsLegal)
            ? new(Shard, Keys.AddRange(added))
            : throw new ArgumentException($"A key has 1 to {Limits.KeyLength} characters, none a control character or one of . $ # [ ].");
    }

    /// <summary>The path made of the first <paramref name="depth"/> keys.</summary>
    public NodePath Ancestor(int depth) => depth == Depth ? this : new(Shard, Keys[..depth]);

    /// <summary>True when <paramref name="other"/> is this node or lies below it.</summary>
    public bool Contains(NodePath other) => Shard == other.Shard && other.Keys.AsSpan().StartsWith(Keys.AsSpan());

    public bool Equals(NodePath? other) => other?.Depth == Depth && Contains(other);

    public override bool Equals(object? obj) => Equals(obj as NodePath);

    public override int GetHashCode() => Keys.Aggregate((int)Shard, HashCode.Combine);

    public override string ToString() => Depth == 0 ? Shard.ToString() : $"{Shard}/{string.Join('/', Keys)}";
}

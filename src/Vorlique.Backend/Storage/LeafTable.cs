using System.Globalization;

namespace Vorlique.Backend;

/// <summary>
/// The trees as one row per leaf. Branches have no rows: a branch exists while a leaf lies below it, and each leaf notes in a
/// bit mask which of its ancestors, by depth, were written as arrays.
/// </summary>
internal sealed class LeafTable(Sql sql)
{
    public const string Schema =
        "CREATE TABLE IF NOT EXISTS leaves (path TEXT NOT NULL UNIQUE, arrays INTEGER NOT NULL, json TEXT NOT NULL)";

    private const int CharactersPerRow = 200;
    private const string First = "SELECT path, arrays FROM leaves WHERE path >= ?1 AND path < ?2 ORDER BY path LIMIT 1";
    private const string Last = "SELECT path, arrays FROM leaves WHERE path >= ?1 AND path < ?2 ORDER BY path DESC LIMIT 1";

    public bool Exists(NodePath path)
    {
        var row = RowKey.Of(path);
        return Edge(First, row, RowKey.End(row)) is not null;
    }

    /// <summary>Reads a subtree and takes its leaves off the budget.</summary>
    public DataValue Read(NodePath path, ref int budget)
    {
        var row = RowKey.Of(path);
        var leaves = sql.Rows(
            "SELECT path, arrays, json FROM leaves WHERE path >= ?1 AND path < ?2 ORDER BY path LIMIT ?3",
            found => new Leaf(found.GetString(0), found.GetInt64(1), found.GetString(2)),
            row, RowKey.End(row), budget + 1L);
        sql.Work += leaves.Sum(leaf => leaf.Json.Length / CharactersPerRow);
        budget -= leaves.Count;
        if (budget < 0)
        {
            throw new RefusedException(BackendError.TooLarge, "The node is too large to read at once; limit the query.");
        }

        var next = 0;
        return leaves.Count == 0 ? DataValue.Missing : Assemble(leaves, ref next, row, path.Depth);
    }

    /// <summary>The keys of a node's children, found by jumping from subtree to subtree.</summary>
    public IEnumerable<string> ChildKeys(NodePath path, string? startAt = null, bool fromEnd = false, string? beyond = null)
    {
        var parent = RowKey.Of(path);
        var (from, to) = (startAt is null ? parent : RowKey.StartAt(parent, startAt), RowKey.End(parent));
        for (var key = beyond; ;)
        {
            if (key is not null)
            {
                var child = RowKey.Child(parent, key);
                (from, to) = fromEnd ? (from, child) : (RowKey.End(child), to);
            }

            if (Edge(fromEnd ? Last : First, from, to) is not { } leaf || leaf.Path == parent)
            {
                yield break;
            }

            yield return key = RowKey.KeyBelow(parent, leaf.Path);
        }
    }

    public void Write(NodePath path, DataValue value)
    {
        var row = RowKey.Of(path);
        if (value.Leaf is not null && sql.Run("UPDATE leaves SET json = ?2 WHERE path = ?1", row, value.ToString()) == 1)
        {
            return;
        }

        var arrays = value.Exists ? MakeWay(path, row) : 0;
        sql.Run("DELETE FROM leaves WHERE path >= ?1 AND path < ?2", row, RowKey.End(row));
        Insert(row, path.Depth, arrays, value);
    }

    /// <summary>Nearly all leaves are integers and plain texts, which need no parser.</summary>
    private static DataValue Parse(string json) => json switch
    {
        ['"', ..] when !json.Contains('\\') => json[1..^1],
        _ when long.TryParse(json, CultureInfo.InvariantCulture, out var integer) => integer,
        _ => DataJson.Parse(json),
    };

    private static DataValue Assemble(List<Leaf> leaves, ref int next, string row, int depth)
    {
        var first = leaves[next];
        if (first.Path.Length == row.Length)
        {
            next++;
            return Parse(first.Json);
        }

        var children = new List<KeyValuePair<string, DataValue>>();
        while (next < leaves.Count && leaves[next].Path.StartsWith(row, StringComparison.Ordinal))
        {
            var key = RowKey.KeyBelow(row, leaves[next].Path);
            children.Add(new(key, Assemble(leaves, ref next, RowKey.Child(row, key), depth + 1)));
        }

        return DataValue.Branch(children, isArray: (first.Arrays >> depth & 1) != 0);
    }

    /// <summary>
    /// Removes an ancestor that is a leaf, and tells which ancestors are arrays. The two neighbouring rows know both, since
    /// no other row shares more ancestors with the path.
    /// </summary>
    private long MakeWay(NodePath path, string row)
    {
        var shard = RowKey.Of(path.Ancestor(0));
        var before = Edge(Last, shard, row);
        if (before is not null && row.StartsWith(before.Path, StringComparison.Ordinal))
        {
            sql.Run("DELETE FROM leaves WHERE path = ?1", before.Path);
        }

        return Shared(before) | Shared(Edge(First, row, RowKey.End(shard)));

        long Shared(Leaf? neighbour) =>
            neighbour is null ? 0 : neighbour.Arrays & ((1L << Math.Min(RowKey.CommonDepth(row, neighbour.Path) + 1, path.Depth)) - 1);
    }

    private void Insert(string row, int depth, long arrays, DataValue value)
    {
        if (value.Leaf is not null)
        {
            sql.Run("INSERT INTO leaves VALUES (?1, ?2, ?3)", row, arrays, value.ToString());
        }

        foreach (var (key, child) in value.Children)
        {
            Insert(RowKey.Child(row, key), depth + 1, value.IsArray ? arrays | 1L << depth : arrays, child);
        }
    }

    private Leaf? Edge(string statement, string from, string to) =>
        sql.Rows(statement, found => new Leaf(found.GetString(0), found.GetInt64(1), ""), from, to).FirstOrDefault();

    private sealed record Leaf(string Path, long Arrays, string Json);
}

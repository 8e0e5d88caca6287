/*
 * Stores a tree in SQLite by treating a node as the half-open range of row keys from RowKey.Of up
 * to RowKey.End. Reads fetch such a range in path order, since Leaf.Assemble rebuilds branches
 * from consecutive rows. A write clears the range and inserts the new leaves, once MakeWay has
 * looked at the rows around it. No transaction is opened here, so the caller must group the
 * statements of one write.
 */
namespace Vorlique.Backend;

/// <summary>The trees as one row for each <see cref="Leaf"/>.</summary>
internal sealed class LeafTable(Sql sql)
{
    public const string Schema =
        "CREATE TABLE IF NOT EXISTS leaves (path TEXT NOT NULL UNIQUE, arrays INTEGER NOT NULL, json TEXT NOT NULL)";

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
        // One row more than the budget is asked for, so that overspending shows: with 10 left, an
        // eleventh row makes it -1 and the read throws.
        var leaves = sql.Rows(
            "SELECT path, arrays, json FROM leaves WHERE path >= ?1 AND path < ?2 ORDER BY path LIMIT ?3",
            found => new Leaf(found.GetString(0), found.GetInt64(1), found.GetString(2)),
            row, RowKey.End(row), budget + 1L);
        sql.Work += leaves.Sum(leaf => leaf.ExtraRows);
        budget -= leaves.Count;
        return budget >= 0 ? Leaf.Assemble(leaves, path) : throw Leaf.TooMany();
    }

    /// <summary>The keys of a node's children, found by jumping from subtree to subtree.</summary>
    public IEnumerable<string> ChildKeys(NodePath path, string? startAt = null, bool fromEnd = false, string? beyond = null)
    {
        var parent = RowKey.Of(path);
        for (var key = beyond; ;)
        {
            var (from, to) = RowKey.Children(parent, startAt, fromEnd, key);
            // A row at the parent's own path means that the node is a leaf without children.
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

        // This must precede the delete: the node's old rows may be the only ones that tell which
        // ancestors are arrays.
        var arrays = value.Exists ? MakeWay(path, row) : 0;
        sql.Run("DELETE FROM leaves WHERE path >= ?1 AND path < ?2", row, RowKey.End(row));
        foreach (var leaf in Leaf.AllOf(value, path, arrays))
        {
            sql.Run("INSERT INTO leaves VALUES (?1, ?2, ?3)", leaf.Path, leaf.Arrays, leaf.Json);
        }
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

        // For a path at depth 3 and a neighbour that shares depths 0 and 1, the mask is (1 << 2) -
        // 1 = 3, which keeps bits 0 and 1. The cap at path.Depth drops the node's own bit, since
        // its value is being replaced.
        long Shared(Leaf? neighbour) =>
            neighbour is null ? 0 : neighbour.Arrays & ((1L << Math.Min(RowKey.CommonDepth(row, neighbour.Path) + 1, path.Depth)) - 1);
    }

    private Leaf? Edge(string statement, string from, string to) =>
        sql.Rows(statement, found => new Leaf(found.GetString(0), found.GetInt64(1), ""), from, to).FirstOrDefault();
}

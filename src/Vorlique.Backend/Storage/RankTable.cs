namespace Vorlique.Backend;

/// <summary>The child indexes: one row per child of an indexed list and field, also for a child that lacks the field.</summary>
internal sealed class RankTable(Sql sql, LeafTable leaves)
{
    public const string Schema = """
        CREATE TABLE IF NOT EXISTS ranks (
            child TEXT NOT NULL, field TEXT NOT NULL, list TEXT NOT NULL, kind INTEGER NOT NULL, rank NOT NULL,
            PRIMARY KEY (child, field)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS ranks_in_order ON ranks (list, field, kind, rank, child)
        """;

    private const string InList = "SELECT child FROM ranks WHERE list = ?1 AND field = ?2";
    private const string Above = $"{InList} AND (kind, rank, child) > (?4, ?5, ?6) ORDER BY kind, rank, child LIMIT ?3";
    private const string Below = $"{InList} AND (kind, rank, child) < (?4, ?5, ?6) ORDER BY kind DESC, rank DESC, child DESC LIMIT ?3";

    public IReadOnlyList<ChildIndex> Indexes { get; set; } = [];

    public IEnumerable<string> ChildKeys(NodePath list, string field, int? limit, bool fromEnd, Place? beyond)
    {
        if (!Indexes.Any(index => index.Field == field && index.Lists.Matches(list)))
        {
            throw new RefusedException(BackendError.BadRequest, "The list has no index for that order.");
        }

        var row = RowKey.Of(list);
        var kind = (int?)beyond?.Rank.Kind ?? (fromEnd ? int.MaxValue : -1);
        return sql.Rows(
            fromEnd ? Below : Above, found => RowKey.KeyBelow(row, found.GetString(0)),
            row, field, limit ?? -1, kind, beyond?.Rank.Leaf ?? 0, beyond is null ? "" : RowKey.Child(row, beyond.Key));
    }

    /// <summary>Follows a write that the leaves already hold.</summary>
    public void Update(NodePath path, DataValue value)
    {
        var touched = Indexes.Where(index => index.Lists.Overlaps(path)).ToList();
        if (touched.Any(index => path.Depth <= index.Lists.Depth))
        {
            var row = RowKey.Of(path);
            sql.Run("DELETE FROM ranks WHERE list >= ?1 AND list < ?2", row, RowKey.End(row));
        }

        foreach (var index in touched)
        {
            if (path.Depth > index.Lists.Depth)
            {
                Refresh(path.Ancestor(index.Lists.Depth + 1), index.Field);
                continue;
            }

            foreach (var list in index.Lists.Expand(path, node => value.At(node.Keys.AsSpan()[path.Depth..]).Children.Keys))
            {
                foreach (var (key, child) in value.At(list.Keys.AsSpan()[path.Depth..]).Children)
                {
                    Put(list.Child(key), index.Field, child[index.Field]);
                }
            }
        }
    }

    /// <summary>Ranks the children that were written before the index existed.</summary>
    public void Build(ChildIndex index)
    {
        foreach (var list in index.Lists.Expand(NodePath.Root(index.Lists.Shard), node => leaves.ChildKeys(node)))
        {
            foreach (var key in leaves.ChildKeys(list))
            {
                Refresh(list.Child(key), index.Field);
            }
        }
    }

    private void Refresh(NodePath child, string field)
    {
        if (leaves.Exists(child))
        {
            var budget = int.MaxValue;
            Put(child, field, leaves.Read(child.Child(field), ref budget));
        }
        else
        {
            sql.Run("DELETE FROM ranks WHERE child = ?1 AND field = ?2", RowKey.Of(child), field);
        }
    }

    private void Put(NodePath child, string field, DataValue value) => sql.Run(
        "INSERT OR REPLACE INTO ranks VALUES (?1, ?2, ?3, ?4, ?5)",
        RowKey.Of(child), field, RowKey.Of(child.Parent), (int)value.Kind, value.Leaf ?? 0);
}

/*
 * Keeps a row for an indexed child and field, so that a list's children can be read in the order
 * of that field: by kind, then rank, then row key. ChildKeys walks this order from either end, and
 * the overrides change the rows when the tree changes.
 */
namespace Vorlique.Backend;

/// <summary>The rows of the child indexes.</summary>
internal sealed class RankTable(IStorage storage, Sql sql) : ChildIndexes(storage)
{
    /// <summary>
    /// The rank column has no type, so SQLite keeps numbers and texts as they were bound.
    /// </summary>
    public const string Schema = """
        CREATE TABLE IF NOT EXISTS ranks (
            child TEXT NOT NULL, field TEXT NOT NULL, list TEXT NOT NULL, kind INTEGER NOT NULL, rank NOT NULL,
            PRIMARY KEY (child, field)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS ranks_in_order ON ranks (list, field, kind, rank, child)
        """;

    private const string InList = "SELECT child FROM ranks WHERE list = ?1 AND field = ?2";
    private const string Above = $"{InList} AND (kind, rank, child) > (?4, ?5, ?6) ORDER BY kind, rank, child LIMIT ?3";
    private const string Below = $"{InList} AND (kind, rank, child) < (?4, ?5, ?6) ORDER BY kind DESC, rank DESC, child DESC LIMIT ?3";

    public IEnumerable<string> ChildKeys(NodePath list, string field, int? limit, bool fromEnd, Place? beyond)
    {
        var row = RowKey.Of(list);
        // Without a place to go on from, a kind of -1 or int.MaxValue starts the walk at its end.
        // A limit of -1 means none to SQLite.
        var kind = (int?)beyond?.Rank.Kind ?? (fromEnd ? int.MaxValue : -1);
        return sql.Rows(
            fromEnd ? Below : Above, found => RowKey.KeyBelow(row, found.GetString(0)),
            row, field, limit ?? -1, kind, beyond?.Rank.Leaf ?? 0, beyond is null ? "" : RowKey.Child(row, beyond.Key));
    }

    protected override void Remove(NodePath child, string field) =>
        sql.Run("DELETE FROM ranks WHERE child = ?1 AND field = ?2", RowKey.Of(child), field);

    /// <summary>
    /// Matches on list, so the node's own entry in its parent's list stays.
    /// </summary>
    protected override void RemoveInside(NodePath node) =>
        sql.Run("DELETE FROM ranks WHERE list >= ?1 AND list < ?2", RowKey.Of(node), RowKey.End(RowKey.Of(node)));

    protected override void Put(NodePath child, string field, DataValue value) => sql.Run(
        "INSERT OR REPLACE INTO ranks VALUES (?1, ?2, ?3, ?4, ?5)",
        RowKey.Of(child), field, RowKey.Of(child.Parent), (int)value.Kind, value.Leaf ?? 0);
}

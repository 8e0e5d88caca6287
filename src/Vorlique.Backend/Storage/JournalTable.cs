namespace Vorlique.Backend;

/// <summary>A child that came into a followed list or was deleted from it.</summary>
/// <param name="Position">Rises within a list in the order of the commits, and is never given twice.</param>
internal sealed record JournalEntry(long Position, string Key, bool IsAdded);

internal sealed class JournalTable(Sql sql)
{
    public const string Schema = """
        CREATE TABLE IF NOT EXISTS journal (
            id INTEGER PRIMARY KEY AUTOINCREMENT, list TEXT NOT NULL, key TEXT NOT NULL, added INTEGER NOT NULL, time INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS journal_by_list ON journal (list, id)
        """;

    public void Append(NodePath child, bool isAdded, long time) =>
        sql.Run("INSERT INTO journal VALUES (NULL, ?1, ?2, ?3, ?4)", RowKey.Of(child.Parent), child.Key, isAdded, time);

    public List<JournalEntry> Read(NodePath list, long after, int last)
    {
        var entries = sql.Rows(
            "SELECT id, key, added FROM journal WHERE list = ?1 AND id > ?2 ORDER BY id DESC LIMIT ?3",
            row => new JournalEntry(row.GetInt64(0), row.GetString(1), row.GetBoolean(2)),
            RowKey.Of(list), after, last);
        entries.Reverse();
        return entries;
    }

    public int Trim(long before, int atMost) =>
        sql.Run("DELETE FROM journal WHERE id IN (SELECT id FROM journal ORDER BY id LIMIT ?2) AND time < ?1", before, atMost);
}

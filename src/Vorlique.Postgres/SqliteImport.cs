/*
 * Locks the target's leaves, refuses to go on if there are any, then streams three tables across
 * by binary COPY and moves the journal's sequence to the source's last position. Nothing is kept
 * until the COMMIT at the very end.
 */
using Npgsql;

namespace Vorlique.Postgres;

/// <summary>Copies a whole SQLite database in one transaction. Journal positions stay, so followers carry on where they were.</summary>
internal static class SqliteImport
{
    public static void Copy(Sql source, NpgsqlConnection target)
    {
        target.Run("BEGIN; LOCK leaves");
        if (target.Run("SELECT EXISTS (SELECT FROM leaves)") is true)
        {
            throw new StorageException("The database has been used already. Import into a new one, before any server starts on it.");
        }

        CopyTable("leaves", "SELECT path, arrays, json FROM leaves", row => [row.GetString(0), row.GetInt64(1), row.GetString(2)]);
        CopyTable("journal", "SELECT list, key, added, time, id FROM journal", row =>
            [row.GetString(0), row.GetString(1), row.GetBoolean(2), row.GetInt64(3), row.GetInt64(4)]);
        // Index records stay behind, and the lease column gets 0.
        CopyTable("records", $"SELECT * FROM records WHERE kind <> {RecordKind.Index:D}", row =>
            [row.GetInt32(0), row.GetString(1), row.GetString(2), row.GetString(3), 0]);

        // After setval with 41 the next journal id is 42. An empty sqlite_sequence has no maximum,
        // so 1 stands in.
        var lastPosition = source.Rows("SELECT coalesce(max(seq), 1) FROM sqlite_sequence", row => row.GetInt64(0))[0];
        target.Run($"SELECT setval('journal_id_seq', {NodeKey.Of(lastPosition)}); COMMIT");

        void CopyTable(string table, string query, Func<Sql.Row, object[]> columns)
        {
            // COPY names no columns, so rows must follow the table's order. Leaving without
            // Complete cancels the copy.
            using var copy = target.BeginBinaryImport($"COPY {table} FROM STDIN (FORMAT BINARY)");
            source.ForEachRow(query, row => copy.WriteRow([.. columns(row).Select(Driver.Stored)]));
            copy.Complete();
        }
    }
}

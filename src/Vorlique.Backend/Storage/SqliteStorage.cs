
/*
 * Runs the backend's transactions on a single connection: Begin, then reads and writes, then
 * Commit or Rollback. Tree writes go to LeafTable and RankTable, while records, journal and feed
 * are handled here, inside the same transaction. The feed tells other processes on the file of
 * commits: Commit adds Outgoing as a numbered row, and Begin raises Heard for rows that this
 * instance has not seen. Methods that change trees, journal or records call BeforeWriting first,
 * which also sets the savepoint that lets Step undo a failed part alone.
 */
namespace Vorlique.Backend;

/// <summary>Storage in one SQLite file, or in memory.</summary>
internal sealed class SqliteStorage : IStorage
{
    private const int CommitsKeptOnFeed = 1000;

    private const string Schema = """
        CREATE TABLE IF NOT EXISTS records (
            kind INTEGER NOT NULL, key TEXT NOT NULL, owner TEXT NOT NULL, value TEXT NOT NULL, PRIMARY KEY (kind, key)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS records_by_owner ON records (kind, owner);
        CREATE TABLE IF NOT EXISTS journal (
            id INTEGER PRIMARY KEY AUTOINCREMENT, list TEXT NOT NULL, key TEXT NOT NULL, added INTEGER NOT NULL, time INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS journal_by_list ON journal (list, id);
        CREATE TABLE IF NOT EXISTS feed (id INTEGER PRIMARY KEY, paths TEXT NOT NULL)
        """;

    private readonly Sql sql;
    private readonly LeafTable leaves;
    private readonly RankTable ranks;
    private long lastSeenCommit;
    private bool stepHasWritten;
    private bool inStep;

    /// <param name="file">Created when it does not exist; null keeps everything in memory.</param>
    public SqliteStorage(string? file)
    {
        sql = new Sql(file is null ? ":memory:" : PrivateFile(file));
        leaves = new LeafTable(sql);
        ranks = new RankTable(this, sql);
        // These run before BEGIN, since SQLite cannot switch to WAL within a transaction. A
        // negative cache size counts KiB, here 8 MiB.
        sql.RunScript("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA cache_size = -8192");
        sql.RunScript($"BEGIN IMMEDIATE; {LeafTable.Schema}; {RankTable.Schema}; {Schema}; COMMIT");
        lastSeenCommit = sql.Rows("SELECT coalesce(max(id), 0) FROM feed", row => row.GetInt64(0))[0];
    }

    public event Action<News>? Heard;

    public long Work => sql.Work;

    public int Lookahead => 0;

    public News Outgoing { get; private set; } = new();

    /// <summary>Copies a database, which may be in use, as it is at one moment.</summary>
    public static void BackUp(string file, string copy)
    {
        using var source = new Sql(file);
        // VACUUM INTO accepts a target that is missing or empty, so the empty file that
        // PrivateFile makes will do, but an earlier backup will not.
        source.Run("VACUUM INTO ?1", PrivateFile(copy));
    }

    public void Begin(IReadOnlyList<Intent> expected)
    {
        Outgoing = new News();
        // Takes the write lock at once, so no other process can commit between this look at the
        // feed and the number that Commit takes.
        sql.Run("BEGIN IMMEDIATE");
        var commits = sql.Rows(
            "SELECT id, paths FROM feed WHERE id > ?1 ORDER BY id", row => (Id: row.GetInt64(0), Paths: row.GetString(1)), lastSeenCommit);
        if (commits.Count == 0)
        {
            return;
        }

        // Ids are written without gaps, so a gap shows that rows were trimmed: after 41, a first
        // id of 43 means that 42 is gone. Every shard is then reported as touched, its name
        // serving as the path.
        var missedSome = commits[0].Id != lastSeenCommit + 1;
        lastSeenCommit = commits[^1].Id;
        Heard?.Invoke(News.Parse(string.Join('\n', missedSome ? Enum.GetNames<DatabaseShard>() : commits.Select(commit => commit.Paths))));
    }

    public void Commit()
    {
        var commit = lastSeenCommit;
        if (!Outgoing.IsEmpty)
        {
            sql.Run("INSERT INTO feed VALUES (?1, ?2)", ++commit, Outgoing.ToString());
            sql.Run("DELETE FROM feed WHERE id <= ?1", commit - CommitsKeptOnFeed);
        }

        sql.Run("COMMIT");
        // Set only now, as a failed COMMIT must leave the number free for the next one.
        lastSeenCommit = commit;
    }

    public void Rollback()
    {
        // SQLite may have ended the transaction by itself after an error, and a ROLLBACK would
        // then fail.
        if (sql.InTransaction)
        {
            sql.Run("ROLLBACK");
        }
    }

    public T Step<T>(Func<T> step)
    {
        // A nested step joins the outer one: its writes are undone only if the outermost step
        // fails.
        if (inStep)
        {
            return step();
        }

        (inStep, stepHasWritten) = (true, false);
        try
        {
            return step();
        }
        catch when (stepHasWritten && sql.InTransaction)
        {
            // Undoes the writes but leaves the savepoint in place; the RELEASE below removes it,
            // as it does after success.
            sql.Run("ROLLBACK TO step");
            throw;
        }
        finally
        {
            inStep = false;
            if (stepHasWritten && sql.InTransaction)
            {
                sql.Run("RELEASE step");
            }
        }
    }

    /// <summary>A file has one server, and what an operator's command writes is found on the feed soon enough.</summary>
    public void WatchOthers(Action committed, Action serversChanged)
    {
    }

    public bool TryLead() => true;

    public void UseIndexes(IReadOnlyList<ChildIndex> indexes) => ranks.Use(indexes);

    public DataValue Read(NodePath path, Selection selection, int maxLeaves = int.MaxValue, Place? beyond = null)
    {
        if (selection == Selection.Whole)
        {
            return leaves.Read(path, ref maxLeaves);
        }

        // The children share one maxLeaves. With 10 and two children of 6 leaves, the first leaves
        // 4; the second fetches 5, reaches -1 and throws.
        return DataValue.Branch(
            ChildKeys(path, selection, beyond).Select(key => KeyValuePair.Create(key, leaves.Read(path.Child(key), ref maxLeaves))));
    }

    /// <summary>
    /// The limit counts from the chosen end, but the result runs forwards: the last 2 of a, b, c, d
    /// are found as d, c and returned as c, d.
    /// </summary>
    public IReadOnlyList<string> Keys(NodePath list, Selection selection) =>
        [.. selection.FromEnd ? ChildKeys(list, selection).Reverse() : ChildKeys(list, selection)];

    public bool Exists(NodePath path) => leaves.Exists(path);

    public void Write(NodePath path, DataValue value)
    {
        BeforeWriting();
        leaves.Write(path, value);
        ranks.Update(path, value);
    }

    public void AppendToJournal(NodePath child, bool isAdded, long time)
    {
        BeforeWriting();
        // NULL lets AUTOINCREMENT pick the id. It does not reuse trimmed ones, so an id remembered
        // by a reader keeps its place in the order.
        sql.Run("INSERT INTO journal VALUES (NULL, ?1, ?2, ?3, ?4)", RowKey.Of(child.Parent), child.Key, isAdded, time);
    }

    public IReadOnlyList<JournalEntry> Journal(NodePath list, long after, int last)
    {
        // Picks the newest entries, then turns them round: with ids 5 to 9, after 4 and last 3, it
        // finds 9, 8, 7 and returns 7, 8, 9.
        var entries = sql.Rows(
            "SELECT id, key, added FROM journal WHERE list = ?1 AND id > ?2 ORDER BY id DESC LIMIT ?3",
            row => new JournalEntry(row.GetInt64(0), row.GetString(1), row.GetBoolean(2)),
            RowKey.Of(list), after, last);
        entries.Reverse();
        return entries;
    }

    public int TrimJournal(long before, int atMost)
    {
        BeforeWriting();
        return sql.Run("DELETE FROM journal WHERE id IN (SELECT id FROM journal ORDER BY id LIMIT ?2) AND time < ?1", before, atMost);
    }

    public PrivateRecord? Find(RecordKind kind, string key) =>
        sql.Rows("SELECT * FROM records WHERE kind = ?1 AND key = ?2", ReadRecord, (int)kind, key).FirstOrDefault();

    /// <summary>
    /// INDEXED BY makes SQLite fail rather than choose another index, so the name must match the
    /// one in Schema.
    /// </summary>
    public IReadOnlyList<PrivateRecord> FindAll(RecordKind kind, string? owner = null) => owner is null
        ? sql.Rows("SELECT * FROM records WHERE kind = ?1", ReadRecord, (int)kind)
        : sql.Rows("SELECT * FROM records INDEXED BY records_by_owner WHERE kind = ?1 AND owner = ?2", ReadRecord, (int)kind, owner);

    public IReadOnlyList<PrivateRecord> FindNext(RecordKind kind, PrivateRecord? after, int atMost) =>
        sql.Rows("SELECT * FROM records WHERE kind = ?1 AND key > ?2 ORDER BY key LIMIT ?3", ReadRecord, (int)kind, after?.Key ?? "", atMost);

    public IReadOnlyList<PrivateRecord> FindAbandoned() => FindAll(RecordKind.DisconnectRemoval);

    public void Put(PrivateRecord record)
    {
        BeforeWriting();
        sql.Run("INSERT OR REPLACE INTO records VALUES (?1, ?2, ?3, ?4)", (int)record.Kind, record.Key, record.Owner, record.Value);
    }

    public void Delete(PrivateRecord record)
    {
        BeforeWriting();
        sql.Run("DELETE FROM records WHERE kind = ?1 AND key = ?2", (int)record.Kind, record.Key);
    }

    public void Dispose() => sql.Dispose();

    /// <summary>
    /// Reads columns by position, so the SELECT * queries depend on the column order in Schema.
    /// </summary>
    private static PrivateRecord ReadRecord(Sql.Row row) =>
        new((RecordKind)row.GetInt32(0), row.GetString(1), row.GetString(2), row.GetString(3));

    /// <summary>Creates a missing file so that other users of the machine cannot read it; SQLite's side files copy its mode.</summary>
    private static string PrivateFile(string file)
    {
        file = Path.GetFullPath(file);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        if (!File.Exists(file) && !OperatingSystem.IsWindows())
        {
            // The mode counts only on creation, so the file is made before SQLite opens it.
            // OpenOrCreate copes with another process being first.
            var ownerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            File.Open(file, new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.Write, UnixCreateMode = ownerOnly })
                .Dispose();
        }

        return file;
    }

    private IEnumerable<string> ChildKeys(NodePath path, Selection selection, Place? beyond = null)
    {
        ranks.DemandSupport(path, selection);
        return selection.OrderBy is { } field
            ? ranks.ChildKeys(path, field, selection.Limit, selection.FromEnd, beyond)
            : leaves.ChildKeys(path, selection.StartAt, selection.FromEnd, beyond?.Key).Take(selection.Limit ?? int.MaxValue);
    }

    private void BeforeWriting()
    {
        // On some errors, such as a full disk, SQLite gives up the whole transaction; later writes would then commit on their own.
        if (!sql.InTransaction)
        {
            throw new InvalidOperationException("The transaction has been rolled back.");
        }

        // Waiting for the first write spares steps that only read the cost of a savepoint.
        if (inStep && !stepHasWritten)
        {
            sql.Run("SAVEPOINT step");
            stepHasWritten = true;
        }
    }
}

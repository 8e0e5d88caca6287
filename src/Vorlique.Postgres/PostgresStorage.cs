namespace Vorlique.Postgres;

/// <summary>
/// Storage that several servers share. A transaction begins by trying to lock what its jobs are expected to use, and by reading what it
/// has locked; their writes go with the commit. A job that another server is in the way of has to come again. A step that comes upon such
/// a lock is undone: the steps before it are committed, and it runs again in a new transaction that first waits for all that it asked for.
/// </summary>
internal sealed class PostgresStorage : IStorage
{
    /// <summary>Asked for one list in the order of ids alone, PostgreSQL may look through the rows of all lists.</summary>
    private const string NewestInJournal = """
        SELECT id, key, added FROM journal
        WHERE list = $1 AND (head(list), id) > (head($1), $2) AND head(list) <= head($1)
        ORDER BY head(list) DESC, id DESC LIMIT $3
        """;

    private readonly Pipeline pipeline;
    private readonly Transaction transaction;
    private readonly Lease lease;
    private readonly Feed feed;
    private readonly Leaves leaves;
    private readonly Ranks ranks;
    private readonly Records records;
    private readonly PostgresDatabase database;
    private readonly BackendOptions options;
    private Queue<Intent> expected = [];
    private Intent running = new(null, IsOverdue: true);

    /// <summary>Those whose locks were had before the feed was read. One that an earlier job came by since then is not enough.</summary>
    private HashSet<Intent> ready = [];
    private Lookout? lookout;

    public PostgresStorage(PostgresDatabase database, BackendOptions options)
    {
        (this.database, this.options) = (database, options);
        pipeline = new Pipeline(database);
        transaction = new Transaction(pipeline);
        lease = new Lease(pipeline);
        feed = new Feed(pipeline, lease);
        leaves = new Leaves(pipeline, transaction);
        ranks = new Ranks(this, pipeline);
        records = new Records(pipeline, transaction, lease);

        // A newer server may have built an index that this one has to keep up too.
        transaction.Entered += () =>
            pipeline.Ask("SELECT key FROM records WHERE kind = $1", row => ranks.Learn(row.Text(0)), (int)RecordKind.Index);
    }

    public event Action<News>? Heard;

    public long Work => pipeline.Work;

    public int Lookahead => 128;

    public bool IsShared => true;

    public News Outgoing { get; private set; } = new();

    public void Begin(IReadOnlyList<Intent> expected)
    {
        if (!pipeline.IsOpen)
        {
            pipeline.Open();
            lease.Take(options.IsGuest);
            feed.StartFromNow();
            pipeline.Flush();
        }

        // Anyone may ask for any node, so asking alone never locks more than one unit.
        this.expected = new(expected.Select(intent => UnitOf(intent) is { IsWide: true } ? intent with { Node = null } : intent));
        running = new(null, IsOverdue: true);
        Start(this.expected.Where(intent => intent.IsOverdue).SelectMany(ClaimsOf));
    }

    public bool TryNext() => ready.Contains(running = expected.Dequeue());

    public void Commit()
    {
        var news = Outgoing;
        Outgoing = new News();
        if (!news.IsEmpty)
        {
            feed.Append(news);
        }

        transaction.Commit();
        if (!news.IsEmpty)
        {
            feed.WakeOthers();
        }

        pipeline.Flush();
    }

    /// <summary>Also gives up the lease, since the backend drops the connections that it stood for.</summary>
    public void Rollback()
    {
        pipeline.Dispose();
        transaction.Forget();
        Outgoing = new News();
    }

    public T Step<T>(Func<T> step)
    {
        if (transaction.Wanted is not null)
        {
            return step();
        }

        for (HashSet<Claim> wanted = []; ;)
        {
            try
            {
                return transaction.Step(step, wanted);
            }
            catch (LockBusyException) when (!running.IsOverdue)
            {
                throw new PutOffException(new Interrupted(running, [.. ClaimsOf(running), .. wanted]));
            }
            catch (LockBusyException)
            {
                Commit();
                Start(wanted.Concat(ClaimsOf(running)));

                // To wait for yet another lock could take yet another of that server's commits, and so on.
                wanted.Add(Claim.Everything);
            }
        }
    }

    public void WatchOthers(Action committed, Action serversChanged) =>
        (lookout = new Lookout(database, lease, committed, serversChanged, options.Log)).Start();

    public bool TryLead() => lease.TryLead();

    public void UseIndexes(IReadOnlyList<ChildIndex> indexes) => ranks.Use(indexes);

    public DataValue Read(NodePath path, Selection selection, int maxLeaves = int.MaxValue, Place? beyond = null) =>
        selection == Selection.Whole ? leaves.Read(path, maxLeaves) : leaves.Read(path, Children(path, selection, beyond), maxLeaves);

    public IReadOnlyList<string> Keys(NodePath list, Selection selection)
    {
        var keys = leaves.Keys(list, Children(list, selection, null));
        return selection.FromEnd ? [.. Enumerable.Reverse(keys)] : keys;
    }

    public bool Exists(NodePath path) => leaves.Exists(path);

    public void Write(NodePath path, DataValue value) => this.Step(() =>
    {
        leaves.Write(path, value);
        ranks.Update(path, value);
    });

    /// <summary>Under the list's lock, positions rise in the order of the commits.</summary>
    public void AppendToJournal(NodePath child, bool isAdded, long time)
    {
        transaction.BeforeWriting(Claim.On(child.Parent, isExclusive: true));
        pipeline.Run("INSERT INTO journal VALUES ($1, $2, $3, $4)", child.Parent, child.Key, isAdded, time);
    }

    public IReadOnlyList<JournalEntry> Journal(NodePath list, long after, int last) =>
    [
        .. Enumerable.Reverse(transaction.Rows(
            null, NewestInJournal, row => new JournalEntry(row.GetInt64(0), row.Text(1), row.GetBoolean(2)), list, after, last)),
    ];

    public int TrimJournal(long before, int atMost)
    {
        transaction.BeforeWriting();
        return transaction.Rows(
            null, "DELETE FROM journal WHERE id = ANY (ARRAY(SELECT id FROM journal ORDER BY id LIMIT $2)) AND time < $1 RETURNING id",
            _ => true, before, atMost).Count;
    }

    public PrivateRecord? Find(RecordKind kind, string key) => records.Find(kind, key);

    public IReadOnlyList<PrivateRecord> FindAll(RecordKind kind, string? owner = null) => records.FindAll(kind, owner);

    public IReadOnlyList<PrivateRecord> FindNext(RecordKind kind, PrivateRecord? after, int atMost) => records.FindNext(kind, after, atMost);

    public IReadOnlyList<PrivateRecord> FindAbandoned() => records.FindAbandoned();

    public void Put(PrivateRecord record) => this.Step(() => records.Put(record));

    public void Delete(PrivateRecord record) => this.Step(() => records.Delete(record));

    public void Dispose()
    {
        lookout?.Dispose();
        lease.GiveUp();
        pipeline.Dispose();
    }

    private static IEnumerable<Claim> ClaimsOf(Intent intent) => intent is Interrupted { Wanted: var wanted } ? wanted : Expected(intent);

    private static IEnumerable<Claim> Expected(Intent intent)
    {
        if (intent.UserId is { } userId)
        {
            yield return Claim.On(userId, isExclusive: true);
        }

        if (UnitOf(intent) is { } unit)
        {
            yield return unit;
        }
    }

    private static Claim? UnitOf(Intent intent) => intent.Node is { } node ? Claim.On(node, intent.Writes) : null;

    /// <summary>The feed is read after the locks are had, so the jobs have heard every commit to the locked units.</summary>
    private void Start(IEnumerable<Claim> needed)
    {
        transaction.WaitFor(needed);
        transaction.TryFor(expected.SelectMany(ClaimsOf));
        ready = [.. expected.Append(running).Where(intent => ClaimsOf(intent).All(transaction.Holds))];
        List<string> accounts = [.. ready.Select(intent => intent.UserId).OfType<string>().Distinct()];
        List<NodePath> nodes = [.. ready.Select(intent => intent.Node).OfType<NodePath>().Select(Claim.Surroundings).Distinct()];
        Action? fetched = null;
        if (accounts.Count + nodes.Count > 0)
        {
            records.FetchAhead(accounts);
            fetched = leaves.FetchAhead(nodes);
        }

        var news = feed.Read();
        fetched?.Invoke();
        if (!news.IsEmpty)
        {
            Heard?.Invoke(news);
        }
    }

    private ChildQuery Children(NodePath list, Selection selection, Place? beyond)
    {
        ranks.DemandSupport(list, selection);
        return ChildQuery.Of(list, selection, beyond);
    }

    /// <param name="Wanted">What was fetched ahead for the job, and all that it had asked for when another server got in its way.</param>
    private sealed record Interrupted(Intent Intent, HashSet<Claim> Wanted) : Intent(Intent);
}

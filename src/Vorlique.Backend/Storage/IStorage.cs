namespace Vorlique.Backend;

/// <summary>
/// All the backend's state. It is used by one thread at a time, between <see cref="Begin"/> and <see cref="Commit"/>;
/// other processes may share it and learn of each other's commits through the change feed.
/// </summary>
internal interface IStorage : IDisposable
{
    /// <summary>What other processes have committed. Raised as a transaction begins, and between two tries of a step.</summary>
    event Action<News>? Heard;

    /// <summary>A running count of the work done, in rows read or written. Clients are charged by it.</summary>
    long Work { get; }

    /// <summary>How many jobs it wants to be told of when a transaction begins. With 0, jobs may join one that is under way.</summary>
    int Lookahead { get; }

    /// <summary>Whether a player may come back through another server.</summary>
    bool IsShared => false;

    /// <summary>What the next commit will tell the other processes.</summary>
    News Outgoing { get; }

    /// <param name="expected">What the jobs that are about to run will use, in their order.</param>
    void Begin(IReadOnlyList<Intent> expected);

    /// <summary>Goes on to the next of the expected jobs. False when another server is in its way: it has to come again.</summary>
    bool TryNext() => true;

    void Commit();

    void Rollback();

    /// <summary>
    /// Runs one step of the transaction as if no other process existed, undoing just that step when it throws. A step that gets in another
    /// server's way is undone and run again. Outside a step, a read may see commits that have yet to be <see cref="Heard"/>.
    /// </summary>
    T Step<T>(Func<T> step);

    /// <summary>From now on tells, on any thread, when another server has committed and when one has come or gone.</summary>
    void WatchOthers(Action committed, Action serversChanged);

    /// <summary>Whether this is the one server that does the housekeeping. It stays so until one of its commits fails.</summary>
    bool TryLead();

    /// <summary>Builds the indexes that this storage does not have yet, and keeps all of them up to date from now on.</summary>
    void UseIndexes(IReadOnlyList<ChildIndex> indexes);

    /// <param name="beyond">Takes only the children past this place, in the direction in which the selection counts its limit.</param>
    /// <exception cref="RefusedException">There are too many leaves, or no index for the order.</exception>
    DataValue Read(NodePath path, Selection selection, int maxLeaves = int.MaxValue, Place? beyond = null);

    /// <summary>The keys of the selected children, in ascending order.</summary>
    IReadOnlyList<string> Keys(NodePath list, Selection selection);

    bool Exists(NodePath path);

    void Write(NodePath path, DataValue value);

    void AppendToJournal(NodePath child, bool isAdded, long time);

    /// <summary>A list's entries after a position, in order; of more than <paramref name="last"/>, the latest.</summary>
    IReadOnlyList<JournalEntry> Journal(NodePath list, long after, int last);

    /// <summary>Forgets entries made before a time, oldest first, and tells how many.</summary>
    int TrimJournal(long before, int atMost);

    PrivateRecord? Find(RecordKind kind, string key);

    /// <summary>The records of one owner, or with none given all of the kind.</summary>
    IReadOnlyList<PrivateRecord> FindAll(RecordKind kind, string? owner = null);

    /// <summary>The owned records of a kind that follow one of them, which may be gone, in an order of the storage's own.</summary>
    /// <param name="atMost">May be passed for an owner's last.</param>
    IReadOnlyList<PrivateRecord> FindNext(RecordKind kind, PrivateRecord? after, int atMost);

    /// <summary>The disconnect removals of servers that have gone. A lone server asks before it serves anybody.</summary>
    IReadOnlyList<PrivateRecord> FindAbandoned();

    void Put(PrivateRecord record);

    void Delete(PrivateRecord record);
}

internal static class StorageExtensions
{
    public static void Step(this IStorage storage, Action step) => storage.Step(() =>
    {
        step();
        return true;
    });
}

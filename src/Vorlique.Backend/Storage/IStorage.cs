namespace Vorlique.Backend;

/// <summary>
/// All the backend's state. It is used by one thread at a time, between <see cref="Begin"/> and <see cref="Commit"/>;
/// other processes may share it and learn of each other's commits through the change feed.
/// </summary>
internal interface IStorage : IDisposable
{
    /// <summary>A running count of the work done, in rows read or written. Clients are charged by it.</summary>
    long Work { get; }

    /// <summary>Starts a transaction, and tells where other processes have written since the last one.</summary>
    IReadOnlyList<Touch> Begin();

    /// <summary>Makes the transaction durable and publishes the changed paths on the feed.</summary>
    void Commit(IReadOnlyCollection<Touch> changed);

    void Rollback();

    /// <summary>Runs one step of the transaction, undoing just that step when it throws.</summary>
    T Step<T>(Func<T> step);

    /// <summary>Builds the indexes that this storage does not have yet, and keeps all of them up to date from now on.</summary>
    void UseIndexes(IReadOnlyList<ChildIndex> indexes);

    /// <exception cref="RefusedException">There are too many leaves, or no index for the order.</exception>
    DataValue Read(NodePath path, Selection selection, int maxLeaves = int.MaxValue);

    /// <summary>The keys of the selected children, in ascending order.</summary>
    /// <param name="beyond">Takes only the children past this place, in the direction in which the selection counts its limit.</param>
    IReadOnlyList<string> Keys(NodePath list, Selection selection, Place? beyond = null);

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

    void Put(PrivateRecord record);

    void Delete(PrivateRecord record);
}

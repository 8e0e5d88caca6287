namespace Vorlique.Services;

/// <summary>
/// Follows a list from one moment on, until it is disposed. Every child that is added after <see cref="Loaded"/> is told exactly once,
/// wherever it sorts. After a lost connection it catches up on the last <see cref="Limits.ChildrenToCatchUp"/> changes of a day.
/// </summary>
public sealed class ListFollower : ISubscriber, IDisposable
{
    private readonly TaskCompletionSource<DataSnapshot> loaded = new();
    private readonly DatabaseClient database;
    private readonly Query query;
    private readonly long id;
    private long? position;
    private bool disposed;

    internal ListFollower(DatabaseClient database, Query query)
    {
        this.database = database;
        this.query = query;
        id = database.Add(this, failsWhenUnreachable: true);
    }

    /// <summary>Tells each new child, or the error that ended the following.</summary>
    public event EventHandler<DatabaseEventArgs>? ChildAdded;

    /// <summary>Tells the key, and no value, of any child that somebody deleted. Children that the backend prunes go unheard.</summary>
    public event EventHandler<DatabaseEventArgs>? ChildRemoved;

    /// <summary>What the query showed when the following began. It fails like a read, and ends empty if disposed before.</summary>
    public Task<DataSnapshot> Loaded => loaded.Task;

    public void Dispose()
    {
        disposed = true;
        database.Remove(id);
        loaded.TrySetResult(new DataSnapshot(query.Path.Key, DataValue.Missing));
    }

    int ISubscriber.Weight => 0;

    Request ISubscriber.Ask(long id) => new Request.Follow(id, query.Path.ToString(), query.Selection, position);

    void ISubscriber.Fail(DatabaseException failure)
    {
        if (!loaded.TrySetException(failure))
        {
            ChildAdded?.Invoke(query, new DatabaseEventArgs(null, failure));
        }
    }

    bool ISubscriber.Hear(Update update, int room)
    {
        position = update.Position;
        if (update is Patch patch)
        {
            Handlers.TellEach(
                patch.Edits.TakeWhile(_ => !disposed).Select(edit => new DataSnapshot(edit.Path, DataJson.Parse(edit.Json))),
                child => (child.Exists ? ChildAdded : ChildRemoved)?.Invoke(query, new DatabaseEventArgs(child, null)));
        }
        else
        {
            loaded.TrySetResult(new DataSnapshot(query.Path.Key, update.ApplyTo(DataValue.Missing), query.Selection));
        }

        return true;
    }
}

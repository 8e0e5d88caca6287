namespace Vorlique.Services;

/// <summary>One node of the database. A write's task ends once it is durable, or fails with a <see cref="DatabaseException"/>.</summary>
public sealed class DatabaseReference : Query
{
    private static readonly TimeSpan TransactionTimeout = TimeSpan.FromSeconds(60);

    private readonly string? writeId;

    internal DatabaseReference(DatabaseClient database, NodePath path, string? writeId = null)
        : base(database, path, Selection.Whole) => this.writeId = writeId;

    public string Key => Path.Key;

    /// <summary>The node below this one at a key, or at several keys joined by slashes.</summary>
    /// <exception cref="ArgumentException">A key is empty or illegal; see <see cref="NodeKey.IsLegal"/>.</exception>
    public DatabaseReference Child(string path) => new(Database, Path.Child(path));

    public DatabaseReference Child(long index) => Child(NodeKey.Of(index));

    /// <summary>A child with a new unique key that sorts after those made earlier. Nothing is written.</summary>
    public DatabaseReference NewChild() => Child(Database.Keys.Next());

    /// <summary>The node for a write that the next connection repeats if its answer is lost. The backend does it once.</summary>
    /// <param name="id">Lets the game repeat it too, even after a restart.</param>
    public DatabaseReference Once(string? id = null) => new(Database, Path, id ?? Database.NewWriteId());

    /// <summary>Replaces the node with a text, an integer, a bool or a tree.</summary>
    public Task SetAsync(DataValue value) => SetJsonAsync(value.ToString());

    /// <summary>Replaces the node with the backend's time in milliseconds since 1970.</summary>
    public Task SetServerTimeAsync() => SetAsync(DataValue.ServerTime);

    /// <summary>Replaces the node with a record's public fields.</summary>
    public Task SetRecordAsync(object record) => SetJsonAsync(RecordJson.Write(record));

    public Task SetJsonAsync(string json) => json.Length <= Limits.WriteLength
        ? Database.SendAsync(new Request.Write(Path.ToString(), json) { Once = writeId }, answer => answer)
        : Task.FromException(new DatabaseException(BackendError.TooLarge, $"A write holds at most {Limits.WriteLength} characters."));

    public Task RemoveAsync() => SetAsync(DataValue.Missing);

    /// <summary>
    /// Has the backend remove the node when the present connection or its sign-in ends, unless by then the player has lost the right
    /// or has written the node through another connection.
    /// </summary>
    public Task RemoveOnDisconnectAsync() => Database.SendAsync(new Request.RemoveOnDisconnect(Path.ToString()), answer => answer);

    public Task CancelRemoveOnDisconnectAsync() => Database.SendAsync(new Request.KeepOnDisconnect(Path.ToString()), answer => answer);

    /// <summary>Changes an integer leaf without losing anyone else's change, and yields the value written.</summary>
    /// <param name="update">Gives the new value for the current one (0 when missing). It may run several times.</param>
    /// <param name="expected">The value last seen. If it still holds, one message is enough.</param>
    public async Task<long> RunTransactionAsync(Func<long, long> update, long expected = 0)
    {
        long? firstMiss = null;
        do
        {
            var exchange = new Request.Exchange(Path.ToString(), expected, update(expected)) { Once = writeId };
            var found = await Database.SendAsync(exchange, answer => DataJson.Parse(answer.Json!).Integer ?? 0);
            if (found == expected)
            {
                return exchange.Value;
            }

            // The first try is only a guess, so a device that sleeps through it has not run out of time.
            firstMiss ??= Database.Time.GetTimestamp();
            expected = found;
        }
        while (Database.Time.GetElapsedTime(firstMiss.Value) < TransactionTimeout);

        throw new DatabaseException(BackendError.Throttled, "Too many others are changing the same value.");
    }
}

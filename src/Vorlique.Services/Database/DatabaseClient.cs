namespace Vorlique.Services;

/// <summary>The realtime database: hands out the root of each shard and keeps the listeners attached across reconnections.</summary>
public sealed class DatabaseClient
{
    /// <summary>What all listeners may hold together. Several of the largest nodes that a server shows fit in.</summary>
    private const int MaxWeight = 8 * Limits.LeavesPerRead;

    private readonly SortedDictionary<long, ISubscriber> listeners = [];

    /// <summary>The followers whose first request is on its way, or waits for a connection.</summary>
    private readonly HashSet<long> starting = [];
    private readonly RequestChannel channel;
    private long lastListenerId;

    internal DatabaseClient(RequestChannel channel, KeyGenerator keys)
    {
        this.channel = channel;
        Keys = keys;
        channel.Pushed += Deliver;
        channel.Opened += () =>
        {
            foreach (var (id, listener) in listeners.Where(entry => !starting.Contains(entry.Key)))
            {
                Subscribe(id, listener);
            }
        };
    }

    internal KeyGenerator Keys { get; }

    internal TimeProvider Time => channel.Time;

    /// <exception cref="ArgumentException">There is no such shard.</exception>
    public DatabaseReference Root(DatabaseShard shard) => new(this, NodePath.Root(shard));

    /// <summary>An id for <see cref="DatabaseReference.Once"/>.</summary>
    public string NewWriteId() => Keys.NextWrite(channel.Writes);

    internal Task<T> SendAsync<T>(Request request, Func<Answer, T> read) =>
        channel.SendAsync(request, read, refusal => new DatabaseException(refusal.Error, refusal.Reason));

    internal void Attach(Query query, ListenerKind kind, EventHandler<DatabaseEventArgs>? handler)
    {
        if (handler is not null)
        {
            Add(new Listener(query, kind, handler));
        }
    }

    internal void Detach(Query query, ListenerKind kind, EventHandler<DatabaseEventArgs>? handler)
    {
        var (id, found) = listeners.LastOrDefault(entry => entry.Value is Listener listener && listener.Matches(query, kind, handler));
        (found as Listener)?.Detach();
        Remove(id);
    }

    /// <param name="failsWhenUnreachable">Its first request fails like a read, instead of waiting for a connection for good.</param>
    internal long Add(ISubscriber listener, bool failsWhenUnreachable = false)
    {
        var id = ++lastListenerId;
        if (listeners.Count == Limits.ListenersPerConnection)
        {
            // No server allows more, and a hostile one could have the game ask for them without end.
            channel.Post(() => listener.Fail(new DatabaseException(BackendError.Throttled, "The game has too many listeners.")));
            return id;
        }

        listeners[id] = listener;
        if (failsWhenUnreachable)
        {
            starting.Add(id);
        }

        if (failsWhenUnreachable || channel.IsConnected)
        {
            Subscribe(id, listener);
        }

        return id;
    }

    internal void Remove(long id)
    {
        if (listeners.Remove(id) && (channel.IsConnected || starting.Contains(id)))
        {
            channel.Send(new Request.Unlisten(id));
        }
    }

    private void Subscribe(long id, ISubscriber listener) => channel.Send(listener.Ask(id), message =>
    {
        // A listener outlives a broken connection: the next one asks for it again.
        var wasStarting = starting.Remove(id);
        if (message is Refusal refusal && (wasStarting || refusal.Error != BackendError.Unreachable))
        {
            Deliver(new ListenerEnded(id, refusal.Error, refusal.Reason));
        }
    });

    private void Deliver(Message message)
    {
        if (message is Update update && listeners.TryGetValue(update.Listener, out var listener))
        {
            var room = MaxWeight - listeners.Values.Sum(other => other.Weight);
            if (!listener.Hear(update, listener.Weight + Math.Max(0, room)))
            {
                channel.HangUp();
            }
        }
        else if (message is ListenerEnded ended && listeners.Remove(ended.Listener, out listener))
        {
            listener.Fail(new DatabaseException(ended.Error, ended.Reason));
        }
    }
}

using Vorlique.Protocol;

namespace Vorlique.Services;

/// <summary>The realtime database: hands out the root of each shard and keeps the listeners attached across reconnections.</summary>
public sealed class DatabaseClient
{
    private readonly SortedDictionary<long, Listener> listeners = [];
    private readonly RequestChannel channel;
    private long lastListenerId;

    internal DatabaseClient(RequestChannel channel, KeyGenerator keys)
    {
        this.channel = channel;
        Keys = keys;
        channel.Pushed += Deliver;
        channel.Opened += () =>
        {
            foreach (var (id, listener) in listeners)
            {
                Subscribe(id, listener);
            }
        };
    }

    internal KeyGenerator Keys { get; }

    internal TimeProvider Time => channel.Time;

    /// <exception cref="ArgumentException">There is no such shard.</exception>
    public DatabaseReference Root(DatabaseShard shard) => new(this, NodePath.Root(shard));

    internal Task<T> SendAsync<T>(Request request, Func<Answer, T> read) =>
        channel.SendAsync(request, read, refusal => new DatabaseException(refusal.Error, refusal.Reason));

    internal void Attach(Query query, ListenerKind kind, EventHandler<DatabaseEventArgs>? handler)
    {
        if (handler is null)
        {
            return;
        }

        var listener = listeners[++lastListenerId] = new Listener(query, kind, handler);
        if (channel.IsConnected)
        {
            Subscribe(lastListenerId, listener);
        }
    }

    internal void Detach(Query query, ListenerKind kind, EventHandler<DatabaseEventArgs>? handler)
    {
        var (id, listener) = listeners.LastOrDefault(entry => entry.Value.Matches(query, kind, handler));
        if (listener is null)
        {
            return;
        }

        listener.Detach();
        listeners.Remove(id);
        if (channel.IsConnected)
        {
            channel.Send(new Request.Unlisten(id));
        }
    }

    private void Subscribe(long id, Listener listener) =>
        channel.Send(new Request.Listen(id, listener.Query.Path.ToString(), listener.Query.Selection), message =>
        {
            // A listener outlives a broken connection: the next one asks for it again.
            if (message is Refusal { Error: not BackendError.Unreachable } refusal)
            {
                Deliver(new ListenerEnded(id, refusal.Error, refusal.Reason));
            }
        });

    private void Deliver(Message message)
    {
        if (message is View view && listeners.TryGetValue(view.Listener, out var listener))
        {
            listener.Show(DataJson.Parse(view.Json));
        }
        else if (message is ListenerEnded ended && listeners.Remove(ended.Listener, out listener))
        {
            listener.Fail(new DatabaseException(ended.Error, ended.Reason));
        }
    }
}

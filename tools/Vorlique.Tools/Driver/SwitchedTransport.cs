/*
 * Stands between a listener and the transport that connect makes, so that the line can be broken
 * or the incoming messages delayed. Start must come first, because it stores the listener; SetCut
 * then opens or drops the inner transport. Received passes a message straight on or queues it, and
 * DeliverDue empties the queue as the clock moves.
 */
using System.Collections.Concurrent;
using Vorlique.Protocol;

namespace Vorlique.Tools;

/// <summary>A connection that can be cut, or slowed down.</summary>
internal sealed class SwitchedTransport(Func<ITransport> connect, TimeProvider time, bool startsCut) : ITransport, ITransportListener
{
    private readonly ConcurrentQueue<(DateTimeOffset Due, Message Message)> underway = [];
    private ITransportListener? listener;
    private ITransport? inner;

    /// <summary>How long the backend's messages take to arrive. Those that are underway when the connection breaks are lost.</summary>
    public TimeSpan Lag { get; set; }

    public void Start(ITransportListener listener)
    {
        this.listener = listener;
        SetCut(startsCut);
    }

    public void SetCut(bool cut)
    {
        if (cut)
        {
            Dispose();
            Disconnected();
        }
        else if (inner is null && listener is not null)
        {
            inner = connect();
            inner.Start(this);
        }
    }

    public void DeliverDue()
    {
        // Looks at the head alone, which keeps the order: if Lag drops from 5 s to 1 s, a newer
        // message still waits behind the older one.
        while (underway.TryPeek(out var next) && next.Due <= time.GetUtcNow() && underway.TryDequeue(out _))
        {
            listener?.Received(next.Message);
        }
    }

    public void Connected(IConnection connection) => listener?.Connected(connection);

    public void Received(Message message)
    {
        // With Lag back at zero, a message must still not overtake those already queued.
        if (Lag == TimeSpan.Zero && underway.IsEmpty)
        {
            listener?.Received(message);
        }
        else
        {
            underway.Enqueue((time.GetUtcNow() + Lag, message));
        }
    }

    public void Disconnected()
    {
        underway.Clear();
        listener?.Disconnected();
    }

    public void Dispose()
    {
        inner?.Dispose();
        inner = null;
    }
}

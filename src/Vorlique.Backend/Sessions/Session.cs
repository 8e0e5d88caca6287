namespace Vorlique.Backend;

/// <summary>What a connection's work is queued in and charged to.</summary>
/// <param name="Allowance">Null trusts the client.</param>
internal sealed record Seat(Lane Lane, Allowance? Allowance);

/// <summary>The backend's end of one connection. Only <see cref="Send"/> and <see cref="Close"/> come from outside the loop.</summary>
internal sealed class Session(SessionManager manager, CommitLoop loop, ITransportListener client, string peer, Seats<Seat> seats)
    : IConnection
{
    private readonly Seat seat = seats.Take(peer)!;
    private int closing;
    private int disconnected;

    public string Id { get; } = Guid.NewGuid().ToString("N");

    /// <summary>Where the client connects from, for limits that a new connection must not reset.</summary>
    public string Peer => peer;

    public SignIn? SignIn { get; set; }

    public string? UserId => SignIn?.UserId;

    /// <summary>When this connection last showed one of its account's credentials, and not just a sign-in token.</summary>
    public long? ProvedAt { get; set; }

    public Dictionary<long, Subscription> Subscriptions { get; } = [];

    public bool HasEnded { get; set; }

    private bool IsClosing => Volatile.Read(ref closing) == 1;

    public void Send(Request request)
    {
        if (!IsClosing)
        {
            Post(() => Serve(request), CostOf(request));
        }
    }

    public void Close()
    {
        // Queued before the seat is given up, so that the connection has ended when its successor's first request is served.
        if (Interlocked.Exchange(ref closing, 1) == 0)
        {
            Post(() => manager.End(this), 1);
            seats.Leave(peer, seat);
        }
    }

    /// <summary>Sends a message once what it reports is durable.</summary>
    public void Tell(Message message)
    {
        Charge(Cost.OfMessages(1) + Cost.OfText(message.DataLength));
        loop.AfterCommit(() => client.Received(message));
    }

    public void Charge(double cost) => seat.Allowance?.Charge(cost);

    /// <summary>Does slow work beside the loop. It holds up this session only, so that its answers stay in order.</summary>
    public void Offload<T>(Func<T> slow, Action<T> then) => loop.Offload(slow, result => JobOf(() => then(result), 1), seat.Lane);

    /// <summary>Tells the client, once, that the connection is over.</summary>
    public void Disconnect()
    {
        Close();
        if (Interlocked.Exchange(ref disconnected, 1) == 0)
        {
            client.Disconnected();
        }
    }

    private static double CostOf(Request request) => 1 + Cost.OfText(request.Length);

    /// <summary>What a request costs is known only afterwards, so it is the next one that waits until the debt is paid.</summary>
    private void Serve(Request request)
    {
        var wait = seat.Allowance?.TimeInDebt ?? TimeSpan.Zero;

        // A game's last write counts though it has left, but a heavy client's backlog goes with it.
        if (IsClosing && seat.Allowance is { IsHalfSpent: true })
        {
            manager.End(this);
        }
        else if (wait > TimeSpan.Zero)
        {
            loop.Postpone(JobOf(() => Serve(request), CostOf(request)), wait);
        }
        else
        {
            Charge(CostOf(request));
            manager.Handle(this, request);
        }
    }

    private void Post(Action work, double cost) => loop.Post(JobOf(work, cost));

    private Job JobOf(Action work, double cost) => new(
        seat.Lane,
        () =>
        {
            if (!HasEnded)
            {
                work();
            }
        },
        _ => Disconnect(),
        cost);
}

namespace Vorlique.Backend;

/// <summary>The backend's end of one connection. Only <see cref="Send"/> and <see cref="Close"/> come from outside the loop.</summary>
/// <param name="allowance">Pays for all the work done for the connection, whatever came of it; null trusts the client.</param>
internal sealed class Session(SessionManager manager, CommitLoop loop, ITransportListener client, string peer, Allowance? allowance)
    : IConnection
{
    /// <summary>A client that goes on after this many refusals for flooding is cut off.</summary>
    private const int MaxThrottled = 1000;

    private const double CharactersPerUnit = 4096;
    private const double RowsPerUnit = 50;

    /// <summary>Even the smallest message has to be queued, encoded and sent.</summary>
    private const int CharactersPerMessage = 100;

    private readonly Lane lane = loop.NewLane();
    private int throttled;
    private int disconnected;
    private volatile bool closing;

    public string Id { get; } = Guid.NewGuid().ToString("N");

    /// <summary>Where the client connects from, for limits that a new connection must not reset.</summary>
    public string Peer => peer;

    public SignIn? SignIn { get; set; }

    public string? UserId => SignIn?.UserId;

    /// <summary>When this connection last showed one of its account's credentials, and not just a sign-in token.</summary>
    public long? ProvedAt { get; set; }

    public Dictionary<long, Subscription> Subscriptions { get; } = [];

    public bool HasEnded { get; set; }

    public void Send(Request request)
    {
        if (!closing)
        {
            Post(() => manager.Handle(this, request));
        }
    }

    public void Close()
    {
        if (!closing)
        {
            closing = true;
            Post(() => manager.End(this));
        }
    }

    /// <summary>Sends a message once what it reports is durable.</summary>
    public void Tell(Message message)
    {
        if (message is Answer or Update)
        {
            allowance?.Charge((CharactersPerMessage + message.DataLength) / CharactersPerUnit);
        }

        loop.AfterCommit(() => client.Received(message));
    }

    /// <summary>What a request really costs is known only afterwards, so work stops once that has run up a debt.</summary>
    public void Admit(Request request)
    {
        if (allowance is null)
        {
            return;
        }

        throttled = allowance.IsFull ? 0 : throttled;
        if (allowance.Left <= 0)
        {
            if (++throttled > MaxThrottled)
            {
                manager.End(this);
            }

            throw new RefusedException(BackendError.Throttled, "Too many requests; slow down.");
        }

        allowance.Charge(1 + request.Length / CharactersPerUnit);
    }

    public void ChargeRows(long rows) => allowance?.Charge(rows / RowsPerUnit);

    /// <summary>Does slow work beside the loop. It holds up this session only, so that its answers stay in order.</summary>
    public void Offload<T>(Func<T> slow, Action<T> then) => loop.Offload(lane, slow, result => InTurn(() => then(result)), _ => Disconnect());

    /// <summary>Tells the client, once, that the connection is over.</summary>
    public void Disconnect()
    {
        closing = true;
        if (Interlocked.Exchange(ref disconnected, 1) == 0)
        {
            client.Disconnected();
        }
    }

    private void InTurn(Action work)
    {
        if (!HasEnded)
        {
            work();
        }
    }

    private void Post(Action work) => loop.Post(() => InTurn(work), _ => Disconnect(), lane);
}

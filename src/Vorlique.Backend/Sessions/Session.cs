namespace Vorlique.Backend;

/// <summary>What a connection's work is queued in and charged to.</summary>
/// <param name="Allowance">Null trusts the client.</param>
internal sealed record Seat(Lane Lane, Allowance? Allowance);

/// <summary>The backend's end of one connection. Only <see cref="Send"/> and <see cref="Close"/> come from outside the loop.</summary>
internal sealed class Session(SessionManager manager, CommitLoop loop, ITransportListener client, string peer, Seats<Seat> seats)
    : IConnection
{
    /// <summary>Waking a hundred connections of one address after each of their requests would cost more than the requests.</summary>
    private static readonly TimeSpan Rest = TimeSpan.FromMilliseconds(50);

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

    /// <summary>The client has left, though some of its requests may still be waiting.</summary>
    public bool IsClosing => Volatile.Read(ref closing) == 1;

    public void Send(Request request)
    {
        if (!IsClosing)
        {
            loop.Post(JobOf(request));
        }
    }

    public void Close()
    {
        // Queued before the seat is given up, so that the connection has ended when its successor's first request is served.
        if (Interlocked.Exchange(ref closing, 1) == 0)
        {
            loop.Post(JobOf(() => manager.End(this)));
            seats.Leave(peer, seat);
        }
    }

    /// <summary>Sends what the client has asked for, once what it reports is durable.</summary>
    public void Answer(Message message)
    {
        Charge(Cost.OfMessages(1) + Cost.OfText(message.DataLength));
        Tell(message);
    }

    /// <summary>Sends news that the client has not caused, and so does not pay for, once it is durable.</summary>
    public void Tell(Message message) => loop.AfterCommit(() => client.Received(message));

    /// <summary>Inside one of its jobs: makes the client wait for its next one, and yield to lighter clients.</summary>
    public void Charge(double cost)
    {
        seat.Lane.Owed += cost;
        seat.Allowance?.Charge(cost);
    }

    /// <summary>Does slow work beside the loop. It holds up this session only, so that its answers stay in order.</summary>
    public void Offload<T>(Func<T> slow, Action<T> then) => loop.Offload(slow, result => JobOf(() => then(result)), seat.Lane);

    /// <summary>Has more of its work done before its next request, even if it ends. Others get their turn in between.</summary>
    public void Continue(Action work) => loop.Post(new Job(seat.Lane, work, _ => { }) { Intent = () => new(null) }, isNext: true);

    /// <summary>Tells the client, once, that the connection is over.</summary>
    public void Disconnect()
    {
        Close();
        if (Interlocked.Exchange(ref disconnected, 1) == 0)
        {
            client.Disconnected();
        }
    }

    /// <summary>What a request costs is known only afterwards, so it is the next one that waits until the debt is paid.</summary>
    private void Serve(Request request)
    {
        var wait = seat.Allowance?.TimeInDebt ?? TimeSpan.Zero;

        // A game's last write counts though it has left, but a heavy client's backlog goes with it.
        if (IsClosing && (wait > TimeSpan.Zero || seat.Allowance is { IsHalfSpent: true }))
        {
            manager.End(this);
        }
        else if (wait > TimeSpan.Zero)
        {
            loop.Postpone(JobOf(request), wait + Rest);
        }
        else
        {
            Charge(1 + Cost.OfText(request.Length));
            manager.Handle(this, request);
        }
    }

    /// <summary>
    /// Another player's things are locked only once a rule looks at them, or any stranger could keep her from them. Entries are there to be
    /// voted on.
    /// </summary>
    private NodePath? Ahead(string path)
    {
        var node = NodePath.Parse(path);
        var isOthers = node.Keys.Any(key => key != UserId && AccountService.IsUserId(key)) && !node.Keys.Contains("Comps");
        return isOthers ? null : node;
    }

    private Intent IntentOf(Request request)
    {
        try
        {
            return request switch
            {
                Request.Write write => new(UserId, Ahead(write.Path), Writes: true),
                Request.Exchange exchange => new(UserId, Ahead(exchange.Path), Writes: true),
                Request.RemoveOnDisconnect removal => new(UserId, Ahead(removal.Path), Writes: true),
                Request.KeepOnDisconnect kept => new(UserId, Ahead(kept.Path), Writes: true),

                // With the account's lock, a deletion on another server is heard of first.
                Request.Link => new(UserId),
                Request.Listen listen => new(null, Ahead(listen.Path)),
                Request.Follow follow => new(null, Ahead(follow.Path)),

                // It counts guesses in several steps, so it must not run again.
                Request.IssueCredential => new(null, IsOverdue: true),
                _ => new(null),
            };
        }
        catch (ArgumentException)
        {
            // The request will be refused for its path.
            return new(null);
        }
    }

    private Job JobOf(Request request) => JobOf(() => Serve(request)) with { Intent = () => IntentOf(request) };

    private Job JobOf(Action work) => new(
        seat.Lane,
        () =>
        {
            if (!HasEnded)
            {
                work();
            }
        },
        _ => Disconnect())
    {
        Intent = () => new(null),
    };
}

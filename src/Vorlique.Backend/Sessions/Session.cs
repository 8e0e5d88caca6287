namespace Vorlique.Backend;

/// <summary>The backend's end of one connection. Only <see cref="Send"/> and <see cref="Close"/> come from outside the loop.</summary>
internal sealed class Session(SessionManager manager, CommitLoop loop, ITransportListener client, string peer, Allowance? allowance)
    : IConnection
{
    /// <summary>A client that goes on after this many refusals for flooding is cut off.</summary>
    private const int MaxThrottled = 1000;

    private const int CharactersPerRequest = 4096;

    /// <summary>A refusal is small, but finding it may have taken a large read.</summary>
    private const int RefusalCost = 50;

    private readonly Lock gate = new();
    private int throttled;
    private int disconnected;
    private volatile bool closing;

    public string Id { get; } = Guid.NewGuid().ToString("N");

    /// <summary>Where the client connects from, for limits that a new connection must not reset.</summary>
    public string Peer => peer;

    public SignIn? SignIn { get; set; }

    public string? UserId => SignIn?.UserId;

    public Dictionary<long, Subscription> Subscriptions { get; } = [];

    /// <summary>While a password is being hashed, the work that waits so that answers stay in order; otherwise null.</summary>
    public Queue<Action>? Waiting { get; set; }

    public bool HasEnded { get; set; }

    public void Send(Request request)
    {
        if (closing)
        {
            return;
        }

        if (Admit(request))
        {
            Post(() => manager.Handle(this, request));
        }
        else if (throttled <= MaxThrottled)
        {
            var refusal = new Refusal(request.Id, BackendError.Throttled, "Too many requests; slow down.");
            Post(() => Tell(refusal));
        }
        else
        {
            Close();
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
        lock (gate)
        {
            var isRefusal = message is Refusal { Error: not BackendError.Throttled };
            allowance?.Charge(isRefusal ? RefusalCost : message.DataLength / CharactersPerRequest);
        }

        loop.AfterCommit(() => client.Received(message));
    }

    /// <summary>A tiny request can make the backend read a whole save, so work stops once its real cost has run up a debt.</summary>
    public void DemandAllowance()
    {
        lock (gate)
        {
            if (allowance is { IsOverdrawn: true })
            {
                throw new RefusedException(BackendError.Throttled, "Too much has been asked; slow down.");
            }
        }
    }

    public void InTurn(Action work)
    {
        if (Waiting is not null)
        {
            Waiting.Enqueue(work);
        }
        else if (!HasEnded)
        {
            work();
        }
    }

    /// <summary>Tells the client, once, that the connection is over.</summary>
    public void Disconnect()
    {
        closing = true;
        if (Interlocked.Exchange(ref disconnected, 1) == 0)
        {
            client.Disconnected();
        }
    }

    /// <summary>Large writes and requests that leave a record behind weigh more than one.</summary>
    private static double Cost(Request request) => request switch
    {
        Request.Write write => 1 + (write.Json.Length + write.Path.Length) / CharactersPerRequest,
        Request.SignIn or Request.BindCredential => 100,
        Request.Read { Selection.Limit: > 0 and var limit } => 1 + Math.Min(limit, 1000) / 10,
        _ => 1,
    };

    private bool Admit(Request request)
    {
        lock (gate)
        {
            if (allowance is null)
            {
                return true;
            }

            throttled = allowance.IsFull ? 0 : throttled;
            var admitted = allowance.TryTake(Cost(request));
            throttled += admitted ? 0 : 1;
            return admitted;
        }
    }

    private void Post(Action work) => loop.Post(() => InTurn(work), _ => Disconnect());
}

using System.Diagnostics;

namespace Vorlique.Services;

/// <summary>Moves a transport's traffic to the main thread and sees that every request ends, in order and in bounded time.</summary>
internal sealed class RequestChannel(ITransport transport, SynchronizationContext mainThread, TimeProvider time)
    : ITransportListener, IDisposable
{
    /// <summary>How long a request waits for a connection before it fails unsent.</summary>
    public static readonly TimeSpan ConnectTimeout = TimeSpan.FromSeconds(5);

    /// <summary>How long a sent request waits for its answer before the connection counts as dead.</summary>
    public static readonly TimeSpan AnswerTimeout = TimeSpan.FromSeconds(20);

    /// <summary>How many characters may wait for the main thread. Only a server that floods the game comes to that.</summary>
    private const int MaxBacklog = 32 * Limits.WriteLength;

    private const int CharactersPerEnvelope = 100;

    /// <summary>How long a message may wait for the main thread. Only a server that keeps it busy on purpose comes to that.</summary>
    private static readonly TimeSpan MaxStall = TimeSpan.FromSeconds(10);

    private readonly Queue<Pending> unsent = [];
    private readonly Queue<Pending> sent = [];
    private IConnection? connection;
    private ITimer? watchdog;
    private bool watching;
    private long lastId;
    private bool disposed;

    /// <summary>The connection that messages arrive from, whether or not the main thread knows of it yet.</summary>
    private IConnection? newest;
    private long backlog;

    /// <summary>A new connection is up. What handlers send goes out before the requests that waited for it.</summary>
    public event Action? Opened;

    /// <summary>A message that answers no request.</summary>
    public event Action<Message>? Pushed;

    public bool IsConnected => connection is not null;

    public bool AwaitsAnswers => sent.Count > 0;

    /// <inheritdoc cref="Answer.Writes"/>
    public long? Writes { get; private set; }

    public TimeProvider Time => time;

    public void Start()
    {
        watchdog = time.CreateTimer(_ => Post(FailOverdue), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        transport.Start(this);
    }

    /// <summary>Sends a request and later hands its <see cref="Answer"/> or <see cref="Refusal"/> to <paramref name="ended"/>.</summary>
    public void Send(Request request, Action<Message>? ended = null)
    {
        var pending = new Pending(request with { Id = ++lastId }, ended, time.GetTimestamp());
        (connection is null ? unsent : sent).Enqueue(pending);
        connection?.Send(pending.Request);
        if (disposed)
        {
            Post(() => FailAll(unsent));
        }
        else if (!watching)
        {
            Watch();
        }
    }

    /// <summary>Sends a request. <paramref name="read"/> runs as the answer arrives, before any later message is handled.</summary>
    public Task<T> SendAsync<T>(Request request, Func<Answer, T> read, Func<Refusal, Exception> fail)
    {
        var result = new TaskCompletionSource<T>();
        Send(request, message =>
        {
            try
            {
                result.SetResult(message is Refusal refusal ? throw fail(refusal) : read((Answer)message));
            }
            catch (Exception error)
            {
                result.SetException(error);
            }
        });
        return result.Task;
    }

    /// <summary>Gives up a connection that is of no use. The transport makes another.</summary>
    public void HangUp()
    {
        connection?.Close();
        Drop();
    }

    public void Post(Action action) => mainThread.Post(_ => action(), null);

    public void Dispose()
    {
        disposed = true;
        connection = null;
        watchdog?.Dispose();
        transport.Dispose();
        Post(() =>
        {
            FailAll(sent);
            FailAll(unsent);
        });
    }

    void ITransportListener.Connected(IConnection opened)
    {
        newest = opened;
        Post(() => Open(opened));
    }

    void ITransportListener.Received(Message message)
    {
        var length = CharactersPerEnvelope + message.DataLength;
        if (Interlocked.Add(ref backlog, length) > MaxBacklog)
        {
            newest?.Close();
        }

        var arrival = Stopwatch.GetTimestamp();
        Post(() =>
        {
            Interlocked.Add(ref backlog, -length);
            if (Stopwatch.GetElapsedTime(arrival) > MaxStall)
            {
                HangUp();
            }

            Handle(message);
        });
    }

    void ITransportListener.Disconnected() => Post(Drop);

    private static void Fail(Pending pending) =>
        pending.Ended?.Invoke(new Refusal(pending.Request.Id, BackendError.Unreachable, "The backend does not answer."));

    private static void FailAll(Queue<Pending> queue)
    {
        for (var left = queue.Count; left > 0 && queue.TryDequeue(out var pending); left--)
        {
            Fail(pending);
        }
    }

    private void Open(IConnection opened)
    {
        if (disposed)
        {
            return;
        }

        connection = opened;
        Opened?.Invoke();
        while (unsent.TryDequeue(out var pending))
        {
            sent.Enqueue(pending with { Since = time.GetTimestamp() });
            opened.Send(pending.Request);
        }
    }

    private void Handle(Message message)
    {
        if (connection is null)
        {
            return;
        }

        if (((message as Answer)?.Id ?? (message as Refusal)?.Id) is not { } id)
        {
            Pushed?.Invoke(message);
        }
        else if (sent.TryPeek(out var oldest) && oldest.Request.Id == id)
        {
            Writes = (message as Answer)?.Writes ?? Writes;
            sent.Dequeue().Ended?.Invoke(message);
        }
    }

    private void Drop()
    {
        connection = null;

        var lost = sent.ToLookup(pending => pending.IsRepeatable);
        sent.Clear();
        foreach (var write in lost[true])
        {
            unsent.Enqueue(write with { Since = time.GetTimestamp(), Suspected = false, IsRepeat = true });
        }

        lost[false].ToList().ForEach(Fail);
    }

    private void Watch()
    {
        watching = !disposed && sent.Count + unsent.Count > 0;
        if (watching)
        {
            watchdog?.Change(TimeSpan.FromSeconds(1), Timeout.InfiniteTimeSpan);
        }
    }

    private void FailOverdue()
    {
        if (sent.TryPeek(out var oldest) && time.GetElapsedTime(oldest.Since) >= AnswerTimeout)
        {
            // An answer that is merely queued behind this check, after a jump of the clock, gets one more round to arrive.
            if (oldest.Suspected)
            {
                HangUp();
            }

            oldest.Suspected = true;
        }

        while (unsent.TryPeek(out var waiting) && time.GetElapsedTime(waiting.Since) >= ConnectTimeout)
        {
            Fail(unsent.Dequeue());
        }

        Watch();
    }

    private sealed record Pending(Request Request, Action<Message>? Ended, long Since)
    {
        public bool Suspected { get; set; }

        public bool IsRepeat { get; init; }

        /// <summary>What is done once, however often it is sent, may go out once more.</summary>
        public bool IsRepeatable => !IsRepeat && (Request.Once is not null || Request is Request.DeleteAccount);
    }
}

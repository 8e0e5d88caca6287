namespace Vorlique.Services;

/// <summary>
/// The game's end of the backend. Use it on the main thread only; every answer and event comes back there, in order and never
/// inside the call that caused it.
/// </summary>
public sealed class BackendClient : IDisposable
{
    private readonly RequestChannel channel;

    /// <param name="transport">The way to the backend; the client owns it.</param>
    /// <param name="mainThread">The queue through which answers and events reach the game.</param>
    /// <param name="signInFile">Where the sign-in is kept between runs; null keeps it in memory.</param>
    /// <param name="random">The source of the random part of new keys.</param>
    public BackendClient(
        ITransport transport, SynchronizationContext mainThread, TimeProvider time, string? signInFile = null, Random? random = null)
    {
        channel = new RequestChannel(transport, mainThread, time);

        // In this order, so that a new connection has its sign-in back before it asks for its listeners.
        Accounts = new AccountClient(channel, new SignInStore(signInFile));
        Database = new DatabaseClient(channel, new KeyGenerator(time, random ?? Random.Shared));
        channel.Opened += () =>
        {
            if (++Connections > 1)
            {
                channel.Post(() => Reconnected?.Invoke());
            }
        };
        channel.Start();
    }

    /// <summary>A lost connection is back, with its sign-in and listeners. Its disconnect removals have run, or soon will.</summary>
    public event Action? Reconnected;

    /// <summary>The client of the running game, set by the host before the first frame.</summary>
    public static BackendClient Current
    {
        get => field ?? throw new InvalidOperationException("The host has not connected the game to a backend.");
        set;
    }

    public AccountClient Accounts { get; }

    public DatabaseClient Database { get; }

    public bool IsReachable => channel.IsConnected;

    /// <summary>Something that was sent has yet to be answered, over a connection that still stands.</summary>
    public bool AwaitsAnswers => channel.AwaitsAnswers;

    /// <summary>How many connections there have been.</summary>
    public int Connections { get; private set; }

    public void Dispose() => channel.Dispose();
}

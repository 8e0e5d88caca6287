namespace Vorlique.Backend;

/// <summary>Connects a game to a backend in the same process.</summary>
/// <param name="peer">The address that the game seems to come from.</param>
public sealed class EmbeddedTransport(BackendHost backend, string peer = "embedded") : ITransport, ITransportListener
{
    private readonly Lock gate = new();
    private ITransportListener? client;
    private IConnection? connection;
    private bool disposed;

    /// <summary>Switched off, the connection drops as if the network had failed; switched on, it comes back.</summary>
    public bool IsOnline
    {
        get;
        set
        {
            field = value;
            Reconcile();
        }
    } = true;

    public void Start(ITransportListener listener)
    {
        client = listener;
        Reconcile();
    }

    public void Dispose()
    {
        disposed = true;
        Reconcile();
    }

    void ITransportListener.Connected(IConnection opened)
    {
        connection = opened;
        client!.Connected(opened);
    }

    void ITransportListener.Received(Message message) => client!.Received(message);

    void ITransportListener.Disconnected()
    {
        lock (gate)
        {
            connection = null;
            client!.Disconnected();
        }

        Reconcile();
    }

    private void Reconcile()
    {
        IConnection? unwanted;
        lock (gate)
        {
            var wanted = IsOnline && !disposed && backend.IsRunning;
            if (wanted && client is not null && connection is null)
            {
                backend.Connect(this, peer);
            }

            unwanted = wanted ? null : connection;
        }

        unwanted?.Close();
    }
}

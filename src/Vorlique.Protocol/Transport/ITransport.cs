namespace Vorlique.Protocol;

/// <summary>A client's way to a backend. Once started it connects, and reconnects after every loss, until it is disposed.</summary>
public interface ITransport : IDisposable
{
    void Start(ITransportListener listener);
}

/// <summary>Hears of a transport's connections. Calls may come on any thread, one at a time and in order.</summary>
public interface ITransportListener
{
    void Connected(IConnection connection);

    void Received(Message message);

    void Disconnected();
}

/// <summary>One unbroken connection; sign-in and listeners last as long as it does.</summary>
public interface IConnection
{
    /// <summary>Never blocks or throws. A request sent after the connection broke is dropped.</summary>
    void Send(Request request);

    void Close();
}

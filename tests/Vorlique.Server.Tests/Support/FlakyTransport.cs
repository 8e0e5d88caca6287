/*
 * Makes a fresh transport through connect on each Mend and disposes the current one on Cut. Start
 * stores the listener that later transports reuse, so it must come before Mend.
 */
namespace Vorlique.Server.Tests;

/// <summary>A network that the test can cut and mend.</summary>
internal sealed class FlakyTransport(Func<ITransport> connect) : ITransport
{
    private ITransportListener listener = null!;
    private ITransport? current;

    public void Start(ITransportListener client)
    {
        listener = client;
        Mend();
    }

    public void Cut() => current?.Dispose();

    public void Mend()
    {
        current = connect();
        current.Start(listener);
    }

    public void Dispose() => Cut();
}

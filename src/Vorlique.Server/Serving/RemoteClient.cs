using System.Threading.Channels;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.Logging;

namespace Vorlique.Server;

/// <summary>Carries the backend's messages to one client without ever making the backend wait for it.</summary>
internal sealed partial class RemoteClient(IClientProxy proxy, HubCallerContext context, string peer, ILogger log) : ITransportListener
{
    /// <summary>A client that lets this many characters pile up has stopped reading, and is cut off.</summary>
    private const int MaxBacklog = 4 * Limits.WriteLength;

    private readonly Channel<Message> outbox = Channel.CreateUnbounded<Message>(new() { SingleReader = true });
    private long backlog;

    public IConnection Connection { get; private set; } = null!;

    public void Connected(IConnection connection)
    {
        Connection = connection;
        _ = SendAllAsync();
    }

    public void Received(Message message)
    {
        if (Interlocked.Add(ref backlog, LengthOf(message)) <= MaxBacklog)
        {
            outbox.Writer.TryWrite(message);
        }
        else if (outbox.Writer.TryComplete())
        {
            LogStoppedReading(log, peer);
            Connection.Close();
            context.Abort();
        }
    }

    public void Disconnected() => outbox.Writer.TryComplete();

    private static int LengthOf(Message message) => 100 + message.DataLength;

    [LoggerMessage(LogLevel.Warning, "The client at {Peer} has stopped reading and is disconnected.")]
    private static partial void LogStoppedReading(ILogger log, string peer);

    private async Task SendAllAsync()
    {
        try
        {
            await foreach (var batch in HubWire.BatchesAsync(outbox.Reader, LengthOf))
            {
                await proxy.SendAsync(HubWire.Messages, batch);
                Interlocked.Add(ref backlog, -batch.Sum(LengthOf));
            }
        }
        finally
        {
            context.Abort();
        }
    }
}

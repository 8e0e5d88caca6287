using System.Threading.Channels;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.Logging;

namespace Vorlique.Server;

/// <summary>Carries one client's traffic with a bounded queue each way, without ever making the backend wait for it.</summary>
internal sealed partial class RemoteClient(IClientProxy proxy, HubCallerContext context, string peer, ILogger log) : ITransportListener
{
    /// <summary>A client that lets more than a whole save and what comes with it pile up has stopped reading, and is cut off.</summary>
    private const int MaxBacklog = Limits.WriteLength + Limits.WriteLength / 4;

    /// <summary>After requests of this many characters, nothing more is read from the client until it has had all its answers.</summary>
    private const int MaxAhead = 32 * 1024;

    private const int CharactersPerEnvelope = 100;

    private readonly Channel<Message> outbox = Channel.CreateUnbounded<Message>(new() { SingleReader = true });
    private readonly Lock gate = new();
    private TaskCompletionSource? caughtUp;
    private int unanswered;
    private long ahead;
    private long backlog;

    public IConnection Connection { get; private set; } = null!;

    public void Connected(IConnection connection)
    {
        Connection = connection;
        _ = SendAllAsync();
    }

    /// <summary>Hands requests to the backend, and ends when there is room for more.</summary>
    public async Task ForwardAsync(List<Request> requests)
    {
        var room = Task.CompletedTask;
        lock (gate)
        {
            unanswered += requests.Count;
            ahead += requests.Sum(request => CharactersPerEnvelope + request.Length);
            if (ahead > MaxAhead)
            {
                room = (caughtUp = new(TaskCreationOptions.RunContinuationsAsynchronously)).Task;
            }
        }

        requests.ForEach(Connection.Send);
        requests.Clear();
        await room.WaitAsync(context.ConnectionAborted).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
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

    private static int LengthOf(Message message) => CharactersPerEnvelope + message.DataLength;

    [LoggerMessage(LogLevel.Warning, "The client at {Peer} has stopped reading and is disconnected.")]
    private static partial void LogStoppedReading(ILogger log, string peer);

    private void CountAnswers(int sent)
    {
        lock (gate)
        {
            unanswered -= sent;
            if (unanswered == 0)
            {
                ahead = 0;
                caughtUp?.TrySetResult();
            }
        }
    }

    private async Task SendAllAsync()
    {
        try
        {
            await foreach (var batch in HubWire.BatchesAsync(outbox.Reader, LengthOf))
            {
                await proxy.SendAsync(HubWire.Messages, batch);
                Interlocked.Add(ref backlog, -batch.Sum(LengthOf));
                CountAnswers(batch.Count(message => message is Answer or Refusal));
            }
        }
        finally
        {
            context.Abort();
        }
    }
}

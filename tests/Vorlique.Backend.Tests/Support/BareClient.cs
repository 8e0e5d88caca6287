using Vorlique.Protocol;

namespace Vorlique.Backend.Tests;

/// <summary>Sends requests in an order in which the game's client would not, and does not come back when it is cut off.</summary>
internal sealed class BareClient : ITransportListener
{
    private IConnection connection = null!;
    private TaskCompletionSource<Message>? reply;

    public BareClient(BackendHost server) => server.Connect(this, "here");

    public bool IsConnected { get; private set; }

    /// <summary>The length of the last news.</summary>
    public int Heard { get; private set; }

    public Task<Message> AskAsync(Request request)
    {
        reply = new(TaskCreationOptions.RunContinuationsAsynchronously);
        connection.Send(request);
        return reply.Task;
    }

    public void Leave() => connection.Close();

    public void Connected(IConnection connection) => (this.connection, IsConnected) = (connection, true);

    public void Received(Message message)
    {
        if (message is Answer or Refusal)
        {
            reply!.SetResult(message);
        }
        else
        {
            Heard = message.DataLength;
        }
    }

    public void Disconnected()
    {
        IsConnected = false;
        reply?.TrySetCanceled();
    }
}

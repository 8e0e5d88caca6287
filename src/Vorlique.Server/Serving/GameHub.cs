using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.Logging;

namespace Vorlique.Server;

/// <summary>Gives each SignalR connection a connection to the backend.</summary>
internal sealed class GameHub(BackendHost backend, ILogger<GameHub> log) : Hub
{
    private RemoteClient Client => (RemoteClient)Context.Items[typeof(RemoteClient)]!;

    public override Task OnConnectedAsync()
    {
        var peer = Doorman.PeerOf(Context.GetHttpContext()?.Connection.RemoteIpAddress);
        Context.Items[typeof(RemoteClient)] = new RemoteClient(Clients.Caller, Context, peer, log);
        backend.Connect(Client, peer);

        // While a client is being slowed down nothing is read from it, so the hub would not notice that it has gone.
        Context.GetHttpContext()?.RequestAborted.Register(Context.Abort);
        return Task.CompletedTask;
    }

    public override Task OnDisconnectedAsync(Exception? exception)
    {
        Client.Connection.Close();
        return Task.CompletedTask;
    }

    [HubMethodName(HubWire.Requests)]
    public Task Receive(RequestBatch batch) => Client.ForwardAsync(batch.Requests);
}

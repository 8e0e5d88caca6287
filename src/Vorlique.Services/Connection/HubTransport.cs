using System.Diagnostics;
using System.Net.WebSockets;
using System.Threading.Channels;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.Http.Connections.Client;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.AspNetCore.SignalR.Protocol;
using Microsoft.Extensions.DependencyInjection;

namespace Vorlique.Services;

/// <summary>Connects the game to a server over SignalR, and keeps trying for as long as it cannot be reached.</summary>
public sealed class HubTransport(Uri server) : ITransport
{
    private static readonly TimeSpan HandshakeTimeout = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan FirstRetry = TimeSpan.FromMilliseconds(100);
    private static readonly TimeSpan SlowestRetry = TimeSpan.FromSeconds(3);

    private readonly CancellationTokenSource stopping = new();

    public void Start(ITransportListener listener) => Task.Run(() => KeepConnectedAsync(listener));

    public void Dispose() => stopping.Cancel();

    /// <summary>A connection to a server's hub that speaks the game's wire format and has not been started yet.</summary>
    public static HubConnection CreateHubConnection(Uri server)
    {
        var hub = new HubConnectionBuilder()
            .WithUrl(
                server.AbsoluteUri.TrimEnd('/') + HubWire.Route,
                HttpTransportType.WebSockets,
                http => (http.SkipNegotiation, http.WebSocketFactory) = (true, OpenAsync))
            .WithServerTimeout(HubWire.SilenceTimeout);
        hub.Services.AddSingleton<IHubProtocol, GuardedProtocol>();
        return hub.Build();
    }

    /// <summary>Follows no redirect, by which a server could have the game call any address in the player's own network.</summary>
    private static async ValueTask<WebSocket> OpenAsync(WebSocketConnectionContext context, CancellationToken stop)
    {
        using var http = new HttpMessageInvoker(new SocketsHttpHandler { AllowAutoRedirect = false });
        var socket = new ClientWebSocket();
        await socket.ConnectAsync(context.Uri, http, stop);
        return socket;
    }

    private async Task KeepConnectedAsync(ITransportListener listener)
    {
        var pause = FirstRetry;
        while (!stopping.IsCancellationRequested)
        {
            var start = Stopwatch.GetTimestamp();
            try
            {
                await using var hub = CreateHubConnection(server);
                await new Connection(listener).RunAsync(hub, stopping.Token);
            }
            catch (Exception error)
            {
                Trace.TraceInformation($"No connection to {server.Authority}: {error.Message}");
            }

            // A connection that breaks at once counts as a failed try, or a hostile server would be called without a pause.
            var lasted = Stopwatch.GetElapsedTime(start) > SlowestRetry;
            pause = lasted ? FirstRetry : TimeSpan.FromTicks(Math.Min(2 * pause.Ticks, SlowestRetry.Ticks));

            // The random part keeps a restarted server from being hit by all its players at the same moment.
            await Task.Delay(pause * (0.5 + Random.Shared.NextDouble()), stopping.Token)
                .ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    private sealed class Connection(ITransportListener listener) : IConnection
    {
        private readonly Channel<Request> outbox = Channel.CreateUnbounded<Request>(new() { SingleReader = true });
        private readonly Lock gate = new();
        private bool isOpen;

        public void Send(Request request) => outbox.Writer.TryWrite(request);

        public void Close() => outbox.Writer.TryComplete();

        public async Task RunAsync(HubConnection hub, CancellationToken stop)
        {
            using var receiving = hub.On<Message[]>(HubWire.Messages, Receive);
            hub.Closed += error =>
            {
                outbox.Writer.TryComplete(error);
                return Task.CompletedTask;
            };

            using (var handshake = CancellationTokenSource.CreateLinkedTokenSource(stop))
            {
                handshake.CancelAfter(HandshakeTimeout);
                await hub.StartAsync(handshake.Token);
            }

            isOpen = true;
            listener.Connected(this);
            using var closing = stop.Register(Close);
            try
            {
                await foreach (var batch in HubWire.BatchesAsync(outbox.Reader, request => request.Length))
                {
                    await hub.SendAsync(HubWire.Requests, batch, CancellationToken.None);
                }
            }
            finally
            {
                Close();
                lock (gate)
                {
                    isOpen = false;
                    listener.Disconnected();
                }
            }
        }

        private void Receive(Message[] messages)
        {
            lock (gate)
            {
                if (isOpen)
                {
                    Array.ForEach(messages, listener.Received);
                }
            }
        }
    }
}

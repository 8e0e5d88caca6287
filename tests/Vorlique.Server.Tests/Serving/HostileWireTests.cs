/*
 * Drives real servers with raw SignalR, WebSocket and HTTP clients, to check that bad requests,
 * stalled readers and surplus connections are dealt with and that secrets stay out of the log. The
 * server field is a LocalServer that xUnit creates anew for each test, as it does the whole class.
 * The quota tests start servers of their own, since they need other limits or, for the proxy, a
 * separate process. Clients joined over HubTransport play the ordinary player, and what they see
 * or can do shows the effect on others.
 */
using System.Net;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Threading.Channels;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.Time.Testing;

namespace Vorlique.Server.Tests;

/// <summary>Clients that do not use the game's own client code.</summary>
public sealed class HostileWireTests : ClientTest
{
    private readonly LocalServer server;

    public HostileWireTests() => server = Own(new LocalServer(new BackendOptions { PasswordRounds = 1, ExtraFeatures = [new Sandbox()] }));

    [Fact]
    public void MalformedRequestsAreRefusedOneByOne() => Play(async () =>
    {
        // The ids run from 1 to 9 in the order of sending, and the loop below relies on that, so a
        // new request takes the next number.
        string[] requests =
        [
            """{"id":1}""",
            """{"op":"dropTables","id":2}""",
            """{"op":"write","id":3,"path":null,"json":"1"}""",
            """{"op":"write","id":4,"path":"Chat/sandbox"}""",
            """{"op":"write","id":5,"path":"Chat/sandbox/../../Default","json":"1"}""",
            """{"op":"write","id":6,"path":"Chat/sandbox//a","json":"1"}""",
            """{"op":"write","id":7,"path":"1/sandbox","json":"1"}""",
            """{"op":"read","id":8,"path":"Chat/sandbox","selection":{"limit":0}}""",
            """{"op":"link","id":9,"credential":{"kind":7,"token":"x"}}""",
        ];
        // The hub's callback only queues the messages, so the test can read them one by one
        // however they were batched.
        var answers = Channel.CreateUnbounded<Message>();
        await using var hub = HubTransport.CreateHubConnection(server.Url);
        hub.On<Message[]>(HubWire.Messages, batch => Array.ForEach(batch, message => answers.Writer.TryWrite(message)));
        await hub.StartAsync();

        await hub.SendAsync(HubWire.Requests, JsonElement.Parse($"[{string.Join(',', requests)}]"));
        // A text in place of the array has no request id to answer to, so its refusal carries id
        // 0, which is why 0 is appended to the expected ids.
        await hub.SendAsync(HubWire.Requests, "no array");

        foreach (var id in Enumerable.Range(1, requests.Length).Append(0))
        {
            var refusal = Assert.IsType<Refusal>(await answers.Reader.ReadAsync());
            Assert.Equal((id, BackendError.BadRequest), (refusal.Id, refusal.Error));
        }

        // Several of the refused writes aim below Chat, so its absence shows that none of them
        // left anything there.
        Assert.False((await server.Backend.GetAsync("Chat")).Exists);
    });

    [Fact]
    public void AClientThatStopsReadingIsCutOffWhileOthersCarryOn() => Play(async () =>
    {
        var other = Join(new HubTransport(server.Url));
        await other.At($"{Sandbox.Root}/present").SetAsync(true);
        var present = other.At($"{Sandbox.Root}/present").Values();

        // ReceiveAsync is never called on this socket, so what the server sends to it piles up.
        using var deaf = new ClientWebSocket();
        await deaf.ConnectAsync(new Uri($"ws://{server.Url.Authority}{HubWire.Route}"), default);
        await SendAsync(deaf, """{"protocol":"json","version":1}""");
        // The removal on disconnect makes the cut visible: when the server drops this client, the
        // other one sees present turn to "null". It is requested ahead of the listener that brings
        // the flood.
        await SendAsync(deaf, """
            {"type":1,"target":"Requests","arguments":[[{"op":"removeOnDisconnect","path":"Chat/sandbox/present"},
            {"op":"listen","listener":1,"path":"Chat/sandbox/news","selection":{}}]]}
            """);

        // Each edition is half a million characters long and starts with its own number, so every
        // write changes the value and gives the deaf listener something new to receive.
        for (var edition = 0; !present.Contains("null"); edition++)
        {
            await other.At($"{Sandbox.Root}/news").SetAsync(NodeKey.Of(edition) + new string('x', 500_000));
        }

        // Exactly two values mean that the other client saw the removal and nothing else while it
        // kept writing.
        Assert.Equal(["true", "null"], present);
    });

    [Fact]
    public void AnAddressGetsAnotherConnectionOnlyWhenItGivesOneUp() => Play(async () =>
    {
        var strict = Own(new LocalServer(new BackendOptions { Quotas = new() { ConnectionsPerAddress = 1 } }));
        // The HTTP client keeps its connection open after the answer, so it holds the only seat
        // until the block disposes it.
        using (var idle = new HttpClient(new SocketsHttpHandler { UseProxy = false }))
        {
            await idle.GetStringAsync(new Uri(strict.Url, "/health"));
            await AssertTurnedAway();
        }

        var game = Join(new HubTransport(strict.Url));
        await Until(() => game.IsReachable);
        await AssertTurnedAway();

        game.Dispose();
        // The seat may come free a moment after the disposal, so the test waits for the client to
        // get through.
        var next = Join(new HubTransport(strict.Url));
        await Until(() => next.IsReachable);

        async Task AssertTurnedAway()
        {
            await using var hub = HubTransport.CreateHubConnection(strict.Url);
            await Assert.ThrowsAnyAsync<Exception>(() => hub.StartAsync());
        }
    });

    [Fact]
    public async Task AnAddressThatKeepsConnectingHasToWait()
    {
        var time = new FakeTimeProvider();
        var strict = Own(new LocalServer(new BackendOptions { Time = time, Quotas = new() { ConnectionsPerAddress = 25 } }));
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        // Closing after each answer gives every request a connection of its own. With 25 requests
        // and 25 seats, the limit on simultaneous connections is not what holds them up.
        http.DefaultRequestHeaders.ConnectionClose = true;
        var started = time.GetTimestamp();

        // The requests are not awaited here, because the server waits on the fake clock, which
        // moves only in the loop below.
        var answers = Task.WhenAll(Enumerable.Range(0, 25).Select(_ => http.GetStringAsync(new Uri(strict.Url, "/health"))));
        while (!answers.IsCompleted)
        {
            await Task.Delay(5);
            time.Advance(TimeSpan.FromMilliseconds(10));
        }

        Assert.All(await answers, answer => Assert.Equal("ok", answer));
        // Each turn of the loop adds 10 ms of fake time, so the lower bound of one second means at
        // least 100 turns before the last answer.
        Assert.InRange(time.GetElapsedTime(started).TotalSeconds, 1, 60);
    }

    [Fact]
    public async Task BehindAProxyEachAddressThatItNamesIsCounted()
    {
        using var shared = new ServerProcess(Folder);
        List<ClientWebSocket> sockets = [];
        // A refused upgrade throws, so the exception is recorded and dropped and the status code
        // tells the outcome, which the socket keeps only with CollectHttpResponseDetails. The
        // sockets stay in the list so that their seats remain taken.
        async Task<HttpStatusCode> KnockAsync(string address)
        {
            var socket = new ClientWebSocket { Options = { Proxy = null, CollectHttpResponseDetails = true } };
            sockets.Add(socket);
            socket.Options.SetRequestHeader("X-Forwarded-For", address);
            await Record.ExceptionAsync(() => socket.ConnectAsync(new Uri($"ws://{shared.Url.Authority}{HubWire.Route}"), default));
            return socket.HttpStatusCode;
        }

        for (var seat = 0; seat < new Quotas().ConnectionsPerAddress; seat++)
        {
            Assert.Equal(HttpStatusCode.SwitchingProtocols, await KnockAsync("10.0.0.1"));
        }

        // With every seat of the first address taken, one more is refused, while a second address
        // still gets in. The count therefore follows the forwarded header and not the shared local
        // connection address.
        Assert.Equal(HttpStatusCode.TooManyRequests, await KnockAsync("10.0.0.1"));
        Assert.Equal(HttpStatusCode.SwitchingProtocols, await KnockAsync("10.0.0.2"));
        sockets.ForEach(socket => socket.Dispose());
    }

    /// <summary>
    /// The first case is the negotiation with which SignalR clients usually begin; the others call
    /// the path without a WebSocket upgrade.
    /// </summary>
    [Theory]
    [InlineData("POST", "/game/negotiate?negotiateVersion=1")]
    [InlineData("GET", "/game")]
    [InlineData("POST", "/game")]
    public async Task OnlyAWebSocketGetsAConnection(string method, string path)
    {
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var response = await http.SendAsync(new HttpRequestMessage(new HttpMethod(method), new Uri(server.Url, path)));
        Assert.Equal(HttpStatusCode.NotFound, response.StatusCode);
    }

    [Fact]
    public void NoSecretReachesTheLogAtAnyLevel() => Play(async () =>
    {
        var accounts = Join(new HubTransport(server.Url)).Accounts;
        var credential = await accounts.RegisterCredentialAsync(CredentialKind.WebAccount, "Ada", Password);
        await accounts.SignInAsync(credential);
        // The repeated name makes a request fail, so the log also holds what the server writes
        // about a refusal.
        await AssertFails(BackendError.NameTaken, accounts.RegisterCredentialAsync(CredentialKind.WebAccount, "Ada", Password));

        var log = string.Join('\n', server.Lines);
        // Proves that the detailed hub messages were captured; with an empty log the next check
        // would pass without testing anything.
        Assert.Contains("Received hub invocation", log, StringComparison.Ordinal);
        Assert.All([Password, credential.Token], secret => Assert.DoesNotContain(secret, log, StringComparison.Ordinal));
    });

    /// <summary>
    /// Adds the character that ends a SignalR record, so callers pass bare JSON.
    /// </summary>
    private static Task SendAsync(ClientWebSocket socket, string record) =>
        socket.SendAsync(Encoding.UTF8.GetBytes(record + '\u001e'), WebSocketMessageType.Text, endOfMessage: true, CancellationToken.None);
}

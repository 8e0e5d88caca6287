using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Threading.Channels;
using Microsoft.AspNetCore.SignalR.Client;

namespace Vorlique.Server.Tests;

/// <summary>Clients that do not use the game's own client code.</summary>
public sealed class HostileWireTests : ClientTest
{
    private readonly LocalServer server;

    public HostileWireTests() => server = Own(new LocalServer(new BackendOptions { PasswordRounds = 1, ExtraFeatures = [new Sandbox()] }));

    [Fact]
    public void MalformedRequestsAreRefusedOneByOne() => Play(async () =>
    {
        string[] requests =
        [
            """{"id":1}""",
            """{"op":"dropTables","id":2}""",
            """{"op":"write","id":3,"path":null,"json":"1"}""",
            """{"op":"write","id":4,"path":"Chat/sandbox"}""",
            """{"op":"write","id":5,"path":"Chat/sandbox/../../Default","json":"1"}""",
            """{"op":"write","id":6,"path":"Chat/sandbox//a","json":"1"}""",
            """{"op":"write","id":7,"path":"1/sandbox","json":"1"}""",
            """{"op":"listen","id":8,"listener":1,"path":"Chat/sandbox","selection":{"limit":0}}""",
            """{"op":"link","id":9,"credential":{"kind":7,"token":"x"}}""",
        ];
        var answers = Channel.CreateUnbounded<Message>();
        await using var hub = HubTransport.CreateHubConnection(server.Url);
        hub.On<Message[]>(HubWire.Messages, batch => Array.ForEach(batch, message => answers.Writer.TryWrite(message)));
        await hub.StartAsync();

        await hub.SendAsync(HubWire.Requests, JsonElement.Parse($"[{string.Join(',', requests)}]"));
        await hub.SendAsync(HubWire.Requests, "no array");

        foreach (var id in Enumerable.Range(1, requests.Length).Append(0))
        {
            var refusal = Assert.IsType<Refusal>(await answers.Reader.ReadAsync());
            Assert.Equal((id, BackendError.BadRequest), (refusal.Id, refusal.Error));
        }

        Assert.False((await server.Backend.GetAsync("Chat")).Exists);
    });

    [Fact]
    public void AClientThatStopsReadingIsCutOffWhileOthersCarryOn() => Play(async () =>
    {
        var other = Join(new HubTransport(server.Url));
        await other.At($"{Sandbox.Root}/present").SetAsync(true);
        var present = other.At($"{Sandbox.Root}/present").Values();

        using var deaf = new ClientWebSocket();
        await deaf.ConnectAsync(new Uri($"ws://{server.Url.Authority}{HubWire.Route}"), default);
        await SendAsync(deaf, """{"protocol":"json","version":1}""");
        await SendAsync(deaf, """
            {"type":1,"target":"Requests","arguments":[[{"op":"removeOnDisconnect","path":"Chat/sandbox/present"},
            {"op":"listen","listener":1,"path":"Chat/sandbox/news","selection":{}}]]}
            """);

        for (var edition = 0; !present.Contains("null"); edition++)
        {
            await other.At($"{Sandbox.Root}/news").SetAsync(NodeKey.Of(edition) + new string('x', 500_000));
        }

        Assert.Equal(["true", "null"], present);
    });

    [Fact]
    public void AnAddressGetsAnotherConnectionOnlyWhenItGivesOneUp() => Play(async () =>
    {
        var strict = Own(new LocalServer(new BackendOptions { Quotas = new() { ConnectionsPerAddress = 1 } }));
        var first = Join(new HubTransport(strict.Url));
        await Until(() => first.IsReachable);
        await using var second = HubTransport.CreateHubConnection(strict.Url);
        await Assert.ThrowsAnyAsync<Exception>(() => second.StartAsync());

        first.Dispose();
        var third = Join(new HubTransport(strict.Url));
        await Until(() => third.IsReachable);
    });

    [Fact]
    public void NoSecretReachesTheLogAtAnyLevel() => Play(async () =>
    {
        var accounts = Join(new HubTransport(server.Url)).Accounts;
        var credential = await accounts.RegisterCredentialAsync(CredentialKind.WebAccount, "Ada", Password);
        await accounts.SignInAsync(credential);
        await AssertFails(BackendError.NameTaken, accounts.RegisterCredentialAsync(CredentialKind.WebAccount, "Ada", Password));

        var log = string.Join('\n', server.Lines);
        Assert.Contains("Received hub invocation", log, StringComparison.Ordinal);
        Assert.All([Password, credential.Token], secret => Assert.DoesNotContain(secret, log, StringComparison.Ordinal));
    });

    private static Task SendAsync(ClientWebSocket socket, string record) =>
        socket.SendAsync(Encoding.UTF8.GetBytes(record + '\u001e'), WebSocketMessageType.Text, endOfMessage: true, CancellationToken.None);
}

/*
 * Points the client at small WebSocket servers that speak just enough of the SignalR protocol by
 * hand, and checks how it reacts. ServeAsync hosts the handler that a test supplies, Call, Patch
 * and Leaves build the frames, and SendAsync and HearAsync move them. The last test needs no
 * network: it hands DataSnapshot an oversized answer directly.
 */
using System.Net.WebSockets;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace Vorlique.Server.Tests;

/// <summary>Servers that a stranger runs. Each misbehaves on the first connection and is honest on the next.</summary>
public sealed class HostileServerTests : ClientTest
{
    /// <summary>
    /// One patch with four times this many leaves (160,000) makes the large node, while three
    /// patches of 40,000 each (120,000 together) make the node that grows.
    /// </summary>
    private const int LeavesOfALargeNode = 40_000;

    /// <summary>
    /// Each case pairs a description, used in the failure message, with the frames to send in
    /// order. The long frame is valid JSON, since its five million spaces stand inside an empty
    /// array.
    /// </summary>
    public static TheoryData<string, string[]> Attacks => new()
    {
        { "a long frame", [Call(new string(' ', 5_000_000))] },
        { "a call that wants a reply", ["""{"type":1,"invocationId":"1","target":"x","arguments":[]}""" + '\u001e'] },
        { "a deep path", [Patch(string.Join('/', Enumerable.Repeat("a", 300_000)), "1")] },
        { "a long name", [Patch("a", $$"""{"username":"{{new string('x', 100_000)}}"}""")] },
        { "a large node", [Patch("a", Leaves(4 * LeavesOfALargeNode))] },
        { "a long reason", [Call($$"""{"is":"listenerEnded","listener":2,"error":"Internal","reason":"{{new string('x', 100_000)}}"}""")] },
        { "a long key", [Patch(new string('a', 100_000), "1")] },
        { "a node that grows", [.. Enumerable.Range(0, 3).Select(child => Patch($"a{child}", Leaves(LeavesOfALargeNode)))] },
    };

    [Theory]
    [MemberData(nameof(Attacks))]
    public void TheGameLeavesAServerThatSendsWhatNoHonestOneWould(string attack, string[] frames) => Play(async () =>
    {
        var connections = 0;
        var server = await ServeAsync(async http =>
        {
            using var socket = await http.WebSockets.AcceptWebSocketAsync();
            await HearAsync(socket, "protocol");
            await SendAsync(socket, "{}\u001e");
            // The patches name listener 1, so nothing is sent before the client has asked to
            // listen.
            await HearAsync(socket, "listen");
            if (++connections == 1)
            {
                foreach (var frame in frames)
                {
                    await SendAsync(socket, frame);
                }
            }

            // The value is the number of the connection, so "1" in heard means that the client
            // went on with the connection that misbehaved, and "2" that it left and came back.
            await SendAsync(socket, Call($$"""{"is":"view","listener":1,"json":"{{connections}}"}"""));
            // No client sends this text, so the wait holds the socket open until receiving from
            // the ended connection throws.
            await HearAsync(socket, "the end of the connection");
        });

        var heard = Join(new HubTransport(server)).At("Chat/room").Values();
        // Accepting "1" as well lets a client that stayed reach the assertion below, which names
        // the attack.
        await Until(() => heard is [.., "1" or "2"]);

        Assert.False(heard.Contains("1"), $"The game went on after {attack}.");
    });

    [Fact]
    public void ARedirectIsNotFollowed() => Play(async () =>
    {
        List<string> asked = [];
        var server = await ServeAsync(http =>
        {
            asked.Add(http.Request.Path);
            http.Response.Redirect("/router");
            return Task.CompletedTask;
        });

        Join(new HubTransport(server));
        // The second request tells: a client that followed the redirect would ask for "/router"
        // there.
        await Until(() => asked.Count > 1);

        Assert.All(asked, path => Assert.Equal(HubWire.Route, path));
    });

    [Fact]
    public void AnAnswerWithMoreChildrenThanWereAskedForIsCutShort()
    {
        var tooMany = DataJson.Parse("""{"a":1,"b":2,"c":3}""");

        Assert.Equal(["a", "b"], Keys(new(Limit: 2)));
        Assert.Equal(["b", "c"], Keys(new(Limit: 2, FromEnd: true)));

        // Of the children a, b and c, a limit of 2 keeps a and b, or b and c when counted from the
        // end, in ascending order both times.
        IEnumerable<string> Keys(Selection selection) => new DataSnapshot("list", tooMany, selection).Children.Select(child => child.Key);
    }

    /// <summary>
    /// The inner array is the batch of messages, the single argument of the hub method. SignalR's
    /// JSON protocol ends each record with the character U+001E.
    /// </summary>
    private static string Call(string message) => $$"""{"type":1,"target":"Messages","arguments":[[{{message}}]]}""" + '\u001e';

    /// <summary>
    /// The json value travels as a string inside JSON, so {"a":1} has to become {\"a\":1}. Only
    /// quotes are escaped, so neither argument may contain a backslash.
    /// </summary>
    private static string Patch(string path, string json) => Call(
        $$"""{"is":"patch","listener":1,"edits":[{"path":"{{path}}","json":"{{json.Replace("\"", "\\\"")}}"}]}""");

    private static string Leaves(int count) => $"[{string.Join(',', Enumerable.Repeat('1', count))}]";

    private static Task SendAsync(WebSocket socket, string text) =>
        socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true, CancellationToken.None);

    /// <summary>
    /// Looks at each receive on its own, so the expected text must arrive whole within one read of
    /// at most 4096 bytes.
    /// </summary>
    private static async Task HearAsync(WebSocket socket, string expected)
    {
        var buffer = new byte[4096];
        int length;
        do
        {
            length = (await socket.ReceiveAsync(buffer, CancellationToken.None)).Count;
        }
        while (!Encoding.UTF8.GetString(buffer, 0, length).Contains(expected, StringComparison.Ordinal));
    }

    private async Task<Uri> ServeAsync(RequestDelegate serve)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        var server = Own(builder.Build());
        server.Urls.Add("http://127.0.0.1:0");
        server.UseWebSockets();
        server.Run(serve);
        await server.StartAsync();
        // Port 0 asks for a free port, and the real one is known only after the start.
        return new Uri(server.Urls.Single());
    }
}

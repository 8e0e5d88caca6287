/*
 * Accepts connections in a background task and answers each in an unawaited task of its own, so a
 * request left without an answer does not hold up the next. A path is queued before its answer is
 * sent, so a client that has its answer also finds its request in Requests; WaitFor polls the same
 * queue. Dispose cancels the token on which accepts, reads and delays wait.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vorlique.Game.Tests;

/// <summary>A web server on this machine that gives every request the same answer, or none when the body is null.</summary>
internal sealed class LoopbackHost : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly CancellationTokenSource stop = new();
    private readonly ConcurrentQueue<string> requests = new();
    private readonly string? body;
    private readonly int status;

    public LoopbackHost(string? body = "", int status = 200)
    {
        (this.body, this.status) = (body, status);
        listener.Start();
        // Port 0 lets the system pick a free port, which LocalEndpoint shows only after Start.
        Address = $"http://{listener.LocalEndpoint}/";
        _ = Task.Run(AcceptAsync);
    }

    public string Address { get; }

    /// <summary>The paths and queries that were asked for.</summary>
    public IReadOnlyCollection<string> Requests => requests;

    public string WaitFor(string part)
    {
        var arrived = SpinWait.SpinUntil(() => requests.Any(Matches), TimeSpan.FromSeconds(30));
        Assert.True(arrived, $"No request holds \"{part}\":\n{string.Join('\n', requests)}");
        return requests.First(Matches);

        bool Matches(string request) => request.Contains(part, StringComparison.Ordinal);
    }

    public void Dispose()
    {
        stop.Cancel();
        listener.Dispose();
    }

    private async Task AcceptAsync()
    {
        while (!stop.IsCancellationRequested)
        {
            _ = AnswerAsync(await listener.AcceptTcpClientAsync(stop.Token));
        }
    }

    private async Task AnswerAsync(TcpClient client)
    {
        using var connection = client;
        using var reader = new StreamReader(client.GetStream());
        var requestLine = await reader.ReadLineAsync(stop.Token);
        // Skips the headers; the empty line after them, or the end of the stream, ends the loop.
        while (await reader.ReadLineAsync(stop.Token) is { Length: > 0 })
        {
        }

        // "GET /a?b=1 HTTP/1.1" is kept as "/a?b=1".
        requests.Enqueue(requestLine!.Split(' ')[1]);
        // A null body waits here until Dispose cancels the delay, and that exception keeps the
        // lines below from using the null.
        await Task.Delay(body is null ? Timeout.Infinite : 0, stop.Token);
        var answer = $"HTTP/1.1 {status} Status\r\nConnection: close\r\nContent-Length: {Encoding.UTF8.GetByteCount(body!)}\r\n\r\n{body}";
        await client.GetStream().WriteAsync(Encoding.UTF8.GetBytes(answer), stop.Token);
    }
}

namespace Vorlique.Backend.Tests;

public sealed class ConnectionTests : InlineTest
{
    [Fact]
    public void EvenAnInlineBackendAnswersOnlyOnALaterFrame() => Play(async () =>
    {
        var client = Join();
        await client.SettleAsync();

        var heard = client.At(Sandbox.Root).Values();
        var write = client.At(Sandbox.Root).SetAsync(1);
        Assert.False(write.IsCompleted);
        Assert.Empty(heard);

        await write;
        Assert.Equal(["null", "1"], heard);
    });

    [Fact]
    public void ARequestMadeOfflineWaitsBrieflyThenFailsAndIsNeverSent() => Play(async () =>
    {
        var transport = new EmbeddedTransport(Backend) { IsOnline = false };
        var client = Join(transport, Time);
        var tooEarly = client.At($"{Sandbox.Root}/early").SetAsync(1);
        await Pass(seconds: 4);
        var inTime = client.At($"{Sandbox.Root}/late").SetAsync(2);
        await Pass(seconds: 2);
        Assert.False(client.IsReachable);
        await AssertFails(BackendError.Unreachable, tooEarly);

        transport.IsOnline = true;
        await inTime;
        Assert.True(client.IsReachable);
        Assert.Equal("""{"late":2}""", await Stored(Sandbox.Root));
    });

    [Fact]
    public void ABackendThatStopsAnsweringIsUnreachable() => Play(async () =>
    {
        var silent = new SilentTransport();
        var client = Join(silent, Time);
        var read = client.SettleAsync();
        await Pass(seconds: 25);

        await AssertFails(BackendError.Unreachable, read);
        Assert.False(client.IsReachable);
        Assert.True(silent.IsClosed);
        Assert.Equal(1, silent.Swallowed);
    });

    [Fact]
    public void ASignOutMadeOfflineRevokesTheTokenLater() => Play(async () =>
    {
        var transport = new EmbeddedTransport(Backend);
        var client = Join(transport, Time, "phone");
        await SignIn(client);
        File.Copy(Path.Combine(Folder, "phone"), Path.Combine(Folder, "thief"));
        transport.IsOnline = false;
        await Pass(seconds: 1);

        client.Accounts.SignOut();
        transport.IsOnline = true;
        await client.SettleAsync();

        await AssertFails(BackendError.PermissionDenied, Join("thief").At("Default/live/Info/ts").GetAsync());
    });

    [Fact]
    public void AFloodIsRefusedInOrderWhileOthersAreServed() => Play(async () =>
    {
        Start(Options with { RequestRate = new Rate(Burst: 10, PerSecond: 10) });
        var (flooder, other) = (Join(), Join());
        await Task.Yield();
        var writes = Enumerable.Range(1, 20).Select(value => flooder.At(Sandbox.Root).SetAsync(value)).ToList();

        await AssertFails(BackendError.Throttled, writes[^1]);
        Assert.Equal("10", await other.At(Sandbox.Root).JsonAsync());
        await Pass(seconds: 1);
        await flooder.At(Sandbox.Root).SetAsync(0);

        var relentless = Enumerable.Range(0, 2000).Select(_ => flooder.SettleAsync()).ToList();
        await AssertFails(BackendError.Unreachable, relentless[^1]);
    });

    [Fact]
    public void ReadingALargeNodeOverAndOverIsAFloodToo() => Play(async () =>
    {
        Start(Options with { RequestRate = new Rate(Burst: 100, PerSecond: 100) });
        await Backend.SetAsync(Sandbox.Root, $"\"{new string('x', 1_000_000)}\"");
        var node = Join().At(Sandbox.Root);

        await node.GetAsync();
        await AssertFails(BackendError.Throttled, node.GetAsync());
        await Pass(seconds: 2);
        await node.GetAsync();
    });

    private async Task Pass(int seconds)
    {
        for (var second = 0; second < seconds; second++)
        {
            await Task.Yield();
            Time.Advance(TimeSpan.FromSeconds(1));
        }

        await Task.Yield();
    }

    private sealed class SilentTransport : ITransport, IConnection
    {
        public int Swallowed { get; private set; }

        public bool IsClosed { get; private set; }

        public void Start(ITransportListener listener) => listener.Connected(this);

        public void Send(Request request) => Swallowed++;

        public void Close() => IsClosed = true;

        public void Dispose() => Close();
    }
}

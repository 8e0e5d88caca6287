/*
 * Checks how a client and a backend behave when the link between them is slow, missing, silent or
 * flooded. Embedded transports can be switched offline, and SilentTransport stands for a backend
 * that connects but gives no answer. Pass moves the fake clock, on which the clients' waiting
 * depends, and lets the main thread catch up between the seconds.
 */
namespace Vorlique.Backend.Tests;

public sealed class ConnectionTests : InlineTest
{
    [Fact]
    public void EvenAnInlineBackendAnswersOnlyOnALaterFrame() => Play(async () =>
    {
        var client = Join();
        await client.SettleAsync();

        // Listening is asked for before the write, which is why both the old value null and the
        // new value 1 are heard.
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
        // The early write has now waited 4 + 2 = 6 seconds and failed, the late one only 2, so it
        // is still waiting when the transport returns.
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
        // One request in all: the read is not sent again after it has failed.
        Assert.Equal(1, silent.Swallowed);
    });

    [Fact]
    public void AServerThatSendsFasterThanTheGameReadsIsCutOff() => Play(() =>
    {
        var flood = new SilentTransport();
        Join(flood, Time);
        var message = new Answer(0, new string('x', Limits.WriteLength));
        // The loop never awaits, so nothing queued for the main thread runs while messages pour
        // in. The bound of 100 ends the test if the connection is never closed.
        for (var sent = 0; sent < 100 && !flood.IsClosed; sent++)
        {
            flood.Game!.Received(message);
        }

        Assert.True(flood.IsClosed);
        return Task.CompletedTask;
    });

    [Fact]
    public void ASignOutMadeOfflineRevokesTheTokenLater() => Play(async () =>
    {
        var transport = new EmbeddedTransport(Backend);
        var client = Join(transport, Time, "phone");
        await SignIn(client);
        // The copy keeps the token that signing out takes from the client itself, so it can show
        // whether the backend still accepts it.
        File.Copy(Path.Combine(Folder, "phone"), Path.Combine(Folder, "thief"));
        transport.IsOnline = false;
        await Pass(seconds: 1);

        client.Accounts.SignOut();
        transport.IsOnline = true;
        await client.SettleAsync();

        // Info/ts is readable by any signed-in player, so the refusal means that the copied token
        // no longer signs anyone in.
        await AssertFails(BackendError.PermissionDenied, Join("thief").At("Default/live/Info/ts").GetAsync());
    });

    [Fact]
    public void ADeletionInManyPiecesIsFinishedThoughTheBackendStops() => Play(async () =>
    {
        var backend = Start(Options with { Inline = false });
        var client = new BareClient(backend);
        var account = (Answer)await client.AskAsync(new Request.SignIn(null));
        await backend.SetAsync($"Default/live/Players/{account.User!.UserId}/friends/pending", """{"a":1,"b":1,"c":1,"d":1,"e":1}""");

        // Keeps the backend busy for 200 milliseconds, so that the deletion is still unfinished
        // when Dispose is called. A connection cut before the answer would cancel the awaited
        // task.
        _ = backend.OperateAsync(_ => Thread.Sleep(200));
        var deletion = client.AskAsync(new Request.DeleteAccount());
        backend.Dispose();

        Assert.IsType<Answer>(await deletion);
    });

    private async Task Pass(int seconds)
    {
        for (var second = 0; second < seconds; second++)
        {
            // Yielding queues the rest of this method behind what is already posted, so clients
            // react to one second before the next begins. A single jump would skip timers that are
            // only set in between.
            await Task.Yield();
            Time.Advance(TimeSpan.FromSeconds(1));
        }

        await Task.Yield();
    }

    private sealed class SilentTransport : ITransport, IConnection
    {
        public ITransportListener? Game { get; private set; }

        public int Swallowed { get; private set; }

        public bool IsClosed { get; private set; }

        public void Start(ITransportListener listener)
        {
            // Kept so that a test can push messages into the client as if they came from a
            // backend.
            Game = listener;
            Game.Connected(this);
        }

        public void Send(Request request) => Swallowed++;

        public void Close() => IsClosed = true;

        public void Dispose() => Close();
    }
}

/*
 * Checks that the backend limits work, storage, accounts and connections, and that one client's
 * use does not hold up the others. Each test starts its own backend with the quotas it needs
 * before any client joins. The inline tests rely on the clock standing still: an allowance grows
 * back only when the test advances it, so a request that finishes without that was not held back.
 * The tests of serving order use a threaded backend instead and block it in a trigger until all
 * requests are waiting.
 */
namespace Vorlique.Backend.Tests;

public sealed class QuotaTests : InlineTest
{
    [Fact]
    public void AFloodIsSlowedDownWhileOthersAreServedAndReconnectingDoesNotHelp() => Play(async () =>
    {
        Start(Options with { Quotas = new() { WorkPerSecond = 5 } });
        var (flooder, other) = (Join(), Join());
        await Task.Yield();
        var writes = Enumerable.Range(1, 30).Select(value => flooder.At(Sandbox.Root).SetAsync(value)).ToList();

        // The writes are carried out in order with the values 1 to 30, so the value read is also
        // the number of writes served. With 12 served, for example, the node holds 12 and 12 tasks
        // are complete.
        var served = (await other.At(Sandbox.Root).GetAsync()).AsInt();
        Assert.InRange(served, 10, 20);
        Assert.Equal(served, writes.Count(write => write.IsCompleted));

        flooder.Dispose();
        // A new client from the same address has to wait although it has not asked for anything
        // yet.
        await AssertWaits(Join(), seconds: 1);
        // The second that has passed did not let the waiting writes of the departed client
        // through.
        Assert.Equal(served, (await other.At(Sandbox.Root).GetAsync()).AsInt());
    });

    [Theory]
    [InlineData("a long text")]
    [InlineData("a refused read")]
    [InlineData("a huge token")]
    [InlineData("what others at her address ask for")]
    public void WorkIsChargedWhateverComesOfIt(string work) => Play(async () =>
    {
        Start(Options with { Quotas = new() { WorkPerSecond = 25 } });
        var client = Join();
        var node = client.At(Sandbox.Root);
        switch (work)
        {
            case "a long text":
                await Backend.SetAsync(Sandbox.Root, $"\"{new string('x', 150_000)}\"");
                await node.GetAsync();
                break;
            case "a refused read":
                // One leaf more than a read may return. The backend writes it itself, so the
                // refused read is the client's only work here.
                await Backend.SetAsync(Sandbox.Root, $"[{string.Join(',', new int[Limits.LeavesPerRead + 1])}]");
                await AssertFails(BackendError.TooLarge, node.GetAsync());
                break;
            case "what others at her address ask for":
                await Backend.SetAsync(Sandbox.Root, $"\"{new string('x', 150_000)}\"");
                // The three reads come from other clients at the same address, and yet it is the
                // first client that has to wait below.
                await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => Join().At(Sandbox.Root).GetAsync()));
                break;
            default:
                // The token is far too long to be accepted, but taking it in counts as work all
                // the same.
                await AssertFails(BackendError.TooLarge, client.Accounts.SignInAsync(new(default, new string('x', 150_000))));
                break;
        }

        await AssertWaits(client, seconds: 15);
    });

    [Fact]
    public void NobodyPaysForWhatAnotherDoes() => Play(async () =>
    {
        Start(Options with { Quotas = new() { WorkPerSecond = 25 } });
        var (listener, writer) = (Join(), Join());
        var heard = Enumerable.Range(0, Limits.ListenersPerNode + 1).Select(_ => listener.At(Sandbox.Root).Values()).ToList();
        await listener.SettleAsync();
        // One listener more than a node allows: the last hears only the refusal, and the earlier
        // ones stay.
        Assert.Equal([nameof(BackendError.Throttled)], heard[^1]);
        await listener.At(Sandbox.Root).Follow().Loaded;
        await AssertFails(BackendError.Throttled, listener.At(Sandbox.Root).Follow().Loaded);

        for (var value = 0; value < 30; value++)
        {
            // Each value goes out to all the listeners at about 1000 characters apiece, which
            // would exhaust the writer or the listener if either were charged for it.
            await writer.At(Sandbox.Root).SetAsync(value + new string('x', 1000));
        }

        await listener.SettleAsync();
        await writer.SettleAsync();
        // The first null and the 30 writes make 31, so no value was dropped or merged with
        // another.
        Assert.Equal(31, heard[0].Count);
    });

    [Fact]
    public void AStepTellsListenersNothingButWhatItWrote() => Play(async () =>
    {
        var client = new BareClient(Backend);
        await Backend.SetAsync($"{Sandbox.Root}/friend/old", $"\"{new string('x', 1000)}\"");
        await client.AskAsync(new Request.Listen(1, Sandbox.Root, Selection.Whole));

        await Backend.OperateAsync(database => Array.ForEach(
            ["new", "newer"], key => database.Write(NodePath.Parse($"{Sandbox.Root}/friend/{key}"), true)));
        // The old sibling alone has 1000 characters, so news of at most 100 cannot contain it, and
        // at least 1 shows that news did arrive.
        Assert.InRange(client.Heard, 1, 100);
    });

    [Fact]
    public void ARightToListenIsLookedAtAgainOnlyWhenItMayHaveEnded() => Play(async () =>
    {
        var door = new Door();
        Start(Options with { ExtraFeatures = [new Sandbox(), door] });
        var client = Join();
        await client.At($"{Sandbox.Root}/key/name").SetAsync(0);
        var heard = client.At(Door.Room).Values();
        await client.SettleAsync();
        // Counted after listening has begun, so that only questions caused by the next write would
        // raise it.
        var asked = door.Asked;
        await client.At($"{Sandbox.Root}/key/name").SetAsync(1);
        Assert.Equal(asked, door.Asked);

        // This removes the very node on which the right depends, so the listener must be told that
        // it has ended.
        await client.At($"{Sandbox.Root}/key").RemoveAsync();
        Assert.Equal(["null", nameof(BackendError.PermissionDenied)], heard);
    });

    [Fact]
    public void ALightClientIsServedBeforeTheBacklogOfAHeavyOne() => Play(async () =>
    {
        using var bothAsked = new ManualResetEventSlim();
        List<string> served = [];
        var note = new Trigger($"{Sandbox.Root}/{{key}}", (change, _) =>
        {
            // Holds up the backend at the first write until every request has been sent. Without
            // it, the heavy writes could be done before the light one is even asked for.
            bothAsked.Wait();
            served.Add(change.Path.Key);
        });
        Start(Options with { Inline = false, Quotas = new(), ExtraFeatures = [new Sandbox(note)] });
        var (heavy, light) = (Join().At($"{Sandbox.Root}/heavy"), Join().At($"{Sandbox.Root}/light"));
        await Task.Yield();

        Task[] writes = [.. Enumerable.Range(0, 10).Select(value => heavy.SetAsync(value + new string('x', 100_000))), light.SetAsync(0)];
        bothAsked.Set();
        await Task.WhenAll(writes);

        // Place 1 is allowed because one heavy write may already have been under way; any later
        // place means the light client stood behind the backlog.
        Assert.InRange(served.IndexOf("light"), 0, 1);
    });

    [Fact]
    public void ManyConnectionsOfOneAddressDoNotAllGoBeforeAnotherAddress() => Play(async () =>
    {
        using var allAsked = new ManualResetEventSlim();
        List<string> served = [];
        var note = new Trigger($"{Sandbox.Root}/{{key}}", (change, _) =>
        {
            allAsked.Wait();
            served.Add(change.Path.Key);
        });
        // The 15 texts come to 6,000,000 characters, so a quota of 20,000 kilobytes keeps storage
        // from refusing them and leaves only the order to be tested.
        Start(Options with { Inline = false, Quotas = new() { KilobytesPerAccount = 20_000 }, ExtraFeatures = [new Sandbox(note)] });
        var crowd = Enumerable.Range(0, 15).Select(index => Join().At(Sandbox.Root).Child(NodeKey.Of(index))).ToList();
        var other = JoinFrom("elsewhere").At($"{Sandbox.Root}/other");
        await Task.Yield();

        Task[] writes = [.. crowd.Select(node => node.SetAsync(new string('x', 400_000))), other.SetAsync(0)];
        allAsked.Set();
        await Task.WhenAll(writes);

        Assert.InRange(served.IndexOf("other"), 0, 1);
    });

    [Fact]
    public void AnAccountStoresOnlyItsQuotaAcrossConnectionsAndRestarts() => Play(async () =>
    {
        var options = Options with { DataDirectory = Folder, Quotas = new() { KilobytesPerAccount = 10 } };
        var text = new string('x', 6000);
        Start(options);
        var first = Join("phone");
        await SignIn(first);
        // JSON writes each of these control characters as six, which makes 36,000 characters from
        // 6000 and exceeds the 10 kilobytes.
        await AssertFails(BackendError.TooLarge, first.At($"{Sandbox.Root}/a").SetAsync(new string('\u0001', 6000)));
        await first.At($"{Sandbox.Root}/a").SetAsync(text);
        // Replacing counts the difference: the account still stores 6000 characters, not 12,000.
        await first.At($"{Sandbox.Root}/a").SetAsync(text.ToUpperInvariant());
        Backend.Dispose();

        Start(options);
        // The same device file brings back the same account, whose 6000 stored characters still
        // count after the restart. Another 6000 go over the limit until the first are removed.
        var list = Join("phone").At(Sandbox.Root);
        await AssertFails(BackendError.TooLarge, list.Child("b").SetAsync(text));
        await list.Child("a").RemoveAsync();
        await list.Child("c").SetAsync(text);
        Time.Advance(TimeSpan.FromDays(2));
        // Two days later this fits although c is still stored, so c no longer counts in full.
        await list.Child("d").SetAsync(text);
        Assert.Equal("c d", await list.KeysAsync());
    });

    [Fact]
    public void AnAddressMakesOnlySoManyAccountsADay() => Play(async () =>
    {
        Start(Options with { Quotas = new() { AccountsPerAddress = 2 } });
        await Task.WhenAll(SignIn(Join()), SignIn(Join()));

        await AssertFails(BackendError.Throttled, SignIn(Join()));
        await SignIn(JoinFrom("another address"));
        // Thirteen hours, less than a whole day, are enough for one more account.
        Time.Advance(TimeSpan.FromHours(13));
        await SignIn(Join());
    });

    [Fact]
    public void AnAccountThatConnectsAgainAndAgainLosesItsEarlierConnections() => Play(async () =>
    {
        Start(Options with { Quotas = new() });
        var clients = Enumerable.Range(0, 5).Select(_ => new BareClient(Backend)).ToList();
        var token = ((Answer)await clients[0].AskAsync(new Request.SignIn(null))).Token!;
        foreach (var client in clients[1..])
        {
            // Checked before each resume, so the first four connections of the account must live
            // side by side. It is the fifth that closes them all and remains alone.
            Assert.All(clients, other => Assert.True(other.IsConnected));
            Assert.IsType<Answer>(await client.AskAsync(new Request.Resume(token)));
        }

        Assert.Equal([clients[4]], clients.Where(client => client.IsConnected));
    });

    private async Task AssertWaits(BackendClient client, int seconds)
    {
        var read = client.SettleAsync();
        // A round trip from another address proves that the backend is answering, so the read that
        // is still pending is being held back and not merely slow.
        await JoinFrom("elsewhere").SettleAsync();
        Assert.False(read.IsCompleted);
        Time.Advance(TimeSpan.FromSeconds(seconds));
        await read;
    }

    /// <summary>A room for as long as a node elsewhere exists. It counts how often that is looked at.</summary>
    private sealed class Door : Feature
    {
        public const string Room = "Chat/room";

        public int Asked { get; private set; }

        public override IEnumerable<Rule> Rules => [new(Room, Listen: IsOpen)];

        /// <summary>
        /// Asked counts every look at the right, whatever the answer, so a test can tell whether a
        /// write caused one.
        /// </summary>
        private bool IsOpen(Access client)
        {
            Asked++;
            return client.Database.Exists(NodePath.Parse($"{Sandbox.Root}/key"));
        }
    }
}

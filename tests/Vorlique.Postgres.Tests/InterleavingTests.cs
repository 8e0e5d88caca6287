/*
 * Puts two or more backends on one database and fixes the order of their steps, so that rare
 * clashes happen on purpose. StopWhileWritingAsync does this for most tests: one backend stays
 * inside an open transaction, holding its locks, until the returned object is disposed. What
 * happens inside the using block must succeed or wait despite those locks, and what follows shows
 * the result after the commit. Some tests also block a server's own loop with an event, so that
 * several jobs are queued before it goes on.
 */
namespace Vorlique.Postgres.Tests;

/// <summary>Rare orders of events, brought about by stopping one server in the middle of a step.</summary>
public sealed class InterleavingTests : ClientTest
{
    private readonly TestDatabase database;

    public InterleavingTests() => database = Own(new TestDatabase());

    private BackendOptions Options => new() { Database = database.Shared };

    [Fact]
    public void ACommitIsHeardThoughOneThatBeganLaterWasHeardFirst() => Play(async () =>
    {
        var (slow, quick, third) = (StartGuest(), StartGuest(), StartGuest());
        // The listener is on a third server, so it hears of both writes only through the database.
        var client = Join(new EmbeddedTransport(third));
        await SignIn(client);
        var (begunFirst, begunLater) = ("Chat/live/Cities/2/Chats/EN/writingCount", $"{BusyPlayer.Room}/writingCount");
        var (late, early) = (client.At(begunFirst).Values(), client.At(begunLater).Values());
        await client.SettleAsync();

        // The slow write begins first but commits last, at the end of this block. A server that
        // passed over everything older than the latest news would never report it.
        using (await StopWhileWritingAsync(slow, begunFirst))
        {
            await quick.SetAsync(begunLater, "1");
            await Until(() => early.Contains("1"));
        }

        await Until(() => late.Contains("1"));
    });

    [Fact]
    public void ARequestThatAnotherServerIsInTheWayOfHoldsUpOnlyItsOwnConnection() => Play(async () =>
    {
        var (slow, server) = (StartGuest(), StartGuest());
        var (blocked, free) = (Join(new EmbeddedTransport(server)), Join(new EmbeddedTransport(server)));
        DatabaseReference LevelOf(BackendClient client, string id) => client.At($"Default/live/Players/{id}/profile/basic/level");
        var (ownLevel, otherLevel) = (LevelOf(blocked, await SignIn(blocked)), LevelOf(free, await SignIn(free)));

        Task write;
        Task<DataSnapshot> read;
        using (await StopWhileWritingAsync(slow, ownLevel.Path.ToString()))
        {
            // All three wait in the queue when the loop comes to them.
            using var together = new ManualResetEventSlim();
            // Occupies the loop until the event is set.
            _ = server.OperateAsync(_ => together.Wait());
            (write, read) = (ownLevel.SetAsync(2), blocked.At(ownLevel.Path.Parent.ToString()).GetAsync());
            var elsewhere = otherLevel.SetAsync(3);
            together.Set();

            // The other connection gets its answer while the lock is still held. The read has to
            // wait as well, because it came after the write on the same connection.
            await elsewhere;
            Assert.False(write.IsCompleted || read.IsCompleted);
        }

        await write;
        // The stopped server wrote 1 to the same level, so 2 shows that the read saw the write
        // sent before it.
        Assert.Equal(2, (await read).Child("level").AsLong());
    });

    [Fact]
    public void AnOpponentIsPickedWhileAnotherServerCountsVotesInTheCompetition() => Play(async () =>
    {
        var (slow, server) = (StartGuest(), StartGuest());
        const string competition = "Default/live/Comps/101";
        await server.SetAsync($"{competition}/I/ada/sc", "0");
        var client = Join(new EmbeddedTransport(server));
        await SignIn(client);

        using (await StopWhileWritingAsync(slow, $"{competition}/A/duel/sc"))
        {
            // This must finish inside the block: the locks for a duel's votes may not cover the
            // entry of a player in the same competition.
            await client.At($"{competition}/I/ada/sc").SetAsync(1);
            // Confirms that a transaction is still open, and thus that the write above went past
            // it and did not wait for its end.
            Assert.True(database.Execute("""
                SELECT EXISTS (SELECT FROM pg_stat_activity WHERE datname = current_database() AND state = 'idle in transaction')
                """) is true);
        }
    });

    [Fact]
    public void WhoeverHoldsAListNeedsNoLocksForItsChildren() => Play(async () =>
    {
        var (slow, server, list, tries) = (StartGuest(), StartGuest(), NodePath.Parse("Default/live/Comps/101/A"), 0);
        using (await StopWhileWritingAsync(slow, "Chat/live/Test/gate"))
        {
            // So many locks would be exchanged for that of the whole database, which the other server is in the way of.
            await server.OperateAsync(trees =>
            {
                // The job runs again from the start if it is interrupted, so this counts the
                // attempts.
                tries++;
                // Reading the keys takes the list as a whole, and the 500 writes below must get by
                // with that.
                trees.Keys(list);
                foreach (var index in Enumerable.Range(0, 500))
                {
                    trees.Write(list.Child(NodeKey.Of(index)), 1);
                }
            });
        }

        // A second attempt would mean that the job had met the other server's locks.
        Assert.Equal(1, tries);
    });

    [Fact]
    public void AWriteThatWasInterruptedComesAgainWithTheLocksThatItHad() => Play(async () =>
    {
        var (counter, gate) = (NodePath.Parse("Chat/live/Test/counter"), NodePath.Parse("Chat/live/Test/gate"));
        var (slow, other, tries, rival) = (StartGuest(), StartGuest(), 0, Task.CompletedTask);
        // The rule reads the gate, which the slow server is holding, so the first evaluation is
        // where the increment gets interrupted. The gate opens once the slow write of 1 is
        // committed.
        var server = StartGuest(new Gated(counter, database =>
        {
            if (++tries == 2)
            {
                // On the second evaluation a rival on another server tries to raise the same
                // counter, just between this server's check and its write.
                rival = other.OperateAsync(trees => trees.Write(counter, (trees.Read(counter).Integer ?? 0) + 1));
                // The wait has a limit because the rival may itself be waiting for the locks held
                // here; without one, neither could go on.
                rival.Wait(TimeSpan.FromMilliseconds(200));
            }

            return database.Read(gate).Integer == 1;
        }));

        Task<long> increment;
        using (await StopWhileWritingAsync(slow, gate.ToString()))
        {
            increment = Join(new EmbeddedTransport(server)).At(counter.ToString()).RunTransactionAsync(count => count + 1);
            // The gate is released only after the rule has run once, or there would be no
            // interruption.
            await Until(() => tries == 1);
        }

        await increment;
        await rival;
        // Had the rival slipped in between reading and writing, one of the two increments would be
        // lost and the counter would be 1.
        Assert.Equal(2, (await server.GetAsync(counter.ToString())).Integer);
    });

    [Fact]
    public void AHeavyClientThatHasLeftIsTakenOutOfARoomThatAnotherServerIsWritingTo() => Play(async () =>
    {
        // The low quota makes the client heavy once it sends the long token below.
        var (slow, server) = (StartGuest(), Own(new BackendHost(Options with { IsGuest = true, Quotas = new() { WorkPerSecond = 20 } })));
        var client = Join(new EmbeddedTransport(server));
        var id = await SignIn(client);
        var presence = client.At($"{BusyPlayer.Room}/Subscribers/{id}");
        await presence.SetAsync(0);

        using (await StopWhileWritingAsync(slow, $"{BusyPlayer.Room}/writingCount"))
        {
            using var together = new ManualResetEventSlim();
            // Keeps the loop busy so that both writes are still queued when the client leaves.
            _ = server.OperateAsync(_ => together.Wait());
            _ = BusyPlayer.TryAsync(client.At($"Default/live/Players/{id}/fcmToken").SetAsync(new string('a', 100_000)));
            _ = BusyPlayer.TryAsync(client.At($"Default/live/Players/{id}/profile/basic/level").SetAsync(2));
            client.Dispose();
            together.Set();
            // Leaves the server time to try the removal while the other one is still in the way.
            await Task.Delay(200);
        }

        // Asks the other server, so the removal must have reached the database.
        await Until(() => !slow.GetAsync(presence.Path.ToString()).Result.Exists);
    });

    [Fact]
    public void AFollowerThatAnotherServerWasInTheWayOfIsToldOfNoChildTwice() => Play(async () =>
    {
        var (slow, server) = (StartGuest(), StartGuest());
        var (first, late) = (Join(new EmbeddedTransport(server)), Join(new EmbeddedTransport(server)));
        await Task.WhenAll(SignIn(first), SignIn(late));
        const string list = $"{BusyPlayer.Room}/Messages";
        ListFollower Follow(BackendClient client) => client.At(list).OrderByChild("ts").LimitToLast(1).Follow();
        // The server already follows the list for one client when the late one joins, so news for
        // the first can meet the loading of the second.
        await Follow(first).Loaded;

        // A transaction takes no further job after a few milliseconds, so not every round gets both into one.
        for (var round = 0; round < 20; round++)
        {
            // Not in a using statement, because the job queued below ends the stop at a chosen
            // moment.
            var stop = await StopWhileWritingAsync(slow, $"{list}/{round}");
            using var together = new ManualResetEventSlim();
            _ = server.OperateAsync(_ => together.Wait());
            _ = server.OperateAsync(trees =>
            {
                stop.Dispose();
                // An empty job queues behind the stopped write, so once it is done the write is
                // committed. The server then reads on, with that news not yet handled.
                slow.OperateAsync(_ => { }).Wait();
                trees.Keys(NodePath.Parse("Chat/live"));
            });
            using var follower = Follow(late);
            var heard = follower.News();
            together.Set();
            await follower.Loaded;

            // A later child serves as a marker. The round's own child came with the first load, so
            // if it were told again it would stand in the list beside the marker.
            await server.SetAsync($"{list}/after{round}", "1");
            await Until(() => heard.Contains($"+after{round}"));
            Assert.Equal([$"+after{round}"], heard);
        }
    });

    [Fact]
    public void ASignOutReachesAConnectionThatIsJustChangingToThatSignIn() => Play(async () =>
    {
        var (slow, owner, thief) = (StartGuest(), new BareClient(StartGuest()), new BareClient(StartGuest()));
        var stolen = ((Answer)await owner.AskAsync(new Request.SignIn(null))).Token!;
        var presence = $"{BusyPlayer.Room}/Subscribers/{((Answer)await thief.AskAsync(new Request.SignIn(null))).User!.UserId}";
        // Leaving this account will now have to remove the presence, and the removal is what the
        // slow server holds up.
        await thief.AskAsync(new Request.RemoveOnDisconnect(presence));

        // The token is found valid, and then leaving her own account runs the removal, which has to wait.
        Task resumed;
        using (await StopWhileWritingAsync(slow, presence))
        {
            resumed = thief.AskAsync(new Request.Resume(stolen));
            // Waits until a session is stuck on an advisory lock, which places the sign-out after
            // the token check and before the end of the change.
            await Until(() => database.Execute("""
                SELECT EXISTS (SELECT FROM pg_stat_activity WHERE datname = current_database() AND wait_event = 'advisory')
                """) is true);
            await owner.AskAsync(new Request.SignOut());
        }

        await resumed;
        // The resumed connection may not keep the account that was signed out meanwhile, so a
        // request that needs one is refused.
        Assert.Equal(BackendError.NotSignedIn, Assert.IsType<Refusal>(await thief.AskAsync(new Request.DeleteAccount())).Error);
    });

    [Fact]
    public void WhatAPlayerLeftBehindOnAnotherServerCannotUndoWhatSheHasWrittenSince() => Play(async () =>
    {
        var (left, next) = (StartGuest(), StartGuest());
        var (old, current) = (new BareClient(left), new BareClient(next));
        var signIn = (Answer)await old.AskAsync(new Request.SignIn(null));
        var level = $"Default/live/Players/{signIn.User!.UserId}/profile/basic/level";

        Task<Message> unanswered;
        using (await StopWhileWritingAsync(left, "Chat/live/Test/gate"))
        {
            // The server is stuck in another job, so this write stays in its queue while the
            // player leaves and resumes elsewhere.
            unanswered = old.AskAsync(new Request.Write(level, "1"));
            old.Leave();
            await current.AskAsync(new Request.Resume(signIn.Token!));
            // Answered while the first server is still stuck, so the new session does not wait for
            // the old one.
            Assert.IsType<Answer>(await current.AskAsync(new Request.Write(level, "2")));
        }

        await Assert.ThrowsAsync<TaskCanceledException>(() => unanswered);
        // The old server has gone on by now, and its late 1 must not replace the newer 2.
        Assert.Equal(2, (await next.GetAsync(level)).Integer);
    });

    [Fact]
    public void AServerStartsThoughTheOnlyOtherOneVanishedHoldingTheWholeDatabase() => Play(async () =>
    {
        // An inline backend has no lookout, which would otherwise outlive its own machine here.
        var vanished = Own(new BackendHost(Options with { Inline = true }));
        // Disposed only at the end of the method, so the locks are still held while the successor
        // starts and reads. The write is never committed before the check, hence nothing may be
        // found.
        using var stop = await StopWhileWritingAsync(vanished, "Progress/live");

        var successor = Own(await Task.Run(() => new BackendHost(Options)));

        Assert.False((await successor.GetAsync("Progress/live")).Exists);
    });

    /// <summary>The server has sent a write and holds its locks. It commits when the result is disposed.</summary>
    private static async Task<IDisposable> StopWhileWritingAsync(BackendHost server, string path)
    {
        // Without this option the waiting test could continue on the server's own thread, which is
        // about to block.
        var (stopped, stop) = (new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously), new Stop());
        _ = Task.Run(() => server.OperateAsync(trees =>
        {
            trees.Write(NodePath.Parse(path), 1);
            // Reading after the write makes the server send it and take its locks now, not at the
            // end of the job.
            trees.Keys(NodePath.Parse(path));
            // The job may run more than once, and SetResult would throw the second time.
            stopped.TrySetResult();
            // Blocks inside the job on purpose: the transaction stays open until Stop is disposed.
            stop.Ended.Task.Wait();
        }));
        await stopped.Task;
        return stop;
    }

    /// <summary>A guest runs no timed jobs, which could get in the way of the order.</summary>
    private BackendHost StartGuest(params Feature[] features) =>
        Own(new BackendHost(Options with { IsGuest = true, ExtraFeatures = features }));

    /// <summary>A node that everyone may use on a condition.</summary>
    private sealed class Gated(NodePath node, Func<IDatabaseReader, bool> isOpen) : Feature
    {
        public override IEnumerable<Rule> Rules =>
            [new(node.ToString(), Read: client => isOpen(client.Database), Write: client => isOpen(client.Database))];
    }

    private sealed class Stop : IDisposable
    {
        public TaskCompletionSource Ended { get; } = new();

        /// <summary>
        /// May be called once only, as a second SetResult throws.
        /// </summary>
        public void Dispose() => Ended.SetResult();
    }
}

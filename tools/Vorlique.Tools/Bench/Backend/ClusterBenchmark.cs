/*
 * Measures how real server processes perform when they share one PostgreSQL database, and reports
 * each figure with the bound it must keep. RunAsync makes the cluster and passes the same database
 * to five comparisons in turn: storage, server count, chat route, real play and a frozen
 * neighbour. Each comparison starts its own servers and ends them before the next begins, so only
 * the database's content carries over. WriteRatesAsync supplies the write rates for the first two.
 */
using System.Diagnostics;

namespace Vorlique.Tools;

/// <summary>Loads real servers that share a throw-away PostgreSQL cluster with its default settings, every write on disk.</summary>
internal sealed class ClusterBenchmark : IBenchmark
{
    /// <summary>
    /// Clients for each server, not in all: two servers are loaded by 400.
    /// </summary>
    private const int Writers = 200;
    private const int Samples = 300;

    /// <summary>Enough for a chat's pace to allow each of them all of its messages.</summary>
    private const int Talkers = 40;

    private const int Freezes = 5;

    /// <summary>Beyond the time after which the others take over from a frozen server.</summary>
    private static readonly TimeSpan FrozenFor = TimeSpan.FromSeconds(13);

    public string Name => "cluster";

    public string Description => "Servers on PostgreSQL: against SQLite, several against one, messages between them, a frozen one.";

    public async Task RunAsync(BenchReport report)
    {
        // Checked before anything is created. ChildServer's taskset and kill -STOP are what tie
        // this to a Unix system with Linux's tools.
        if (LocalPostgres.Programs is null || !OperatingSystem.IsLinux())
        {
            throw new PlayException("This benchmark needs Linux with PostgreSQL installed.");
        }

        // Durable turns fsync on, so that the writes pay for the disk as those on SQLite do.
        using var cluster = new LocalPostgres(isDurable: true);
        string[] database = ["--database", cluster.Create("game")];
        await CompareStoragesAsync(report, database);
        await CompareCountsAsync(report, database);
        await CompareRoutesAsync(report, database);
        await ComparePlayAsync(report, database);
        await FreezeAsync(report, database);
    }

    private static async Task CompareStoragesAsync(BenchReport report, string[] database)
    {
        var data = Directory.CreateTempSubdirectory("vorlique-bench-");
        // Declared before the servers, and so run after both have ended, when nothing holds the
        // files any more.
        using var cleanUp = new Cleanup(() => data.Delete(recursive: true));
        using var single = ChildServer.ForCrowd(["--data", data.FullName]);
        using var shared = ChildServer.ForCrowd(database);
        var rates = await WriteRatesAsync([single], [shared]);
        report.Note($"durable small writes on SQLite, {Writers} clients", rates[0], "writes/s");
        report.Note("the same on PostgreSQL", rates[1], "writes/s");
        // PostgreSQL may be slower, but not below three tenths: 900 writes/s against 3,000 just
        // passes.
        report.AtLeast("PostgreSQL against SQLite", rates[1] / rates[0], 0.3, "x");
    }

    private static async Task CompareCountsAsync(BenchReport report, string[] database)
    {
        using var first = ChildServer.ForCrowd(database, core: 0);
        // The first and the last processor, such as 0 and 7 of 8. The comparison needs at least
        // two, or both servers would share one.
        using var second = ChildServer.ForCrowd(database, core: Environment.ProcessorCount - 1);
        // The first server is in both groups but is joined only once, so the same 200 clients load
        // it alone and beside the second.
        var rates = await WriteRatesAsync([first], [first, second]);
        report.Note($"one server on one core, {Writers} clients", rates[0], "writes/s");
        report.Note($"two servers on a core each, {Writers} clients each", rates[1], "writes/s");
        report.AtLeast("two servers against one", rates[1] / rates[0], 1.6, "x");
    }

    private static async Task ComparePlayAsync(BenchReport report, string[] database)
    {
        // The connection string itself; element 0 is the option's name.
        await PlayLoad.SeedAsync(database[1]);
        using var first = ChildServer.ForCrowd(database, core: 0);
        using var second = ChildServer.ForCrowd(database, core: Environment.ProcessorCount - 1);
        // With 8 processors the three servers get 0, 7 and 4. They are distinct only from three
        // processors upwards.
        using var third = ChildServer.ForCrowd(database, core: Environment.ProcessorCount / 2);
        var rates = await PlayLoad.RatesAsync([first, second, third]);
        report.Note("real play on shared duels, one server on one core", rates[0], "votes/s");
        report.Note("the same players on two servers with a core each", rates[1], "votes/s");
        report.Note("the same players on three", rates[2], "votes/s");
        // Only the step from one server to two has a bound; the rate of three is just noted.
        report.AtLeast("real play, two servers against one", rates[1] / rates[0], 1.5, "x");
    }

    /// <summary>Freezes a busy server several times, since what it holds differs. A player on another needs none of it.</summary>
    private static async Task FreezeAsync(BenchReport report, string[] database)
    {
        string[] program = [.. database, "--house-players"];
        using var healthy = ChildServer.ForCrowd(program);
        using var http = new HttpClient { BaseAddress = healthy.Url };
        // Kept apart from the load and joined to the healthy server alone, so its waits show what
        // the frozen one costs others.
        using var player = await BenchClient.JoinAsync(healthy.Url);
        var (longest, checks, passed) = (TimeSpan.Zero, 0, 0);
        for (var turn = 0; turn < Freezes; turn++)
        {
            // A new server for each turn. At the turn's end the load is disposed first and then
            // this server is killed, while the healthy one lives through all five.
            using var frozen = ChildServer.ForCrowd(program);
            using var load = await PlayLoad.StartAsync([healthy, frozen]);
            // Gives the load time to get going, so that the server is stopped in the midst of
            // work.
            await Task.Delay(TimeSpan.FromSeconds(2));
            frozen.Freeze();
            // The time is tested only between rounds, so a write begun just before the end is
            // still measured in full. The first round always runs, which keeps checks above zero
            // for the division below.
            for (var clock = Stopwatch.StartNew(); clock.Elapsed < FrozenFor; checks++)
            {
                var started = clock.Elapsed;
                await player.WriteLevelAsync();
                // Taken before the health check is sent, so that only the write counts towards the
                // wait.
                longest = clock.Elapsed - started is var wait && wait > longest ? wait : longest;
                passed += (await http.GetAsync("health")).IsSuccessStatusCode ? 1 : 0;
            }
        }

        report.AtMost("longest wait for a server beside a frozen one", longest.TotalSeconds, 4, "s");
        // Every check must pass: 499 of 500 would be 99.8 and miss the bound.
        report.AtLeast("its health checks that pass", 100.0 * passed / checks, 100, "%");
    }

    private static async Task CompareRoutesAsync(BenchReport report, string[] database)
    {
        using var here = ChildServer.ForCrowd(database);
        using var there = ChildServer.ForCrowd(database);
        // All talkers are on this server for both measurements, so only the listener's place
        // differs.
        var talkers = await BenchClient.JoinAsync(here.Url, Talkers);
        using var cleanUp = new Cleanup(() => talkers.ForEach(talker => talker.Dispose()));
        using var near = await BenchClient.JoinAsync(here.Url);
        using var far = await BenchClient.JoinAsync(there.Url);

        // Separate cities keep a message meant for one listener from completing the other's wait.
        var times = await Timing.MediansAsync(Samples, await ChatToAsync(near, city: 1), await ChatToAsync(far, city: 2));
        report.Note("chat message to a listener on the same server", times[0], "ms");
        report.Note("to a listener on another server", times[1], "ms");
        report.AtMost("another server against the same", times[1] / times[0], 5, "x");

        // Follows the room once, then gives the function that times one message for each sample.
        async Task<Func<int, Task>> ChatToAsync(BenchClient listener, int city)
        {
            var heard = new TaskCompletionSource();
            await RoomLoad.FollowAsync(listener, RoomLoad.FirstListener, city);
            // The handler reads the variable when a message comes, and so completes the source of
            // the current sample. TrySetResult lets further messages pass without an error.
            listener.Heard += _ => heard.TrySetResult();
            return sample =>
            {
                // Replaced before the message is sent, or a quick delivery would complete the old
                // source. Asynchronous continuations keep the waiting code off the thread that
                // raises Heard.
                heard = new(TaskCreationOptions.RunContinuationsAsynchronously);
                // Ends when the message is both heard and sent, or fails after a minute without
                // one. Talkers take turns: sample 41 falls to talker 1.
                return Task.WhenAll(heard.Task.WaitAsync(TimeSpan.FromMinutes(1)), RoomLoad.SayAsync(talkers[sample % Talkers], city));
            };
        }
    }

    /// <summary>The writes a second of each group of servers. The groups take turns, so that a busy moment hits them alike.</summary>
    private static async Task<double[]> WriteRatesAsync(params ChildServer[][] groups)
    {
        Dictionary<ChildServer, List<BenchClient>> clients = [];
        // Looks into the dictionary only when it runs, so crowds that had joined are disposed even
        // if a later server's fail to.
        using var cleanUp = new Cleanup(() => clients.Values.SelectMany(crowd => crowd).ToList().ForEach(client => client.Dispose()));
        // Distinct, since a server may stand in several groups and must not be given a second
        // crowd.
        foreach (var server in groups.SelectMany(group => group).Distinct())
        {
            clients[server] = await BenchClient.JoinAsync(server.Url, Writers);
        }

        var crowds = groups.Select(group => group.SelectMany(server => clients[server]));
        // One function for each client, in one list for each group; the callers rely on the rates
        // coming back in the groups' order.
        return await Timing.RatesAsync([.. crowds.Select(crowd => crowd.Select(client => new Func<Task>(client.WriteLevelAsync)))]);
    }

    private sealed class Cleanup(Action action) : IDisposable
    {
        /// <summary>
        /// Runs at the end of the scope that declares it, also when an exception leaves that scope.
        /// </summary>
        public void Dispose() => action();
    }
}

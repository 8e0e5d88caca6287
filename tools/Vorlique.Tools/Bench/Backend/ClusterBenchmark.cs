namespace Vorlique.Tools;

/// <summary>Loads real servers that share a throw-away PostgreSQL cluster with its default settings, every write on disk.</summary>
internal sealed class ClusterBenchmark : IBenchmark
{
    private const int Writers = 200;
    private const int Samples = 300;

    /// <summary>Enough for a chat's pace to allow each of them all of its messages.</summary>
    private const int Talkers = 40;

    public string Name => "cluster";

    public string Description => "Servers on PostgreSQL: against SQLite, two against one, and messages between them.";

    public async Task RunAsync(BenchReport report)
    {
        if (LocalPostgres.Programs is null || !OperatingSystem.IsLinux())
        {
            throw new PlayException("This benchmark needs Linux with PostgreSQL installed.");
        }

        using var cluster = new LocalPostgres(isDurable: true);
        string[] database = ["--database", cluster.Create("game")];
        await CompareStoragesAsync(report, database);
        await CompareCountsAsync(report, database);
        await CompareRoutesAsync(report, database);
        await PlayLoad.MeasureAsync(report, database[1]);
    }

    private static async Task CompareStoragesAsync(BenchReport report, string[] database)
    {
        var data = Directory.CreateTempSubdirectory("vorlique-bench-");
        using var cleanUp = new Cleanup(() => data.Delete(recursive: true));
        using var single = ChildServer.ForCrowd(["--data", data.FullName]);
        using var shared = ChildServer.ForCrowd(database);
        var rates = await WriteRatesAsync([single], [shared]);
        report.Note($"durable small writes on SQLite, {Writers} clients", rates[0], "writes/s");
        report.Note("the same on PostgreSQL", rates[1], "writes/s");
        report.AtLeast("PostgreSQL against SQLite", rates[1] / rates[0], 0.3, "x");
    }

    private static async Task CompareCountsAsync(BenchReport report, string[] database)
    {
        using var first = ChildServer.ForCrowd(database, core: 0);
        using var second = ChildServer.ForCrowd(database, core: Environment.ProcessorCount - 1);
        var rates = await WriteRatesAsync([first], [first, second]);
        report.Note($"one server on one core, {Writers} clients", rates[0], "writes/s");
        report.Note($"two servers on a core each, {Writers} clients each", rates[1], "writes/s");
        report.AtLeast("two servers against one", rates[1] / rates[0], 1.6, "x");
    }

    private static async Task CompareRoutesAsync(BenchReport report, string[] database)
    {
        using var here = ChildServer.ForCrowd(database);
        using var there = ChildServer.ForCrowd(database);
        var talkers = await BenchClient.JoinAsync(here.Url, Talkers);
        using var cleanUp = new Cleanup(() => talkers.ForEach(talker => talker.Dispose()));
        using var near = await BenchClient.JoinAsync(here.Url);
        using var far = await BenchClient.JoinAsync(there.Url);

        var times = await Timing.MediansAsync(Samples, await ChatToAsync(near, city: 1), await ChatToAsync(far, city: 2));
        report.Note("chat message to a listener on the same server", times[0], "ms");
        report.Note("to a listener on another server", times[1], "ms");
        report.AtMost("another server against the same", times[1] / times[0], 5, "x");

        async Task<Func<int, Task>> ChatToAsync(BenchClient listener, int city)
        {
            var heard = new TaskCompletionSource();
            await RoomLoad.FollowAsync(listener, RoomLoad.FirstListener, city);
            listener.Heard += _ => heard.TrySetResult();
            return sample =>
            {
                heard = new(TaskCreationOptions.RunContinuationsAsynchronously);
                return Task.WhenAll(heard.Task.WaitAsync(TimeSpan.FromMinutes(1)), RoomLoad.SayAsync(talkers[sample % Talkers], city));
            };
        }
    }

    /// <summary>The writes a second of each group of servers. The groups take turns, so that a busy moment hits them alike.</summary>
    private static async Task<double[]> WriteRatesAsync(params ChildServer[][] groups)
    {
        Dictionary<ChildServer, List<BenchClient>> clients = [];
        using var cleanUp = new Cleanup(() => clients.Values.SelectMany(crowd => crowd).ToList().ForEach(client => client.Dispose()));
        foreach (var server in groups.SelectMany(group => group).Distinct())
        {
            clients[server] = await BenchClient.JoinAsync(server.Url, Writers);
        }

        var crowds = groups.Select(group => group.SelectMany(server => clients[server]));
        return await Timing.RatesAsync([.. crowds.Select(crowd => crowd.Select(client => new Func<Task>(client.WriteLevelAsync)))]);
    }

    private sealed class Cleanup(Action action) : IDisposable
    {
        public void Dispose() => action();
    }
}

/*
 * Checks that reading the top ten rows does not slow down in step with a board's length. Both
 * boards are seeded into one data folder through an embedded backend, and then a real server is
 * started on it and read by one client. The medians are compared as a ratio, so the machine's own
 * speed matters little.
 */
using Vorlique.Backend;
using Vorlique.Protocol;
using Vorlique.Server;

namespace Vorlique.Tools;

internal sealed class LeaderboardsBenchmark : IBenchmark
{
    private const int Samples = 2000;

    /// <summary>One client makes all the reads, faster than a server would otherwise let it.</summary>
    private static readonly (string, string) NoWaiting = ("Quotas__WorkPerSecond", "1000000");

    public string Name => "leaderboards";

    public string Description => "The top ten of a board of 100,000 rows against that of one of 1,000, on the real server.";

    public async Task RunAsync(BenchReport report)
    {
        var data = Directory.CreateTempSubdirectory("vorlique-bench-");
        try
        {
            // Two kinds of period keep the boards on separate paths. Their order here is the order
            // of the times below.
            string[] boards =
            [
                await SeedAsync(data.FullName, LeaderboardPeriods.Weekly, 1000),
                await SeedAsync(data.FullName, LeaderboardPeriods.Monthly, 100_000),
            ];
            // Started only after both seeds, each of which has closed its own backend on the
            // folder.
            using var server = new ChildServer(typeof(GameServer).Assembly, ["--data", data.FullName], NoWaiting);
            using var client = await BenchClient.JoinAsync(server.Url);
            // Orders by AC and takes ten from the end, which are the highest.
            var topTen = new Selection("AC", Limit: 10, FromEnd: true);
            // Half of the samples go to each board, 1,000 apiece.
            var times = await Timing.MediansAsync(
                Samples / 2, [.. boards.Select(board => new Func<int, Task>(_ => client.CallAsync(new Request.Read(board, topTen))))]);

            var (few, many) = (times[0], times[1]);
            report.Note("top ten of 1,000, median", few, "ms");
            report.Note("top ten of 100,000, median", many, "ms");
            report.AtMost("long board against short board", many / few, 2, "x");
        }
        finally
        {
            // Comes after the client and the server are disposed, as both are declared inside the
            // try.
            data.Delete(recursive: true);
        }
    }

    /// <summary>
    /// Returns the path that it wrote, so that the reads use the same period key without working it
    /// out again.
    /// </summary>
    private static async Task<string> SeedAsync(string data, string board, int count)
    {
        using var backend = new BackendHost(new BackendOptions { DataDirectory = data });
        var period = $"Leaderboards/live/{board}/{LeaderboardPeriods.KeyOf(board, DateOnly.FromDateTime(DateTime.UtcNow))}";
        // The fixed seed repeats the same rows on every run, which keeps runs comparable.
        var random = new Random(1);
        var look = DataJson.Parse("[1100, 70001, 10000, 20000, 30000, 40000]");
        // AC runs from 0 to 99,999, so rows may tie.
        var rows = Enumerable.Range(0, count).Select(_ => KeyValuePair.Create(
            random.GetHexString(Limits.UserIdLength),
            DataValue.Record(("name", "Ada"), ("ids", look), ("AC", random.Next(100_000)), ("CW", random.Next(100)))));
        await backend.OperateAsync(database => database.Write(NodePath.Parse(period), DataValue.Branch(rows)));
        return period;
    }
}

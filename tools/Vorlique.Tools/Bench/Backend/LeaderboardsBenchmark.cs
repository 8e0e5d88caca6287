using System.Diagnostics;
using Vorlique.Backend;
using Vorlique.Protocol;

namespace Vorlique.Tools;

internal sealed class LeaderboardsBenchmark : IBenchmark
{
    private const int Samples = 2000;

    public string Name => "leaderboards";

    public string Description => "The top ten of a board of 100,000 rows against that of one of 1,000, on the real server.";

    public async Task RunAsync(BenchReport report)
    {
        var data = Directory.CreateTempSubdirectory("vorlique-bench-");
        try
        {
            string[] boards =
            [
                await SeedAsync(data.FullName, LeaderboardPeriods.Weekly, 1000),
                await SeedAsync(data.FullName, LeaderboardPeriods.Monthly, 100_000),
            ];
            using var server = ChildServer.ForCrowd(data.FullName);
            List<double>[] times = [[], []];

            // Several clients share the reads, since the server limits how often one may ask. The boards take turns.
            foreach (var turns in Enumerable.Range(0, Samples).Chunk(100))
            {
                using var client = await BenchClient.JoinAsync(server.Url);
                foreach (var board in turns.Select(turn => turn % 2))
                {
                    var started = Stopwatch.GetTimestamp();
                    await client.CallAsync(new Request.Read(boards[board], new Selection("AC", Limit: 10, FromEnd: true)));
                    times[board].Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
                }
            }

            var (few, many) = (times[0].Order().ElementAt(Samples / 4), times[1].Order().ElementAt(Samples / 4));
            report.Note("top ten of 1,000, median", few, "ms");
            report.Note("top ten of 100,000, median", many, "ms");
            report.AtMost("long board against short board", many / few, 2, "x");
        }
        finally
        {
            data.Delete(recursive: true);
        }
    }

    private static async Task<string> SeedAsync(string data, string board, int count)
    {
        using var backend = new BackendHost(new BackendOptions { DataDirectory = data });
        var period = $"Leaderboards/live/{board}/{LeaderboardPeriods.KeyOf(board, DateOnly.FromDateTime(DateTime.UtcNow))}";
        var random = new Random(1);
        var look = DataJson.Parse("[1100, 70001, 10000, 20000, 30000, 40000]");
        var rows = Enumerable.Range(0, count).Select(_ => KeyValuePair.Create(
            random.GetHexString(Limits.UserIdLength),
            DataValue.Record(("name", "Ada"), ("ids", look), ("AC", random.Next(100_000)), ("CW", random.Next(100)))));
        await backend.OperateAsync(database => database.Write(NodePath.Parse(period), DataValue.Branch(rows)));
        return period;
    }
}

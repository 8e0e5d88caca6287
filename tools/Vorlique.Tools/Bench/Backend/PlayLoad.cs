using System.Diagnostics;
using Vorlique.Backend;
using Vorlique.Postgres;
using Vorlique.Protocol;

namespace Vorlique.Tools;

/// <summary>The requests that make up most of real play, on one server and on two. They have no limits: operators plan by them.</summary>
internal static class PlayLoad
{
    private const int Players = 400;
    private const int Competitions = 40;
    private const int Cities = 8;

    /// <summary>Three rounds stay within a player's pace of messages.</summary>
    private const int CallsPerRound = 6;

    public static async Task MeasureAsync(BenchReport report, string database)
    {
        await SeedAsync(database);
        using var first = ChildServer.ForCrowd(["--database", database]);
        using var second = ChildServer.ForCrowd(["--database", database]);
        var (here, there) = (await BenchClient.JoinAsync(first.Url, Players), await BenchClient.JoinAsync(second.Url, Players / 2));
        List<BenchClient> both = [.. here[..(Players / 2)], .. there];
        var shows = new long[Players];
        (string Name, Func<BenchClient, int, Task> Call)[] kinds =
        [
            ("reads of a profile", (client, _) => client.CallAsync(new Request.Read($"{client.Player}/profile/basic", Selection.Whole))),
            ("reads of 10 duels", (client, player) => client.CallAsync(new Request.Read(ListOf(player), new Selection("sc", Limit: 10)))),
            ("votes", (client, player) =>
                client.CallAsync(new Request.Exchange($"{ListOf(player)}/{player}/sc", shows[player], ++shows[player]))),
            ($"messages in {Cities} rooms", (client, player) => RoomLoad.SayAsync(client, player % Cities)),
        ];
        foreach (var (name, call) in kinds)
        {
            await RateAsync(both, call);
            report.Note($"{name}, one server", await RateAsync(here, call), "calls/s");
            report.Note($"{name}, two servers", await RateAsync(both, call), "calls/s");
        }

        here.Concat(there).ToList().ForEach(client => client.Dispose());
    }

    private static string ListOf(int duel) => $"Default/live/Comps/{NodeKey.Of(101 + duel % Competitions)}/A";

    private static async Task SeedAsync(string database)
    {
        using var backend = new BackendHost(new BackendOptions { Database = new PostgresDatabase(database), IsGuest = true });
        var look = $$"""{"name":"Ada","UID":"","lc":0,"ids":[{{string.Join(',', Enumerable.Range(10_000, 10))}}]}""";
        await Task.WhenAll(Enumerable.Range(0, Players).Select(duel =>
            backend.SetAsync($"{ListOf(duel)}/{NodeKey.Of(duel)}", $$"""{"usrs":[{{look}},{{look}}],"sc":0,"ts":1}""")));
    }

    private static async Task<double> RateAsync(List<BenchClient> clients, Func<BenchClient, int, Task> call)
    {
        var clock = Stopwatch.StartNew();
        await Task.WhenAll(clients.Select(async (client, player) =>
        {
            for (var calls = 0; calls < CallsPerRound; calls++)
            {
                await call(client, player);
            }
        }));
        return clients.Count * CallsPerRound / clock.Elapsed.TotalSeconds;
    }
}

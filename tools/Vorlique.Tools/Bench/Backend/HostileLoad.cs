using System.Diagnostics;
using System.Globalization;
using Microsoft.Data.Sqlite;
using Vorlique.Backend;
using Vorlique.Protocol;
using Vorlique.Server;

namespace Vorlique.Tools;

/// <summary>
/// Attacks a server that has the default quotas while two people play: one whom the attackers are after, and one who has nothing to do
/// with them.
/// </summary>
internal static class HostileLoad
{
    private const int Samples = 500;

    private static readonly TimeSpan Beat = TimeSpan.FromMilliseconds(10);
    private static readonly TimeSpan Goodbyes = TimeSpan.FromSeconds(10);

    /// <summary>Those from ten addresses follow one another on one server. Each of the others begins with a fresh one.</summary>
    public static IEnumerable<(string Name, Func<BenchReport, string, Task> MeasureAsync)> Parts =>
    [
        ("ten addresses", (report, data) => MeasureAsync(report, data, [.. Attacks.All.Where(attack => attack.FromOneAddress is null)])),
        .. Attacks.All.Where(attack => attack.FromOneAddress is not null).Select(attack =>
            (attack.Name, new Func<BenchReport, string, Task>((report, data) => MeasureAsync(report, data, [attack])))),
    ];

    private static async Task MeasureAsync(BenchReport report, string data, Attack[] attacks)
    {
        var isAlone = attacks[0].FromOneAddress is not null;
        var world = await HostileWorld.SeedAsync(data, attacks[0].Pile);
        var before = Weigh(data);
        using (var server = new ChildServer(typeof(GameServer).Assembly, ["--data", data], ("ASPNETCORE_FORWARDEDHEADERS_ENABLED", "true")))
        {
            using var bystander = await BenchClient.JoinAsync(server.Url);
            using var victim = isAlone ? await BusyPlayer.JoinAsync(server.Url, world.Victim) : null;
            async Task<(double Bystander, double Victim)> PlayAsync(int samples = Samples)
            {
                var playing = victim is null ? null : Timing.TailAsync(samples / 5, 5 * Beat, victim.PlayAsync);
                var tail = await Timing.TailAsync(samples, Beat, sample => sample % 2 == 0
                    ? bystander.WriteLevelAsync()
                    : bystander.CallAsync(new Request.Read("Default/live/Info/settings", Selection.Whole)));
                return (tail, playing is null ? 0 : await playing);
            }

            // The first round compiles the server's code.
            await (isAlone ? SufferAsync(Attacks.Harmless, round: attacks.Length) : PlayAsync());
            report.Note("bystander's 99th percentile, undisturbed", (await PlayAsync()).Bystander, "ms");
            var (visitors, atRest) = (await CountVisitorsAsync(bystander), server.Megabytes);
            foreach (var (round, attack) in attacks.Index())
            {
                var tails = await SufferAsync(attack, round);
                report.AtMost($"  under {attack.Name}", tails.Bystander, 100, "ms");
                if (victim is not null)
                {
                    report.AtMost("    their victim's", tails.Victim, 100, "ms");
                }
            }

            async Task<(double Bystander, double Victim)> SufferAsync(Attack attack, int round)
            {
                var attackers = attack.FromOneAddress is { } connections
                    ? world.Mates[..connections].Select(account => attack.Prepare(server.Url, $"10.1.0.{round}", account)).ToList()
                    : [.. world.Loners.Select((account, n) => attack.Prepare(server.Url, $"10.0.{round}.{n}", account))];
                using var stop = new CancellationTokenSource();

                // If all came at once, this process would be busier than the server.
                var running = Task.WhenAll(attackers.Select(async (attacker, n) =>
                {
                    await Task.Delay(n * Beat);
                    await attacker(stop.Token);
                }));
                var tails = await PlayAsync(isAlone ? 2 * Samples : Samples);
                await stop.CancelAsync();
                await running;
                return tails;
            }

            report.AtMost("memory that the server gained under attack", server.PeakMegabytes - atRest, isAlone ? 250 : 100, "MB");
            // One may still come in by a request that she sent before she left.
            var (leaving, remaining) = (Stopwatch.StartNew(), 0L);
            do
            {
                await Task.Delay(Beat);
                remaining = await CountVisitorsAsync(bystander) - visitors;
            }
            while (remaining != 0 && leaving.Elapsed < Goodbyes);
            report.AtMost("attackers still counted in a city's room", remaining, 0, "");
        }

        var after = Weigh(data);
        report.AtMost("what its files gained", after.Files - before.Files, 3 * Math.Max(1, after.Booked), "MB");
    }

    private static async Task<long> CountVisitorsAsync(BenchClient client)
    {
        var counts = await Task.WhenAll(Enumerable.Range(1, HostileWorld.Cities).Select(city =>
            client.CallAsync(new Request.Read($"Chat/live/Cities/{city}/Chats/EN/subscriberCount", Selection.Whole))));
        return counts.Sum(count => DataJson.Parse(count.Json!).Integer ?? 0);
    }

    /// <summary>
    /// The megabytes in use in the files of a server that is not running, and those that are booked as its players'. Its feed is left out,
    /// since that is bounded and comes and goes.
    /// </summary>
    private static (double Files, double Booked) Weigh(string data)
    {
        using var database = new SqliteConnection($"Data Source={BackendHost.DatabaseFile(data)};Pooling=False");
        database.Open();
        Ask("DELETE FROM feed");
        var pages = Ask("PRAGMA page_count") - Ask("PRAGMA freelist_count");
        return (pages * Ask("PRAGMA page_size") / 1e6, Ask("SELECT coalesce(sum(value ->> 'bytes'), 0) FROM records WHERE kind = 7") / 1e6);

        long Ask(string query)
        {
            using var command = database.CreateCommand();
            command.CommandText = query;
            return Convert.ToInt64(command.ExecuteScalar(), CultureInfo.InvariantCulture);
        }
    }
}

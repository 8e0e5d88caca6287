/*
 * Measures how many votes a second a set of backend servers takes from a crowd of simulated
 * players. RatesAsync warms the servers up, then for each number of servers starts a crowd with
 * StartAsync, samples it with RateAsync and disposes it. The constructor sets one endless
 * PlayAsync loop going for each client, and the loops add to a shared counter that RateAsync reads
 * at both ends of its window. SeedAsync writes the duels they vote on and has to be called
 * beforehand, since RatesAsync does not do it.
 */
using System.Diagnostics;
using Vorlique.Backend;
using Vorlique.Postgres;
using Vorlique.Protocol;

namespace Vorlique.Tools;

/// <summary>
/// A crowd whose players make the requests of the one in <c>./dev balance</c>, in her proportions but without a pause. As in the game, all
/// of them vote on the same few duels.
/// </summary>
internal sealed class PlayLoad : IDisposable
{
    private const int Players = 384;
    private const int Competitions = 48;
    private const int DuelsOfEach = 4;
    private const int Cities = 8;

    private const int RequestsPerVote = 3;

    /// <summary>One player in ten sends a message a minute.</summary>
    private const int RoundsPerMessage = 3;

    /// <summary>
    /// How often each server gets to be first in the rotation. With four servers the turns run from
    /// 0 to 7, so each rate is the mean of eight samples.
    /// </summary>
    private const int Rounds = 2;

    /// <summary>The servers have code to compile.</summary>
    private static readonly TimeSpan FirstWarmUp = TimeSpan.FromSeconds(10);

    /// <summary>Short, since an account's pace allows it 60 votes at once.</summary>
    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan Measured = TimeSpan.FromSeconds(3);

    /// <summary>
    /// Stops right after the colon of UID, so it is not valid JSON by itself. Each use appends a
    /// quoted id and the closing brace.
    /// </summary>
    private static readonly string Look = $$"""{"name":"Ada","lc":0,"ids":[{{string.Join(',', Enumerable.Range(10_000, 10))}}],"UID":""";

    private readonly List<BenchClient> crowd;
    private readonly List<Task> playing;
    /// <summary>
    /// Raised by all players at once, hence the interlocked increment in PlayAsync.
    /// </summary>
    private int votes;

    private PlayLoad(List<BenchClient> crowd)
    {
        this.crowd = crowd;
        // The players start here, before StartAsync returns. Seeding each one's dice with its
        // index gives the same sequence of choices in every crowd.
        playing = [.. crowd.Select((client, player) => PlayAsync(client, new Random(player)))];
    }

    /// <summary>The votes a second on one server, on two together and so on. All take turns, since no two cores are equally idle.</summary>
    public static async Task<double[]> RatesAsync(ChildServer[] servers)
    {
        using (await StartAsync(servers))
        {
            await Task.Delay(FirstWarmUp);
        }

        var rates = new double[servers.Length];
        for (var turn = 0; turn < Rounds * servers.Length; turn++)
        {
            for (var count = 1; count <= servers.Length; count++)
            {
                // The doubled list lets the window wrap: with three servers, turn 2 and a count of
                // 2, it takes the third server and then the first. The crowd is disposed at the
                // end of each pass, before the next one joins.
                using var load = await StartAsync([.. servers.Concat(servers).Skip(turn % servers.Length).Take(count)]);
                rates[count - 1] += await load.RateAsync() / (Rounds * servers.Length);
            }
        }

        return rates;
    }

    /// <summary>Divides the players among the servers. They are new ones each time, whose paces are fresh.</summary>
    public static async Task<PlayLoad> StartAsync(ChildServer[] servers)
    {
        // Whole division, so the crowd stays at 384 for up to four servers, but five would get 76
        // players each, 380 in all.
        var groups = await Task.WhenAll(servers.Select(server => BenchClient.JoinAsync(server.Url, Players / servers.Length)));
        return new PlayLoad([.. groups.SelectMany(group => group)]);
    }

    public static async Task SeedAsync(string database)
    {
        // Gives each of the 192 duels two looks with an lc of 0 and an sc of 0, the integers that
        // RaiseAsync counts up.
        using var backend = new BackendHost(new BackendOptions { Database = new PostgresDatabase(database), IsGuest = true });
        await Task.WhenAll(Enumerable.Range(0, Competitions * DuelsOfEach).Select(duel =>
            backend.SetAsync(PathOf(duel), $$"""{"usrs":[{{Look}}""},{{Look}}""}],"sc":0,"ts":1}""")));
    }

    public void Dispose() => crowd.ForEach(client => client.Dispose());

    private static string PathOf(int duel) => $"{CompetitionOf(duel)}/A/{NodeKey.Of(duel)}";

    /// <summary>
    /// Duels 2, 50, 98 and 146 all fall in competition 103, because the remainder by 48 is 2 for
    /// each. PlayAsync also passes a bare competition index from 0 to 47, which maps in the same
    /// way.
    /// </summary>
    private static string CompetitionOf(int duel) => $"Default/live/Comps/{NodeKey.Of(101 + duel % Competitions)}";

    /// <summary>Guesses and corrects itself, as the game's transactions do.</summary>
    private static async Task RaiseAsync(BenchClient client, string leaf)
    {
        var id = client.NewWriteId();
        // A leaf holding 5 takes two calls: the first expects 0 and finds 5, the second expects 5,
        // finds it and leaves 6. If another player gets in between, the value found becomes the
        // next guess. All attempts of one raise carry the same write id.
        for (long expected = 0, found = -1; found != expected;)
        {
            expected = Math.Max(found, 0);
            var exchange = new Request.Exchange(leaf, expected, expected + 1) { Once = id };
            found = DataJson.Parse((await client.CallAsync(exchange)).Json!).Integer!.Value;
        }
    }

    /// <summary>She looks for duels to vote on, enters a competition, collects its result and looks at the leaderboards.</summary>
    private static Request[] OtherRequests(BenchClient client, string competition, int round)
    {
        var (me, now) = (client.UserId, DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());
        var entry = $$"""{"usrs":[{{Look}}""},{{Look}}"{{me}}"}],"sc":0,"ts":{{NodeKey.Of(now)}}}""";
        var board = $"Leaderboards/live/Daily/{LeaderboardPeriods.KeyOf(LeaderboardPeriods.Daily, LeaderboardPeriods.DateOf(now))}";
        var top = new Request.Read(board, new Selection("AC", Limit: 10, FromEnd: true));
        // These 19 requests, cut into threes, make seven votes a round, the last followed by a
        // single request. Changing their number shifts the proportion of votes to other traffic.
        // Order matters too: the entry under A is written, read, removed and read again.
        return
        [
            new Request.Read($"{competition}/A", new Selection("sc", Limit: 4)),
            new Request.Read($"{competition}/A", new Selection("sc", Limit: 4)),
            Once(new Request.Write($"{competition}/A/{me}", entry)),
            new Request.Read($"{competition}/I", new Selection("sc", Limit: 2)),
            new Request.Read($"{competition}/I", new Selection("sc", Limit: 1, FromEnd: true)),
            new Request.Write($"{competition}/I/{me}/sc", NodeKey.Of(round)),
            new Request.Read($"{competition}/A/{me}", Selection.Whole),
            Once(new Request.Write($"{competition}/S/{me}", entry)),
            Once(new Request.Write($"{competition}/A/{me}", "null")),
            new Request.Read($"{competition}/A/{me}", Selection.Whole),
            Once(new Request.Write($"{client.Player}/uncollected/{competition.Split('/')[^1]}", "null")),
            Once(new Request.Write($"{board}/{me}", $$"""{"name":"Ada","ids":[10000],"AC":{{NodeKey.Of(round)}},"CW":1}""")),
            new Request.Read($"{board}/{me}", Selection.Whole),
            top, top, top,
            new Request.Listen(RoomLoad.FirstListener, $"{client.Player}/challenges", Selection.Whole),
            new Request.Listen(RoomLoad.FirstListener, $"{client.Player}/friends/confirmed", Selection.Whole),
            new Request.Write($"{client.Player}/profile/basic/level", NodeKey.Of(round)),
        ];

        Request Once(Request write) => write with { Once = client.NewWriteId() };
    }

    private async Task<double> RateAsync()
    {
        await Task.Delay(WarmUp);
        var (before, clock) = (votes, Stopwatch.StartNew());
        await Task.Delay(Measured);
        // Divides by the time that really passed, as the delay may overrun.
        var rate = (votes - before) / clock.Elapsed.TotalSeconds;
        // A player's loop has no way out but an exception, so a completed one has failed. Awaiting
        // it throws that exception here instead of returning a rate from a reduced crowd.
        await (playing.Find(player => player.IsCompleted) ?? Task.CompletedTask);
        return rate;
    }

    private async Task PlayAsync(BenchClient client, Random dice)
    {
        for (var round = 1; ; round++)
        {
            foreach (var others in OtherRequests(client, CompetitionOf(dice.Next(Competitions)), round).Chunk(RequestsPerVote))
            {
                var duel = PathOf(dice.Next(Competitions * DuelsOfEach));
                await RaiseAsync(client, $"{duel}/usrs/{dice.Next(2)}/lc");
                await RaiseAsync(client, $"{duel}/sc");
                // A vote counts once both raises have gone through, however many attempts they
                // took, and before the other requests are sent.
                Interlocked.Increment(ref votes);
                foreach (var request in others)
                {
                    await client.CallAsync(request);
                }
            }

            if (dice.Next(RoundsPerMessage) == 0)
            {
                await RoomLoad.SayAsync(client, 1 + dice.Next(Cities));
            }
        }
    }
}

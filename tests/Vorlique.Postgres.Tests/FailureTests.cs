/*
 * Plays one long game against three server processes and strikes it with three faults in turn: a
 * frozen server, a crashed database and a killed server. During each fault RaceAsync lets twelve
 * rivals raise one counter and found one club, while the whole crowd goes on playing. The players
 * note what was acknowledged and what stayed in doubt. When all is quiet, CheckAsync compares
 * those notes with the database, so each step has to leave its record before the check runs.
 */
using System.Net;
using Microsoft.Extensions.Time.Testing;

namespace Vorlique.Postgres.Tests;

/// <summary>Three real servers with the game's own rules and a crowd of players, on a cluster of their own.</summary>
public sealed class FailureTests : ClientTest
{
    /// <summary>
    /// Divisible by three, so each server has 34 players and 68 remain in the room when one server
    /// is out.
    /// </summary>
    private const int Crowd = 102;
    private const int Talkers = 6;
    private const string Clubs = "Guilds/live/Guilds";

    private readonly LocalPostgres cluster;
    private readonly string database;
    private readonly HttpClient http;
    /// <summary>
    /// Holds, for each contested club, the ids of the rivals whose founding was acknowledged.
    /// RaceAsync fills it and CheckAsync reads it.
    /// </summary>
    private readonly Dictionary<string, List<string>> founders = [];
    private ServerProcess[] servers = [];
    private BusyPlayer[] players = [];

    public FailureTests()
    {
        cluster = Own(new LocalPostgres(isDurable: false));
        database = cluster.Create("game");
        http = Own(new HttpClient(new SocketsHttpHandler { UseProxy = false }));
    }

    private PostgresDatabase Shared => new(database);

    /// <summary>
    /// Player n sits on server n % 3, and server 0 is the one that gets killed, so its players are
    /// left out.
    /// </summary>
    private IEnumerable<BusyPlayer> Survivors => players.Where((_, index) => index % 3 != 0);

    [Fact]
    public void NothingIsLostOrDoneTwiceWhenAServerFreezesTheDatabaseCrashesAndAServerIsKilled() => Play(async () =>
    {
        await StartAWeekLateAsync();
        using var stop = new CancellationTokenSource();
        // Players 1 and 2 sit on servers 1 and 2, which are still running at the end, so their
        // lists can be held to completeness.
        var followers = players[1..3]
            .Select(player => player.Client.At($"{BusyPlayer.Room}/Messages").OrderByChild("ts").LimitToLast(1).Follow())
            .ToList();
        var heard = followers.ConvertAll(follower => follower.News());
        // The followers must be loaded before the talkers begin, or a message could be part of the
        // first load and be missing from the news.
        await Task.WhenAll(followers.Select(follower => follower.Loaded));
        var playing = players.Select((player, index) => player.PlayAsync(talks: index < Talkers, stop.Token)).ToList();
        await InRoom(Crowd);

        await Task.WhenAll(players.Select(player => player.IncrementAsync()));
        // With no fault yet, the answers must be exactly 1 to 102, without a gap or a repeat.
        Assert.Equal(Enumerable.Range(1, Crowd), players.Select(player => (int)player.Increments.Single()).Order());

        await RaceAsync("Frozen", players[0..12], async () =>
        {
            await servers[2].SignalAsync("STOP");
            // The stopped process cannot sign its own players out, so the count falls to 68 only
            // if the other servers do it.
            await InRoom(Crowd / 3 * 2);
            await servers[2].SignalAsync("CONT");
            await UntilAllWriteAsync(players);
            await InRoom(Crowd);
        });
        await RaceAsync("Crashed", players[12..24], async () =>
        {
            await Task.Run(cluster.Crash);
            // The refusal below is expected only once the server has noticed that the database is
            // gone.
            while (await HealthAsync() != HttpStatusCode.ServiceUnavailable)
            {
                await Task.Delay(50);
            }

            await AssertFails(BackendError.Unreachable, players[0].Client.At("Default/live/Info/ts").SetServerTimeAsync());
            await Task.Run(cluster.Start);
            await UntilAllWriteAsync(players);
            Assert.Equal(HttpStatusCode.OK, await HealthAsync());
        });
        var admissions = await ApplyToAClubWithOnePlaceAsync();
        await RaceAsync("Killed", players[24..36], async () =>
        {
            // The three acceptances are started but not awaited, so the kill can strike while they
            // are under way. TryAsync is used because an answer may be lost with the server.
            var answers = admissions.Select(admit => BusyPlayer.TryAsync(admit())).ToList();
            servers[0].Kill();
            await InRoom(Crowd / 3 * 2);
            await Task.WhenAll(answers);
        });

        await stop.CancelAsync();
        await Task.WhenAll(playing);
        // Lets the surviving clients finish what is still on its way before the final state is
        // read.
        await Task.WhenAll(Survivors.Select(player => player.Client.SettleAsync()));
        await CheckAsync(heard);
    });

    private static Task UntilAllWriteAsync(IEnumerable<BusyPlayer> writers)
    {
        // The list fixes the levels now. From level 7 a player must reach 9, because the rise to 8
        // may come from a write that was already under way.
        var before = writers.Select(player => (player, player.Level)).ToList();
        return Until(() => before.All(was => was.player.Level > was.Level + 1));
    }

    private static Task Found(BusyPlayer founder, string club) =>
        founder.Client.At($"{Clubs}/{club}/core").SetAsync(DataValue.Record(("description", ""), ("moderator", founder.Id)));

    private async Task InRoom(int count)
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(30));
        // Player 1 asks through server 1, which is neither frozen nor killed. After 30 seconds the
        // cancelled delay ends the wait with an exception.
        while ((await players[1].Client.At($"{BusyPlayer.Room}/subscriberCount").GetAsync()).AsInt() != count)
        {
            await Task.Delay(50, patience.Token);
        }
    }

    private async Task<HttpStatusCode> HealthAsync() => (await http.GetAsync(new Uri(servers[1].Url, "/health"))).StatusCode;

    /// <summary>The clubs' challenge is overdue, so every server finds the rollover waiting.</summary>
    private async Task StartAWeekLateAsync()
    {
        // Eight days is more than the week after which the challenge is due. This host is disposed
        // before the servers start, and its zero is what lets the first increments run from 1.
        var lastWeek = new FakeTimeProvider(DateTimeOffset.UtcNow.AddDays(-8));
        using (var earlier = new BackendHost(BackendOptions.Repeatable(lastWeek, seed: 1) with { Database = Shared }))
        {
            await earlier.SetAsync(BusyPlayer.Counter, "0");
        }

        servers = await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => Task.Run(() => new ServerProcess(["--database", database]))));
        Array.ForEach(servers, server => Own(server));
        // Survivors, the followers and the races rely on this spread: twelve neighbouring players
        // are four on each server.
        var clients = Enumerable.Range(0, Crowd).Select(n => Join(new HubTransport(servers[n % 3].Url), device: $"{n}")).ToList();
        await Until(() => clients.All(client => client.IsReachable));
        players = await Task.WhenAll(clients.Select(async client => new BusyPlayer(client, await SignIn(client))));
    }

    /// <summary>Lets a fault strike while the rivals, on all servers, raise the counter and found the same club.</summary>
    private async Task RaceAsync(string club, BusyPlayer[] rivals, Func<Task> fault)
    {
        var increments = Task.WhenAll(rivals.Select(rival => rival.IncrementAsync()));
        var founded = Task.WhenAll(rivals.Select(rival => BusyPlayer.TryAsync(Found(rival, club))));
        // Gives the requests a moment to set off, so that the fault meets them under way.
        await Task.Delay(10);
        await fault();
        await increments;
        // Zip pairs each rival with whether the founding was acknowledged. A rival without an
        // answer is not listed, although the club may still be hers.
        founders[club] = [.. rivals.Zip(await founded).Where(race => race.Second).Select(race => race.First.Id)];
    }

    /// <summary>Gives the answers with which the moderator, on a device at each server, lets in one applicant each.</summary>
    private async Task<List<Func<Task>>> ApplyToAClubWithOnePlaceAsync()
    {
        // Player 40 is on server 1 and takes part in none of the races, whose rivals end at 35.
        const int moderator = 40;
        var devices = servers.Select(server => Join(new HubTransport(server.Url), device: $"{moderator}")).ToList();
        Task Apply(BusyPlayer player) => player.Profile.Child("guildRequests/Full").SetAsync("Hi");
        Task Accept(BackendClient device, BusyPlayer player) => device.At($"{Clubs}/Full/memberRequests/{player.Id}/response").SetAsync(1);

        await Found(players[moderator], "Full");
        // Players 41 to 68 are let in one by one, which makes 29 members with the moderator and
        // leaves one place for three applicants.
        await Task.WhenAll(players[41..69].Select(async player =>
        {
            await Apply(player);
            await Accept(players[moderator].Client, player);
        }));
        await Task.WhenAll(players[69..72].Select(Apply));
        // Returns functions and not running tasks, so that the caller decides when the three
        // servers compete for the place.
        return [.. devices.Zip(players[69..72], (device, applicant) => new Func<Task>(() => Accept(device, applicant)))];
    }

    private async Task CheckAsync(List<List<string>> heard)
    {
        // Reads the database through a backend of its own and so does not depend on what a
        // surviving server remembers.
        using var backend = new BackendHost(new BackendOptions { Database = Shared, Inline = true, IsGuest = true });
        var profiles = await backend.GetAsync("Default/live/Players");
        // A stored level may be one ahead of the acknowledged one, when the answer was lost, but
        // never behind it: 7 allows 7 or 8.
        Assert.All(players, player =>
            Assert.InRange(profiles[player.Id].At(["profile", "basic", "level"]).Integer!.Value - player.Level, 0, 1));

        var increments = players.SelectMany(player => player.Increments).ToList();
        var counter = (await backend.GetAsync(BusyPlayer.Counter)).Integer!.Value;
        Assert.Distinct(increments);
        // Every acknowledged increment must be in the counter, and beyond those only increments
        // whose outcome is in doubt.
        Assert.InRange(counter, increments.Count, increments.Count + players.Sum(player => player.DoubtfulIncrements));

        var said = players.SelectMany(player => player.Said).Select(key => $"+{key}").ToHashSet();
        Assert.NotEmpty(said);
        Assert.All(heard, Assert.Distinct);
        // The news may hold more than the acknowledged messages, as one can be stored without its
        // sender learning of it, but it may lack none.
        Assert.All(heard, news => Assert.Empty(said.Except(news)));

        var clubs = await backend.GetAsync(Clubs);
        Assert.Equal(Limits.ClubMembers, clubs["Full"]["members"].Children.Count);
        foreach (var (club, acknowledged) in founders)
        {
            var members = profiles.Children.Where(player => player.Value.At(["profile", "basic", "guildName"]).Text == club).ToList();
            // If nobody had an answer, one founder or none is right. If one had, there must be
            // exactly one member, and the moderator must be that rival.
            Assert.InRange(members.Count, acknowledged.Count, 1);
            Assert.All(acknowledged, founder => Assert.Equal(founder, clubs[club]["core"]["moderator"].Text));
        }

        // All three servers found the rollover due, yet the challenge may have moved on only once.
        Assert.Equal(1, (await backend.GetAsync("Guilds/live/GuildSettings/CurrentChallenge/challengeId")).Integer);
    }
}

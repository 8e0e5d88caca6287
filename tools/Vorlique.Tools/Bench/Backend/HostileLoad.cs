using Vorlique.Backend;
using Vorlique.Protocol;
using Vorlique.Server;

namespace Vorlique.Tools;

/// <summary>Ten connections from ten addresses try one attack after another on a server with the default quotas, while one plays.</summary>
internal static class HostileLoad
{
    private const int Attackers = 10;
    private const int Samples = 500;
    private const int LargestLook = 100;
    private const string Duels = "Default/live/Comps/101/A";
    private const string Clock = "Default/live/Info/ts";

    private static readonly TimeSpan Beat = TimeSpan.FromMilliseconds(10);
    private static readonly string Room = RoomLoad.MessagesOf(1);

    /// <summary>As many of the largest duels as one read may hold.</summary>
    private static readonly Request LargestRead = new Request.Read(Duels, new("sc", Limit: Limits.LeavesPerRead / (2 * LargestLook + 8)));

    private static readonly Attack[] Attacks =
    [
        new("join requests and profile reads", me => Frames(2000, n => n % 10 == 0
            ? new Request.Read($"Default/live/Players/{me}/profile/basic", Selection.Whole)
            : new Request.Write($"Default/live/Players/{me}/profile/basic/guildRequests/club{n}", "\"hello\""))),
        new("512 listeners and tiny writes", _ =>
        [
            .. Frames(Limits.ListenersPerConnection, n => new Request.Listen(n, n < 16 ? Clock : $"{Clock}/{n}", Selection.Whole)),
            .. Frames(2000, _ => new Request.Write(Clock, DataValue.ServerTime.ToString())),
        ]),
        new("the longest tokens, and 8 MB", _ =>
            [[new Request.Resume(new('x', Limits.WriteLength))], [new Request.Resume(new('x', 8_000_000))]])
        {
            SignsIn = false,
        },
        new("the largest saves", me => [[Save(me, 'a')], [new Request.Read(SaveOf(me), Selection.Whole)], [Save(me, 'b')]]),
        new("asking for saves and never reading", me => Frames(100, _ => new Request.Read(SaveOf(me), Selection.Whole))) { Reads = false },
        new("the largest entries, anywhere", me =>
            Frames(200, n => new Request.Write($"Default/live/Comps/{101 + n}/A/{me}", Entry(me, n).ToString()), size: 10)),
        new("votes", _ => Frames(2000, n => new Request.Exchange($"{Duels}/{n % 200}/sc", n / 200, n / 200 + 1))),
        new("the largest reads, served and refused", _ =>
            Frames(100, n => n % 2 == 0 ? LargestRead : new Request.Read(Duels, new("sc", Limit: 200)))),
        new("the largest reads from new connections", _ => [[LargestRead, LargestRead, new Request.SignIn(null)]]) { Churns = true },
        new("catching up on a room, and wide windows", _ => Frames(200, n => n % 2 == 0
            ? new Request.Follow(-1, Room, new(Limit: 1), After: 0)
            : new Request.Listen(n, Room, new("ts", Limit: 100 - n % 16, FromEnd: true)))),
        new("password guesses", _ => Frames(100, n => new Request.IssueCredential(default, $"name{n}", "a guess", Register: false))),
    ];

    public static async Task MeasureAsync(BenchReport report, string data)
    {
        await SeedAsync(data);
        using var server = new ChildServer(typeof(GameServer).Assembly, ["--data", data], ("ASPNETCORE_FORWARDEDHEADERS_ENABLED", "true"));
        var accounts = await BenchClient.JoinAsync(server.Url, Attackers);
        accounts.ForEach(account => account.Dispose());
        using var bystander = await BenchClient.JoinAsync(server.Url);
        Task<double> PlayAsync() => Timing.TailAsync(Samples, Beat, sample => sample % 2 == 0
            ? bystander.WriteLevelAsync()
            : bystander.CallAsync(new Request.Read("Default/live/Info/settings", Selection.Whole)));

        await PlayAsync();
        report.Note("bystander's 99th percentile, undisturbed", await PlayAsync(), "ms");
        var atRest = server.Megabytes;
        foreach (var (round, attack) in Attacks.Index())
        {
            var attackers = accounts.Select((account, n) => attack.Prepare(server.Url, $"10.0.{round}.{n}", account)).ToList();
            using var stop = new CancellationTokenSource();
            var running = Task.WhenAll(attackers.Select(attacker => Task.Run(() => attacker(stop.Token))));
            report.AtMost($"  under {attack.Name}", await PlayAsync(), 100, "ms");
            await stop.CancelAsync();
            await running;
        }

        report.AtMost("memory that the server gained under attack", server.PeakMegabytes - atRest, 100, "MB");
        report.Note("its files afterwards", new DirectoryInfo(data).GetFiles().Sum(file => file.Length) / 1e6, "MB");
    }

    private static IEnumerable<Request[]> Frames(int count, Func<int, Request> request, int size = HubWire.MaxBatch) =>
        Enumerable.Range(0, count).Select(request).Chunk(size);

    private static string SaveOf(string userId) => $"Progress/live/{userId}/save";

    private static Request.Write Save(string userId, char filling) =>
        new(SaveOf(userId), DataValue.Record(("data", new string(filling, Limits.WriteLength - 100)), ("hash", "0f")).ToString());

    private static DataValue Entry(string userId, int time)
    {
        var look = $"\"name\":\"Ada\",\"lc\":0,\"ids\":[{string.Join(',', Enumerable.Range(10_000, LargestLook))}]";
        return DataJson.Parse($$"""{"usrs":[{{{look}},"UID":""},{{{look}},"UID":"{{userId}}"}],"sc":0,"ts":{{time}}}""");
    }

    /// <summary>The worst that earlier attackers could have left behind.</summary>
    private static async Task SeedAsync(string data)
    {
        await RoomLoad.ClearOfPruningAsync();
        using var backend = new BackendHost(new BackendOptions { DataDirectory = data });
        var someone = new string('a', Limits.UserIdLength);
        var longest = RoomLoad.Message(someone, new string('x', Limits.ChatMessageLength));
        var duels = DataValue.Record(Enumerable.Range(0, 200).Select(n => (NodeKey.Of(n), Entry(someone, n))));
        await backend.OperateAsync(database =>
        {
            database.Write(NodePath.Parse(Duels), duels);
            database.Write(NodePath.Parse(Room), DataValue.Record(Enumerable.Range(0, 1000).Select(_ => (RoomLoad.NextKey(), longest))));
        });
    }
}

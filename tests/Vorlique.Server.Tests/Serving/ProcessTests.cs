/*
 * Tests the server program from outside, as processes started through ServerProcess. Some run as
 * servers that clients join over HubTransport, others as single commands whose exit code and
 * output RunAsync returns. Within a test they share one data folder, so a command can change what
 * a running server holds, and a new server finds what a killed one stored.
 */
namespace Vorlique.Server.Tests;

public sealed class ProcessTests : ClientTest
{
    private const string Settings = "Default/live/Info/settings";
    private const string Votes = $"{Settings}/vd";

    [Fact]
    public async Task ADamagedDatabaseIsNamedAndLeftAlone()
    {
        var file = BackendHost.DatabaseFile(Folder);
        File.WriteAllText(file, "scribble");
        var (exitCode, output) = await ServerProcess.RunAsync("--data", Folder, "--urls", "http://127.0.0.1:0");
        // The unchanged text shows that the program neither repaired nor replaced the file before
        // giving up.
        Assert.Equal((1, "scribble"), (exitCode, File.ReadAllText(file)));
        Assert.Contains($"{file} is damaged", output);
    }

    [Fact]
    public void KillingTheServerUnderLoadLosesNoAcknowledgedWrite() => Play(async () =>
    {
        var server = Own(new ServerProcess(Folder));
        var clients = Enumerable.Range(0, 20).Select(_ => Join(new HubTransport(server.Url))).ToList();
        await Until(() => clients.All(client => client.IsReachable));
        var players = await Task.WhenAll(clients.Select(async client => client.At($"Default/live/Players/{await SignIn(client)}")));
        await players[0].Child("loggedInToken").SetAsync("phone");
        await players[0].Child("loggedInToken").RemoveOnDisconnectAsync();
        // Holds the last confirmed level of each player; each writer touches only its own slot.
        var acknowledged = new int[players.Length];

        var writing = players.Select(async (player, index) =>
        {
            // Ends only when a write fails. The count rises after the answer has come, so at most
            // one write per player is unconfirmed when the server dies.
            while (true)
            {
                await player.Child("profile/basic/level").SetAsync(acknowledged[index] + 1);
                acknowledged[index]++;
            }
        }).ToList();
        await Until(() => acknowledged.Min() >= 30);
        server.Kill();
        await Task.WhenAll(writing.Select(writer => AssertFails(BackendError.Unreachable, writer)));

        // The same address lets the existing clients find the new server by themselves.
        Own(new ServerProcess(Folder, server.Url));
        await Until(() => clients.All(client => client.IsReachable));
        foreach (var (player, level) in players.Zip(acknowledged))
        {
            // With 30 confirmed, both 30 and 31 are right: write 31 may have been stored although
            // its answer never arrived.
            Assert.InRange((await player.Child("profile/basic").GetAsync()).Child("level").AsInt(), level, level + 1);
        }

        // The killed server could not see player 0 disconnect, yet the requested removal must have
        // taken effect after the restart.
        Assert.False((await players[0].Child("loggedInToken").GetAsync()).Exists);
    });

    [Fact]
    public void AnOperatorTunesBacksUpAndStopsARunningServer() => Play(async () =>
    {
        var server = Own(new ServerProcess(Folder));
        var copy = Path.Combine(Folder, "copy");
        var heard = Join(new HubTransport(server.Url)).At(Settings).Values();
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        Assert.Equal("ok", await http.GetStringAsync(new Uri(server.Url, "/health")));
        await Until(() => heard.Count == 1);

        // The first server still runs on this folder, so the second must stop and name the lock
        // file.
        var second = await ServerProcess.RunAsync("--data", Folder, "--urls", server.Url.AbsoluteUri);
        Assert.Equal(1, second.ExitCode);
        Assert.Matches(@"^Cannot serve .*server\.lock.*$", second.Output);

        Assert.Equal((0, ""), await ServerProcess.RunAsync("set", Votes, "77", "--data", Folder));
        // The command ran in another process, so this shows that its change reaches a client
        // already listening to the running server.
        await Until(() => heard[^1].Contains("\"vd\":77", StringComparison.Ordinal));
        Assert.Equal(1, (await ServerProcess.RunAsync("set", Votes, "{broken", "--data", Folder)).ExitCode);
        // The copy does not exist yet, so reading fails here and succeeds after the backup.
        Assert.Equal(1, (await ServerProcess.RunAsync("get", Votes, "--data", copy)).ExitCode);

        Assert.Equal((0, ""), await ServerProcess.RunAsync("backup", copy, "--data", Folder));
        Assert.Equal((0, "77"), await ServerProcess.RunAsync("get", Votes, "--data", copy));
        var (exitCode, refusal) = await ServerProcess.RunAsync("backup", copy, "--data", Folder);
        Assert.Equal(1, exitCode);
        Assert.Contains("needs a new folder", refusal, StringComparison.Ordinal);

        // TerminateAsync needs a Unix shell and signals. The "-wal" file is SQLite's write-ahead
        // log, which goes away when the database is closed properly.
        if (!OperatingSystem.IsWindows())
        {
            Assert.Equal(0, await server.TerminateAsync());
            Assert.False(File.Exists(BackendHost.DatabaseFile(Folder) + "-wal"));
        }
    });

    [Fact]
    public void HousePlayersVoteOnlyOnAServerThatAsksForThem() => Play(async () =>
    {
        const string entry = "Default/live/Comps/101/A/someone";
        // Both sides start with lc at 0, so any other number read later was added by the server.
        const string duel = """{"usrs":[{"ids":[1100],"lc":0},{"ids":[1100],"lc":0}],"sc":0,"ts":1}""";
        var plain = Own(new ServerProcess(Folder));
        Assert.Equal((0, ""), await ServerProcess.RunAsync("set", entry, duel, "--data", Folder));
        Assert.Equal(0, await LikesOn(plain));
        // The folder admits one server at a time, so this one has to end before the next starts.
        plain.Kill();

        Assert.NotEqual(0, await LikesOn(Own(new ServerProcess(Folder, options: "--house-players"))));

        async Task<int> LikesOn(ServerProcess server)
        {
            var client = Join(new HubTransport(server.Url));
            await Until(() => client.IsReachable);
            await SignIn(client);
            return (await client.At($"{entry}/usrs/1/lc").GetAsync()).AsInt();
        }
    });
}

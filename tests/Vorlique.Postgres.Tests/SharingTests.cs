namespace Vorlique.Postgres.Tests;

/// <summary>Backends with threads of their own that get in each other's way.</summary>
public sealed class SharingTests : ClientTest
{
    private readonly TestDatabase database;

    public SharingTests() => database = Own(new TestDatabase());

    private BackendOptions Options => new() { Database = database.Shared, PasswordRounds = 1, ExtraFeatures = [new Sandbox()] };

    [Theory]
    [InlineData("Progress/live")]
    [InlineData("Default/live/Comps/101/A")]
    public void ServersThatStartAtOnceAndLockInAnyOrderLoseNoUpdate(string list) => Play(async () =>
    {
        var servers = await StartAsync(3);
        var purses = Enumerable.Range(0, 6).Select(index => NodePath.Parse($"{list}/{index}")).ToArray();
        var (random, expected) = (new Random(1), new long[purses.Length]);
        List<Task> transfers = [];
        for (var round = 0; round < 400; round++)
        {
            var (from, to, fails, looksAtAll) = (random.Next(6), random.Next(6), round % 7 == 0, round % 11 == 0);
            expected[from] -= fails ? 0 : 1;
            expected[to] += fails ? 0 : 1;
            var above = purses[0].Ancestor(random.Next(1, purses[0].Depth));
            var transfer = servers[round % 3].OperateAsync(trees =>
            {
                var all = looksAtAll ? trees.Read(above).At(purses[0].Parent.Keys.AsSpan()[above.Depth..]) : DataValue.Missing;
                Assert.Equal(0, all.Children.Values.Sum(purse => purse.Integer));
                trees.Write(purses[from], (trees.Read(purses[from]).Integer ?? 0) - 1);
                trees.Write(purses[to], (trees.Read(purses[to]).Integer ?? 0) + 1);
                return fails ? throw new ArithmeticException() : true;
            });
            transfers.Add(fails ? Assert.ThrowsAsync<ArithmeticException>(() => transfer) : transfer);
        }

        await Task.WhenAll(transfers);
        Assert.Equal(expected, (await servers[0].GetAsync(list)).Children.Values.Select(purse => purse.Integer!.Value));
    });

    [Fact]
    public void AllowancesThatHaveRecoveredAreForgotten()
    {
        var inline = Options with { Inline = true };
        Own(new BackendHost(inline)).Dispose();
        const int jobRun = 6, allowance = 8;
        database.Execute($"""
            DELETE FROM records WHERE kind = {jobRun};
            INSERT INTO records SELECT {allowance}, md5(n::text)::bytea, md5(n::text)::bytea, '1', 0 FROM generate_series(1, 200) AS n
            """);
        Own(new BackendHost(inline));
        Assert.Equal(0L, database.Execute($"SELECT count(*) FROM records WHERE kind = {allowance}"));
    }

    [Fact]
    public void WindowsEndUpRightThoughOtherServersWriteWhileTheyAreOpenedAndFilled() => Play(async () =>
    {
        var servers = await StartAsync(3);
        var (list, random) = (NodePath.Parse($"{Sandbox.Root}/list"), new Random(1));
        List<(BackendClient Client, List<string> Heard)> readers = [];
        Query Top(BackendClient client) => client.At(list.ToString()).OrderByChild("sc").LimitToLast(4);
        for (var round = 0; round < 12; round++)
        {
            var writes = Enumerable.Range(0, 30).Select(index => servers[1 + index % 2]
                .SetAsync($"{list}/{random.Next(10)}/sc", random.Next(4) == 0 ? "null" : NodeKey.Of(random.Next(100)))).ToList();
            var newcomer = Join(new EmbeddedTransport(servers[0]));
            readers.Add((newcomer, Top(newcomer).Values()));
            await Task.WhenAll(writes);

            foreach (var (client, heard) in readers)
            {
                var stored = await Top(client).JsonAsync();
                Assert.Equal(stored, heard[^1]);
            }
        }
    });

    [Fact]
    public void AWindowThatOpensOnAChildNotYetHeardOfLosesItAgain() => Play(async () =>
    {
        var inline = Options with { Inline = true };
        var other = Own(new BackendHost(inline));
        Action? meanwhile = null;
        var server = Own(new BackendHost(inline with { ExtraFeatures = [new Meddling(() => meanwhile?.Invoke())] }));
        var (first, second) = (Join(new EmbeddedTransport(server)), Join(new EmbeddedTransport(server)));
        await other.SetAsync($"{Sandbox.Root}/a", "1");
        first.At(Sandbox.Root).LimitToLast(1).Values();
        await first.SettleAsync();
        await second.SettleAsync();

        meanwhile = () => other.SetAsync($"{Sandbox.Root}/b", "2").Wait();
        var heard = second.At(Sandbox.Root).LimitToLast(1).Values();
        meanwhile = null;
        await other.SetAsync($"{Sandbox.Root}/b", "null");
        await second.SettleAsync();

        Assert.Equal(["""{"b":2}""", """{"a":1}"""], heard);
    });

    [Fact]
    public void TheLongestPathsAndTextsKeepTheirOrder() => Play(async () =>
    {
        var server = (await StartAsync(1))[0];
        var random = new Random(1);
        string Noise(int length) => string.Concat(Enumerable.Range(0, length).Select(_ => (char)random.Next(0x4E00, 0x9FFF)));
        var deep = Enumerable.Range(0, Limits.Depth - 1).Aggregate(NodePath.Root(DatabaseShard.Chat), (path, _) => path.Child(Noise(128)));
        var text = Noise(5000);
        await server.SetAsync(deep.ToString(), """{"b":1,"10":2,"9":3,"a":4}""");
        await server.SetAsync($"{deep}/a", "null");
        await server.SetAsync(Sandbox.Root, $$$"""{"x":{"sc":"{{{text}}}b"},"y":{"sc":"{{{text}}}\u0000"},"z":{"sc":"{{{text}}}"}}""");

        Assert.Equal(["10", "b"], await server.OperateAsync(trees => trees.Keys(deep, new Selection(Limit: 2, FromEnd: true))));
        Assert.Equal("""{"9":3,"10":2,"b":1}""", (await server.GetAsync(deep.ToString())).ToString());
        Assert.Equal("z y", await Join(new EmbeddedTransport(server)).At(Sandbox.Root).OrderByChild("sc").LimitToFirst(2).KeysAsync());
    });

    [Fact]
    public void AnOlderServerKeepsUpTheIndexThatANewerOneBuilt() => Play(async () =>
    {
        var older = Own(new BackendHost(Options with { ExtraFeatures = [] }));
        await older.SetAsync($"{Sandbox.Root}/list/a/sc", "2");
        var newer = Own(new BackendHost(Options));
        await older.SetAsync($"{Sandbox.Root}/list/b/sc", "1");

        Assert.Equal("b a", await Join(new EmbeddedTransport(newer)).At($"{Sandbox.Root}/list").OrderByChild("sc").KeysAsync());
    });

    [Fact]
    public void PasswordGuessesAndSignOutsCountOnEveryServer() => Play(async () =>
    {
        var servers = await StartAsync(2);
        var phone = Join(new EmbeddedTransport(servers[0]), device: "phone");
        await phone.Accounts.SignInAsync(await phone.Accounts.RegisterCredentialAsync(CredentialKind.WebAccount, "Ada", Password));
        var thief = Join(new EmbeddedTransport(servers[1]), device: "phone");
        await thief.SettleAsync();
        Task Guess(BackendClient client) => client.Accounts.RequestCredentialAsync(CredentialKind.WebAccount, "Ada", "guess");

        phone.Accounts.SignOut();
        await Until(() => thief.Accounts.CurrentUser is null);
        foreach (var client in new[] { phone, thief, phone, thief, phone })
        {
            await AssertFails(BackendError.WrongNameOrPassword, Guess(client));
        }

        await AssertFails(BackendError.Throttled, Guess(thief));
    });

    [Fact]
    public void ALeaderThatLosesItsLeaseInTheMiddleOfAJobLeavesItToAnother() => Play(async () =>
    {
        var runs = NodePath.Parse("Progress/live/runs");
        var (planned, thaw) = (new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously), new TaskCompletionSource());
        IEnumerable<Action<IDatabase>> Plan(JobRun run, bool freezes)
        {
            if (run.Mode == NodeNames.Live)
            {
                yield return _ => { };
                if (freezes && planned.TrySetResult())
                {
                    thaw.Task.Wait();
                }

                yield return trees => trees.Write(runs, (trees.Read(runs).Integer ?? 0) + 1);
            }
        }

        BackendHost Start(bool freezes) => Own(new BackendHost(Options with { ExtraFeatures = [new Once(run => Plan(run, freezes))] }));
        var leader = Start(freezes: true);
        await planned.Task;
        database.Execute("""
            SELECT pg_terminate_backend(pid, 60000) FROM pg_stat_activity
            WHERE datname = current_database() AND application_name = 'vorlique'
            """);
        var successor = Start(freezes: false);
        await Until(() => successor.GetAsync(runs.ToString()).Result.Exists);
        thaw.SetResult();
        await Until(() => Record.Exception(() => leader.GetAsync(runs.ToString()).Wait()) is null);
        leader.Dispose();

        Assert.Equal(1, (await successor.GetAsync(runs.ToString())).Integer);
    });

    private async Task<BackendHost[]> StartAsync(int count) =>
        [.. (await Task.WhenAll(Enumerable.Range(0, count).Select(_ => Task.Run(() => new BackendHost(Options))))).Select(Own)];

    /// <summary>Lets something happen after a server has read the feed and before it reads what was asked for.</summary>
    private sealed class Meddling(Action meanwhile) : Feature
    {
        public override IEnumerable<Rule> Rules =>
        [
            new(Sandbox.Root, Listen: Allows) { Selections = [new(Limit: 1, FromEnd: true)] },
        ];

        private bool Allows(Access client)
        {
            meanwhile();
            return true;
        }
    }

    private sealed class Once(Func<JobRun, IEnumerable<Action<IDatabase>>> plan) : Feature
    {
        public override IEnumerable<TimedJob> Jobs => [new("once", TimeSpan.FromDays(36_500), plan)];
    }
}

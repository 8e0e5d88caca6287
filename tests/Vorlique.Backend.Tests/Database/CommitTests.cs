/*
 * Checks that a write, the functions it triggers and the news to listeners succeed or fail as one,
 * through faults, restarts and commits by a second process. Tests that need state to outlast a
 * host, or to be reached from outside it, start one with a data directory. Listeners fill lists as
 * values arrive, and the final comparison of a list shows both what was heard and what was not.
 */
using Microsoft.Data.Sqlite;

namespace Vorlique.Backend.Tests;

public sealed class CommitTests : InlineTest
{
    private static readonly NodePath Mirror = NodePath.Parse("Guilds/mirror");

    [Theory]
    [InlineData("fails")]
    [InlineData("loops")]
    public void AWriteAndItsFunctionsInOtherShardsHappenTogetherOrNotAtAll(string fault) => Play(async () =>
    {
        // Copies each changed child into another shard, then misbehaves for two keys: "fails"
        // throws, and "loops" writes to the path that triggered it, with a new value each time, so
        // it would go on without end.
        var mirror = new Trigger($"{Sandbox.Root}/{{key}}", (change, database) =>
        {
            database.Write(Mirror.Child(change.Path.Key), change.After);
            if (change.Path.Key == "fails")
            {
                throw new InvalidOperationException("A faulty function.");
            }

            if (change.Path.Key == "loops")
            {
                database.Write(change.Path, change.After.Integer!.Value + 1);
            }
        });
        Start(Options with { ExtraFeatures = [new Sandbox(mirror)] });
        var sandbox = Join().At(Sandbox.Root);
        var heard = sandbox.Values();
        var committed = new List<string>();
        Backend.Committed += changes => committed.AddRange(changes.Select(change => change.Path.ToString()));

        await sandbox.SetJsonAsync("""{"good":1}""");
        // The mirror is written before the fault strikes, so finding it unchanged below proves
        // that the other shard was rolled back too.
        await AssertFails(BackendError.Internal, sandbox.Child(fault).SetAsync(2));

        Assert.Equal(["null", """{"good":1}"""], heard);
        Assert.Equal("""{"good":1}""", await Stored(Sandbox.Root));
        Assert.Equal("""{"good":1}""", await Stored("Guilds/mirror"));
        Assert.Equal([Sandbox.Root, "Guilds/mirror/good"], committed);
    });

    [Fact]
    public void AWriteWhoseCommitFailsIsNeitherAcknowledgedNorHeard() => Play(async () =>
    {
        Start(Options with { DataDirectory = Folder });
        var client = Join();
        var heard = client.At(Sandbox.Root).Values();
        // Lets the listener hear its first value, "null", before the database is made to fail.
        await client.SettleAsync();

        // From now on an insert into the feed table rolls back the whole transaction, as a commit
        // on a full disk would.
        Sabotage("CREATE TRIGGER full_disk BEFORE INSERT ON feed BEGIN SELECT RAISE(ROLLBACK, 'The disk is full.'); END");
        await AssertFails(BackendError.Unreachable, client.At(Sandbox.Root).SetAsync("lost"));
        Sabotage("DROP TRIGGER full_disk");
        await client.At(Sandbox.Root).SetAsync("kept");

        Assert.Equal(["null", "\"kept\""], heard);
    });

    [Fact]
    public void AWriteThatIsRepeatedAfterARestartIsDoneOnce() => Play(async () =>
    {
        Start(Options with { DataDirectory = Folder });
        var client = Join("phone");
        await SignIn(client);
        await client.At(Sandbox.Root).Once("first").SetAsync(1);
        await client.At(Sandbox.Root).SetAsync(2);
        Backend.Dispose();

        Start(Options with { DataDirectory = Folder });
        // The write carries the same name, "first", as the one before the restart. Were it done
        // again, the stored value would go back from 2 to 1.
        await Join("phone").At(Sandbox.Root).Once("first").SetAsync(1);
        Assert.Equal("2", await Stored(Sandbox.Root));
    });

    [Fact]
    public void ANewIndexCoversWhatWasWrittenBeforeIt() => Play(async () =>
    {
        // This host runs without the extra features, so the list is stored before they can ask for
        // an index.
        var earlier = Start(Options with { DataDirectory = Folder, ExtraFeatures = [] });
        await earlier.SetAsync($"{Sandbox.Root}/list", """{"a":{"sc":2},"b":{"sc":1},"c":{"other":9}}""");
        earlier.Dispose();

        Start(Options with { DataDirectory = Folder });
        // "c" has no "sc" and sorts first as null, then comes "b" with 1; "a" with 2 falls outside
        // the limit.
        Assert.Equal("c b", await Join().At($"{Sandbox.Root}/list").OrderByChild("sc").LimitToFirst(2).KeysAsync());
    });

    [Theory]
    [InlineData(1)]
    [InlineData(1100)]
    public void ListenersHearWhatAnotherProcessCommitted(int commitsSince) => Play(async () =>
    {
        Start(Options with { DataDirectory = Folder });
        var client = Join();
        var heard = client.At($"{Sandbox.Root}/watched").Values();
        await client.SettleAsync();

        using var other = new BackendHost(Options with { DataDirectory = Folder, IsGuest = true });
        await other.SetAsync($"{Sandbox.Root}/watched", "1");
        // Buries the watched change under later commits elsewhere, few or many; the listener must
        // still hear it, and only once.
        for (var i = 0; i < commitsSince; i++)
        {
            await other.SetAsync("Guilds/counter", NodeKey.Of(i));
        }

        await client.SettleAsync();
        Assert.Equal(["null", "1"], heard);
    });

    private void Sabotage(string statement)
    {
        // Without pooling the connection really closes on disposal; a pooled one would keep the
        // database file open.
        using var connection = new SqliteConnection($"Data Source={BackendHost.DatabaseFile(Folder)};Pooling=false");
        connection.Open();
        using var command = new SqliteCommand(statement, connection);
        command.ExecuteNonQuery();
    }
}

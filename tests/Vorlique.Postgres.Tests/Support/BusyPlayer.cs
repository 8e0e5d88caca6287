namespace Vorlique.Postgres.Tests;

/// <summary>A player who stays in a city's room and keeps writing through every outage, noting what was acknowledged.</summary>
internal sealed class BusyPlayer(BackendClient client, string id)
{
    public const string Room = "Chat/live/Cities/1/Chats/EN";
    public const string Counter = "Default/live/Comps/101/A/duel/sc";

    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(200);

    public BackendClient Client => client;

    public string Id => id;

    /// <summary>The last level that was acknowledged.</summary>
    public long Level { get; private set; }

    /// <summary>What each acknowledged increment left the counter at.</summary>
    public List<long> Increments { get; } = [];

    /// <summary>Increments whose answer was lost, and which may or may not have happened.</summary>
    public int DoubtfulIncrements { get; private set; }

    public List<string> Said { get; } = [];

    public DatabaseReference Profile => client.At($"Default/live/Players/{id}/profile/basic");

    private DatabaseReference LevelNode => Profile.Child("level");

    /// <summary>Whether a write succeeded; false also when nobody can say.</summary>
    public static async Task<bool> TryAsync(Task write)
    {
        await write.ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.SuppressThrowing);
        return write.IsCompletedSuccessfully;
    }

    public async Task PlayAsync(bool talks, CancellationToken stop)
    {
        client.Reconnected += () => _ = TryAsync(EnterAsync());
        await EnterAsync();
        while (!stop.IsCancellationRequested)
        {
            await Task.Delay(Pause, CancellationToken.None);
            if (Profile.GetAsync() is var stored && await TryAsync(stored))
            {
                Assert.InRange((await stored).Child("level").AsLong(), Level, long.MaxValue);
                Level = await TryAsync(LevelNode.SetAsync(Level + 1)) ? Level + 1 : Level;
            }

            if (talks && Level % 3 == 0 && client.At($"{Room}/RawMessages").NewChild() is var message && await TryAsync(Say(message)))
            {
                Said.Add(message.Key);
            }
        }
    }

    public async Task IncrementAsync()
    {
        var increment = client.At(Counter).RunTransactionAsync(count => count + 1);
        if (await TryAsync(increment))
        {
            Increments.Add(await increment);
        }
        else
        {
            DoubtfulIncrements++;
        }
    }

    private Task EnterAsync()
    {
        var presence = client.At($"{Room}/Subscribers/{id}");
        return Task.WhenAll(presence.RemoveOnDisconnectAsync(), presence.SetAsync(0));
    }

    private Task Say(DatabaseReference message) => message.SetAsync(DataValue.Record(
        ("message", "Hello"),
        ("ts", DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()),
        ("sender", DataValue.Record(("UID", id), ("username", "Ada"), ("role", 0), ("iconID", 1)))));
}

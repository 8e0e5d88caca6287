/*
 * Compares durable chat messages with a bare SignalR broadcast of the same size, and a long chat
 * history with a short one. MeasureAsync seeds a data directory, starts a server on it and
 * measures history first, because that yields the message size the broadcast needs. Both room
 * measurements use Audience, which holds back a room's next message until all its members have
 * heard the last. The methods for writing and following messages also serve other loads, such as
 * PlayLoad.
 */
using System.Text.Json;
using Microsoft.AspNetCore.SignalR.Client;
using Vorlique.Backend;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Tools;

/// <summary>City chat rooms on the real server, with their own rules and functions, followed as the chat screen follows them.</summary>
internal static class RoomLoad
{
    private const int Rooms = 20;
    private const int RoomSize = 100;
    private const int Samples = 300;
    /// <summary>
    /// Both history rooms lie outside cities 0 to 19, which MeasureRoomsAsync uses, so their seeded
    /// messages stay out of that measurement.
    /// </summary>
    private const int ShortRoom = 101;
    private const int LongRoom = 102;

    /// <summary>Above the ids of the listeners that every client has.</summary>
    public const int FirstListener = 10;

    private static long lastKey;

    public static async Task MeasureAsync(BenchReport report, string data)
    {
        // The seeding host is disposed when this returns, before the server opens the same
        // directory.
        await SeedAsync(data);
        int bytes;
        double deliveries;
        // The block ends the server and its clients before the bare broadcast runs, so the two do
        // not compete for the machine.
        using (var server = ChildServer.ForCrowd(["--data", data]))
        {
            var clients = await BenchClient.JoinAsync(server.Url, Rooms * RoomSize);
            try
            {
                bytes = await MeasureHistoryAsync(report, clients);
                deliveries = await MeasureRoomsAsync(clients);
            }
            finally
            {
                clients.ForEach(client => client.Dispose());
            }
        }

        var bare = await MeasureBroadcastAsync(new string('x', bytes));
        report.Note($"bare group broadcast of {bytes} bytes, {Rooms} rooms of {RoomSize}", bare, "heard/s");
        report.Note($"durable messages, {Rooms} rooms of {RoomSize}", deliveries, "heard/s");
        report.AtLeast("messages against broadcast", deliveries / bare, 0.5, "x");
    }

    public static string MessagesOf(int city) => $"Chat/live/Cities/{city}/Chats/EN/Messages";

    public static DataValue Message(string sender, string text = "What a lovely hat! Where did you find it?") => DataValue.Record(
        ("message", text),
        ("ts", DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()),
        ("sender", DataValue.Record(("UID", sender), ("username", "Ada"), ("role", 0), ("iconID", 1))));

    /// <summary>The key of a message, as long as those that the game makes.</summary>
    public static string NextKey() => FormattableString.Invariant($"k{Interlocked.Increment(ref lastKey):D26}");

    /// <summary>Rooms are pruned on the hour, which must not fall between seeding a long one and measuring it.</summary>
    public static async Task ClearOfPruningAsync()
    {
        // At 12:58 this waits until 13:00, while at 12:56 it goes ahead with at least three
        // minutes left.
        while (DateTimeOffset.UtcNow.Minute >= 57)
        {
            await Task.Delay(TimeSpan.FromSeconds(1));
        }
    }

    private static async Task SeedAsync(string data)
    {
        await ClearOfPruningAsync();
        using var backend = new BackendHost(new BackendOptions { DataDirectory = data });
        await Task.WhenAll(Enumerable.Range(0, Rooms).Select(city => backend.SetAsync($"Chat/live/Cities/{city}/open", "true")));
        foreach (var (city, count) in new[] { (ShortRoom, 100), (LongRoom, 100_000) })
        {
            var history = DataValue.Record(Enumerable.Range(0, count).Select(_ => (NextKey(), Message(new('a', Limits.UserIdLength)))));
            await backend.OperateAsync(database => database.Write(NodePath.Parse(MessagesOf(city)), history));
        }
    }

    /// <summary>
    /// Writes under RawMessages while FollowAsync watches Messages, so a message is heard only
    /// after the server has carried it from one to the other.
    /// </summary>
    public static Task<Answer> SayAsync(BenchClient sender, int city) => sender.CallAsync(
        new Request.Write($"Chat/live/Cities/{city}/Chats/EN/RawMessages/{NextKey()}", Message(sender.UserId).ToString()));

    public static Task<Answer> FollowAsync(BenchClient client, int listener, int city) =>
        client.CallAsync(new Request.Follow(listener, MessagesOf(city), new Selection("ts", Limit: 10, FromEnd: true)));

    /// <summary>One reader follows each room. Gives the bytes of one message to a follower.</summary>
    private static async Task<int> MeasureHistoryAsync(BenchReport report, List<BenchClient> senders)
    {
        // The last of the 2,000 clients only listens here, since the senders are the first 300,
        // one for each sample.
        var reader = senders[^1];
        var bytes = new int[2];
        var heard = new Audience(1);
        void Hear(Update update)
        {
            // The listener id picks the slot: 10 is the short room, 11 the long one. The size is
            // stored before Hear is called, so it is in place when the wait ends.
            bytes[update.Listener - FirstListener] = JsonSerializer.SerializeToUtf8Bytes<Message>(update, HubWire.Json).Length;
            heard.Hear();
        }

        await FollowAsync(reader, FirstListener, ShortRoom);
        await FollowAsync(reader, FirstListener + 1, LongRoom);

        // Attached once both follows have been answered, and detached after the samples so that
        // traffic in the later measurement does not reach this audience.
        reader.Heard += Hear;
        // Both actions share one audience, which works because MediansAsync awaits each before it
        // starts the next.
        var times = await Timing.MediansAsync(
            Samples,
            sample => heard.AfterAsync(() => SayAsync(senders[sample], ShortRoom)),
            sample => heard.AfterAsync(() => SayAsync(senders[sample], LongRoom)));
        reader.Heard -= Hear;

        var (few, many) = (bytes[0], bytes[1]);
        report.Note("a message to a follower, room of 100", few, "bytes");
        report.Note("the same in a room of 100,000", many, "bytes");
        report.AtMost("bytes, long room against short room", (double)many / few, 1.5, "x");
        report.Note("write to listeners, room of 100", times[0], "ms");
        report.Note("write to listeners, room of 100,000", times[1], "ms");
        report.AtMost("time, long room against short room", times[1] / times[0], 1.5, "x");
        return bytes[0];
    }

    /// <summary>Each room has one message on its way at a time, and its members take turns to write.</summary>
    private static async Task<double> MeasureRoomsAsync(List<BenchClient> clients) => RoomSize * await Timing.RateAsync(
        await Task.WhenAll(clients.Chunk(RoomSize).Select(async (members, city) =>
        {
            // Each room has its own audience and turn. The turn needs no lock, since a room's
            // caller is awaited before it is called again; after member 99 it wraps to member 0.
            // The writer follows the room as well and is one of the hundred who must hear.
            var (audience, turn) = (new Audience(RoomSize), 0);
            await Task.WhenAll(members.Select(member => FollowAsync(member, FirstListener, city)));
            Array.ForEach(members, member => member.Heard += _ => audience.Hear());
            return new Func<Task>(() => audience.AfterAsync(() => SayAsync(members[turn++ % RoomSize], city)));
        })));

    private static async Task<double> MeasureBroadcastAsync(string text)
    {
        using var echo = ChildServer.Echo();
        var hubs = Enumerable.Range(0, Rooms * RoomSize).Select(_ => HubTransport.CreateHubConnection(echo.Url)).ToList();
        List<Func<Task>> speakers = [];
        foreach (var members in hubs.Chunk(RoomSize))
        {
            // The number of speakers so far names the room, so the name must be taken before this
            // room's speaker is added.
            var (room, audience, turn) = (NodeKey.Of(speakers.Count), new Audience(RoomSize), 0);
            await Task.WhenAll(members.Select(async hub =>
            {
                // Registered before the connection starts, and all members have joined before the
                // room gets its speaker, so no one misses a message and stalls the audience.
                hub.On<string>(HubWire.Messages, _ => audience.Hear());
                await hub.StartAsync();
                await hub.InvokeAsync(nameof(EchoTool.EchoHub.Join), room);
            }));
            speakers.Add(() => audience.AfterAsync(() => members[turn++ % RoomSize].InvokeAsync(nameof(EchoTool.EchoHub.Say), room, text)));
        }

        var rate = await Timing.RateAsync(speakers);
        await Task.WhenAll(hubs.Select(hub => hub.DisposeAsync().AsTask()));
        // One completed call means a hundred hearings: 50 messages a second give 5,000 heard a
        // second.
        return RoomSize * rate;
    }

    /// <summary>Those who must hear a message before the next is sent.</summary>
    private sealed class Audience(int size)
    {
        private TaskCompletionSource allHeard = new();
        private int waitingFor;

        public Task AfterAsync(Func<Task> say)
        {
            (allHeard, waitingFor) = (new(TaskCreationOptions.RunContinuationsAsynchronously), size);
            // The count is reset before say runs, because hearings can arrive ahead of its answer.
            // Calls on one audience must not overlap, as they would share that count. A member who
            // hears nothing ends the wait with a timeout after a minute.
            return Task.WhenAll(allHeard.Task.WaitAsync(TimeSpan.FromMinutes(1)), say());
        }

        public void Hear()
        {
            // Hearings come from many connections at once, and only the one that brings the count
            // to exactly zero completes the task.
            if (Interlocked.Decrement(ref waitingFor) == 0)
            {
                allHeard.SetResult();
            }
        }
    }
}

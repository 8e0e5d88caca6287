/*
 * Tests timed jobs by moving the clock and looking at what ran or what was stored. Jobs are handed
 * to the host through the small Timed feature, whose trigger also watches the chat rooms for
 * deletions. The tests cover how often a job runs, what a failed run leaves behind, and how long
 * lists are pruned.
 */
namespace Vorlique.Backend.Tests;

public sealed class TimedJobTests : InlineTest
{
    private static readonly NodePath Rooms = NodePath.Parse("Chat/live/rooms");

    [Fact]
    public async Task AJobRunsOncePerPeriodAndModeAndOnceAfterAnyHoliday()
    {
        List<string> runs = [];
        var job = new TimedJob("note", TimeSpan.FromDays(1), run => [_ => runs.Add($"{run.Mode} {run.LastRun is null}")]);
        var options = Options with { DataDirectory = Folder, ExtraFeatures = [new Timed(job)] };

        // The second start falls in the same period as the first and must not run the job again:
        // two runs are expected, one per mode.
        Start(options).Dispose();
        Start(options);
        Time.Advance(TimeSpan.FromHours(1));
        Assert.Equal(["live True", "testing True"], runs);

        // Midnight is less than two hours from the start.
        Time.Advance(TimeSpan.FromHours(1));
        // Periods follow the calendar day, so the next run comes at midnight and not 24 hours
        // after the first.
        Assert.Equal(["live False", "testing False"], runs.Skip(2));

        Backend.Dispose();
        // Thirty periods go by without a host, yet only one run per mode is made up for: 2 + 2 + 2
        // = 6.
        Time.Advance(TimeSpan.FromDays(30));
        await Start(options).GetAsync("Chat");
        Assert.Equal(6, runs.Count);
    }

    [Fact]
    public async Task AFailedRunIsUndoneAndTriedAgain()
    {
        var fails = true;
        Start(Options with { ExtraFeatures = [new Timed(new("flaky", TimeSpan.FromDays(1), _ => [Write]))] });
        Assert.Equal("null", await Stored("Chat/live/rooms"));

        fails = false;
        Time.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal("1", await Stored("Chat/live/rooms"));

        // Writes before it fails, so that a failed run has something to undo.
        void Write(IDatabase database)
        {
            database.Write(Rooms, 1);
            Assert.False(fails);
        }
    }

    [Fact]
    public async Task LongListsArePrunedInPiecesAndTriggerNothing()
    {
        var job = new TimedJob("prune", TimeSpan.FromHours(1), run =>
            run.Nodes("Chat/{mode}/rooms/{room}").SelectMany(room => room.Key == "old" ? run.Drop(room) : run.Trim(room, keep: 2)));
        Start(Options with { ExtraFeatures = [new Timed(job)] });
        var list = DataValue.Record(Enumerable.Range(0, 333).Select(index => (NodeKey.Of(index), (DataValue)index)));
        await Backend.OperateAsync(database => database.Write(Rooms, DataValue.Record(("busy", list), ("old", list))));
        List<int> steps = [];
        // Attached after the lists are stored, so only the commits made by pruning are measured.
        Backend.Committed += changes => steps.Add(changes.Count);

        Time.Advance(TimeSpan.FromHours(1));

        Assert.Equal("""{"busy":{"331":331,"332":332}}""", await Stored("Chat/live/rooms"));
        Assert.All(steps, size => Assert.InRange(size, 1, 50));
    }

    private sealed class Timed(TimedJob job) : Feature
    {
        public override IEnumerable<TimedJob> Jobs => [job];

        /// <summary>
        /// Fails on a change that leaves no value, so a pruned entry that set off the trigger would
        /// be noticed.
        /// </summary>
        public override IEnumerable<Trigger> Triggers =>
            [new("Chat/{mode}/rooms/{room}/{key}", (made, _) => Assert.True(made.After.Exists))];
    }
}

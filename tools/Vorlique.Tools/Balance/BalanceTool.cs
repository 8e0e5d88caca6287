/*
 * Plays a simulated regular player through the game and turns the outcome into an exit code. The
 * command passes its options to Play, which runs the scripted first play and then has one Regular
 * add a DayReport a day to a ProgressCurve. A second player then repeats a single look, as a
 * yardstick for the curve. The command asks the finished curve for its faults, and returns 0 only
 * if there are none.
 */
using System.CommandLine;

namespace Vorlique.Tools;

internal sealed class BalanceTool : ITool
{
    public Command CreateCommand()
    {
        var seed = new Option<int>("--seed") { Description = "The same seed gives the same days.", HelpName = "N" };
        var hurried = new Option<bool>("--hurried") { Description = "Spend the bucks on skipping waits, and never turn back." };
        var thrifty = new Option<bool>("--thrifty") { Description = "Buy little, and wear what she has." };
        var trace = new Option<bool>("--trace") { Description = "Print everything that she does." };
        var command = new Command("balance", "Play half an hour a day up to the last city, and judge the pace.") { seed, hurried, thrifty, trace };
        command.SetAction(arguments =>
        {
            try
            {
                var curve = Play(
                    arguments.GetValue(seed),
                    arguments.GetValue(hurried),
                    arguments.GetValue(thrifty),
                    arguments.GetValue(trace) ? Console.Out : null);
                var faults = curve.Faults().ToList();
                Console.WriteLine(faults is [] ? $"PASSED in {curve.Days.Count} days." : $"FAILED: {string.Join(' ', faults)}");
                return faults is [] ? 0 : 1;
            }
            catch (PlayException error)
            {
                // A player who gets stuck, or a first play that breaks off, counts as a failed run
                // like any fault; other exceptions pass through.
                Console.WriteLine($"FAILED: {error.Message}");
                return 1;
            }
        });
        return command;
    }

    private static ProgressCurve Play(int seed, bool hurried, bool thrifty, TextWriter? tracer)
    {
        using var world = World.WithHousePlayers();
        var player = world.Join(new PlayerOptions { FirstRun = true, WaitsForLoading = false, Seed = seed });
        world.Pace = TimeSpan.FromSeconds(1) / 10;
        using var firstPlay = File.OpenText(Path.Combine(AppContext.BaseDirectory, "journeys", "first-play.txt"));
        if (!new PlayScript(player, Console.Out).Run(firstPlay))
        {
            throw new PlayException("The first play did not reach its end.");
        }

        var (regular, curve) = (new Regular(player, seed, tracer, hurried, thrifty), new ProgressCurve([], hurried, thrifty));
        Console.WriteLine(DayReport.Heading);
        // Ends on the day she reaches the last city, or after 14 days. An empty curve is not over,
        // so Days has an entry for the averages.
        while (!curve.IsOver)
        {
            curve.Days.Add(regular.PlayDay(curve.Days.Count + 1));
            Console.WriteLine(curve.Days[^1]);
        }

        player.Close();
        var repeater = new Regular(world.Join(new PlayerOptions { Seed = seed }), seed, tracer);
        // Must be set before Faults runs, which skips its check on repeating while this is null.
        // With a mean of 1000 coins a day, 501 here is a fault and 500 is not.
        curve.Repetition = repeater.RepeatOneLook();
        Console.WriteLine($"{curve.MeanIncome:0} coins a day; {curve.Repetition.Income} for one look entered {curve.Repetition.Entries} times.");
        return curve;
    }
}

/*
 * Offers random play as the command "monkey". For each seed and each starting save it sets up a
 * troop, lets it play and prints whether the run passed. A failed run does not stop the later
 * ones; it only makes the exit code 1. The diaries outlive their troops, so that the screens which
 * no run has visited can be listed at the end.
 */
using System.CommandLine;

namespace Vorlique.Tools;

internal sealed class MonkeyTool : ITool
{
    public Command CreateCommand()
    {
        var seed = new Option<int>("--seed") { Description = "The same seed takes the same steps.", HelpName = "N" };
        var seeds = new Option<int>("--seeds")
        {
            Description = "How many seeds to play, counting up.",
            HelpName = "N",
            DefaultValueFactory = _ => 1,
        };
        var taps = new Option<int>("--taps")
        {
            Description = "How often to tap each save.",
            HelpName = "N",
            DefaultValueFactory = _ => 1000,
        };
        var save = new Option<StartingSave?>("--save") { Description = "Start from this save only." };
        var players = new Option<int>("--players")
        {
            Description = "How many play in one world.",
            HelpName = "N",
            DefaultValueFactory = _ => 1,
        };
        var trace = new Option<bool>("--trace") { Description = "Print every step." };
        var command = new Command("monkey", "Play at random, and fail on whatever a player should never meet.")
        {
            seed, seeds, taps, save, players, trace,
        };
        command.SetAction(arguments =>
        {
            // Without the option the value is null rather than the first save, and then every save
            // is played.
            var saves = arguments.GetValue(save) is { } only ? [only] : Enum.GetValues<StartingSave>();
            var tracer = arguments.GetValue(trace) ? Console.Out : null;
            var (failures, diaries) = (0, new List<Diary>());
            // Seed 5 with three seeds plays 5, 6 and 7.
            foreach (var each in Enumerable.Range(arguments.GetValue(seed), arguments.GetValue(seeds)))
            {
                foreach (var start in saves)
                {
                    // Disposed at the end of each round, before the next troop is made, so no two
                    // runs are open at once.
                    using var troop = new Troop(each, start, arguments.GetValue(players), tracer);
                    failures += Passes(troop, arguments.GetValue(taps), $"seed {each}, {start} save") ? 0 : 1;
                    diaries.AddRange(troop.Monkeys.Select(monkey => monkey.Diary));
                }
            }

            // Takes all runs together, failed ones too: a screen is listed only if no diary has
            // visited it.
            var unseen = diaries.SelectMany(diary => diary.Screens).Except(diaries.SelectMany(diary => diary.Visited));
            Console.WriteLine($"never visited: {string.Join(", ", unseen.Order(StringComparer.Ordinal))}");
            return failures == 0 ? 0 : 1;
        });
        return command;
    }

    /// <summary>
    /// Turns a PlayException into a printed failure; any other exception passes through and ends
    /// the command. The diary summaries, warnings and excused refusals are printed only for a run
    /// that passed.
    /// </summary>
    private static bool Passes(Troop troop, int taps, string run)
    {
        try
        {
            troop.Play(taps);
            Console.WriteLine($"PASSED: {run}.");
            foreach (var monkey in troop.Monkeys)
            {
                Console.WriteLine(string.Join('\n', monkey.Warnings.Prepend(monkey.Diary.Summary)));
            }

            Console.WriteLine(troop.Refusals.Summary);
            return true;
        }
        catch (PlayException error)
        {
            Console.WriteLine($"FAILED: {run}. {error.Message}");
            return false;
        }
    }
}

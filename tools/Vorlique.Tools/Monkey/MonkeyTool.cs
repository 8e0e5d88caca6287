using System.CommandLine;

namespace Vorlique.Tools;

internal sealed class MonkeyTool : ITool
{
    public Command CreateCommand()
    {
        var seed = new Option<int>("--seed") { Description = "The same seed takes the same steps.", HelpName = "N" };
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
            seed, taps, save, players, trace,
        };
        command.SetAction(arguments =>
        {
            var saves = arguments.GetValue(save) is { } only ? [only] : Enum.GetValues<StartingSave>();
            var tracer = arguments.GetValue(trace) ? Console.Out : null;
            var (chosenSeed, playerCount) = (arguments.GetValue(seed), arguments.GetValue(players));
            return saves.Count(start => !Passes(chosenSeed, start, playerCount, arguments.GetValue(taps), tracer)) == 0 ? 0 : 1;
        });
        return command;
    }

    private static bool Passes(int seed, StartingSave save, int players, int taps, TextWriter? tracer)
    {
        using var troop = new Troop(seed, save, players, tracer);
        try
        {
            troop.Play(taps);
            Console.WriteLine($"PASSED: seed {seed}, {save} save.");
            foreach (var monkey in troop.Monkeys)
            {
                Console.WriteLine(string.Join('\n', monkey.Warnings.Prepend(monkey.Diary.Summary)));
            }

            return true;
        }
        catch (PlayException error)
        {
            Console.WriteLine($"FAILED: seed {seed}, {save} save. {error.Message}");
            return false;
        }
    }
}

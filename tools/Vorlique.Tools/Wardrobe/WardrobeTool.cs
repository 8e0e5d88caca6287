/*
 * Starts a player, checks the matching items for faults, then writes their sheets, both through
 * player.Get so that the work is done in the game. Faults are printed but do not stop the sheets.
 */
using System.CommandLine;

namespace Vorlique.Tools;

internal sealed class WardrobeTool : ITool
{
    public Command CreateCommand()
    {
        var folder = new Argument<string>("DIR") { Description = "Where the sheets go." };
        var only = new Option<string?>("--only") { Description = "Only designs whose template or type matches.", HelpName = "REGEX" };
        // Left out, the seed is 0, so repeated runs start from the same random sequence.
        var seed = new Option<int>("--seed") { Description = "Picks the random looks." };
        var command = new Command("wardrobe", "Picture the catalogue on the model, and check that it all draws.")
        {
            folder, only, seed,
        };
        command.SetAction(arguments => Run(arguments.GetRequiredValue(folder), arguments.GetValue(only), arguments.GetValue(seed)));
        return command;
    }

    private static int Run(string folder, string? only, int seed)
    {
        try
        {
            using var player = Player.Start(new PlayerOptions { FullSpeed = true });
            // ToArray runs the lazy query inside the delegate, not after Get has returned.
            var faults = player.Get(() => WardrobeCheck.Faults(WardrobeSheets.Matching(only)).ToArray());
            Array.ForEach(faults, Console.WriteLine);
            var sheets = player.Get(() => new WardrobeSheets(folder, seed).Write(only));
            Console.WriteLine($"{sheets} sheets in {folder}; {faults.Length} faults");
            // A pattern that matches nothing writes no sheets and so also returns 1.
            return faults is [] && sheets > 0 ? 0 : 1;
        }
        catch (Exception error) when (error is PlayException or ContentException)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }
}

/*
 * Offers the jury command, which runs JuryReport on the house content and a full-speed game, and
 * turns its answer into PASSED with exit code 0 or FAILED with 1.
 */
using System.CommandLine;
using Vorlique.Backend;

namespace Vorlique.Tools;

internal sealed class JuryTool : ITool
{
    public Command CreateCommand()
    {
        var trace = new Option<bool>("--trace") { Description = "Print each competition, and the tuning pairs that the jury gets wrong." };
        var command = new Command("jury", "Hold the house players' taste against a judge's, and check the stars that it gives.") { trace };
        command.SetAction(arguments =>
        {
            var content = new HouseContent(Path.Combine(AppContext.BaseDirectory, "content"));
            // Disposed only when the action ends, since the report still asks the game for looks
            // while printing.
            using var player = Player.Start(new PlayerOptions { FullSpeed = true });
            var holds = new JuryReport(content, player, arguments.GetValue(trace)).Print();
            Console.WriteLine(holds ? "PASSED" : "FAILED");
            return holds ? 0 : 1;
        });
        return command;
    }
}

/*
 * Builds the play command, which feeds the commands on standard input to a PlayScript. Its action
 * picks a world, on a running server or with house players, and gives the script a cast that joins
 * players to that world when asked. The script's result becomes the exit code, 0 for success and 1
 * otherwise.
 */
using System.CommandLine;

namespace Vorlique.Tools;

internal sealed class PlayTool : ITool
{
    public Command CreateCommand()
    {
        var data = new Option<string?>("--data") { Description = "Keep the player and her backend in this folder.", HelpName = "DIR" };
        var server = new Option<string?>("--server") { Description = "Play on a running server, in real time.", HelpName = "URL" };
        var seed = new Option<int?>("--seed") { Description = "The same seed and commands give the same game.", HelpName = "N" };
        var veteran = new Option<bool>("--skip-tutorial") { Description = "Start past the consent screens and the tutorial." };
        var command = new Command("play", $"Play by commands from standard input:\n{PlayScript.Commands}") { data, server, seed, veteran };
        command.SetAction(arguments =>
        {
            var folder = arguments.GetValue(data);
            using var world = arguments.GetValue(server) is { } url ? World.OnServer(new Uri(url)) : World.WithHousePlayers(folder);
            var skipsTutorial = arguments.GetValue(veteran);
            var options = new PlayerOptions
            {
                FirstRun = !skipsTutorial,
                WaitsForLoading = skipsTutorial,
                Settings = ConsoleAccess.Settings,
                Seed = arguments.GetValue(seed),
            };
            // The name is null for the player without one, whose suffix stays empty; a name goes
            // into the suffix, so that two players do not share a profile folder.
            var cast = new Cast(name => name is null ? world.Join(OnDevice("")) : world.Join(name, OnDevice($"-{name}")));

            var succeeded = new PlayScript(cast, Console.Out).Run(Console.In);
            // The players still open are closed while the world exists, since it is disposed only
            // on return. ToList ends the query before the first Close changes IsOpen.
            cast.Started.Where(player => player.IsOpen).ToList().ForEach(player => player.Close());
            return succeeded ? 0 : 1;

            // With --data D, the unnamed player without a server gets D/profiles/solo, and ann on
            // a server gets D/profiles/server-ann.
            PlayerOptions OnDevice(string suffix) => options with
            {
                DataFolder = folder is null ? null : Path.Combine(folder, "profiles", (world.IsRemote ? "server" : "solo") + suffix),
            };
        });
        return command;
    }
}

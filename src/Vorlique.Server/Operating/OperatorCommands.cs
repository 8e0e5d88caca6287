using System.CommandLine;
using Microsoft.Data.Sqlite;

namespace Vorlique.Server;

/// <summary>
/// The operator's commands. They work on the data directory itself, so the right to use them is the right to its files; a backend
/// that is running on the same directory picks their writes up from the change feed.
/// </summary>
internal sealed class OperatorCommands(Option<string> data)
{
    private readonly Argument<string> path = new("path") { Description = "A shard and keys, such as Default/live/Info/settings/vd." };
    private readonly Argument<string> json = new("json") { Description = "The new value; null removes the node." };
    private readonly Argument<string> copy = new("folder") { Description = "Where to put the copy. It must not hold a database yet." };

    public IEnumerable<Command> All() =>
    [
        Define(new Command("get", "Print a node as JSON.") { path }, GetAsync),
        Define(new Command("set", "Replace a node. Connected players see it at once.") { path, json }, SetAsync),
        Define(new Command("backup", "Copy the database, also while it is being served.") { copy }, BackUpAsync),
    ];

    private static BackendHost Open(string directory) =>
        new(new BackendOptions { DataDirectory = directory, Inline = true, IsGuest = true });

    private Command Define(Command command, Func<string, ParseResult, Task> run)
    {
        command.SetAction(async arguments =>
        {
            try
            {
                var directory = arguments.GetRequiredValue(data);
                if (!File.Exists(BackendHost.DatabaseFile(directory)))
                {
                    throw new FileNotFoundException($"There is no database in {directory}. Serving the folder creates one.");
                }

                await run(directory, arguments);
                return 0;
            }
            catch (Exception error) when (error is ArgumentException or RefusedException or IOException or SqliteException)
            {
                await Console.Error.WriteLineAsync(error.Message);
                return 1;
            }
        });
        return command;
    }

    private async Task GetAsync(string directory, ParseResult arguments)
    {
        using var backend = Open(directory);
        Console.WriteLine(DataJson.Write(await backend.GetAsync(arguments.GetRequiredValue(path)), indented: true));
    }

    private async Task SetAsync(string directory, ParseResult arguments)
    {
        using var backend = Open(directory);
        await backend.SetAsync(arguments.GetRequiredValue(path), arguments.GetRequiredValue(json));
    }

    private Task BackUpAsync(string directory, ParseResult arguments)
    {
        BackendHost.BackUp(directory, arguments.GetRequiredValue(copy));
        return Task.CompletedTask;
    }
}

/*
 * Defines the operator's command-line commands and runs each against storage chosen by the parsed
 * options. Reading and replacing a node go through a short-lived backend host, while backup and
 * import work on whole database folders. Every handler is wrapped by one method that turns
 * expected failures into a line on standard error and an exit code, so handlers report a problem
 * simply by throwing.
 */
using System.CommandLine;
using Microsoft.Data.Sqlite;

namespace Vorlique.Server;

/// <summary>
/// The operator's commands. They work on the database itself, so the right to use them is the right to its files or its password;
/// running servers pick their writes up from the change feed.
/// </summary>
internal sealed class OperatorCommands(StorageOptions storage)
{
    private readonly Argument<string> path = new("path") { Description = "A shard and keys, such as Default/live/Info/settings/vd." };
    private readonly Argument<string> json = new("json") { Description = "The new value; null removes the node." };
    private readonly Argument<string> copy = new("folder") { Description = "Where to put the copy. It must not hold a database yet." };

    public IEnumerable<Command> All() =>
    [
        Define(new Command("get", "Print a node as JSON.") { path }, GetAsync),
        Define(new Command("set", "Replace a node. Connected players see it at once.") { path, json }, SetAsync),
        Define(new Command("backup", "Copy the database, also while it is being served.") { copy }, BackUpAsync),
        Define(new Command("import", "Copy the stopped server of --data into the new PostgreSQL database of --database."), ImportAsync),
    ];

    /// <summary>
    /// Gives exit code 0 when the handler completes and 1 when it throws a listed type. Other
    /// exceptions are not caught here, so a new kind of expected failure must be added to the
    /// filter.
    /// </summary>
    private static Command Define(Command command, Func<ParseResult, Task> run)
    {
        command.SetAction(async arguments =>
        {
            try
            {
                await run(arguments);
                return 0;
            }
            catch (Exception error) when (
                error is ArgumentException or RefusedException or IOException or SqliteException or StorageException)
            {
                StandardError.TryWriteLine(error.Message);
                return 1;
            }
        });
        return command;
    }

    /// <summary>
    /// Hands the folder back unchanged, so the check can wrap an argument and fail before anything
    /// is opened.
    /// </summary>
    private static string Existing(string directory) => File.Exists(BackendHost.DatabaseFile(directory))
        ? directory
        : throw new FileNotFoundException($"There is no database in {directory}. Serving the folder creates one.");

    private static string Unused(string directory) => !File.Exists(BackendHost.DatabaseFile(directory))
        ? directory
        : throw new IOException($"There is a database in {directory} already. Each copy needs a new folder.");

    /// <summary>
    /// A null folder, which means PostgreSQL, skips the existence check. Inline and IsGuest are set
    /// whatever the options say.
    /// </summary>
    private static BackendHost Open(BackendOptions options) =>
        new(options with { DataDirectory = options.DataDirectory is { } folder ? Existing(folder) : null, Inline = true, IsGuest = true });

    private async Task GetAsync(ParseResult arguments)
    {
        using var backend = Open(storage.Read(arguments));
        Console.WriteLine(DataJson.Write(await backend.GetAsync(arguments.GetRequiredValue(path)), indented: true));
    }

    private async Task SetAsync(ParseResult arguments)
    {
        using var backend = Open(storage.Read(arguments));
        await backend.SetAsync(arguments.GetRequiredValue(path), arguments.GetRequiredValue(json));
    }

    private Task BackUpAsync(ParseResult arguments)
    {
        // Only a folder can be copied here; the exception reaches the wrapper, which prints the
        // advice and returns 1.
        var directory = storage.Read(arguments).DataDirectory
            ?? throw new StorageException("Back a PostgreSQL database up with pg_dump, which is safe while people play.");
        // Arguments are evaluated left to right, so the source is checked first, and both checks
        // pass before copying starts.
        BackendHost.BackUp(Existing(directory), Unused(arguments.GetRequiredValue(copy)));
        return Task.CompletedTask;
    }

    private Task ImportAsync(ParseResult arguments)
    {
        // Import needs the source folder and the target database together, so --data is read
        // directly here.
        var directory = Existing(arguments.GetValue(storage.Data) ?? throw new ArgumentException("Give the folder to import with --data."));
        // Held until the method returns, so it covers both the opening and the import.
        using var claim = GameServer.Claim(directory);

        // Opening brings the file of an older version up to date.
        Open(new() { DataDirectory = directory }).Dispose();
        // The host opened above is already disposed when the import starts.
        storage.ReadDatabase(arguments).Import(directory);
        return Task.CompletedTask;
    }
}

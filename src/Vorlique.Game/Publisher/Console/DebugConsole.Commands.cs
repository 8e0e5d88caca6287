namespace Vorlique.Game.Publisher;

/// <param name="commandCallback">Receives the whole entered text.</param>
public sealed record DebugConsoleCommand(string command, string description, Action<string> commandCallback);

public sealed partial class DebugConsole
{
    private readonly OrderedDictionary<string, DebugConsoleCommand> commands = [];
    private readonly Dictionary<string, DebugConsoleCommand> lockedCommands = [];

    /// <summary>A name that is known already keeps its place in the help.</summary>
    public static void AddCommand(string name, string description, Action<string> callback, bool enableOnLockedConsole = false)
    {
        var command = Live.commands[name] = new DebugConsoleCommand(name, description, callback);
        if (enableOnLockedConsole)
        {
            Live.lockedCommands[name] = command;
        }
    }

    private void onInputFieldChange(string entered)
    {
        var word = entered.Split(' ')[0];
        if (!console_active && computeHash(entered).Equals(KEY, StringComparison.OrdinalIgnoreCase))
        {
            Show();
        }
        else if ((console_active ? commands.GetValueOrDefault(word) : lockedCommands.GetValueOrDefault(word)) is { } command)
        {
            command.commandCallback(entered);
        }
        else if (!console_active)
        {
            Close();
        }
        else if (word != "")
        {
            Answer($"Command '{word}' not found, use 'help' to get all commands");
        }
    }

    private void ListAllCommands() => Answer(
        string.Join('\n', ["List of all available commands:", .. commands.Values.Select(one => $"'{one.command}' - {one.description}")]));

    private void Answer(string text)
    {
        Logs.Add(new LogLine(text) { StartsOpen = true });
        Window.ShowTab("Logs");
    }
}

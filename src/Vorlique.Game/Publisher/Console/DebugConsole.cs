using System.Security.Cryptography;
using System.Text;
using Vorlique.Game.Core;

namespace Vorlique.Game.Publisher;

/// <param name="commandCallback">Receives the whole entered text.</param>
public sealed record DebugConsoleCommand(string command, string description, Action<string> commandCallback);

/// <summary>
/// The testers' hidden console: seven taps on a corner reveal a field, and the password opens the window. Nothing of it is built
/// before that, and a build without a password digest never shows any of it.
/// </summary>
public sealed partial class DebugConsole : MonoSingleton<DebugConsole>
{
    public const string KEY_SAVED_STATE = "debug_console_enabled";
    public const int CLICK_THRESHOLD = 7;
    public const double INPUT_ACTIVATION_LIMIT = 15;

    /// <summary>Above the scenes and their fades, below advertisements.</summary>
    public const int SortingOrder = 10;

    private readonly OrderedDictionary<string, DebugConsoleCommand> commands = [];
    private readonly Dictionary<string, DebugConsoleCommand> lockedCommands = [];
    private ConsoleWindow? window;

    // Null unless the field waits for the password.
    private double? inputTimeout;

    public static bool HasPassword => KEY != "";

    public bool console_active { get; private set; }

    private static string KEY => PublisherSettings.ConsolePasswordDigest;

    private static DebugConsole Live => instance ?? throw new InvalidOperationException("The debug console has not been started.");

    private ConsoleWindow Window => window ??= BuildWindow();

    public static Node Build() => new Node(nameof(DebugConsole)).With(new DebugConsole()).Holding(ActionButton.Build());

    public static string computeHash(string data) => Convert.ToHexStringLower(SHA512.HashData(Encoding.UTF8.GetBytes(data)));

    public static Node AddTab(string name, Func<Node> template) => Live.Window.AddTab(name, template);

    public static void RemoveTab(string name) => Live.Window.RemoveTab(name);

    /// <summary>A name that is known already keeps its place in the help.</summary>
    public static void AddCommand(string name, string description, Action<string> callback, bool enableOnLockedConsole = false)
    {
        var command = Live.commands[name] = new DebugConsoleCommand(name, description, callback);
        if (enableOnLockedConsole)
        {
            Live.lockedCommands[name] = command;
        }
    }

    public void Show()
    {
        (console_active, inputTimeout) = (true, null);
        Window.Present(unlocked: true);
        SavedData.SetFlag(KEY_SAVED_STATE, true);
    }

    public void Close()
    {
        ActionButton.Reset();
        (console_active, inputTimeout) = (false, null);
        window?.Hide();
        SavedData.SetFlag(KEY_SAVED_STATE, false);
    }

    public void ShowUnlockField()
    {
        ActionButton.Reset();
        inputTimeout = INPUT_ACTIVATION_LIMIT;
        Window.Present(unlocked: false);
        Window.FocusField();
    }

    protected override void OnEnable() => Log.MessageLogged += HandleLog;

    protected override void OnDisable() => Log.MessageLogged -= HandleLog;

    protected override void OnFirstFrame()
    {
        if (!HasPassword)
        {
            Enabled = false;
            return;
        }

        AddCommand("close", "Closes console", _ => Close());
        AddCommand("help", "List of all commands", _ => ListAllCommands());
        if (SavedData.GetInt(KEY_SAVED_STATE) > 0)
        {
            Show();
        }
    }

    protected override void OnFrame()
    {
        if (!console_active && inputTimeout is null && ActionButton.actions_couted >= CLICK_THRESHOLD)
        {
            ShowUnlockField();
        }
        else if ((inputTimeout -= Clock.UnscaledDelta) <= 0)
        {
            Close();
        }
    }

    private ConsoleWindow BuildWindow()
    {
        var built = new ConsoleWindow(onInputFieldChange);
        Node.AddChild(built.Build());
        built.AddTab("Ads", () => ContentAds.Build(this));
        built.AddTab("Versions", () => ContentText.Build(Versions));
        built.AddTab("Logs", BuildLogsTab);
        built.AddTab("Stats", ContentStats.Build);
        built.AddTab("SDK Debugging", ContentSDKDebugging.Build);
        built.AddTab("SDK Debugging Logs", BuildSdkLogsTab);
        built.AddTab("Integration tests", ContentIntegrationTest.Build);
        PackageVersions.Init();
        return built;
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

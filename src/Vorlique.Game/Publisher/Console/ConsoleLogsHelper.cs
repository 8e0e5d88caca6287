namespace Vorlique.Game.Publisher;

public enum LogType
{
    Error,
    Assert,
    Warning,
    Log,
    Exception,
}

/// <summary>Lets a control on a tester's screen write to the log.</summary>
public sealed class ConsoleLogsHelper : Component
{
    public string text { get; init; } = "";
    public LogType logType { get; init; } = LogType.Log;

    public void PrintToConsole() => PrintToConsole(text);

    public void PrintToConsole(string message)
    {
        Action<string> write = logType switch
        {
            LogType.Error => line => Log.Error(line),
            LogType.Warning => line => Log.Warning(line),
            LogType.Log => Log.Info,
            LogType.Exception => line => Log.Error(line, new InvalidOperationException(line)),
            _ => throw new NotImplementedException($"Log type '{logType}' not supported!"),
        };
        write(message);
    }
}

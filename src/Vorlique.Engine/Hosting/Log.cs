using Microsoft.Extensions.Logging;

namespace Vorlique.Engine;

public sealed record LogMessage(LogLevel Level, string Text, Exception? Error);

/// <summary>The game's log. An error is something that should not have happened: tests and tools fail on one.</summary>
public static class Log
{
    /// <summary>Raised on the main thread; for what another thread logs, in a later frame. A handler must neither log nor fail.</summary>
    public static event Action<LogMessage>? MessageLogged
    {
        add => Runtime.Current.MessageLogged += value;
        remove => Runtime.Current.MessageLogged -= value;
    }

    public static void Info(string message) => Write(LogLevel.Information, message, null);

    public static void Warning(string message, Exception? error = null) => Write(LogLevel.Warning, message, error);

    public static void Error(string message, Exception? error = null) => Write(LogLevel.Error, message, error);

    /// <summary>Calls each of the actions, and logs a failure instead of passing it on.</summary>
    public static void Guard(Action? actions)
    {
        foreach (var action in Delegate.EnumerateInvocationList(actions))
        {
            Guard(static action => action(), action);
        }
    }

    /// <summary>Calls an action and logs its failure instead of passing it on.</summary>
    public static void Guard<T>(Action<T> action, T argument)
    {
        try
        {
            action(argument);
        }
        catch (Exception error)
        {
            Error("A callback failed.", error);
        }
    }

    private static void Write(LogLevel level, string message, Exception? error)
    {
        if (Runtime.Started is not { } runtime)
        {
            return;
        }

        runtime.Settings.Logger.Log(level, default, message, error, static (text, _) => text);
        var logged = new LogMessage(level, message, error);
        if (SynchronizationContext.Current == runtime.Context)
        {
            runtime.MessageLogged?.Invoke(logged);
        }
        else if (runtime.MessageLogged is not null)
        {
            runtime.Context.Post(_ => runtime.MessageLogged?.Invoke(logged), null);
        }
    }
}

using System.Text.Json;
using Vorlique.Services;

namespace Vorlique.Game.Core;

/// <summary>What the game does with failures that it expects, such as a lost connection.</summary>
public static class Failures
{
    /// <summary>Logs the failure and hands it to the crash-report service.</summary>
    public static void Report(this Exception error)
    {
        Log.Warning(error.Message, error);
        CrashReports.Record(error);
    }

    /// <summary>Whether the backend refused or missed a call, or answered with data that cannot be read.</summary>
    public static bool IsRemote(this Exception error) => error is BackendException or JsonException or InvalidDataException;

    /// <summary>Awaits a backend call whose failure is only logged, and tells whether it succeeded.</summary>
    public static Task<bool> Succeeds(this Task call) => Try(call, error => Log.Warning("A call to the backend failed.", error));

    /// <summary>The same for a failure that the crash-report service is to hear of.</summary>
    public static Task<bool> SucceedsOrReports(this Task call) => Try(call, Report);

    /// <summary>What a backend call has read; the default if it fails, which is only logged.</summary>
    public static async Task<T?> OrDefault<T>(this Task<T> call) => await call.Succeeds() ? await call : default;

    /// <summary>What someone else wrote, as a record; null when it is missing or has another shape, which is only logged.</summary>
    public static T? TryAs<T>(this DataSnapshot node)
        where T : class
    {
        try
        {
            return node.As<T>();
        }
        catch (JsonException error)
        {
            Log.Warning($"The record \"{node.Key}\" cannot be read.", error);
            return null;
        }
    }

    /// <summary>Lets a backend call run on unawaited; its failure is only logged.</summary>
    public static void InBackground(this Task call) => call.Succeeds().Forget();

    private static async Task<bool> Try(Task call, Action<Exception> onFailure)
    {
        try
        {
            await call;
            return true;
        }
        catch (Exception error) when (error.IsRemote())
        {
            onFailure(error);
            return false;
        }
    }
}

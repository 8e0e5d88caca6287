using System.Text.Json;
using Vorlique.Protocol;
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
    public static async Task<bool> Succeeds(this Task call)
    {
        try
        {
            await call;
            return true;
        }
        catch (Exception error) when (error.IsRemote())
        {
            Log.Warning("A call to the backend failed.", error);
            return false;
        }
    }

    /// <summary>
    /// Awaits a write. If the connection broke before the answer, the write may have happened, so the backend is asked once it is back.
    /// </summary>
    /// <exception cref="DatabaseException">The write did not happen, or nobody can tell.</exception>
    public static async Task ConfirmedBy(this Task write, Func<Task<bool>> hasHappened)
    {
        // Without a connection the write waits for the next, and fails unsent if none comes.
        var client = BackendClient.Current;
        var carrier = client.Connections + (client.IsReachable ? 0 : 1);
        try
        {
            await write;
        }
        catch (DatabaseException error) when (error.Error == BackendError.Unreachable && client.Connections >= carrier)
        {
            if (!await hasHappened())
            {
                throw;
            }
        }
    }

    /// <summary>Lets a backend call run on unawaited; its failure is only logged.</summary>
    public static void InBackground(this Task call) => call.Succeeds().Forget();
}

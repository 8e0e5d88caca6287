using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Competition;

/// <summary>
/// What a result adds to a sum that the backend keeps of the player. It is saved with what the result pays, and goes out as soon as there
/// is a connection. Only she adds to the sum, so one that has changed since the first try holds it, though the answer was lost.
/// </summary>
public abstract class UncountedResult
{
    /// <summary>The sum before the first try, as JSON; empty until then.</summary>
    public string sumBefore = "";

    private const int RetryDelay = 2000;

    private static readonly SavedRecord<UncountedResultsSaveData> Record = new("UncountedResults");
    private static Task counting = Task.CompletedTask;

    private static List<UncountedResult> Waiting => Record.Data.waiting;

    /// <summary>Sends what a lost connection or a closed game has left, one at a time.</summary>
    public static void CountAll()
    {
        if (counting.IsCompleted)
        {
            counting = CountWaiting();
            counting.Forget();
        }
    }

    /// <summary>Writes the result down at once. The task ends when the backend has counted or refused it.</summary>
    public Task Count()
    {
        Record.Change(data => data.waiting.Add(this));
        CountAll();
        return Clock.Until(() => !Waiting.Contains(this));
    }

    protected abstract Task<DataSnapshot> ReadSum();

    protected abstract Task AddTo(DataSnapshot sum);

    private static async Task CountWaiting()
    {
        while (Waiting is [var next, ..] && MultiplayerController.LocalUser is not null)
        {
            try
            {
                await next.CountOnce();
            }
            catch (DatabaseException error) when (error.Error is BackendError.Unreachable or BackendError.Throttled or BackendError.Internal)
            {
                await Clock.Delay(RetryDelay);
                continue;
            }
            catch (Exception error) when (error.IsRemote())
            {
                error.Report();
            }

            if (Waiting.Remove(next))
            {
                Record.Save();
            }
        }
    }

    private async Task CountOnce()
    {
        var sum = await ReadSum();

        // The last upload of a session must know of the first try, or the next session repeats it.
        await Clock.Until(() => !MultiplayerController.IsEnding);
        if (sumBefore == "")
        {
            // On disk before it is sent, or a crash could have it counted twice.
            sumBefore = sum.Json;
            Record.Save();
            FileDatabase.SaveFiles();
        }

        if (sumBefore == sum.Json && Waiting.Contains(this))
        {
            await AddTo(sum);
        }
    }
}

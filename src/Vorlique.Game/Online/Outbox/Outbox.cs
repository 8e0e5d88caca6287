using Vorlique.Game.Core;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>
/// Tells the backend what the player did, in order within each lane. It is part of her save, so neither a lost connection nor a closed game
/// nor another device loses or repeats any of it.
/// </summary>
public static class Outbox
{
    private const double SecondsBetweenTries = 10;

    private static readonly SavedRecord<OutboxSaveData> Record = new("Outbox");

    /// <summary>The lanes in which something is being sent, and whether that has to wait.</summary>
    private static readonly Dictionary<string, bool> Busy = [];

    private static List<Outgoing> Waiting => Record.Data.waiting;

    /// <summary>To be called in the step that changes her save.</summary>
    public static void Add(params IEnumerable<Outgoing> news)
    {
        foreach (var one in news)
        {
            one.id = BackendClient.Current.Database.NewWriteId();
            Record.Change(data => data.waiting.Add(one));
        }

        SendAll();
    }

    public static IEnumerable<T> All<T>()
        where T : Outgoing => Waiting.OfType<T>();

    /// <summary>Ends when the backend has taken or refused it.</summary>
    public static Task Settled(Outgoing one) => Clock.Until(() => !Waiting.Contains(one));

    /// <summary>The same for a player who looks on. False when it has to wait for a connection.</summary>
    public static async Task<bool> TrySettle(Outgoing one)
    {
        await Clock.Until(() => Busy.GetValueOrDefault(one.Lane) || !Waiting.Contains(one));
        return !Waiting.Contains(one);
    }

    /// <summary>Goes on with what the loaded save holds.</summary>
    internal static void Open()
    {
        const string Former = "UncountedResults";
        if (FileDatabase.GetEntry(Former) is UncountedResultsSaveData results)
        {
            Add(results.waiting);
            FileDatabase.RemoveEntry(Former);
        }

        SendAll();
    }

    private static void SendAll()
    {
        foreach (var lane in Waiting.Select(one => one.Lane).Distinct().ToList())
        {
            if (Busy.TryAdd(lane, false))
            {
                SendAll(lane).Forget();
            }
        }
    }

    private static async Task SendAll(string lane)
    {
        while (MultiplayerController.LocalUser is not null && Waiting.Find(one => one.Lane == lane) is { } next)
        {
            // By then her step is complete, and can be saved before the backend hears of it.
            await Clock.NextFrame();
            await Send(next);
        }

        Busy.Remove(lane);
    }

    private static async Task Send(Outgoing next)
    {
        var (triedAt, follow) = (Clock.RealTime, (Action)next.OnDone);
        try
        {
            await next.Send();
        }
        catch (DatabaseException error) when (error.Error is BackendError.Unreachable or BackendError.Throttled or BackendError.Internal)
        {
            // A backend that cannot write drops the connection at every try.
            Busy[next.Lane] = true;
            await Clock.Until(() => BackendClient.Current.IsReachable && Clock.RealTime >= triedAt + SecondsBetweenTries);
            Busy[next.Lane] = false;
            return;
        }
        catch (Exception error) when (error.IsRemote())
        {
            Log.Warning($"The backend refused a {next.GetType().Name}.", error);
            follow = next.OnRefused;
        }

        // A sign-in that has just ended refuses everything.
        if (MultiplayerController.LocalUser is not null && Waiting.Remove(next))
        {
            Record.Save();
            follow();
        }
    }
}

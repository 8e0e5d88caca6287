using Vorlique.Game.Core;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>
/// Holds what the player did and the backend has yet to hear of, in order within each lane. It is part of her save, so neither a lost
/// connection nor a closed game nor another device loses or repeats any of it.
/// </summary>
public static class Outbox
{
    private static readonly SavedRecord<OutboxSaveData> Record = new("Outbox");

    internal static List<Outgoing> Waiting => Record.Data.waiting;

    /// <summary>To be called in the step that changes her save.</summary>
    public static void Add(params IEnumerable<Outgoing> news) => Record.Change(data =>
    {
        foreach (var one in news)
        {
            one.DueAt = MultiplayerController.AuthenticatedWith.IsAccount() ? Clock.RealTime + one.Patience : 0;
            one.id = one.NeedsUpload || !MultiplayerController.FirebaseAvailable() ? "" : BackendClient.Current.Database.NewWriteId();
            data.waiting.Add(one);
        }
    });

    public static IEnumerable<T> All<T>()
        where T : Outgoing => Waiting.OfType<T>();

    /// <summary>Ends when the backend has taken or refused it.</summary>
    public static Task Settled(Outgoing one) => Clock.Until(() => !Waiting.Contains(one));

    /// <summary>The same for a player who looks on. False when it has to wait for a connection.</summary>
    public static async Task<bool> TrySettle(Outgoing one)
    {
        if (MultiplayerController.FirebaseAvailable())
        {
            // What failed before is tried anew, as it says nothing of the connection that there is now.
            Waiting.FindAll(other => other.Lane == one.Lane && other.HasFailed)
                .ForEach(other => (other.HasFailed, other.DueAt) = (false, 0));
        }

        one.IsWatched = true;
        await Clock.Until(() => !Waiting.Contains(one) || Waiting.Exists(other => other.Lane == one.Lane && other.HasFailed));
        one.IsWatched = !Waiting.Contains(one);
        return one.IsWatched;
    }

    internal static void Save() => Record.Save();

    /// <summary>Nothing follows in another save, where the same entry may be waiting for its own answer.</summary>
    internal static void Remove(Outgoing settled, Action follow)
    {
        // A sign-in that has just ended refuses everything.
        if (MultiplayerController.LocalUser is not null && Waiting.Remove(settled))
        {
            Record.Save();
            follow();
        }
    }

    /// <summary>Takes over the results that an older game has left uncounted.</summary>
    internal static void Open()
    {
        const string Former = "UncountedResults";
        if (FileDatabase.GetEntry(Former) is UncountedResultsSaveData results)
        {
            Add(results.waiting);
            FileDatabase.RemoveEntry(Former);
        }
    }
}

using Vorlique.Game.Core;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>Takes what waits in the <see cref="Outbox"/> to the backend, as long as the session lasts.</summary>
internal sealed class OutboxCourier : Component
{
    /// <summary>Few enough for the backend to remember the first when it hears of the last.</summary>
    private const int AtOnce = 40;

    /// <summary>What the backend has turned away for so long will never be done, and others wait behind it.</summary>
    private const int MostRejections = 30;
    private const int PatienceMilliseconds = 5000;

    private bool saving;

    /// <summary>What somebody may be waiting for comes before what can wait, and a long lane keeps no other out.</summary>
    private static IEnumerable<Outgoing> Waiting => Outbox.Waiting
        .GroupBy(one => one.Lane).SelectMany(lane => lane.Index())
        .OrderBy(place => place.Item.Patience).ThenBy(place => place.Index)
        .Select(place => place.Item).Take(AtOnce);

    protected override void OnFrame()
    {
        if (Outbox.Waiting.Count == 0 || MultiplayerController.IsEnding || MultiplayerController.LocalUser is null)
        {
            return;
        }

        if (!saving && Waiting.Any(one => !one.IsSaved && one.IsDue))
        {
            SaveAll().Forget();
        }

        foreach (var next in Waiting.DistinctBy(one => one.Lane).Where(one => one is { IsSaved: true, IsUnderway: false, IsDue: true }).ToList())
        {
            Send(next).Forget();
        }
    }

    /// <summary>
    /// Nothing is sent before it lies, together with the step that it belongs to, where a restart or another of her devices finds it.
    /// Otherwise she could take that step there once more.
    /// </summary>
    private async Task SaveAll()
    {
        saving = true;
        var triedAt = Clock.RealTime;
        var isOnline = await Polling.Until(MultiplayerController.FirebaseAvailable, PatienceMilliseconds);
        var news = Waiting.Where(one => !one.IsSaved).ToList();
        if (isOnline)
        {
            news.FindAll(one => one.id == "").ForEach(one => one.id = BackendClient.Current.Database.NewWriteId());
            Outbox.Save();
            FileDatabase.SaveFiles();
        }

        var isSaved = isOnline && await FileDatabase.ForceSaveToServer();
        news.ForEach(one => one.IsSaved = isSaved);
        news.ForEach(isSaved ? one => one.DueAt = 0 : one => one.Postpone(triedAt));
        saving = false;
    }

    private static async Task Send(Outgoing next)
    {
        var triedAt = Clock.RealTime;
        (next.IsUnderway, next.HasFailed) = (true, false);
        try
        {
            await next.Send();
            Outbox.Remove(next, next.OnDone);
        }
        catch (DatabaseException error) when (error.Error == BackendError.Unreachable)
        {
            next.Postpone(triedAt);
        }
        catch (DatabaseException error)
            when (error.Error is BackendError.Throttled or BackendError.Internal && ++next.Rejections < MostRejections)
        {
            // It was not done, and by the next try its id may be older than what the backend remembers.
            (next.id, next.IsSaved) = ("", false);
            next.Postpone(triedAt);
        }
        catch (Exception error)
        {
            Log.Warning($"The backend refused a {next.GetType().Name}.", error);
            Outbox.Remove(next, next.Refuse);
            if (!error.IsRemote())
            {
                throw;
            }
        }

        next.IsUnderway = false;
    }
}

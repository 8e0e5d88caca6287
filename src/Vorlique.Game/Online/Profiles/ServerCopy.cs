/*
 * Decides what happens when this device's save meets the server's. A fetch reads the server
 * records, then either sets them aside and uploads the local save, or offers them to the caller's
 * take. SaveLineage supplies the verdicts and is told of a copy only once it was taken.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

/// <summary>The signed-in player's save in the progress shard, as the save store sees it.</summary>
internal sealed class ServerCopy : IServerCopy
{
    public GameEvent<bool> ReachabilityChanged => EventManager.OnMultiplayerStatusChanged;

    public bool IsReachable => MultiplayerController.FirebaseAvailable();

    public bool IsKept => MultiplayerController.AuthenticatedWith.IsAccount();

    public bool IsBehind => IsReachable && IsKept && SaveLineage.IsAhead;

    public string OwnerId => MultiplayerController.LocalUserUID;

    public Task<bool> FetchAsync(Dictionary<string, SaveData> local, Func<Dictionary<string, SaveData>, bool> take)
    {
        return Fetch().Succeeds();

        async Task Fetch()
        {
            if (await PlayerProfiles.GetPlayerSaveDataWithHashAsync(local) is not ({ Count: > 0 } records, var hash))
            {
                return;
            }
            // With a last known count of 9, server records counting 7 land here, and the local
            // save goes up instead.
            if (SaveLineage.IsFromBackup(records, local))
            {
                FileDatabase.KeepCopyOf(records);
                await UploadAsync(local);
                return;
            }
            var holdsUnsent = !SaveLineage.Knows(PlayerProfiles.ComputeHash(PlayerProfiles.GetBytesFromData(local)));
            // The copy is kept first, whatever holdsUnsent says; that flag only decides whether
            // the player is told.
            if (FileDatabase.KeepUnsentCopy() is { } copy && holdsUnsent)
            {
                SaveMishaps.Overtaken(copy);
            }
            if (take(records))
            {
                SaveLineage.NoteShared(hash, SaveLineage.CountIn(records));
            }
        }
    }

    public Task ShowFetchFailure() => Alerts.ShowError(Alerts.ProgressNotLoaded);

    public async Task<bool> UploadAsync(Dictionary<string, SaveData> records)
    {
        var upload = PlayerProfiles.UpdatePlayerServerSaveDataAsync(records);
        // The second await reads the finished task's result, and is skipped after a failure.
        return await upload.SucceedsOrReports() && await upload;
    }
}

using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

/// <summary>The signed-in player's save in the progress shard, as the save store sees it.</summary>
internal sealed class ServerCopy : IServerCopy
{
    public GameEvent<bool> ReachabilityChanged => EventManager.OnMultiplayerStatusChanged;

    public bool IsReachable => MultiplayerController.FirebaseAvailable();

    public bool IsKept => MultiplayerController.AuthenticatedWith.IsAccount();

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
            var holdsUnsent = local.Count > 0 && !SaveHashHistory.Knows(PlayerProfiles.ComputeHash(PlayerProfiles.GetBytesFromData(local)));
            if (holdsUnsent && FileDatabase.KeepUnsentCopy() is { } copy)
            {
                SaveMishaps.Overtaken(copy);
            }
            if (take(records))
            {
                SaveHashHistory.Add(hash);
            }
        }
    }

    public Task ShowFetchFailure() => Alerts.ShowError(Alerts.ProgressNotLoaded);

    public async Task<bool> UploadAsync(Dictionary<string, SaveData> records)
    {
        try
        {
            return await PlayerProfiles.UpdatePlayerServerSaveDataAsync(records);
        }
        catch (Exception error) when (error.IsRemote())
        {
            error.Report();
            return false;
        }
    }
}

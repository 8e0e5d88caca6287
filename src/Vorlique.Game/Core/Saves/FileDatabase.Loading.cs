using Vorlique.Game.Online;

namespace Vorlique.Game.Core;

public sealed partial class FileDatabase : Component
{
    private const string FILE_INTEGRITY_DATABASE_ENTRY_ID = "FileIntegrityID";

    private static FileDatabase? instance;

    private bool awaitingServer;

    protected override void OnWake()
    {
        if (instance is not null)
        {
            Node.Destroy();
            return;
        }
        instance = this;
        EventManager.OnBeginLoadScene.Subscribe(OnBeginLoadScene);
    }

    protected override void OnFirstFrame()
    {
        Normal.Exchange(Normal.File.Read());
        Images.Exchange(Images.File.Read());
        EventManager.OnMultiplayerStatusChanged.Subscribe(OnMultiplayerStatusChanged);
        OnMultiplayerStatusChanged(MultiplayerController.FirebaseAvailable());
    }

    protected override void OnDestroy()
    {
        EventManager.OnBeginLoadScene.Unsubscribe(OnBeginLoadScene);
        EventManager.OnMultiplayerStatusChanged.Unsubscribe(OnMultiplayerStatusChanged);
        if (instance == this)
        {
            instance = null;
            Loaded = false;
            Generation++;
        }
    }

    private static void CheckOwnership()
    {
        var owner = (GetEntry(FILE_INTEGRITY_DATABASE_ENTRY_ID) as FileDatabaseSaveData)?.authID;
        if (Normal.Records.Count > 0 && owner != MultiplayerController.LocalUserUID)
        {
            EventManager.SuspiciousUserActivityRegistered("The save was last loaded by another account.");
        }
        AddOrUpdateEntry(FILE_INTEGRITY_DATABASE_ENTRY_ID, new FileDatabaseSaveData { authID = MultiplayerController.LocalUserUID });
    }

    private static void FinishLoading()
    {
        CheckOwnership();
        Loaded = true;
        Generation++;
        RaiseForEach(OnDataLoaded);
    }

    private void OnMultiplayerStatusChanged(bool connected)
    {
        if (connected && !Loaded && !awaitingServer)
        {
            RunServerStep().Forget();
        }
    }

    private async Task RunServerStep()
    {
        awaitingServer = true;
        var upToDate = !MultiplayerController.AuthenticatedWith.IsAccount() || await TakeServerCopy().Succeeds();
        if (!upToDate && this.Exists())
        {
            await Alerts.ShowError(Alerts.ProgressNotLoaded);
        }
        awaitingServer = false;
        if (!this.Exists())
        {
            return;
        }
        if (upToDate)
        {
            FinishLoading();
        }
        else
        {
            OnMultiplayerStatusChanged(MultiplayerController.FirebaseAvailable());
        }
    }

    private async Task TakeServerCopy()
    {
        if (await PlayerProfiles.GetPlayerSaveDataWithHashAsync(Normal.Records) is ({ Count: > 0 } records, var hash) && this.Exists())
        {
            Normal.Exchange(records);
            if (Normal.Write())
            {
                SaveHashHistory.Add(hash);
            }
        }
    }
}

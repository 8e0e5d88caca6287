/*
 * Loads the save when the game starts and decides when it counts as loaded. The first frame reads
 * the local files, then waits until the server is reachable. RunServerStep brings the records up
 * to date where the server keeps a copy, and FinishLoading checks the owner, sets Loaded and tells
 * the listeners. A failed fetch leads back to the reachability check, so loading goes on until it
 * succeeds or the component is destroyed.
 */
namespace Vorlique.Game.Core;

public sealed partial class FileDatabase(IServerCopy serverCopy) : Component
{
    private const string FILE_INTEGRITY_DATABASE_ENTRY_ID = "FileIntegrityID";

    private static FileDatabase? instance;

    private readonly IServerCopy server = serverCopy;
    /// <summary>
    /// Stays true while the fetch and its failure message are awaited, so that a change of
    /// reachability cannot start a second run.
    /// </summary>
    private bool awaitingServer;
    private string? damagedFile;
    private SaveMishaps.Recovery recovery;

    /// <summary>The user id of the account that last loaded a save.</summary>
    internal static string? OwnerOf(Dictionary<string, SaveData> records) =>
        (records.GetValueOrDefault(FILE_INTEGRITY_DATABASE_ENTRY_ID) as FileDatabaseSaveData)?.authID;

    protected override void OnWake()
    {
        // Only the first instance lives on. A duplicate goes before it subscribes, and OnDestroy
        // leaves the shared state alone for it.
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
        try
        {
            ReadFiles();
        }
        catch (NewerSaveException error)
        {
            // A store that never loads never writes.
            Log.Warning(error.Message);
            SaveMishaps.FromNewerBuild(error.File);
            return;
        }
        server.ReachabilityChanged.Subscribe(OnMultiplayerStatusChanged);
        // The event tells only of changes, so the present state is passed in by hand.
        OnMultiplayerStatusChanged(server.IsReachable);
    }

    protected override void OnDestroy()
    {
        EventManager.OnBeginLoadScene.Unsubscribe(OnBeginLoadScene);
        server.ReachabilityChanged.Unsubscribe(OnMultiplayerStatusChanged);
        if (instance == this)
        {
            instance = null;
            Loaded = false;
            Generation++;
        }
    }

    private void ReadFiles()
    {
        var file = Normal.File;
        Normal.Exchange(file.Read());
        Images.Exchange(Images.File.Read());
        (damagedFile, recovery) = (file.DamagedFile, Normal.Records.Count > 0 ? SaveMishaps.Recovery.Backup : SaveMishaps.Recovery.None);
    }

    private void CheckOwnership()
    {
        // An empty store has no earlier owner to compare. Records without an owner entry give
        // null, which counts as another account if the server has an id.
        if (Normal.Records.Count > 0 && OwnerOf(Normal.Records) != server.OwnerId)
        {
            EventManager.SuspiciousUserActivityRegistered("The save was last loaded by another account.");
        }
        // Comes after the check, because it overwrites the owner that the check reads.
        AddOrUpdateEntry(FILE_INTEGRITY_DATABASE_ENTRY_ID, new FileDatabaseSaveData { authID = server.OwnerId });
    }

    private void FinishLoading()
    {
        if (damagedFile is not null)
        {
            SaveMishaps.Damaged(damagedFile, recovery);
        }
        CheckOwnership();
        Loaded = true;
        // Grows on loading and again on destruction, so a remembered value tells whether the store
        // has changed since.
        Generation++;
        Log.Guard(OnDataLoaded);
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
        var upToDate = !server.IsKept || await server.FetchAsync(Normal.Records, TakeServerCopy);
        if (!upToDate && this.Exists())
        {
            await server.ShowFetchFailure();
        }
        awaitingServer = false;
        // The component may have been destroyed during either await.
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
            // Tries again at once if the server is reachable; otherwise the next change of
            // reachability does.
            OnMultiplayerStatusChanged(server.IsReachable);
        }
    }

    private bool TakeServerCopy(Dictionary<string, SaveData> records)
    {
        if (!this.Exists())
        {
            return false;
        }

        // Replaces the recovery noted by ReadFiles, so that FinishLoading reports the server's
        // copy as the source.
        recovery = SaveMishaps.Recovery.ServerCopy;
        Normal.Exchange(records);
        return Normal.Write();
    }
}

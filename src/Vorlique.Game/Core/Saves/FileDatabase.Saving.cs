namespace Vorlique.Game.Core;

public sealed partial class FileDatabase
{
    private const float SAVE_TO_DATABASE_TIMER = 120;
    private const string UnsentCopyFileName = "SaveData_unsent.save";

    private float secondsSinceUpload;

    /// <summary>Writes the files now and starts an upload.</summary>
    public static void ForceSave() => ForceSaveAsync().Forget();

    /// <summary>Writes the files now, and tells whether the upload succeeded. Before the store has loaded it does neither.</summary>
    public static Task<bool> ForceSaveAsync()
    {
        if (instance is not null)
        {
            Normal.Changed = Images.Changed = true;
            SaveFiles();
        }
        return ForceSaveToServer();
    }

    /// <summary>Uploads the save. True also for an anonymous player, who has no server copy.</summary>
    public static async Task<bool> ForceSaveToServer()
    {
        if (instance is null || !Loaded || !instance.server.IsReachable)
        {
            return false;
        }
        if (!instance.server.IsKept)
        {
            return true;
        }
        instance.secondsSinceUpload = 0;
        return await instance.server.UploadAsync(Normal.Records);
    }

    /// <summary>Makes <paramref name="newDatabase"/> the player's progress, on the server and then here; or changes nothing.</summary>
    public static async Task<bool> OverwriteNormalSave(Dictionary<string, SaveData> newDatabase, IServerCopy server)
    {
        if (!await server.UploadAsync(newDatabase))
        {
            return false;
        }
        Normal.Exchange(newDatabase);
        Normal.Write();
        Images.WriteIfChanged();
        return true;
    }

    /// <summary>Forgets the player on this device: the preferences, the files and the records.</summary>
    public static void DeleteDatabase()
    {
        Preferences.DeleteAll();
        Normal.Delete();
        Images.Delete();
    }

    /// <summary>Keeps progress that could not be uploaded in a file that <see cref="DeleteDatabase"/> spares.</summary>
    internal static void KeepUnsentCopy() => new SaveMap(UnsentCopyFileName) { Records = Normal.Records }.Write();

    /// <summary>Writes what has changed, once its holders have had their say.</summary>
    internal static void SaveFiles()
    {
        if (Loaded)
        {
            RaiseForEach(OnBeforeSave);
            Normal.WriteIfChanged();
            Images.WriteIfChanged();
        }
    }

    protected override void OnFrame() => secondsSinceUpload += Clock.Delta;

    protected override void OnPause(bool paused)
    {
        // Also with nothing marked: a scene change may have written the files without an upload.
        if (paused)
        {
            SaveFiles();
            ForceSaveToServer().Forget();
        }
    }

    private void OnBeginLoadScene(string sceneName)
    {
        if (!SavePending)
        {
            return;
        }
        SaveFiles();
        if (secondsSinceUpload >= SAVE_TO_DATABASE_TIMER)
        {
            ForceSaveToServer().Forget();
        }
    }
}

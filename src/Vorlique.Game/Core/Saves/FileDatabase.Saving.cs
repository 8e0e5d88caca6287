namespace Vorlique.Game.Core;

public sealed partial class FileDatabase
{
    private const float SAVE_TO_DATABASE_TIMER = 120;
    private const float AutosaveSeconds = 3;
    private const string UnsentCopyFileName = "SaveData_unsent.save";

    private static bool toldOfFailure;

    private float secondsSinceUpload;
    private float secondsUnsaved;

    /// <summary>Where <see cref="KeepUnsentCopy"/> puts a save.</summary>
    internal static string UnsentCopyPath => InDataFolder(UnsentCopyFileName);

    /// <summary>The player's progress lies where <see cref="DeleteDatabase"/> deletes it.</summary>
    internal static bool HasFile => Normal.File.Exists;

    private bool UploadIsDue => Loaded && secondsSinceUpload >= SAVE_TO_DATABASE_TIMER && server.IsBehind;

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
    /// <param name="keepsOld">Whether the save that it replaces is worth a <see cref="KeepUnsentCopy"/>.</param>
    public static async Task<bool> OverwriteNormalSave(Dictionary<string, SaveData> newDatabase, IServerCopy server, bool keepsOld)
    {
        if (!await server.UploadAsync(newDatabase))
        {
            return false;
        }
        if (keepsOld)
        {
            KeepUnsentCopy();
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

    /// <summary>Moves a save that is about to be replaced to a file that <see cref="DeleteDatabase"/> spares, and gives its path.</summary>
    internal static string? KeepUnsentCopy() => Normal.File.MoveTo(UnsentCopyPath) ? UnsentCopyPath : null;

    /// <summary>Keeps a save of the account's that this device's own is about to replace, in the same place.</summary>
    internal static void KeepCopyOf(Dictionary<string, SaveData> records)
    {
        var file = new SaveFile(InDataFolder("SaveData_replaced.save"), backupPath: null, static error => error.Report());
        if (file.Write(records))
        {
            file.MoveTo(UnsentCopyPath);
        }
    }

    /// <summary>Deletes the copies that were kept of some accounts' progress, and leaves those of other players.</summary>
    internal static void DeleteCopiesOf(IReadOnlyList<string> owners)
    {
        foreach (var path in Directory.GetFiles(Device.DataFolder, UnsentCopyFileName + "*").Where(IsTheirs))
        {
            File.Delete(path);
        }

        bool IsTheirs(string path)
        {
            try
            {
                var copy = new SaveFile(path, backupPath: null, static error => error.Report());
                return OwnerOf(copy.Read()) is { } owner && owners.Contains(owner);
            }
            catch (NewerSaveException)
            {
                return false;
            }
        }
    }

    /// <summary>Writes what has changed, once its holders have had their say.</summary>
    internal static void SaveFiles()
    {
        if (Loaded)
        {
            Log.Guard(OnBeforeSave);
            Normal.WriteIfChanged();
            Images.WriteIfChanged();
        }
    }

    protected override void OnFrame()
    {
        secondsSinceUpload += Clock.Delta;
        secondsUnsaved = Loaded && SavePending ? secondsUnsaved + Clock.Delta : 0;
        if ((secondsUnsaved >= AutosaveSeconds || UploadIsDue) && !Transition.IsBusy)
        {
            secondsUnsaved = 0;
            SaveAndUploadIfDue();
        }
        if (toldOfFailure != CannotSave)
        {
            toldOfFailure = CannotSave;
            (toldOfFailure ? SaveMishaps.CannotSave : (Action)SaveMishaps.CanSaveAgain)();
        }
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            SaveFiles();
            ForceSaveToServer().Forget();
        }
    }

    private void OnBeginLoadScene(string sceneName) => SaveAndUploadIfDue();

    private void SaveAndUploadIfDue()
    {
        if (SavePending || UploadIsDue)
        {
            SaveFiles();
        }
        if (UploadIsDue)
        {
            ForceSaveToServer().Forget();
        }
    }
}

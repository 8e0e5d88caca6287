namespace Vorlique.Game.Core;

public enum DatabaseType
{
    /// <summary>Saved to file and mirrored to the server.</summary>
    Normal,

    /// <summary>Pictures; saved to file only.</summary>
    Image,
}

/// <summary>The local save store: the player's progress as records by save id, written as a whole at the save triggers.</summary>
public sealed partial class FileDatabase
{
    private static readonly SaveMap Normal = new("SaveData.save", "SaveData_backup.save");
    private static readonly SaveMap Images = new("SaveData2.save");

    /// <summary>Raised when a save has been loaded: once at start-up and again after every relaunch.</summary>
    public static event Action? OnDataLoaded;

    /// <summary>Raised at the start of each save, so that holders of unsaved state can store it first.</summary>
    public static event Action? OnBeforeSave;

    public static bool Loaded { get; private set; }

    public static bool SavePending => Normal.Changed || Images.Changed;

    /// <summary>The last attempt to write a file failed, so some progress is in memory only.</summary>
    public static bool CannotSave => Normal.Failing || Images.Failing;

    /// <summary>The file holds the player's progress as of its last write.</summary>
    internal static bool IsOnDisk => !Normal.Failing;

    /// <summary>Changes whenever the records are exchanged for another set.</summary>
    internal static int Generation { get; private set; }

    /// <summary>Calls <paramref name="load"/> at once when a save is loaded, and again on each later <see cref="OnDataLoaded"/>.</summary>
    public static void WhenLoaded(Action load)
    {
        OnDataLoaded -= load;
        OnDataLoaded += load;
        if (Loaded)
        {
            load();
        }
    }

    public static SaveData? GetEntry(string id, DatabaseType type = DatabaseType.Normal) => MapOf(type)?.Records.GetValueOrDefault(id);

    public static void AddOrUpdateEntry(string id, SaveData data, DatabaseType type = DatabaseType.Normal)
    {
        SaveRecords.Require(data.GetType());
        if (MapOf(type) is { } map)
        {
            map.Records[id] = data;
            map.Changed = true;
        }
    }

    public static void RemoveEntry(string id, DatabaseType type = DatabaseType.Normal)
    {
        if (MapOf(type) is { } map && map.Records.Remove(id))
        {
            map.Changed = true;
        }
    }

    private static SaveMap? MapOf(DatabaseType type) => type switch
    {
        DatabaseType.Normal => Normal,
        DatabaseType.Image => Images,
        _ => null,
    };

    private static string InDataFolder(string name) => Path.Combine(Device.DataFolder, name);

    private sealed class SaveMap(string fileName, string? backupName = null)
    {
        public Dictionary<string, SaveData> Records { get; set; } = [];

        public bool Changed { get; set; }

        public bool Failing { get; private set; }

        public SaveFile File => new(InDataFolder(fileName), backupName is null ? null : InDataFolder(backupName), ReportIfNew);

        public void Exchange(Dictionary<string, SaveData> records)
        {
            Records = records;
            Generation++;
        }

        public void WriteIfChanged()
        {
            if (Changed)
            {
                Write();
            }
        }

        /// <summary>A write that fails leaves the map marked, so that the next save repeats it.</summary>
        public bool Write()
        {
            Changed = Failing = !File.Write(Records);
            return !Changed;
        }

        public void Delete()
        {
            File.Delete();
            Exchange([]);
        }

        private void ReportIfNew(Exception error)
        {
            if (!Failing)
            {
                error.Report();
            }
        }
    }
}

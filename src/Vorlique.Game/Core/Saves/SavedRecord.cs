namespace Vorlique.Game.Core;

/// <summary>
/// A feature's handle on its save record. <see cref="Data"/> is always the record of the save that is loaded now, also after a
/// relaunch; it is a default record when the save has none of that class, and a throw-away one until the store has loaded.
/// </summary>
public sealed class SavedRecord<T>(string id, Func<T>? createDefault = null, DatabaseType type = DatabaseType.Normal)
    where T : SaveData, new()
{
    private T? fallback;
    private int fallbackGeneration;

    public T Data => Stored ?? Fallback;

    public bool Exists => Stored is not null;

    private T? Stored => FileDatabase.Loaded ? FileDatabase.GetEntry(id, type) as T : null;

    private T Fallback
    {
        get
        {
            if (fallback is null || fallbackGeneration != FileDatabase.Generation)
            {
                fallback = createDefault?.Invoke() ?? new T();
                fallbackGeneration = FileDatabase.Generation;
            }
            return fallback;
        }
    }

    /// <summary>Stores <see cref="Data"/> after it was changed in place.</summary>
    public void Save() => Replace(Data);

    /// <summary>Stores the default in a save that has no such record.</summary>
    public void Create()
    {
        if (!Exists)
        {
            Save();
        }
    }

    public void Change(Action<T> change)
    {
        change(Data);
        Save();
    }

    /// <summary>Stores another record. Does nothing while the store loads, when it would overwrite the player's real one.</summary>
    public void Replace(T record)
    {
        if (FileDatabase.Loaded)
        {
            FileDatabase.AddOrUpdateEntry(id, record, type);
            fallback = null;
        }
    }
}

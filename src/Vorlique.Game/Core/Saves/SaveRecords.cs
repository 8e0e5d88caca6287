using System.Collections.Concurrent;

namespace Vorlique.Game.Core;

/// <summary>The allow-list of save record classes. Stored data can name no class that is not listed here.</summary>
public static class SaveRecords
{
    private static readonly ConcurrentDictionary<string, Type> Allowed = new();

    static SaveRecords()
    {
        Allow<SaveData>();
        Allow<BoolSaveData>();
        Allow<IntSaveData>();
        Allow<StringSaveData>();
        Allow<ImageSaveData>();
        Allow<FileDatabaseSaveData>();
        Allow<PuzzleMatchManagerSaveData>();
        Allow<PlayerRankViewerSaveData>();
    }

    /// <summary>Allows a record class, and with it the declared types of its fields.</summary>
    public static void Allow<T>() where T : class
    {
        if (Allowed.GetOrAdd(typeof(T).Name, typeof(T)) != typeof(T))
        {
            throw new InvalidOperationException($"Two save record classes are named {typeof(T).Name}.");
        }
    }

    internal static Type? Find(string className) => Allowed.GetValueOrDefault(className);

    internal static void Require(Type type)
    {
        if (Find(type.Name) != type)
        {
            throw new InvalidOperationException($"{type.Name} cannot be saved: its feature must call SaveRecords.Allow<{type.Name}>().");
        }
    }
}

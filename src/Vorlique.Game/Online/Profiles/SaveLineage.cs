using System.Globalization;
using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

/// <summary>
/// Which copy of an account's save wins, this device's or the server's. They are never merged, and the one that gives way is kept aside.
/// A copy that this device sent or took lives on in its own save, which replaces it. Any other copy is news: another device has played
/// since, and the copy wins. Only news that was written fewer times than the last copy known here is no progress: it came back with a
/// restored backup, and gives way. Whatever this device's disk did not take counts as unknown at the next start, and so comes back.
/// </summary>
internal static class SaveLineage
{
    private const int Capacity = 20;
    private const string CountId = "TimesSaved";
    private const string CountName = "TimesSavedWhenSeen";
    private const string ListName = "SaveDataHashList";
    private const string SingleHashName = "PreviousSaveDataHash";
    private const string SentName = "SentSaveDataHashes";

    private static readonly SavedRecord<IntSaveData> TimesSaved = new(CountId);

    // What the server was last known to hold, and what was last sent there, whether or not it is on this disk.
    private static string lastMet = "";
    private static string lastSent = "";

    /// <summary>Something has been written since the last copy that was sent or taken.</summary>
    public static bool IsAhead => TimesSaved.Data.value != LastCount;

    private static int LastCount => Preferences.GetInt(CountName);

    /// <summary>The latest copies that were certainly both here and on the server, oldest first.</summary>
    private static string[] Shared =>
        [.. Enumerable.Range(0, Math.Clamp(Preferences.GetInt(ListName), 0, Capacity)).Select(index => Preferences.GetString(Key(index)))];

    /// <summary>An upload may land without its answer coming back. Those that never land must not crowd out the shared copies.</summary>
    private static string[] Sent => Preferences.GetString(SentName).Split(',', StringSplitOptions.RemoveEmptyEntries);

    public static bool IsNews(string hash) => hash.Length > 0 && hash != lastMet && hash != lastSent && !Knows(hash);

    /// <summary>Whether this device has sent or taken that copy, and had it on its disk.</summary>
    public static bool Knows(string hash) => Shared.Contains(hash) || Sent.Contains(hash);

    /// <summary>Whether the save on this device is that copy, or has grown from it.</summary>
    public static bool LivesOnIn(Dictionary<string, SaveData> local, string hash) => IsOfThisAccount(local) && Knows(hash);

    public static bool IsFromBackup(Dictionary<string, SaveData> news, Dictionary<string, SaveData> local) =>
        IsOfThisAccount(local) && CountIn(news) < LastCount;

    public static int CountIn(Dictionary<string, SaveData> save) => save.GetValueOrDefault(CountId) is IntSaveData count ? count.value : 0;

    /// <summary>
    /// Counts a write, and so sees to it that the save is written whenever it is uploaded. File and upload must be equal to the byte, or
    /// the next start would take the file for progress that was never sent.
    /// </summary>
    public static void CountWrite()
    {
        if (MultiplayerController.AuthenticatedWith.IsAccount())
        {
            // It goes on from the last copy even if the player has gone back to an earlier file.
            TimesSaved.Change(count => count.value = Math.Max(count.value, LastCount) + 1);
        }
    }

    public static void NoteRead(string hash) => lastMet = hash;

    public static void NoteSending(string hash)
    {
        lastSent = hash;
        if (FileDatabase.IsOnDisk)
        {
            Preferences.SetString(SentName, string.Join(',', Sent.Union([hash]).TakeLast(Capacity)));
            Preferences.Flush();
        }
    }

    /// <summary>Notes a copy that the server holds and that has gone into this device's save.</summary>
    public static void NoteShared(string hash, int count)
    {
        lastMet = hash;
        var hashes = Shared;
        if (!FileDatabase.IsOnDisk || hash == hashes.LastOrDefault())
        {
            return;
        }
        hashes = [.. hashes.Append(hash).TakeLast(Capacity)];
        foreach (var (index, each) in hashes.Index())
        {
            Preferences.SetString(Key(index), each);
        }
        Preferences.SetInt(ListName, hashes.Length);
        Preferences.SetString(SingleHashName, hash);
        Preferences.SetInt(CountName, count);
        Preferences.Flush();
    }

    /// <summary>Moves a hash that is stored outside the list into it.</summary>
    public static void AdoptSingleHash()
    {
        if (Preferences.Has(SingleHashName))
        {
            NoteShared(Preferences.GetString(SingleHashName), LastCount);
            Preferences.Delete(SingleHashName);
        }
    }

    /// <summary>A guest's save may still lie here if the disk was full when she switched to the account.</summary>
    private static bool IsOfThisAccount(Dictionary<string, SaveData> local) =>
        FileDatabase.OwnerOf(local) == MultiplayerController.LocalUserUID;

    private static string Key(int index) => string.Create(CultureInfo.InvariantCulture, $"{ListName}_{index}");
}

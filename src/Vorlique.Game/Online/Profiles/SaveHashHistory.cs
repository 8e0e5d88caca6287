using System.Globalization;

namespace Vorlique.Game.Online;

/// <summary>The hashes of the latest saves that this device uploaded or took from the server, kept in the device preferences.</summary>
public static class SaveHashHistory
{
    private const int Capacity = 20;
    private const string ListName = "SaveDataHashList";
    private const string SingleHashName = "PreviousSaveDataHash";
    private const string SentName = "SentSaveDataHashes";

    /// <summary>Oldest first.</summary>
    public static List<string> All =>
        [.. Enumerable.Range(0, Math.Clamp(Preferences.GetInt(ListName), 0, Capacity)).Select(index => Preferences.GetString(Key(index)))];

    public static string? Newest => All.LastOrDefault();

    private static string[] Sent => Preferences.GetString(SentName).Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Whether the save on this device is that one, or has grown from it.</summary>
    public static bool Knows(string hash) => All.Contains(hash) || Sent.Contains(hash);

    /// <summary>An upload may land without its answer coming back, and must not pass for another device's afterwards.</summary>
    public static void NoteSending(string hash)
    {
        Preferences.SetString(SentName, string.Join(',', Sent.Union([hash]).TakeLast(Capacity)));
        Preferences.Flush();
    }

    public static void Add(string hash, int count)
    {
        if (hash == Newest)
        {
            return;
        }
        var hashes = All.Append(hash).TakeLast(Capacity).ToList();
        foreach (var (index, each) in hashes.Index())
        {
            Preferences.SetString(Key(index), each);
        }
        Preferences.SetInt(ListName, hashes.Count);
        Preferences.SetString(SingleHashName, hash);
        SaveCount.Seen = count;
        Preferences.Flush();
    }

    /// <summary>Moves a hash that is stored outside the list into it.</summary>
    internal static void AdoptSingleHash()
    {
        if (Preferences.Has(SingleHashName))
        {
            Add(Preferences.GetString(SingleHashName), SaveCount.Seen);
            Preferences.Delete(SingleHashName);
        }
    }

    private static string Key(int index) => string.Create(CultureInfo.InvariantCulture, $"{ListName}_{index}");
}

using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Vorlique.Game.Publisher;

/// <summary>
/// The publisher's store of small values about this install, such as the consent answers. It is kept in a file of its own and
/// mirrored into the device preferences, and has nothing to do with the player's save.
/// </summary>
public static partial class SavedData
{
    private static Dictionary<string, string>? pairs;
    private static double autosaveTimeout = 1;
    private static bool autosaveEnabled = true;

    // Null while everything is saved.
    private static double? timeSinceFirstModification;

    public static bool HasKey(string key) => Find(key) is not null;

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static string? GetString(string key, string? defaultValue) => Find(key) ?? defaultValue;

    public static int GetInt(string key, int defaultValue = 0) =>
        int.TryParse(Find(key), CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    public static double GetDouble(string key, double defaultValue = 0) =>
        Find(key) is { } text ? MathUtils.ParseDouble(text, defaultValue) : defaultValue;

    public static string? GetJSON(string key, string? defaultValue) =>
        GetString(key, defaultValue)?.Replace("\\\"", "\"", StringComparison.Ordinal);

    /// <summary>A yes or no that is stored as 1 or 0.</summary>
    public static bool GetFlag(string key) => GetInt(key) != 0;

    public static void SetString(string key, string value)
    {
        if (pairs is not null)
        {
            pairs[key] = value;
            Preferences.SetString(key, value);
            timeSinceFirstModification ??= 0;
        }
    }

    public static void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public static void SetDouble(string key, double value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public static void SetJSON(string key, string value) => SetString(key, value.Replace("\"", "\\\"", StringComparison.Ordinal));

    public static void SetFlag(string key, bool value) => SetInt(key, value ? 1 : 0);

    public static void DeleteKey(string key)
    {
        if (pairs is not null)
        {
            pairs.Remove(key);
            Preferences.Delete(key);
            timeSinceFirstModification ??= 0;
        }
    }

    public static void SetAutosaveTimeout(double seconds) => autosaveTimeout = seconds;

    public static void SetAutosaveState(bool enabled) => autosaveEnabled = enabled;

    public static void Update()
    {
        total_play_time += TimeUtils.capped_unscaled_delta_time;
        timeSinceFirstModification += TimeUtils.capped_unscaled_delta_time;
        if (autosaveEnabled && timeSinceFirstModification >= autosaveTimeout)
        {
            Save();
        }
    }

    /// <summary>Queues a write of the live store, or of the given pairs, whose values about the install are then taken over.</summary>
    public static bool Save(IDictionary<string, string>? otherPairs = null)
    {
        Init();
        if (otherPairs is not null && !TryAdoptInstall(otherPairs))
        {
            Log.Warning("Failed parsing save parameters");
            Log.Info("Failed saving data.");
            return false;
        }

        StoreInstall();
        QueueWrite(SavedDataParserPairs.Format(otherPairs ?? pairs));
        Preferences.Flush();
        timeSinceFirstModification = null;
        return true;
    }

    private static string? Find(string key)
    {
        Init();
        return pairs.GetValueOrDefault(key) ?? (Preferences.Has(key) ? Preferences.GetString(key) : null);
    }
}

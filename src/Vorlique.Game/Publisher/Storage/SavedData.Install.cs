/*
 * Loads the stored pairs, decides whether this is a first run, and fills the install's identity
 * and counters. Init compares the files with marks in the device preferences, then either begins
 * or resumes the install, and finally saves. StoreInstall copies the properties back into the
 * store, and TryAdoptInstall replaces them from another set of pairs. Init must run before the
 * properties mean anything, and a non-null pairs field shows that it has.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Vorlique.Services.Telemetry;

namespace Vorlique.Game.Publisher;

public static partial class SavedData
{
    private const string FolderPreference = "android_persistentDataPath";
    private const string MirrorPreference = "PlayerPref_has_backup";

    public static bool initialized { get; private set; }
    public static bool first_run { get; private set; }
    public static string player_id { get; private set; } = "";
    public static int session_num { get; private set; } = 1;
    public static double total_play_time { get; private set; }
    public static double first_launch_timestamp { get; private set; }
    public static int first_launch_version_code { get; private set; }

    /// <summary>The version code of the previous launch; the current one on a new install.</summary>
    public static int last_launch_version_code { get; private set; }

    private static int VersionCode => SystemUtils.ConvertVersionStringToCode(SystemUtils.AppVersion);

    /// <summary>Loads the store and counts a session. Later calls do nothing.</summary>
    [MemberNotNull(nameof(pairs))]
    public static void Init()
    {
        if (pairs is not null)
        {
            return;
        }

        // The fallback is the current folder, so a launch with no stored folder reports no change.
        if (Preferences.GetString(FolderPreference, Device.DataFolder) != Device.DataFolder)
        {
            ReportRecovery("data_path_changed");
        }

        var fileExists = File.Exists(PathOf(SAVED_DATA_FILE));
        // Read now because the mark is set further down; the rest of the method needs to know how
        // it stood before this launch.
        var isMirrored = Preferences.GetString(MirrorPreference, "0") != "0";
        // The temporary and backup files are consulted only when the main file exists.
        pairs = fileExists ? ReadNewestSoundFile() : [];
        // An empty store alone does not make a first run. If the mirror mark is set, an earlier
        // launch got this far, so the install is resumed and the loss reported below.
        first_run = pairs.Count == 0 && !isMirrored;
        if (first_run)
        {
            BeginInstall();
        }
        else
        {
            ResumeInstall();
        }

        // Copies the loaded pairs once; the mark set below keeps later launches from repeating it.
        // On a new install there is nothing to copy yet.
        if (!isMirrored)
        {
            foreach (var (key, value) in pairs)
            {
                Preferences.SetString(key, value);
            }
        }
        else if (pairs.Count == 0)
        {
            ReportRecovery(fileExists ? "file_parse_failed" : "file_does_not_exist");
        }

        // Comes after ResumeInstall has read the old value. The property therefore keeps the
        // previous launch's code while the store already holds the current one for next time.
        SetInt(nameof(last_launch_version_code), VersionCode);
        Preferences.SetString(FolderPreference, Device.DataFolder);
        Preferences.SetString(MirrorPreference, "1");
        Save();
        initialized = true;
    }

    private static void BeginInstall()
    {
        Log.Info("SavedData doesn't exist, creating new.");
        first_launch_timestamp = TimeUtils.UnixSeconds;
        // There is no previous launch, so both codes take the current version. The session number
        // keeps its initial 1.
        first_launch_version_code = last_launch_version_code = VersionCode;
        player_id = NewPlayerId();
    }

    private static void ResumeInstall()
    {
        // A store without an id gets a new one, so the player id is not left null.
        player_id = GetString(nameof(player_id), null) ?? NewPlayerId();
        // Counts this launch: a stored 4 becomes session 5.
        session_num = GetInt(nameof(session_num)) + 1;
        total_play_time = GetInt(nameof(total_play_time));
        first_launch_timestamp = GetDouble(nameof(first_launch_timestamp));
        first_launch_version_code = GetInt(nameof(first_launch_version_code));
        last_launch_version_code = GetInt(nameof(last_launch_version_code));
    }

    private static void StoreInstall()
    {
        SetString(nameof(player_id), player_id);
        SetInt(nameof(session_num), session_num);
        // Stored as a whole number because ResumeInstall reads it with GetInt: 90.6 is kept as 91.
        SetInt(nameof(total_play_time), (int)Math.Round(total_play_time));
        SetDouble(nameof(first_launch_timestamp), first_launch_timestamp);
        SetInt(nameof(first_launch_version_code), first_launch_version_code);
    }

    /// <summary>
    /// All or nothing: the values are parsed into locals and assigned only when each is present and
    /// valid. A session_num of 1.5 fails as an integer, so the source is refused and the properties
    /// stay as they were. The last launch's version code is not taken over.
    /// </summary>
    private static bool TryAdoptInstall(IDictionary<string, string> source)
    {
        if (!source.TryGetValue(nameof(player_id), out var id)
            || Parse<int>(nameof(session_num)) is not { } session
            || Parse<double>(nameof(total_play_time)) is not { } playTime
            || Parse<double>(nameof(first_launch_timestamp)) is not { } firstLaunch
            || Parse<int>(nameof(first_launch_version_code)) is not { } firstVersion)
        {
            return false;
        }

        player_id = id;
        session_num = session;
        total_play_time = playTime;
        first_launch_timestamp = firstLaunch;
        first_launch_version_code = firstVersion;
        return true;

        T? Parse<T>(string key)
            where T : struct, IParsable<T> =>
            source.TryGetValue(key, out var text) && T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : null;
    }

    /// <summary>
    /// Begins with the three millisecond digits of the current time, such as 042, followed by the
    /// random part.
    /// </summary>
    private static string NewPlayerId() => Clock.UtcNow.ToString("fff", CultureInfo.InvariantCulture) + SystemUtils.RandomId(13);

    private static void ReportRecovery(string cause) => HostedAnalytics.LogEvent("saved_data_recovered", ("error_cause", cause));
}

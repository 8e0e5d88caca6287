/*
 * Fills two saved records, the app version and the server's time, once the save is loaded after
 * the component is enabled. Values already there are kept, so later launches do not overwrite the
 * first ones.
 */
using System.Globalization;
using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Publisher;

/// <summary>Notes in the save with which version, and on which day of the server's clock, the player began.</summary>
public sealed class FirstPlayedVersionAndDate : Component
{
    private static readonly SavedRecord<StringSaveData> Version = new("FirstPlayedVersion");
    private static readonly SavedRecord<StringSaveData> Date = new("FirstLoginDate");

    public static string GetFirstPlayedVersion() => Version.Data.value;

    public static string GetFirstLoginDate() => Date.Data.value;

    protected override void OnEnable() => FileDatabase.WhenLoaded(NoteWhatIsMissing);

    /// <summary>
    /// Removing a handler that is not subscribed does nothing, so this works whether or not the
    /// load has already happened.
    /// </summary>
    protected override void OnDisable() => FileDatabase.OnDataLoaded -= NoteWhatIsMissing;

    private static void NoteWhatIsMissing()
    {
        if (!Version.Exists)
        {
            Version.Change(record => record.value = SystemUtils.AppVersion);
        }

        // Tests for an empty value, not for a missing record: without server time an empty date is
        // stored, and the next enabling tries again.
        if (string.IsNullOrEmpty(Date.Data.value))
        {
            Date.Change(record => record.value = MultiplayerController.ServerTimeAvailable
                ? MultiplayerController.GetWorldWideCurrentDateTime().ToString(CultureInfo.InvariantCulture)
                : "");
        }
    }
}

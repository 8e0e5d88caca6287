using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

/// <summary>
/// How often an account's save has been written, as the save itself says. A server copy with a lower count than the one that this device
/// saw last is an older copy of the same save, which comes back with a restored backup, and not what another device has played since.
/// </summary>
internal static class SaveCount
{
    private const string Id = "TimesSaved";
    private const string SeenName = "TimesSavedWhenSeen";

    private static readonly SavedRecord<IntSaveData> Record = new(Id);

    /// <summary>The count of the copy that this device last uploaded or took.</summary>
    public static int Seen
    {
        get => Preferences.GetInt(SeenName);
        set => Preferences.SetInt(SeenName, value);
    }

    /// <summary>Something has been written since.</summary>
    public static bool IsAhead => Record.Data.value != Seen;

    public static int In(Dictionary<string, SaveData> save) => save.GetValueOrDefault(Id) is IntSaveData count ? count.value : 0;

    /// <summary>
    /// Counts a write, and so sees to it that the save is written whenever it is uploaded. File and upload must be equal to the byte, or
    /// the next start would take the file for progress that was never sent.
    /// </summary>
    public static void Raise()
    {
        if (MultiplayerController.AuthenticatedWith.IsAccount())
        {
            // It goes on from the last copy even if the player has gone back to an earlier file.
            Record.Change(count => count.value = Math.Max(count.value, Seen) + 1);
        }
    }
}

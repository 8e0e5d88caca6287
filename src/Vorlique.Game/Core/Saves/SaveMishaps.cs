/*
 * Turns what happened to a save into an announcement for the player. Apart from the test for room
 * on disk, the methods touch no files: the caller passes in the path to name, and for a damaged
 * save also what replaced it. The one piece of shared state is a flag that keeps the full-disk
 * notice from being repeated.
 */
namespace Vorlique.Game.Core;

/// <summary>What the player is told when something has befallen her save.</summary>
public static class SaveMishaps
{
    public const string ServerCopyIsNewer = "Your account was last played with a newer version of Vorlique. Update the game to carry on.";

    private const int RoomToStart = 64 * 1024;

    /// <summary>
    /// Set with the first notice and never cleared, so the player is told once per run of the game.
    /// </summary>
    private static bool toldOfNoRoom;

    /// <summary>The backend of solo play answers nothing on a full disk, which would look like a server that is away.</summary>
    public static void TellIfNoRoomToStart()
    {
        // The flag is tested first, so no further trial file is written once she has been told.
        if (!toldOfNoRoom && !HasRoom())
        {
            toldOfNoRoom = true;
            Announcements.Post(
                "The disk is full", $"Vorlique starts as soon as it can write to this folder:{Announcements.Naming(Device.DataFolder)}");
        }
    }

    public static void CannotSave() => Announcements.Post(
        "Progress can't be saved",
        "The disk may be full. Vorlique keeps trying, but what you earn now is lost if you close the game "
        + "before it can write to this folder:" + Announcements.Naming(Device.DataFolder));

    public static void CanSaveAgain() => Announcements.Post("All safe", "Your progress is being saved again. Nothing was lost.");

    public static void Damaged(string keptFile, Recovery recovery)
    {
        // Recovery.None takes the last arm, and so would a value added to the enum without an arm
        // of its own: the player would read that a new game begins.
        var outcome = recovery switch
        {
            Recovery.Backup => "the one before it was restored. Your last few steps may be missing",
            Recovery.ServerCopy => "your account's copy was restored. Your last steps may be missing",
            _ => "a new game begins: there was no other copy to restore",
        };
        Announcements.Post(
            "Damaged save", $"Your save could not be read, so {outcome}. The damaged file is kept here:{Announcements.Naming(keptFile)}");
    }

    /// <summary>
    /// Device.Quit is handed over with the announcement, not called here.
    /// </summary>
    public static void FromNewerBuild(string file) => Announcements.Post(
        "Please update",
        "Your progress was saved by a newer version of Vorlique, and this one can't read it. The game will close and leave it as it is:"
        + Announcements.Naming(file),
        Device.Quit);

    public static void Overtaken(string keptFile) => Announcements.Post(
        "Progress updated",
        "Your account held progress that was missing on this device, and it has been loaded. This device's own save is kept here:"
        + Announcements.Naming(keptFile));

    public static void BackendReplaced(string keptFile) => Announcements.Post(
        "Damaged database",
        "The game's database was damaged, so a new one was started. Your wardrobe, money and stars are safe. Running entries, rankings and "
        + "your club are gone, and an account must be registered again. The old file is kept here:" + Announcements.Naming(keptFile));

    /// <summary>
    /// Tries a real write of 64 KB, so a folder that refuses access counts as having no room, just
    /// like a full disk. Other exceptions reach the caller.
    /// </summary>
    private static bool HasRoom()
    {
        try
        {
            // Without a buffer the bytes go to the system during Write, so a failure shows there
            // and not first on closing. DeleteOnClose removes the trial file on success and on
            // failure.
            using var trial = File.Create(Path.Combine(Device.DataFolder, "room.tmp"), bufferSize: 0, FileOptions.DeleteOnClose);
            trial.Write(new byte[RoomToStart]);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>What took the place of a damaged save.</summary>
    public enum Recovery { None, Backup, ServerCopy }
}

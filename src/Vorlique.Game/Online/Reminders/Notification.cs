namespace Vorlique.Game.Online;

/// <summary>A reminder for the system to show while the game is closed.</summary>
/// <param name="fireTime">In the device's time zone.</param>
/// <param name="id">A later notification with the same id replaces an earlier one in the system.</param>
public sealed record Notification(
    string notificationTitle,
    string notificationText,
    DateTime fireTime,
    string notificationSmallIconID,
    string notificationLargeIconID,
    int id)
{
    /// <summary>A notification with the game's own icons.</summary>
    public Notification(string title, string text, DateTime fireTime, int id)
        : this(title, text, fireTime, "mavette_icon_small", "mavette_icon_large", id)
    {
    }
}

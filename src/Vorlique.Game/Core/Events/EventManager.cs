namespace Vorlique.Game.Core;

/// <summary>
/// The hub through which features signal each other. Each topic declares its events and their raise operations in a file of its own,
/// which lies in the area that owns them.
/// </summary>
public static partial class EventManager
{
    /// <summary>Drops the session's handlers before a relaunch. Those subscribed for good stay.</summary>
    public static void ResetAllEvents() => HubEvent.ResetAll();
}

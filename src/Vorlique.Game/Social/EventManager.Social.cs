/*
 * Announces changes to friends, requests, blocked players and unread messages, each with a
 * player's id and whether it was added or removed. MirroredPlayerList raises the first three after
 * it has changed its ids, so a handler that reads the list again already sees the new state.
 */
namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<string, bool> OnPendingFriendStatusChanged = new();
    public static readonly GameEvent<string, bool> OnConfirmedFriendStatusChanged = new();
    public static readonly GameEvent<string, bool> OnBlockedPlayerStatusChanged = new();
    public static readonly GameEvent<string, bool> OnUnreadPlayerMessageStatusChanged = new();
    public static readonly GameEvent OnModeratorRoleChanged = new();

    public static void PendingFriendStatusChanged(string uid, bool added) => OnPendingFriendStatusChanged.Raise(uid, added);

    public static void ConfirmedFriendStatusChanged(string uid, bool added) => OnConfirmedFriendStatusChanged.Raise(uid, added);

    public static void BlockedPlayerStatusChanged(string uid, bool added) => OnBlockedPlayerStatusChanged.Raise(uid, added);

    public static void UnreadPlayerMessageStatusChanged(string playerUID, bool added) =>
        OnUnreadPlayerMessageStatusChanged.Raise(playerUID, added);
}

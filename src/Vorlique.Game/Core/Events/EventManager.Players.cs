/*
 * Declares the hub's events about the player's name and icon, about relations with other players
 * and about guilds. Features subscribe to the fields and signal through the methods, which pass
 * their arguments on unchanged and return once the handlers have run. All of these events take
 * part in the reset, so after a relaunch only handlers added with SubscribeForGood remain.
 */
using Vorlique.Game.Social;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<string> OnUsernameChanged = new();
    public static readonly GameEvent<int> OnPlayerIconChanged = new();
    public static readonly GameEvent<PlayerIconType> OnPlayerIconTypeCategoryUnlocked = new();
    public static readonly GameEvent<SpriteObject> OnNewProfileSpriteObjectClicked = new();
    /// <summary>
    /// The four status events share one shape: the id of the other player, then whether the status
    /// was added or removed. One handler therefore serves both directions and must check the flag.
    /// </summary>
    public static readonly GameEvent<string, bool> OnPendingFriendStatusChanged = new();
    public static readonly GameEvent<string, bool> OnConfirmedFriendStatusChanged = new();
    public static readonly GameEvent<string, bool> OnBlockedPlayerStatusChanged = new();
    public static readonly GameEvent<string, bool> OnUnreadPlayerMessageStatusChanged = new();
    public static readonly GameEvent<string> OnPlayerGuildLoaded = new();
    public static readonly GameEvent<bool> OnPlayerGuildRequestSent = new();
    /// <summary>
    /// Carries no payload, so a handler learns only that some request was answered and must look up
    /// the rest itself.
    /// </summary>
    public static readonly GameEvent OnMemberRequestResponded = new();

    public static void UsernameChanged(string newUsername) => OnUsernameChanged.Raise(newUsername);

    public static void PlayerIconChanged(int iconID) => OnPlayerIconChanged.Raise(iconID);

    public static void PlayerIconTypeCategoryUnlocked(PlayerIconType type) => OnPlayerIconTypeCategoryUnlocked.Raise(type);

    public static void NewProfileSpriteObjectClicked(SpriteObject icon) => OnNewProfileSpriteObjectClicked.Raise(icon);

    public static void PendingFriendStatusChanged(string uid, bool added) => OnPendingFriendStatusChanged.Raise(uid, added);

    public static void ConfirmedFriendStatusChanged(string uid, bool added) => OnConfirmedFriendStatusChanged.Raise(uid, added);

    public static void BlockedPlayerStatusChanged(string uid, bool added) => OnBlockedPlayerStatusChanged.Raise(uid, added);

    public static void UnreadPlayerMessageStatusChanged(string playerUID, bool added) =>
        OnUnreadPlayerMessageStatusChanged.Raise(playerUID, added);

    public static void PlayerGuildLoaded(string guildName) => OnPlayerGuildLoaded.Raise(guildName);

    public static void PlayerGuildRequestSent(bool sent) => OnPlayerGuildRequestSent.Raise(sent);

    public static void MemberRequestResponded() => OnMemberRequestResponded.Raise();
}

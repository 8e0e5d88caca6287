using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Social;

/// <summary>The private room that the player has with each other player, and who has written what she has not read.</summary>
public static class PlayerChat
{
    public const string PlayerChatUnreadMessagesNotificationID = "PlayerChatUnreadMessagesNotificationID";

    private static readonly HashSet<string> UnreadMessages = [];

    private static DatabaseReference? markers;

    public static void Initialize()
    {
        EventManager.OnAuthenticated.Subscribe(OnAuthenticated);
        OnAuthenticated(MultiplayerController.AuthenticatedWith, MultiplayerController.AuthenticatedWith);
    }

    public static void Dispose()
    {
        EventManager.OnAuthenticated.Unsubscribe(OnAuthenticated);
        StopListening();
    }

    public static bool HasUnreadMessagesFromPlayer(string playerUID) => UnreadMessages.Contains(playerUID);

    public static void RemoveUnreadMessageIndicatorFromPlayer(string playerUID)
    {
        UnreadMessages.Remove(playerUID);
        markers?.Child(playerUID).RemoveAsync().InBackground();
    }

    public static void InitiateChat(string playerUID)
    {
        if (ChatPopup.CanOpen())
        {
            ChatPopup.Open<PlayerChatPopup>(PopupNames.PLAYER_CHAT_POPUP_NAME, popup => popup.Setup(playerUID));
        }
    }

    public static DatabaseReference GetChatReferenceWithPlayer(string playerUID) => MultiplayerController
        .GetDatabaseReference(DatabaseShard.Chat, "Chats")
        .Child(MultiplayerController.GetCombinedUID(MultiplayerController.LocalUserUID, playerUID));

    /// <summary>Leaving it marks that player's messages as read.</summary>
    public static ChatRoom RoomWith(string playerUID)
    {
        var room = new ChatRoom(GetChatReferenceWithPlayer(playerUID), moderated: false);
        room.Left += () => RemoveUnreadMessageIndicatorFromPlayer(playerUID);
        return room;
    }

    internal static IEnumerable<InGameNotification> StateUnread()
    {
        var open = BaseScene.Instance?.GetActivePopupOfType<PlayerChatPopup>()?.FocusedPlayerUID;
        var writers = UnreadMessages.Where(uid => uid != open).ToList();
        if (writers.Count > 0 && TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.Finish))
        {
            yield return new ActionableInGameNotification(
                PlayerChatUnreadMessagesNotificationID, "You have unread messages", "Click & Check", OpenUnreadMessages)
            {
                Subjects = writers,
            };
        }
    }

    private static void StopListening()
    {
        markers?.ChildAdded -= UnreadMessagesChildAdded;
        markers?.ChildRemoved -= UnreadMessagesChildRemoved;
        markers = null;
        UnreadMessages.Clear();
    }

    private static void OnAuthenticated(AuthenticationMethod current, AuthenticationMethod previous)
    {
        if (current != AuthenticationMethod.None && MultiplayerController.LocalUserUID != "")
        {
            StopListening();
            markers = PlayerProfiles.GetPlayerProfilesDatabaseReference().Child(MultiplayerController.LocalUserUID).Child("UnreadMessages");
            markers.ChildAdded += UnreadMessagesChildAdded;
            markers.ChildRemoved += UnreadMessagesChildRemoved;
        }
    }

    private static void UnreadMessagesChildAdded(object? sender, DatabaseEventArgs news)
    {
        if (news.Heard() is { Key: var uid } && UnreadMessages.Add(uid))
        {
            EventManager.UnreadPlayerMessageStatusChanged(uid, true);
        }
    }

    private static void UnreadMessagesChildRemoved(object? sender, DatabaseEventArgs news)
    {
        if (news.Heard() is { Key: var uid } && UnreadMessages.Remove(uid))
        {
            EventManager.UnreadPlayerMessageStatusChanged(uid, false);
        }
    }

    /// <summary>The list of friends marks those who have written, but a club mate need not be on it.</summary>
    private static void OpenUnreadMessages()
    {
        if (UnreadMessages.FirstOrDefault(uid => !PlayerFriends.IsFriend(uid)) is { } clubMate)
        {
            InitiateChat(clubMate);
        }
        else
        {
            ManageFriendsPopup.Open(FriendTabType.Friends);
        }
    }
}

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

    /// <summary>Milliseconds for which the notice waits, so that several markers make one.</summary>
    private const int NoticeDelay = 1000;

    private static readonly HashSet<string> UnreadMessages = [];

    private static DatabaseReference? markers;
    private static bool noticeScheduled;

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
        ShowNewUnreadMessagesNotification().Forget();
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
            if (BaseScene.Instance?.GetActivePopupOfType<PlayerChatPopup>()?.FocusedPlayerUID != uid)
            {
                ShowNewUnreadMessagesNotification().Forget();
            }
        }
    }

    private static void UnreadMessagesChildRemoved(object? sender, DatabaseEventArgs news)
    {
        if (news.Heard() is { Key: var uid } && UnreadMessages.Remove(uid))
        {
            EventManager.UnreadPlayerMessageStatusChanged(uid, false);
            ShowNewUnreadMessagesNotification().Forget();
        }
    }

    private static async Task ShowNewUnreadMessagesNotification()
    {
        Notifications.Cancel(PlayerChatUnreadMessagesNotificationID);
        if (noticeScheduled)
        {
            return;
        }

        noticeScheduled = true;
        await Clock.Delay(NoticeDelay);

        // At the start the markers can arrive before the save, which tells whether the tutorial is over.
        await Clock.Until(() => FileDatabase.Loaded);
        noticeScheduled = false;
        if (UnreadMessages.Count > 0 && TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.Finish))
        {
            Notifications.ScheduleActionableNotification(
                "You have unread messages", "Click & Check", Clock.Now, OpenUnreadMessages, PlayerChatUnreadMessagesNotificationID);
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

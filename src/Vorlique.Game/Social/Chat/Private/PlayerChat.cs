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

    /// <summary>By writer, the marker of her latest message, and that of the message that the notice tells of.</summary>
    private static readonly Dictionary<string, (string Marker, string Told)> UnreadMessages = [];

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

    public static bool HasUnreadMessagesFromPlayer(string playerUID) => UnreadMessages.ContainsKey(playerUID);

    /// <summary>Notes that she has read what that player wrote.</summary>
    public static void RemoveUnreadMessageIndicatorFromPlayer(string playerUID)
    {
        if (markers is { } list && UnreadMessages.Remove(playerUID, out var unread))
        {
            EventManager.UnreadPlayerMessageStatusChanged(playerUID, false);
            RemoveMarker(list, playerUID, unread).Forget();
        }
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

    public static ChatRoom RoomWith(string playerUID) => new(GetChatReferenceWithPlayer(playerUID), moderated: false);

    internal static IEnumerable<InGameNotification> StateUnread()
    {
        var open = BaseScene.Instance?.GetActivePopupOfType<PlayerChatPopup>()?.FocusedPlayerUID;
        var told = UnreadMessages.Where(unread => unread.Key != open).Select(unread => unread.Value.Told).ToList();
        if (told.Count > 0 && TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.Finish))
        {
            yield return new ActionableInGameNotification(
                PlayerChatUnreadMessagesNotificationID, "You have unread messages", "Click & Check", OpenUnreadMessages)
            {
                // Whom she has not read when she has read another is news again.
                Subjects = [string.Join(' ', told)],
            };
        }
    }

    private static void StopListening()
    {
        markers?.ChildAdded -= UnreadMessagesChildAdded;
        markers?.ChildChanged -= UnreadMessagesChildAdded;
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
            markers.ChildChanged += UnreadMessagesChildAdded;
            markers.ChildRemoved += UnreadMessagesChildRemoved;
        }
    }

    // A marker that stays would be news again at the next start, so she must go on seeing it.
    private static async Task RemoveMarker(DatabaseReference list, string playerUID, (string Marker, string Told) unread)
    {
        if (!await list.Child(unread.Marker).RemoveAsync().Succeeds() && list == markers && UnreadMessages.TryAdd(playerUID, unread))
        {
            EventManager.UnreadPlayerMessageStatusChanged(playerUID, true);
        }
    }

    private static void UnreadMessagesChildAdded(object? sender, DatabaseEventArgs news)
    {
        if (news.Heard() is not { Key: var uid } writer)
        {
            return;
        }

        // Named by its message, a marker can be removed without taking that of a later one along. Older backends name none.
        var marker = writer.Children.Select(message => $"{uid}/{message.Key}").FirstOrDefault(uid);
        if (UnreadMessages.TryAdd(uid, (marker, marker)))
        {
            EventManager.UnreadPlayerMessageStatusChanged(uid, true);
        }
        else
        {
            // The next message is news only once she has followed the notice.
            var isTold = Notifications.Exists(PlayerChatUnreadMessagesNotificationID);
            UnreadMessages[uid] = (marker, isTold ? UnreadMessages[uid].Told : marker);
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
        if (UnreadMessages.Keys.FirstOrDefault(uid => !PlayerFriends.IsFriend(uid)) is { } clubMate)
        {
            InitiateChat(clubMate);
        }
        else
        {
            ManageFriendsPopup.Open(FriendTabType.Friends);
        }
    }
}

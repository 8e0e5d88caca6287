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

    private static IDisposable? listener;

    public static IEnumerable<string> Writers => Unread.Select(unread => unread.Key);

    internal static DatabaseReference Markers => PlayerProfiles.Own("UnreadMessages");

    private static IEnumerable<KeyValuePair<string, (string Marker, string Told)>> Unread =>
        UnreadMessages.Where(unread => !Outbox.All<ReadMessages>().Any(read => read.marker == unread.Value.Marker));

    public static void Initialize()
    {
        EventManager.OnAuthenticated.Subscribe(OnAuthenticated);
        OnAuthenticated(MultiplayerController.AuthenticatedWith, MultiplayerController.AuthenticatedWith);
    }

    public static void Dispose()
    {
        listener?.Dispose();
        UnreadMessages.Clear();
    }

    public static bool HasUnreadMessagesFromPlayer(string playerUID) => Writers.Contains(playerUID);

    /// <summary>Notes that she has read what that player wrote.</summary>
    public static void RemoveUnreadMessageIndicatorFromPlayer(string playerUID)
    {
        if (HasUnreadMessagesFromPlayer(playerUID))
        {
            Outbox.Add(new ReadMessages { marker = UnreadMessages[playerUID].Marker });
            EventManager.UnreadPlayerMessageStatusChanged(playerUID, false);
        }
    }

    public static void InitiateChat(string playerUID) =>
        ChatPopup.Open<PlayerChatPopup>(PopupNames.PLAYER_CHAT_POPUP_NAME, popup => popup.Setup(playerUID));

    public static DatabaseReference GetChatReferenceWithPlayer(string playerUID) => MultiplayerController
        .GetDatabaseReference(DatabaseShard.Chat, "Chats")
        .Child(MultiplayerController.GetCombinedUID(MultiplayerController.LocalUserUID, playerUID));

    public static ChatRoom RoomWith(string playerUID) => new(GetChatReferenceWithPlayer(playerUID), moderated: false);

    internal static IEnumerable<InGameNotification> StateUnread()
    {
        var open = BaseScene.Instance?.GetActivePopupOfType<PlayerChatPopup>()?.FocusedPlayerUID;
        var told = Unread.Where(unread => unread.Key != open).Select(unread => unread.Value.Told).ToList();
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

    private static void OnAuthenticated(AuthenticationMethod current, AuthenticationMethod previous)
    {
        if (current != AuthenticationMethod.None && MultiplayerController.LocalUserUID != "")
        {
            Dispose();
            listener = Markers.WatchChildren(UnreadMessagesChildAdded, UnreadMessagesChildRemoved);
        }
    }

    private static void UnreadMessagesChildAdded(DataSnapshot writer)
    {
        var uid = writer.Key;

        // Named by its message, a marker can be removed without taking that of a later one along. Older backends name none.
        var marker = writer.Children.Select(message => $"{uid}/{message.Key}").FirstOrDefault(uid);
        var wasUnread = HasUnreadMessagesFromPlayer(uid);

        // The next message is news only once she has followed the notice.
        var isTold = wasUnread && Notifications.Exists(PlayerChatUnreadMessagesNotificationID);
        UnreadMessages[uid] = (marker, isTold ? UnreadMessages[uid].Told : marker);
        if (!wasUnread)
        {
            EventManager.UnreadPlayerMessageStatusChanged(uid, true);
        }
    }

    private static void UnreadMessagesChildRemoved(DataSnapshot writer)
    {
        if (UnreadMessages.Remove(writer.Key))
        {
            EventManager.UnreadPlayerMessageStatusChanged(writer.Key, false);
        }
    }

    /// <summary>The list of friends marks those who have written, but a present or former club mate need not be on it.</summary>
    private static void OpenUnreadMessages()
    {
        if (Writers.FirstOrDefault(uid => !PlayerFriends.IsFriend(uid)) is { } clubMate)
        {
            InitiateChat(clubMate);
        }
        else
        {
            ManageFriendsPopup.Open(FriendTabType.Friends);
        }
    }
}

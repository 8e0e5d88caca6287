/*
 * Lets a player into a city's chat room and keeps the record of bans. InitiateChat starts Knock
 * without waiting for it; Knock has FindRefusal ask the backend under an overlay, then shows
 * either the reason for a refusal or the room's popup. Bans are stored by player, apart from the
 * cities, so one ban holds for every city's room.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Social;

/// <summary>The room of each city, and the bans that keep players out of the chats.</summary>
public static class CityChat
{
    /// <summary>The one language that has rooms.</summary>
    private const string English = "EN";

    /// <summary>Opens a city's room, unless the player is banned or the room is full.</summary>
    public static void InitiateChat(CityObject city)
    {
        if (ChatPopup.CanOpen())
        {
            Knock(city).Forget();
        }
    }

    public static ChatRoom RoomOf(CityObject city) => new(NodeOf(city), moderated: true);

    /// <summary>
    /// The node holds the offence as a number, which GetPlayerBannedStatusAsync casts back to the
    /// enum. Changing the enum's values would change the meaning of stored bans.
    /// </summary>
    public static DatabaseReference GetPlayerBannedReference(string playerUID) =>
        MultiplayerController.GetRootDatabaseReference(DatabaseShard.Chat, "Bans").Child(playerUID);

    public static async Task<PlayerChatOffense> GetPlayerBannedStatusAsync(string playerUID) =>
        (PlayerChatOffense)(await GetPlayerBannedReference(playerUID).GetAsync()).AsInt();

    /// <summary>Bans another player, or with no offence lifts her ban. Tells whether it was done.</summary>
    public static async Task<bool> SetPlayerBannedStatusAsync(string playerUID, PlayerChatOffense reason) =>
        MultiplayerModerator.ModeratorRole != ModeratorRole.None
        && playerUID != MultiplayerController.LocalUserUID
        && await GetPlayerBannedReference(playerUID).Once()
            .SetAsync(reason == PlayerChatOffense.None ? DataValue.Missing : (int)reason)
            .Succeeds();

    /// <summary>A room whose count cannot be read counts as full.</summary>
    public static async Task<int> GetCurrentSubscriberCount(CityObject city) =>
        (await NodeOf(city).Child("subscriberCount").GetAsync().OrDefault())?.AsInt() ?? int.MaxValue;

    /// <summary>
    /// The room and its subscriber count both hang from this node, so the count that is checked
    /// belongs to the room that is opened.
    /// </summary>
    private static DatabaseReference NodeOf(CityObject city) =>
        MultiplayerController.GetDatabaseReference(DatabaseShard.Chat, "Cities").Child(city.ServerID).Child("Chats").Child(English);

    private static async Task Knock(CityObject city)
    {
        // The scene is remembered before the wait. If it is gone when the answer comes, neither
        // the alert nor the room may open over whatever replaced it.
        var scene = BaseScene.Instance;
        var refusal = await MultiplayerController.WithOverlay(() => FindRefusal(city));
        if (!scene.Exists())
        {
            return;
        }

        // The pattern matches only when there is a refusal; null means that she may enter.
        if (refusal is var (title, text))
        {
            AlertPopup.Show(title, text);
        }
        else
        {
            ChatPopup.Open<CityChatPopup>(PopupNames.CITY_CHAT_POPUP_NAME, popup => popup.Setup(city));
        }
    }

    private static async Task<(string Title, string Text)?> FindRefusal(CityObject city)
    {
        // The task is started once and awaited twice, first for whether it succeeded and then for
        // its result. A failed read refuses entry instead of counting as no ban.
        var ban = GetPlayerBannedStatusAsync(MultiplayerController.LocalUserUID);
        if (!await ban.Succeeds())
        {
            return ("Error", ChatPopup.Unavailable);
        }

        if (await ban is not PlayerChatOffense.None and var reason)
        {
            return ("Oops!", $"You are banned from chatting, reason - {reason}. If You think that this is a mistake, "
                + "contact support through the settings menu and we will try to resolve this issue.");
        }

        // Players with a moderator role skip the limit, and the count is not even read for them.
        // An unreadable count arrives as int.MaxValue and so reaches any limit.
        var isFull = MultiplayerModerator.ModeratorRole == ModeratorRole.None
            && await GetCurrentSubscriberCount(city) >= MultiplayerSettings.MaxNumberOfPlayersInChat;
        return isFull ? ("Oops!", "The limit of people in this chat has been reached. Try a different city or come back later!") : null;
    }
}

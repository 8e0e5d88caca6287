using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Protocol;

namespace Vorlique.Game.Clubs;

/// <summary>The room of each club, which only its members may enter.</summary>
public static class GuildChat
{
    public static void InitiateChat(Guild guild) =>
        ChatPopup.Open<GuildChatPopup>(PopupNames.Guild_CHAT_POPUP_NAME, popup => popup.Setup(guild));

    public static ChatRoom RoomOf(string guildName) =>
        new(MultiplayerController.GetDatabaseReference(DatabaseShard.Chat, "Guilds").Child(guildName), moderated: true);
}

using Vorlique.Game.Core;
using Vorlique.Game.Social;
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Clubs;

/// <summary>A club's room. It closes when the backend no longer lets the player read it.</summary>
public sealed class GuildChatPopup : ChatPopup
{
    private readonly ObjectPool systemMessageViewPool = new(SystemChatMessageView.Build);

    public static Node Build()
    {
        var popup = new GuildChatPopup();
        return popup.Build(
                Kit.Emblem(Icons.Club, PictureSize),
                () => new ForeignChatMessageView(PopupNames.GUILD_PLAYER_PROFILE_POPUP_NAME).Build(),
                "Say hello! Only the members of your club can read this chat.")
            .With(popup.systemMessageViewPool);
    }

    public void Setup(Guild guild)
    {
        Title = guild.name;
        Setup(GuildChat.RoomOf(guild.name));
    }

    protected override bool CanShowMessage(ChatMessage message) => !PlayerFriends.IsPlayerBlocked(message.sender.UID);

    protected override ChatMessageView TakeView(ChatMessage message) => message.sender.role == ModeratorRole.System
        ? systemMessageViewPool.GetObject().Get<ChatMessageView>()!
        : base.TakeView(message);
}

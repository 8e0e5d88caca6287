using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Social;

/// <summary>One message of any room. Its fields are what is stored.</summary>
public sealed class ChatMessage
{
    public string message = "";

    /// <summary>The sender's server time when she sent it.</summary>
    public long ts;

    public ChatSender sender = new();

    /// <summary>The message's key in its room.</summary>
    public string Key { get; set; } = "";

    public Picture? Icon { get; set; }

    public bool IsOwn => sender.UID == MultiplayerController.LocalUserUID;

    /// <summary>What the local player says now.</summary>
    public static ChatMessage Own(string text) => new()
    {
        message = text,
        ts = MultiplayerController.ServerTime,
        sender = new()
        {
            UID = MultiplayerController.LocalUserUID,
            username = PlayerUsername.Username,
            role = MultiplayerModerator.ModeratorRole,
            iconID = PlayerIcon.IconSpriteID,
        },
    };

    /// <summary>Null for a child that is not a message.</summary>
    public static ChatMessage? From(DataSnapshot child)
    {
        var message = child.TryAs<ChatMessage>();
        message?.Key = child.Key;
        return message;
    }
}

/// <summary>The writer of a message, as she was when she sent it.</summary>
public sealed class ChatSender
{
    public string UID = "";
    public string username = "";
    public ModeratorRole role;
    public int iconID;
}

using System.Globalization;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Social;

/// <summary>One message: its bubble, and its sender's face and name unless it follows another of hers. Views are reused.</summary>
public abstract partial class ChatMessageView(Color chatBubbleBackgroundColor, Color chatBubbleMessageColor) : Component
{
    private Action<ChatMessage>? messageRemovedAction;

    public ChatMessage ChatMessage { get; private set; } = new();

    /// <summary>It is grouped under the previous message, without a header.</summary>
    public bool MessageOnly { get; private set; }

    public bool Removed { get; private set; }

    /// <summary>Only the last message of a list shows its time, or that it was delivered.</summary>
    public bool IsNewest
    {
        get;
        set
        {
            field = value;
            ShowFooter();
        }
    }

    protected virtual string Name => ChatMessage.sender.username;

    /// <summary>The line under the bubble; empty for none.</summary>
    protected virtual string Footer => IsNewest ? DateStamp(ChatMessage.ts) : "";

    protected bool IsPending { get; private set; }

    /// <summary>The player sent it, but it did not reach the room.</summary>
    protected bool IsLost { get; private set; }

    /// <summary>The time of day, "Yesterday", or an earlier date.</summary>
    public static string DateStamp(long ts)
    {
        ts = Math.Clamp(ts, 0, MultiplayerController.ServerTime + TimeSpan.MillisecondsPerDay);
        var sent = MultiplayerController.GetCurrentDateTime(ts);
        return (MultiplayerController.GetCurrentAbsoluteLocalDay() - MultiplayerController.GetAbsoluteLocalDay(ts)) switch
        {
            1 => "Yesterday",
            > 1 => sent.ToString("d", CultureInfo.CurrentCulture),
            _ => sent.ToString("HH:mm", CultureInfo.InvariantCulture),
        };
    }

    /// <summary>Shows a message as the newest, forgetting whatever the view showed before.</summary>
    public virtual void Setup(ChatMessage message, bool messageOnly, Action<ChatMessage>? onMessageRemoveAction)
    {
        (ChatMessage, MessageOnly, messageRemovedAction) = (message, messageOnly, onMessageRemoveAction);
        (Removed, IsPending, IsLost, IsNewest) = (false, false, false, true);
        Redraw();
    }

    public void ShowHeader()
    {
        MessageOnly = false;
        Redraw();
    }

    public void ShowAsRemoved()
    {
        Removed = true;
        Redraw();
    }

    /// <summary>False while a message that the player sent has not come back from the room.</summary>
    public void ReceivedOnServer(bool received)
    {
        (IsPending, IsLost) = (!received, false);
        Redraw();
    }

    /// <summary>The backend has refused it.</summary>
    public void ShowAsLost()
    {
        IsLost = IsPending;
        Redraw();
    }

    public virtual void RefreshBarebonesInfo() => (icon.Picture, usernameText.Text) = (ChatMessage.Icon, Name);

    /// <summary>Shows the sender's role, and the remove control to a moderator.</summary>
    public void SetupModeratorRole()
    {
        roleText.Text = ChatMessage.sender.role switch
        {
            ModeratorRole.ChatModerator => "MODERATOR",
            ModeratorRole.Admin => "ADMIN",
            _ => "",
        };
        roleBadge.Active = roleText.Text != "";
        removeMessageButton.Active = MultiplayerModerator.MayRemoveMessages && !Removed && messageRemovedAction is not null;
    }

    private void RemoveMessageButtonClicked()
    {
        if (MultiplayerModerator.MayRemoveMessages)
        {
            messageRemovedAction?.Invoke(ChatMessage);
        }
    }

    private void Redraw()
    {
        var (text, fill, ink) = Removed
            ? ("Message removed.", Theme.Paper, Theme.SoftInk)
            : (ChatMessage.message, chatBubbleBackgroundColor, chatBubbleMessageColor);
        chatMessageBubble.Setup(text, fill, ink, showSquareBackground: !MessageOnly);
        RefreshBarebonesInfo();
        SetupModeratorRole();
        UpdateLayout();
        ShowFooter();
    }

    private void ShowFooter()
    {
        (footerText.Text, footerText.Color) = (Footer, IsLost ? Theme.DeepRose : Theme.SoftInk);
        footerText.Node.Active = footerText.Text != "";
    }
}

using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>An announcement: in the middle, without a sender, and always with its time.</summary>
public sealed class SystemChatMessageView() : ChatMessageView(Theme.PaleGold, Theme.Ink)
{
    protected override string Footer => DateStamp(ChatMessage.ts);

    protected override float RoomBelow => FooterHeight;

    public static Node Build() => new SystemChatMessageView().Build(Anchor.Top, Kit.Portrait().Hidden());

    public override void Setup(ChatMessage message, bool messageOnly, Action<ChatMessage>? onMessageRemoveAction) =>
        base.Setup(message, messageOnly: true, onMessageRemoveAction: null);
}

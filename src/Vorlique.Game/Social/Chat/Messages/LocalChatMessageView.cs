/*
 * Shows the player's own message and how its sending went.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>One of the player's own messages, on the right.</summary>
public sealed class LocalChatMessageView() : ChatMessageView(Theme.Rose, Theme.White)
{
    protected override string Name => "You";

    /// <summary>
    /// A lost message is still marked as pending and may not be the newest, so IsLost has to be
    /// tested first.
    /// </summary>
    protected override string Footer => IsLost ? "Not sent" : !IsNewest ? "" : IsPending ? "Sending..." : "Delivered";

    /// <summary>
    /// Other messages can follow a lost one, so its footer needs room of its own.
    /// </summary>
    protected override float RoomBelow => IsLost ? FooterHeight : 0;

    public static Node Build() => new LocalChatMessageView().Build(Anchor.TopRight, Kit.Portrait(Theme.TapSize));
}

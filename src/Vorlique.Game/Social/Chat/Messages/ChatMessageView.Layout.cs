using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

// A view places its own parts and has a set height, so a list of a hundred is laid out without measuring any text again.
public abstract partial class ChatMessageView
{
    public const float FooterHeight = 48;

    private const float GroupGap = 16;
    private const float HeaderHeight = 56;
    private const float Indent = Theme.TapSize + 16;

    private Node topGroup = null!;
    private Image icon = null!;
    private Label usernameText = null!;
    private Node roleBadge = null!;
    private Label roleText = null!;
    private ChatMessageBubble chatMessageBubble = null!;
    private Node removeMessageButton = null!;
    private Label footerText = null!;

    public float Height { get; private set; }

    protected ChatMessageBubble Bubble => chatMessageBubble;

    /// <summary>Room kept for the footer, which otherwise hangs below the view.</summary>
    protected virtual float RoomBelow => 0;

    /// <param name="side">The upper corner, or the middle of the upper edge, at which the view's parts gather.</param>
    /// <param name="face">A <see cref="Kit.Portrait"/>.</param>
    protected Node Build(Vector2 side, Node face)
    {
        var inward = 1 - 2 * side.X;
        Node[] header =
        [
            Kit.PlayerName(Theme.SmallStrong, Theme.SoftInk).Bind(out usernameText),
            Kit.Badge("", Theme.Gold, Theme.Ink).Bind(out roleText).As(out roleBadge).Set(badge => badge.MinSize = new Vector2(44)),
        ];
        var names = Kit.Row(12, inward < 0 ? header.Reverse() : header)
            .Justified(inward < 0 ? Align.End : Align.Start)
            .AlongTop(HeaderHeight - 8, sideMargin: Indent + 8);

        var bubble = ChatMessageBubble.Build(side, out chatMessageBubble).At(side, inward * Indent).Holding(
            Kit.Layers(Kit.Emblem(Icons.Trash, 64, Theme.DeepRose, Theme.Blush))
                .Named("Remove message")
                .Square(Theme.TapSize)
                .CenteredOn(new Vector2(1 - side.X, 0.5f), inward * Theme.TapSize / 2)
                .Tappable(RemoveMessageButtonClicked)
                .As(out removeMessageButton),
            Kit.Caption().AlignedTo(side with { Y = 0.5f }).Bind(out footerText)
                .Sized(400, FooterHeight)
                .At(side with { Y = 0 }, inward * 16, -FooterHeight));

        return Kit.Layers(Kit.Layers(face.Bind(out icon).At(side), names).AlongTop(HeaderHeight, GroupGap).As(out topGroup), bubble)
            .Named("Message")
            .With(this);
    }

    private void UpdateLayout()
    {
        var top = MessageOnly ? 0 : GroupGap + HeaderHeight;
        topGroup.Active = !MessageOnly;
        chatMessageBubble.Node.Y = -top;
        Height = top + chatMessageBubble.WantedSize.Y + RoomBelow;
        Node.Sized(height: Height);
    }
}

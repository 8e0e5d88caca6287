/*
 * Draws a message's text on a rounded box, with a small square that sharpens one corner. Build
 * makes the parts and Setup fills them, measures the text and sets WantedSize, which the message
 * view reads for its own height. MakeChatBubbleClickable chooses between two uses of touch: a tap
 * that runs an action, or a hold that copies the text.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>A speech bubble as large as its text. Holding it down copies the text.</summary>
public sealed class ChatMessageBubble : Component
{
    private const float MostTextWidth = 620;
    private const float Radius = 44;

    private static readonly Insets Padding = Insets.Symmetric(32, 22);

    private Box roundBackground = null!;
    private Box squareBackground = null!;
    private Label chatMessageText = null!;
    private Button button = null!;
    private ExtendedTriggerHold triggerHold = null!;
    private Color defaultBackgroundColor;
    private Action? onClick;

    /// <param name="corner">The corner that points at the speaker.</param>
    public static Node Build(Vector2 corner, out ChatMessageBubble bubble)
    {
        // The label is bound while the layers are made, before the copier further down takes it.
        // Built in the other order, the copier would receive null.
        var made = bubble = new ChatMessageBubble();
        return Kit.Layers(
                new Node("Corner").Square(Radius).At(corner).With(new Box(Theme.White, 8), out made.squareBackground),
                Kit.Paragraph().Literal().AlignedLeft().Fill(Padding).Bind(out made.chatMessageText))
            .Named("Bubble")
            .With(new Box(Theme.White, Radius), out made.roundBackground)
            .With(new Button(made.InvokeActionOnClick), out made.button)
            .With(new ExtendedTriggerHold(new CopyTextToClipboard(made.chatMessageText).ToClipboard), out made.triggerHold)
            .With(made);
    }

    public Vector2 WantedSize { get; private set; }

    public void Setup(string text, Color backgroundColor, Color textColor, bool showSquareBackground)
    {
        // Views are reused, so an action left from the previous message must go before the new
        // text is shown.
        MakeChatBubbleClickable(false, null);
        defaultBackgroundColor = backgroundColor;
        RestoreBubbleColor();
        (chatMessageText.Text, chatMessageText.Color) = (text, textColor);
        squareBackground.Node.Active = showSquareBackground;

        var size = chatMessageText.Measure(MostTextWidth) + new Vector2(Padding.Horizontal, Padding.Vertical);
        // The size never falls below TapSize either way, so a one-letter message can still be
        // touched.
        Node.SizeDelta = WantedSize = Vector2.Max(size, new Vector2(Theme.TapSize));
    }

    /// <summary>
    /// Exactly one of the two controls is enabled, so a press that picks a message does not also
    /// copy it.
    /// </summary>
    public void MakeChatBubbleClickable(bool clickable, Action? action)
    {
        (button.Enabled, triggerHold.Enabled) = (clickable, !clickable);
        onClick = action;
    }

    /// <summary>
    /// Both boxes take the colour, or the pointed corner would stand out from the bubble.
    /// </summary>
    public void SetBubbleColor(Color color) => roundBackground.Color = squareBackground.Color = color;

    public void RestoreBubbleColor() => SetBubbleColor(defaultBackgroundColor);

    private void InvokeActionOnClick() => onClick?.Invoke();
}

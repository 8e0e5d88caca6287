/*
 * Draws a bubble around a label and keeps its size and tip in step with the text. Boxes have to
 * come from Build, since the tip and the text are null until it sets them. Message and FitInto
 * change only the text; UpdateLayout, run each late frame, then resizes the bubble and moves the
 * tip.
 */
namespace Vorlique.Game.Ui;

/// <summary>A speech bubble that fits its text, with a tip on its edge.</summary>
public sealed class TutorialHintBox : Component
{
    private const float TipSize = 36;
    private const float WidestText = 760;
    private const float ArrowDepthBias = 0.25f;
    private static readonly Vector2 Padding = new(80, 44);

    private Node tip = null!;
    private DynamicLayoutText hintMessageText = null!;

    /// <summary>Where the tip is, in degrees: 0 is right and 90 up.</summary>
    public float ArrowPosition { get; set; }

    public bool HasTip { get => tip.Active; set => tip.Active = value; }

    public string Message { get => hintMessageText.MessageText; set => hintMessageText.SetText(value); }

    public static Node Build(out TutorialHintBox box, string message = "", float arrowPosition = 360)
    {
        box = new TutorialHintBox { ArrowPosition = arrowPosition };
        box.tip = new Node("Tip").Square(TipSize).Filled(Theme.Ink, 6).Set(node => node.Rotation = 45);
        var text = Kit.Text(message, Theme.Label, Theme.White).Bind(out Label label);
        box.hintMessageText = text.Add(new DynamicLayoutText(label) { MaxWidth = WidestText, MinHeight = 56 });
        return Kit.Layers(box.tip, text)
            .Named("HintBox")
            .Filled(Theme.Ink, 44)
            .Shadowed(Theme.DeepShadow)
            .Set(node => node.IgnoresPointer = true)
            .With(new PopIn())
            .With(box);
    }

    /// <summary>Wraps the text so that the bubble is no wider than this.</summary>
    public void FitInto(float width)
    {
        // A width of 600 leaves 520 for the text after 80 of padding; from 840 up the text gets
        // its full 760.
        var room = MathF.Min(WidestText, width - Padding.X);
        if (room != hintMessageText.MaxWidth)
        {
            hintMessageText.MaxWidth = room;
            hintMessageText.SetText(Message);
        }
    }

    public Vector2 GetSizeDelta() => hintMessageText.Node.SizeDelta + Padding;

    public void UpdateLayout()
    {
        var size = Node.SizeDelta = GetSizeDelta();
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(ArrowPosition));
        // The clamp squares off the unit circle so that the tip follows the edge: at 90 degrees a
        // bubble 100 high gets 1 cut to 0.5, which is 50 above the centre.
        var onEdge = Vector2.Clamp(new Vector2(cos, sin), new Vector2(-0.5f), new Vector2(0.5f)) * size;
        tip.Position = new Vector2(PulledIn(onEdge.X), PulledIn(onEdge.Y));

        // Moves an edge offset 9 units inward, 36 times 0.25, so 50 becomes 41 and -50 becomes
        // -41.
        static float PulledIn(float offset) => offset + TipSize * ArrowDepthBias * (offset > 0 ? -1 : 1);
    }

    protected override void OnLateFrame() => UpdateLayout();
}

namespace Vorlique.Game.Ui;

public static partial class Kit
{
    private const float DialogWidth = 936;

    /// <summary>A popup: a centred card, as high as its children, that pops in and has the "Close" animation.</summary>
    public static Node Dialog(Component popup, params IEnumerable<Node?> children) =>
        Overlay(popup, Panel(Column(32, children).Padded(new Insets(56, 64, 56, 56))).Sized(DialogWidth).FitHeight());

    /// <summary>A popup that covers the screen but for a margin, under a title with a close button. Make one child flexible.</summary>
    public static Node Sheet(Component popup, string title, Action onClose, Insets margin, params IEnumerable<Node?> children)
    {
        var header = Row(Space(Theme.TapSize), Title(title).Named("Title").OneLine().Flexible(), CloseButton(onClose));
        return Overlay(popup, Panel(Column([header, .. children]).Padded(32)).Fill(margin));
    }

    /// <summary>A popup of any shape, straight on the dimmed backdrop, with the same way of coming and going as a dialog.</summary>
    public static Node Overlay(Component popup, Node content)
    {
        var root = Layers(content).Fill();
        var close = new Clip("Close", 0.15f)
            .Mark(0, () => root.IgnoresPointer = true)
            .Track(opacity => root.Opacity = opacity, (0, 1), (0.15f, 0))
            .Track(scale => content.Scale = new Vector2(scale), (0, 1), (0.15f, 0.92f));
        content.Add(new PopIn());
        return root.With(new Animator(close)).With(popup);
    }

    /// <summary>The close button for a dialog's upper right corner; pass it as the last child.</summary>
    public static Node CornerClose(Action onClose) => CloseButton(onClose).At(Anchor.TopRight, 24, 24);

    private static Node Panel(Node column) => column
        .Named("Panel")
        .Filled(Theme.Paper, 56)
        .Shadowed(Theme.DeepShadow)
        .Solid();
}

namespace Vorlique.Game.Ui;

public static partial class Kit
{
    /// <summary>Children from top to bottom, each as wide as the column unless it has a width of its own.</summary>
    public static Node Column(params IEnumerable<Node?> children) => Column(Theme.Gap, children);

    public static Node Column(float spacing, params IEnumerable<Node?> children) =>
        new Node("Column").With(new Column { Spacing = spacing }).Holding(children);

    /// <summary>Children side by side, centred both ways.</summary>
    public static Node Row(params IEnumerable<Node?> children) => Row(Theme.Gap, children);

    public static Node Row(float spacing, params IEnumerable<Node?> children) =>
        new Node("Row").With(new Row { Spacing = spacing }).Holding(children);

    /// <summary>A row whose children share its width equally, such as a dialog's buttons.</summary>
    public static Node EvenRow(params IEnumerable<Node?> children) => Row(children.Select(child => child?.Flexible()));

    public static Node Grid(int columns, float cellHeight, params IEnumerable<Node?> children) =>
        new Node("Grid").With(new Grid { Columns = columns, CellHeight = cellHeight, Spacing = Theme.Gap }).Holding(children);

    /// <summary>Children that wrap into lines, such as chips.</summary>
    public static Node Flow(params IEnumerable<Node?> children) => new Node("Flow").With(new Flow { Spacing = 16 }).Holding(children);

    /// <summary>Children that are placed by their own anchors, later ones on top. It has no size of its own.</summary>
    public static Node Layers(params IEnumerable<Node?> children) => new Node("Layers").Holding(children);

    /// <summary>Takes the room left over in a row or column.</summary>
    public static Node Spacer() => new Node("Spacer").Flexible();

    public static Node Space(float size) => new Node("Space").Square(size);

    public static Node Divider() => new Node("Divider").With(new Box(Theme.Line)).Sized(height: 4);

    /// <summary>A padded column on a white card.</summary>
    public static Node Card(params IEnumerable<Node?> children) =>
        Column(children).Named("Card").Padded(32).Filled(Theme.White, Theme.CardRadius).Shadowed();

    /// <summary>A view that scrolls a layout up and down. Give it a height, make it flexible, or let it fill its parent.</summary>
    public static Node ScrollDown(Node content) => Scroll(Axis.Vertical, content.AlongTop());

    /// <summary>A view that scrolls a layout sideways.</summary>
    public static Node ScrollAcross(Node content, bool hasBar = true)
    {
        content.At(Anchor.Left);
        (content.AnchorMin, content.AnchorMax, content.FitsWidth) = (Anchor.BottomLeft, Anchor.TopLeft, true);
        return Scroll(Axis.Horizontal, content, hasBar);
    }

    /// <summary>The bar of a scroll view, to be its last child. It lies over the content's edge, so pad that by a gap.</summary>
    public static Node ScrollBar(ScrollView view)
    {
        const float Edge = 4, Ends = 16;
        var bar = new Node("ScrollBar").With(new ScrollBar(view) { Color = Theme.Lilac });
        if (view.Axis == Axis.Horizontal)
        {
            return bar.AlongBottom(Theme.Gap, Edge, Ends);
        }

        bar.At(Anchor.Right, -Edge);
        (bar.AnchorMin, bar.AnchorMax) = (Anchor.BottomRight, Anchor.TopRight);
        return bar.Sized(Theme.Gap, -2 * Ends);
    }

    /// <summary>A card with an icon, a title over an optional second line, and a control at its end.</summary>
    public static Node ListRow(Node? icon, Node title, Node? detail = null, Node? control = null) =>
        Row(icon, Column(0, title.AlignedLeft(), detail?.AlignedLeft()).Flexible(), control)
            .Named("ListRow")
            .Padded(Insets.Symmetric(32, 16))
            .Filled(Theme.White, Theme.CardRadius)
            .Shadowed()
            .Set(node => node.MinSize = new Vector2(0, 136));

    /// <summary>A line icon on a pale disc, for the head of a dialog or a row.</summary>
    public static Node Emblem(Picture icon, float size = 160, Color? ink = null, Color? fill = null) =>
        Layers(Icon(icon, size * 0.56f, ink ?? Theme.Rose)).Named("Emblem").Square(size).Filled(fill ?? Theme.Blush, Box.Round);

    /// <summary>Cream paper warming to blush, behind a screen without a picture of its own.</summary>
    public static Node Backdrop() => new Node("Backdrop").With(new Box(Theme.Paper) { BottomColor = Theme.Blush }).Fill();

    private static Node Scroll(Axis axis, Node content, bool hasBar = true) =>
        new Node("Scroll").Clipped().With(new ScrollView(axis, content), out var view).Holding(content, hasBar ? ScrollBar(view) : null);
}

namespace Vorlique.Game.Ui;

/// <summary>Chainable changes to the nodes that the <see cref="Kit"/> gives.</summary>
public static class Styling
{
    /// <summary>Hands a field the first component of its type on or below the node: a button's label, a bar's slider.</summary>
    public static Node Bind<T>(this Node node, out T field)
        where T : Component
    {
        field = node.Part<T>();
        return node;
    }

    public static Node Padded(this Node layout, Insets padding) => layout.Change<Layout>(it => it.Padding = padding);

    public static Node Spaced(this Node layout, float spacing) => layout.Change<Layout>(it => it.Spacing = spacing);

    /// <summary>Where the children of a row or column go across it.</summary>
    public static Node Aligned(this Node layout, Align align) => layout.Change<Layout>(it =>
    {
        (it as Row)?.Align = align;
        (it as Column)?.Align = align;
    });

    /// <summary>Where the children of a layout go along it.</summary>
    public static Node Justified(this Node layout, Align align) => layout.Change<Layout>(it => it.Justify = align);

    /// <summary>Gives the node a background.</summary>
    public static Node Filled(this Node node, Color color, float radius = 0)
    {
        var box = node.Get<Box>() ?? node.Add(new Box(color));
        (box.Color, box.Radius) = (color, radius);
        return node;
    }

    /// <summary>Blends the background into another colour at its lower edge.</summary>
    public static Node Graded(this Node filled, Color bottom) => filled.Change<Box>(box => box.BottomColor = bottom);

    public static Node Bordered(this Node filled, Color color, float width = 4) =>
        filled.Change<Box>(box => (box.BorderColor, box.BorderWidth) = (color, width));

    public static Node Shadowed(this Node filled, Shadow? shadow = null) =>
        filled.Change<Box>(box => box.Shadow = shadow ?? Theme.SoftShadow);

    /// <summary>Keeps the pointer from what lies behind a filled node or a picture.</summary>
    public static Node Solid(this Node drawn) => drawn.Change<Graphic>(graphic => graphic.BlocksPointer = true);

    public static Node Tinted(this Node drawn, Color color) => drawn.Change<Graphic>(graphic => graphic.Color = color);

    public static Node AlignedLeft(this Node text) => text.AlignedTo(Anchor.Left);

    public static Node AlignedTo(this Node text, Vector2 anchor) => text.Change<Label>(label => label.Alignment = anchor);

    /// <summary>Keeps a text on one line: it shrinks to fit, and past the smallest size it ends in an ellipsis.</summary>
    public static Node OneLine(this Node text) => text.AtMostLines(1);

    public static Node AtMostLines(this Node text, int lines) =>
        text.Change<Label>(label => (label.MaxLines, label.MinSize) = (lines, Theme.SmallestText));

    /// <summary>Shows a text exactly as it is, for what players wrote.</summary>
    public static Node Literal(this Node text) => text.Change<Label>(label => label.Rich = false);

    /// <summary>Edges a text so that it can be read on a picture.</summary>
    public static Node Outlined(this Node text, Color color, float width = 6) =>
        text.Change<Label>(label => (label.OutlineColor, label.OutlineWidth) = (color, width));

    public static Node Restyled(this Node text, TextStyle style) => text.Change<Label>(label => label.Style = style);

    /// <summary>Makes a pill button as small as a finger allows.</summary>
    public static Node Compact(this Node button) =>
        button.Padded(Insets.Symmetric(28, 0)).Spaced(8).Restyled(Theme.Strong).Set(node => node.Height = Theme.TapSize);

    private static Node Change<T>(this Node node, Action<T> change)
        where T : Component
    {
        change(node.Part<T>());
        return node;
    }

    private static T Part<T>(this Node node)
        where T : Component =>
        node.Find<T>(includeInactive: true) ?? throw new InvalidOperationException($"\"{node}\" has no {typeof(T).Name}.");
}

namespace Vorlique.Engine;

/// <summary>Chainable calls for writing a tree as one expression. Each returns the node that it was called on.</summary>
public static class NodeBuilding
{
    public static Node Named(this Node node, string name) => node.Set(n => n.Name = name);

    /// <summary>Adds children; nulls are skipped, so an optional child can be written in place.</summary>
    public static Node Holding(this Node node, params IEnumerable<Node?> children)
    {
        foreach (var child in children)
        {
            child?.SetParent(node);
        }

        return node;
    }

    public static Node With(this Node node, Component component) => node.Set(n => n.Add(component));

    public static Node With<T>(this Node node, T component, out T added)
        where T : Component
    {
        added = node.Add(component);
        return node;
    }

    /// <summary>Hands the node out to a field.</summary>
    public static Node As(this Node node, out Node field) => field = node;

    public static Node Set(this Node node, Action<Node> change)
    {
        change(node);
        return node;
    }

    public static Node Hidden(this Node node) => node.Set(n => n.Active = false);

    /// <summary>Sets the size; in a layout, a side left at 0 follows the content or the room.</summary>
    public static Node Sized(this Node node, float width = 0, float height = 0) => node.Set(n => n.SizeDelta = new Vector2(width, height));

    public static Node Square(this Node node, float side) => node.Sized(side, side);

    /// <summary>Takes a share of the room left over in its row or column.</summary>
    public static Node Flexible(this Node node, float share = 1) => node.Set(n => n.Flex = share);

    public static Node Clipped(this Node node, float radius = 0) => node.Set(n => (n.ClipsChildren, n.ClipRadius) = (true, radius));

    /// <summary>Takes the size of its content on both sides.</summary>
    public static Node FitContent(this Node node) => node.Set(n => n.FitsWidth = n.FitsHeight = true);

    /// <summary>Takes the height of its content at the width it has.</summary>
    public static Node FitHeight(this Node node) => node.Set(n => n.FitsHeight = true);

    /// <summary>Pins the node's own anchor point to the same point of its parent, outside any layout of the parent.</summary>
    public static Node At(this Node node, Vector2 anchor, float x = 0, float y = 0) => node.Pin(anchor, anchor, anchor, new Vector2(x, y));

    /// <summary>Pins the node's centre to a point of its parent, outside any layout of the parent.</summary>
    public static Node CenteredOn(this Node node, Vector2 anchor, float x = 0, float y = 0) =>
        node.Pin(anchor, anchor, Anchor.Center, new Vector2(x, y));

    /// <summary>Covers the parent, less margins, outside any layout of the parent.</summary>
    public static Node Fill(this Node node, Insets margin = default)
    {
        node.Pin(Vector2.Zero, Vector2.One, Anchor.Center, Vector2.Zero);
        node.OffsetMin = new Vector2(margin.Left, margin.Bottom);
        node.OffsetMax = -new Vector2(margin.Right, margin.Top);
        return node;
    }

    /// <summary>A strip across the top of the parent; a height of 0 follows the content.</summary>
    public static Node AlongTop(this Node node, float height = 0, float offset = 0, float sideMargin = 0) =>
        node.Pin(Anchor.TopLeft, Anchor.TopRight, Anchor.Top, new Vector2(0, -offset)).Strip(height, sideMargin);

    /// <summary>A strip across the bottom of the parent; a height of 0 follows the content.</summary>
    public static Node AlongBottom(this Node node, float height = 0, float offset = 0, float sideMargin = 0) =>
        node.Pin(Anchor.BottomLeft, Anchor.BottomRight, Anchor.Bottom, new Vector2(0, offset)).Strip(height, sideMargin);

    private static Node Strip(this Node node, float height, float sideMargin)
    {
        node.FitsHeight = height == 0;
        return node.Sized(-2 * sideMargin, height);
    }

    private static Node Pin(this Node node, Vector2 min, Vector2 max, Vector2 pivot, Vector2 position)
    {
        node.IgnoresLayout = true;
        node.AnchorMin = min;
        node.AnchorMax = max;
        node.Pivot = pivot;
        node.Position = position;
        return node;
    }
}

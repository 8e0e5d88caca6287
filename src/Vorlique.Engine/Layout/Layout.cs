namespace Vorlique.Engine;

/// <summary>A component whose content has a size of its own, such as a text or a layout.</summary>
public interface IMeasurable
{
    float MeasureWidth();

    float MeasureHeight(float width);
}

/// <summary>Where a child goes when there is more room than it needs.</summary>
public enum Align
{
    /// <summary>Left, or top.</summary>
    Start,
    Center,

    /// <summary>Right, or bottom.</summary>
    End,

    /// <summary>Takes all the room, unless it has a size of its own; then it is centred.</summary>
    Stretch,
}

/// <summary>Sets the size and position of its node's active children.</summary>
public abstract class Layout : Component, IMeasurable
{
    private readonly List<Node> items = [];

    public Insets Padding
    {
        get;
        set => Change(ref field, value);
    }

    public float Spacing
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Where the children go along a line or stack that they do not fill.</summary>
    public Align Justify
    {
        get;
        set => Change(ref field, value);
    }

    public float MeasureWidth() => Padding.Horizontal + InnerWidth(Items());

    public float MeasureHeight(float width) => Padding.Vertical + InnerHeight(Items(), width - Padding.Horizontal);

    internal void Arrange() => Arrange([.. Items()], Node.Size - new Vector2(Padding.Horizontal, Padding.Vertical));

    protected static float Offset(Align align, float spare) => align switch
    {
        Align.Start => 0,
        Align.End => spare,
        _ => spare / 2,
    };

    protected abstract float InnerWidth(List<Node> items);

    protected abstract float InnerHeight(List<Node> items, float width);

    protected abstract void Arrange(List<Node> items, Vector2 room);

    /// <summary>Places a child, measuring from the upper left corner inside the padding, rightward and downward.</summary>
    protected void Place(Node item, float x, float y, float width, float height) =>
        item.PlaceInSlot(new Vector2(Padding.Left + x, Padding.Top + y), new Vector2(width, height));

    protected float Gaps(int count) => Spacing * Math.Max(0, count - 1);

    protected void Change<T>(ref T setting, T value)
    {
        setting = value;
        if (IsAttached)
        {
            Node.InvalidateLayout();
        }
    }

    private List<Node> Items()
    {
        items.Clear();
        items.AddRange(Node.Children.Where(static child => child.Active && !child.IgnoresLayout));
        return items;
    }
}

namespace Vorlique.Engine;

// How a node takes part in layout: widths are settled first, then heights for those widths.
public sealed partial class Node
{
    private const int MaxLayoutPasses = 4;

    private Vector2 askedSize;
    private bool needsLayout;
    private bool childNeedsLayout;

    /// <summary>The node's share of the room left over in a row or column; 0 takes none.</summary>
    public float Flex { get; set => ChangeLayout(ref field, value); }

    /// <summary>Keeps the node where its anchors put it although its parent has a layout.</summary>
    public bool IgnoresLayout { get; set => ChangeLayout(ref field, value); }

    /// <summary>Outside a layout, takes the width of its content.</summary>
    public bool FitsWidth { get; set => ChangeLayout(ref field, value); }

    /// <summary>Outside a layout, takes the height of its content.</summary>
    public bool FitsHeight { get; set => ChangeLayout(ref field, value); }

    /// <summary>The least size that measuring the content gives.</summary>
    public Vector2 MinSize { get; set => ChangeLayout(ref field, value); }

    internal Layout? Layout { get; private set; }
    internal bool HasFixedWidth => askedSize.X > 0;
    internal bool HasFixedHeight => askedSize.Y > 0;

    private bool IsLaidOutByParent => Parent?.Layout is not null && !IgnoresLayout;

    /// <summary>The width that was set, else the one that the content needs.</summary>
    public float PreferredWidth() => HasFixedWidth ? askedSize.X : ContentWidth();

    /// <summary>The height that was set, else the one that the content needs at a width.</summary>
    public float PreferredHeight(float width) => HasFixedHeight ? askedSize.Y : ContentHeight(width);

    /// <summary>Asks for a new layout at the end of the frame.</summary>
    public void InvalidateLayout()
    {
        MarkForLayout();
        if (IsLaidOutByParent)
        {
            Parent!.InvalidateLayout();
        }
    }

    /// <summary>Brings the layout that this node is in, and all below it, up to date within the call.</summary>
    public void LayoutNow()
    {
        if (IsLaidOutByParent)
        {
            Parent!.LayoutNow();
        }

        for (var pass = 0; pass < MaxLayoutPasses && (needsLayout || childNeedsLayout); pass++)
        {
            RunLayout();
        }
    }

    /// <summary>Puts the node into a slot measured from its parent's upper left corner, downward.</summary>
    internal void PlaceInSlot(Vector2 corner, Vector2 size)
    {
        anchorMin = anchorMax = Anchor.TopLeft;
        Position = new Vector2(corner.X + size.X * Pivot.X, -corner.Y - size.Y * (1 - Pivot.Y));
        SetMeasuredSize(size);
    }

    private float ContentWidth() => MathF.Max(MinSize.X, Get<IMeasurable>()?.MeasureWidth() ?? 0);

    private float ContentHeight(float width) => MathF.Max(MinSize.Y, Get<IMeasurable>()?.MeasureHeight(width) ?? 0);

    private void ChangeLayout<T>(ref T setting, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(setting, value))
        {
            // Twice, since the change may take the node out of its parent's layout or bring it in.
            InvalidateLayout();
            setting = value;
            InvalidateLayout();
        }
    }

    private void MarkForLayout()
    {
        needsLayout = true;
        for (var above = Parent; above is not null; above = above.Parent)
        {
            above.childNeedsLayout = true;
        }
    }

    private void RunLayout()
    {
        if (needsLayout)
        {
            if (!IsLaidOutByParent && (FitsWidth || FitsHeight))
            {
                var width = FitsWidth ? ContentWidth() : Size.X;
                SetMeasuredSize(new Vector2(width, FitsHeight ? ContentHeight(width) : Size.Y));
            }

            needsLayout = false;
            Layout?.Arrange();
        }

        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is { active: true } child && (child.needsLayout || child.childNeedsLayout))
            {
                child.RunLayout();
            }
        }

        childNeedsLayout = children.Exists(static child => child.active && (child.needsLayout || child.childNeedsLayout));
    }
}

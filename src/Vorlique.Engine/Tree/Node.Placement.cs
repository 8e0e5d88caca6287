namespace Vorlique.Engine;

// Where a node is. Units are those of the 1080 × 1920 layout, and y grows upward.
public sealed partial class Node
{
    private Vector2 anchorMin = Anchor.Center;
    private Vector2 anchorMax = Anchor.Center;
    private Vector2 sizeDelta;

    /// <summary>The lower left anchor, as a fraction of the parent's rectangle.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set
        {
            anchorMin = value;
            UpdateSize();
        }
    }

    /// <summary>The upper right anchor, as a fraction of the parent's rectangle.</summary>
    public Vector2 AnchorMax
    {
        get => anchorMax;
        set
        {
            anchorMax = value;
            UpdateSize();
        }
    }

    /// <summary>The point that the node is placed by, turns about and scales from, as a fraction of its own rectangle.</summary>
    public Vector2 Pivot { get; set; } = Anchor.Center;

    /// <summary>The anchored position: from the anchors to the pivot. A parent's layout sets it.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Added to the position when drawing, so that a node can shake or slide without disturbing its layout.</summary>
    public Vector2 Shift { get; set; }

    public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>Degrees, anticlockwise.</summary>
    public float Rotation { get; set; }

    public float X
    {
        get => Position.X;
        set => Position = Position with { X = value };
    }

    public float Y
    {
        get => Position.Y;
        set => Position = Position with { Y = value };
    }

    /// <summary>The size beyond the span of the anchors. In a layout it is the size asked for, where 0 follows the content.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => AskForSize(value, value);
    }

    /// <summary>The measured size.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The measured width; setting it keeps the anchors.</summary>
    public float Width
    {
        get => Size.X;
        set => AskForSize(askedSize with { X = value }, sizeDelta with { X = value - AnchorSpan.X });
    }

    /// <summary>The measured height; setting it keeps the anchors.</summary>
    public float Height
    {
        get => Size.Y;
        set => AskForSize(askedSize with { Y = value }, sizeDelta with { Y = value - AnchorSpan.Y });
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => Position - sizeDelta * Pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => Position + sizeDelta * (Vector2.One - Pivot);
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>The node's rectangle in its own space, whose origin is the pivot.</summary>
    public Rect Rect => new(-Size.X * Pivot.X, -Size.Y * Pivot.Y, Size.X, Size.Y);

    /// <summary>From the parent's pivot to this node's.</summary>
    public Vector2 LocalPosition
    {
        get => AnchorPoint + Position;
        set => Position = value - AnchorPoint;
    }

    /// <summary>The pivot on the stage, whose origin is the screen's lower left corner.</summary>
    public Vector2 WorldPosition
    {
        get => ToWorld.Translation;
        set => LocalPosition = (Parent?.WorldToLocal(value) ?? value) - Shift;
    }

    /// <summary>The upright bounds of the rectangle on the stage.</summary>
    public Rect WorldRect => Rect.Transform(ToWorld);

    /// <summary>What the screen and the clipping ancestors leave of <see cref="WorldRect"/>.</summary>
    public Rect VisibleRect
    {
        get
        {
            var visible = WorldRect;
            for (var above = Parent; above is not null; above = above.Parent)
            {
                visible = above.ClipsChildren || above.isStage ? visible.Intersect(above.WorldRect) : visible;
            }

            return visible;
        }
    }

    public Matrix3x2 ToWorld => Parent is null ? ToParent : ToParent * Parent.ToWorld;

    internal Matrix3x2 ToParent
    {
        get
        {
            var matrix = Matrix3x2.CreateScale(Scale);
            if (Rotation != 0)
            {
                matrix *= Matrix3x2.CreateRotation(float.DegreesToRadians(Rotation));
            }

            matrix.Translation = LocalPosition + Shift;
            return matrix;
        }
    }

    private Vector2 AnchorSpan => Parent is null ? Vector2.Zero : Parent.Size * (anchorMax - anchorMin);

    private Vector2 AnchorPoint =>
        Parent is null ? Vector2.Zero : Parent.Size * (anchorMin + (anchorMax - anchorMin) * Pivot - Parent.Pivot);

    public Vector2 LocalToWorld(Vector2 point) => Vector2.Transform(point, ToWorld);

    /// <summary>A stage point in this node's space; the origin while the node is scaled to nothing.</summary>
    public Vector2 WorldToLocal(Vector2 point) => Matrix3x2.Invert(ToWorld, out var inverse) ? Vector2.Transform(point, inverse) : default;

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        Position = min + (max - min) * Pivot;
        SizeDelta = max - min;
    }

    private void AskForSize(Vector2 asked, Vector2 delta)
    {
        if (asked != askedSize || delta != sizeDelta)
        {
            askedSize = asked;
            sizeDelta = delta;
            UpdateSize();
            InvalidateLayout();
        }
    }

    private void RestorePlacement(Matrix3x2 world, Vector2 size)
    {
        if (Matrix3x2.Invert(Parent!.ToWorld, out var toParent))
        {
            var local = world * toParent;
            SetMeasuredSize(size);
            var scaleX = new Vector2(local.M11, local.M12).Length();
            Scale = new Vector2(scaleX, scaleX == 0 ? 0 : local.GetDeterminant() / scaleX);
            Rotation = float.RadiansToDegrees(MathF.Atan2(local.M12, local.M11));
            LocalPosition = local.Translation - Shift;
        }
    }

    private void SetMeasuredSize(Vector2 size)
    {
        sizeDelta = size - AnchorSpan;
        UpdateSize();
    }

    private void UpdateSize()
    {
        var size = AnchorSpan + sizeDelta;
        if (size == Size)
        {
            return;
        }

        Size = size;
        MarkForLayout();
        for (var i = 0; i < children.Count; i++)
        {
            children[i].UpdateSize();
        }

        for (var i = 0; i < components.Count; i++)
        {
            if (components[i].IsRunning)
            {
                components[i].Call(Component.Callback.Resize);
            }
        }
    }
}

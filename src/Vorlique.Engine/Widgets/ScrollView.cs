namespace Vorlique.Engine;

public enum Axis
{
    Horizontal,
    Vertical,
}

/// <summary>
/// Moves a child that is larger than its node along one axis, by dragging or the wheel, with inertia and soft ends.
/// It moves the content's position, whatever its anchors, and leaves it alone while it lies within the ends.
/// </summary>
public sealed class ScrollView(Axis axis, Node content) : Component, IDragHandler, IWheelHandler, IMeasurable
{
    private const float Friction = 3;
    private const float Springiness = 14;
    private const float UnitsPerNotch = 200;
    private const float RestingSpeed = 8;
    private const float FastestClickableSpeed = 300;

    private bool dragging;
    private float wheelDistance;
    private float reportedOffset;
    private Vector2 measuredContent;

    /// <summary>Raised, at most once a frame, when the content has moved.</summary>
    public event Action? Scrolled;

    public Axis Axis => axis;

    /// <summary>A child of this node. Another can take its place.</summary>
    public Node Content { get; set; } = content;

    /// <summary>Units a second towards the end of the content.</summary>
    public float Velocity { get; set; }

    /// <summary>The player is scrolling, or about to, so nothing else should.</summary>
    public bool IsInHand => Pointer.IsDown || wheelDistance != 0;

    /// <summary>How much longer the content is than the view; 0 when it all fits.</summary>
    public float Range => MathF.Max(0, Along(Content.Size - Node.Size));

    /// <summary>How far the view is from the content's left or upper end.</summary>
    public float Offset
    {
        get => axis == Axis.Horizontal
            ? Node.Rect.Left - Content.LocalPosition.X - Content.Rect.Left
            : Content.LocalPosition.Y + Content.Rect.Top - Node.Rect.Top;
        set => Content.Position += Forward * (value - Offset);
    }

    /// <summary>From 0 to 1: left to right, or, as y grows, bottom to top. Setting it stops the motion.</summary>
    public float NormalizedPosition
    {
        get => Flip(Range > 0 ? Offset / Range : 0);
        set
        {
            Content.LayoutNow();
            StopMotion();
            Offset = Flip(value) * Range;
        }
    }

    private Vector2 Forward => axis == Axis.Horizontal ? -Vector2.UnitX : Vector2.UnitY;

    private float Overshoot => Offset - Math.Clamp(Offset, 0, Range);

    public void StopMotion() => (Velocity, wheelDistance) = (0, 0);

    /// <summary>Scrolls just far enough to show a node of the content whole.</summary>
    public void Reveal(Node node, float margin = 0)
    {
        Content.LayoutNow();
        StopMotion();
        var bounds = Rect.Between(Node.WorldToLocal(node.WorldRect.Min), Node.WorldToLocal(node.WorldRect.Max)).Inflate(margin);
        var (before, beyond) = axis == Axis.Horizontal
            ? (Node.Rect.Left - bounds.Left, bounds.Right - Node.Rect.Right)
            : (bounds.Top - Node.Rect.Top, Node.Rect.Bottom - bounds.Bottom);
        Offset = Math.Clamp(Offset + (before > 0 ? -before : MathF.Max(0, beyond)), 0, Range);
    }

    float IMeasurable.MeasureWidth() => Content.PreferredWidth();

    float IMeasurable.MeasureHeight(float width) => Content.PreferredHeight(axis == Axis.Horizontal ? Content.PreferredWidth() : width);

    bool IDragHandler.AcceptsDrag(Vector2 direction) => Range > 0 && 2 * MathF.Abs(Along(direction)) >= direction.Length();

    bool IDragHandler.Catch()
    {
        var wasFlying = MathF.Abs(Velocity) > FastestClickableSpeed;
        Velocity = 0;
        return wasFlying;
    }

    void IDragHandler.OnBeginDrag(Press press)
    {
        dragging = true;
        StopMotion();
    }

    void IDragHandler.OnDrag(Press press) => Offset += Travel(press.Delta) * (MathF.Abs(Overshoot) > 1 ? 0.35f : 1);

    void IDragHandler.OnEndDrag(Press press)
    {
        dragging = false;
        Velocity = Travel(press.Velocity);
    }

    bool IWheelHandler.OnWheel(Vector2 notches, Vector2 position)
    {
        var distance = (axis == Axis.Horizontal ? notches.X - notches.Y : -notches.Y) * UnitsPerNotch;
        Velocity = 0;
        wheelDistance = Math.Clamp(Offset + wheelDistance + distance, 0, Range) - Offset;
        return Range > 0;
    }

    protected override void OnDisable()
    {
        dragging = false;
        StopMotion();
    }

    protected override void OnLateFrame()
    {
        Content.LayoutNow();
        if (Content.Size != measuredContent)
        {
            // The view may take its own size from the content.
            measuredContent = Content.Size;
            Node.InvalidateLayout();
            Node.LayoutNow();
        }

        if (!dragging)
        {
            Glide(MathF.Min(Clock.UnscaledDelta, Clock.MaxDelta));
        }

        if (Offset != reportedOffset)
        {
            reportedOffset = Offset;
            Scrolled?.Invoke();
        }
    }

    private void Glide(float seconds)
    {
        var settled = 1 - MathF.Exp(-Springiness * seconds);
        var wheelStep = MathF.Abs(wheelDistance) < 0.5f ? wheelDistance : wheelDistance * settled;
        wheelDistance -= wheelStep;
        Velocity *= MathF.Exp(-(Overshoot == 0 ? Friction : 2 * Springiness) * seconds);
        Velocity = MathF.Abs(Velocity) < RestingSpeed ? 0 : Velocity;
        var pullBack = Range == 0 || MathF.Abs(Overshoot) < 0.5f ? Overshoot : Overshoot * settled;
        Offset += Velocity * seconds + wheelStep - pullBack;
    }

    private float Along(Vector2 vector) => axis == Axis.Horizontal ? vector.X : vector.Y;

    private float Travel(Vector2 onStage) => Vector2.Dot(Node.WorldToLocal(onStage) - Node.WorldToLocal(Vector2.Zero), Forward);

    private float Flip(float fraction) => axis == Axis.Horizontal ? fraction : 1 - fraction;
}

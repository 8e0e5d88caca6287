namespace Vorlique.Engine;

/// <summary>
/// Shows how far a view is scrolled, along the right or lower edge of its own node, all of which takes the pointer.
/// The thumb can be dragged, and a press beside it fetches it. While the content fits, the bar is not there.
/// </summary>
public sealed class ScrollBar(ScrollView view) : Graphic, IPressHandler, IDragHandler, IHoverHandler
{
    private const float Thickness = 10;
    private const float HeldThickness = 16;
    private const float ShortestThumb = 96;
    private const float LeastRange = 2;

    private bool hovered;

    /// <summary>Where along the thumb the pointer holds it.</summary>
    private float? grip;

    private bool IsAcross => view.Axis == Axis.Horizontal;

    private float Length => IsAcross ? Node.Width : Node.Height;

    private float ThumbLength
    {
        get
        {
            var shown = IsAcross ? view.Node.Width : view.Node.Height;
            return MathF.Min(MathF.Max(ShortestThumb, Length * shown / (shown + view.Range)), Length - 1);
        }
    }

    private float ThumbStart => (Length - ThumbLength) * Maths.Clamp01(view.Offset / view.Range);

    private bool IsNeeded => view.Range >= LeastRange;

    public override void Draw(Painter painter)
    {
        if (IsNeeded)
        {
            var thickness = hovered || grip is not null ? HeldThickness : Thickness;
            painter.FillRect(Stretch(0, Length, thickness), Color.WithAlpha(0.15f * Alpha), thickness / 2);
            painter.FillRect(Stretch(ThumbStart, ThumbLength, thickness), Color.WithAlpha(0.75f * Alpha), thickness / 2);
        }
    }

    void IPressHandler.OnPointerDown(Press press)
    {
        var onThumb = Along(press.Position) - ThumbStart;
        grip = onThumb >= 0 && onThumb <= ThumbLength ? onThumb : ThumbLength / 2;
        Follow(press);
    }

    void IPressHandler.OnPointerUp(Press press) => grip = null;

    void IDragHandler.OnDrag(Press press) => Follow(press);

    void IHoverHandler.OnHover(bool hovered) => this.hovered = hovered;

    protected override void OnLateFrame() => (Node.Opacity, Node.IgnoresPointer) = IsNeeded ? (1, false) : (0, true);

    protected override void OnDisable() => (hovered, grip) = (false, null);

    private void Follow(Press press)
    {
        if (grip is { } held && view.IsRunning && IsNeeded)
        {
            view.StopMotion();
            view.Offset = view.Range * Maths.Clamp01((Along(press.Position) - held) / (Length - ThumbLength));
        }
    }

    /// <summary>How far a point of the stage is from the bar's left or upper end.</summary>
    private float Along(Vector2 point) =>
        IsAcross ? Node.WorldToLocal(point).X - Node.Rect.Left : Node.Rect.Top - Node.WorldToLocal(point).Y;

    private Rect Stretch(float start, float length, float thickness) => IsAcross
        ? new Rect(Node.Rect.Left + start, Node.Rect.Bottom, length, thickness)
        : new Rect(Node.Rect.Right - thickness, Node.Rect.Top - start - length, thickness, length);
}

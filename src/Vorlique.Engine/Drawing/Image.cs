namespace Vorlique.Engine;

/// <summary>How a picture meets a rectangle of another shape.</summary>
public enum Fit
{
    /// <summary>Whole and undistorted.</summary>
    Contain,

    /// <summary>Undistorted, and cropped so that it fills the rectangle.</summary>
    Cover,
    Stretch,
}

/// <summary>Shows a picture, multiplied by its colour. In a layout, a height that is not set follows the picture's aspect.</summary>
public sealed class Image(Picture? picture = null, Fit fit = Fit.Contain) : Graphic, IMeasurable
{
    private Color? drawnTint;
    private (Picture? Picture, long Frame) drawn;

    public Picture? Picture
    {
        get;
        set
        {
            if (field != value && IsAttached && !(Node.HasFixedWidth && Node.HasFixedHeight))
            {
                Node.InvalidateLayout();
            }

            field = value;
        }
    } = picture;

    /// <summary>The point of the picture that stays in view when it is cropped, or that it keeps to when there is room to spare.</summary>
    public Vector2 Focus { get; set; } = Anchor.Center;

    public float Radius { get; set; }

    /// <summary>The share of the picture that is shown, from the left.</summary>
    public float FillAmount { get; set; } = 1;

    /// <summary>For lists that scroll: the picture is prepared before it comes into view, and not even a new scene waits for it.</summary>
    public bool MayLag { get; set; }

    public float MeasureWidth() =>
        Picture is null ? 0 : Node.HasFixedHeight ? Node.PreferredHeight(0) * Picture.Size.X / Picture.Size.Y : Picture.Size.X;

    public float MeasureHeight(float width) => Picture is null ? 0 : width * Picture.Size.Y / Picture.Size.X;

    public override void Draw(Painter painter)
    {
        if (Picture is null || FillAmount <= 0)
        {
            return;
        }

        // A picture that replaces another leaves no gap while it is prepared.
        if (TryDraw(painter, Picture))
        {
            drawn = (Picture, Clock.FrameCount);
        }
        else if (!MayLag && drawn.Picture is { } before && Clock.FrameCount - drawn.Frame <= 1 && TryDraw(painter, before))
        {
            drawn.Frame = Clock.FrameCount;
        }
    }

    private bool TryDraw(Painter painter, Picture shown)
    {
        var area = Node.Rect;
        var part = new Rect(0, 0, 1, 1);
        var ratio = area.Size / shown.Size;
        if (fit == Fit.Contain)
        {
            area = Inside(area, shown.Size * MathF.Min(ratio.X, ratio.Y));
        }
        else if (fit == Fit.Cover)
        {
            part = Inside(part, ratio / MathF.Max(ratio.X, ratio.Y));
        }

        if (MayLag && !painter.IsReady(shown, area, part, Radius))
        {
            return false;
        }

        if (FillAmount >= 1)
        {
            return TryDraw(painter, shown, area, part);
        }

        using var scope = painter.Clip(area with { Width = area.Width * FillAmount });
        return TryDraw(painter, shown, area, part);
    }

    // Tinting while drawing is several times slower than drawing alone, but a tint on its way to another is not worth a raster.
    private bool TryDraw(Painter painter, Picture shown, Rect area, Rect part)
    {
        var tint = Color.WithAlpha(1);
        var lasts = tint != Color.White && tint == (drawnTint ?? tint) && !MayLag;
        drawnTint = tint;
        return lasts ? painter.DrawDyed(shown, area, Color, part, Radius) : painter.DrawPicture(shown, area, Color, part, Radius);
    }

    private Rect Inside(Rect outer, Vector2 size)
    {
        var corner = outer.Min + (outer.Size - size) * Focus;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }
}

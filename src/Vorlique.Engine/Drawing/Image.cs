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

    /// <summary>Lets an item's icon appear a moment late, rather than hold the frame up: for lists that scroll.</summary>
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

        var area = Node.Rect;
        var part = new Rect(0, 0, 1, 1);
        var ratio = area.Size / Picture.Size;
        if (fit == Fit.Contain)
        {
            area = Inside(area, Picture.Size * MathF.Min(ratio.X, ratio.Y));
        }
        else if (fit == Fit.Cover)
        {
            part = Inside(part, ratio / MathF.Max(ratio.X, ratio.Y));
        }

        if (MayLag && !painter.IsReady(Picture, area, part, Radius))
        {
            return;
        }

        if (FillAmount >= 1)
        {
            Draw(painter, area, part);
            return;
        }

        using var scope = painter.Clip(area with { Width = area.Width * FillAmount });
        Draw(painter, area, part);
    }

    // Tinting while drawing is several times slower than drawing alone, but a tint on its way to another is not worth a raster.
    private void Draw(Painter painter, Rect area, Rect part)
    {
        var tint = Color.WithAlpha(1);
        if (tint != Color.White && tint == (drawnTint ?? tint) && !MayLag)
        {
            painter.DrawDyed(Picture!, area, Color, part, Radius);
        }
        else
        {
            painter.DrawPicture(Picture!, area, Color, part, Radius);
        }

        drawnTint = tint;
    }

    private Rect Inside(Rect outer, Vector2 size)
    {
        var corner = outer.Min + (outer.Size - size) * Focus;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }
}

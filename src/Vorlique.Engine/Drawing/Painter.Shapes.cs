using SkiaSharp;

namespace Vorlique.Engine;

public sealed partial class Painter
{
    public void FillRect(Rect rect, Color color, float radius = 0)
    {
        var brush = Brush(color);
        if (radius > 0)
        {
            Canvas.DrawRoundRect(Rounded(rect, radius), brush);
            return;
        }

        brush.IsAntialias = !IsUpright;
        Canvas.DrawRect(rect.ToSkia(), brush);
        brush.IsAntialias = true;
    }

    /// <summary>Fills a rectangle except for a rounded hole.</summary>
    public void FillAround(Rect rect, Rect hole, float radius, Color color)
    {
        using var scope = ClipAround(rect, hole, radius);
        FillRect(rect, color);
    }

    /// <summary>Until the scope is disposed, draws only inside a rectangle and outside a rounded hole.</summary>
    public Scope ClipAround(Rect rect, Rect hole, float radius)
    {
        var scope = Clip(rect);
        Canvas.ClipRoundRect(Rounded(hole, radius), SKClipOperation.Difference, antialias: true);
        return scope;
    }

    /// <summary>Fills a rectangle with a blend of four corner colours.</summary>
    public void FillCorners(Rect rect, Color topLeft, Color topRight, Color bottomLeft, Color bottomRight) => Canvas.DrawVertices(
        SKVertexMode.TriangleFan,
        [new(rect.Left, rect.Bottom), new(rect.Left, rect.Top), new(rect.Right, rect.Top), new(rect.Right, rect.Bottom)],
        [bottomLeft.ToSkia(), topLeft.ToSkia(), topRight.ToSkia(), bottomRight.ToSkia()],
        Brush(Color.White));

    public void FillCircle(Vector2 center, float radius, Color color) => Canvas.DrawCircle(center.X, center.Y, radius, Brush(color));

    public void DrawLine(Vector2 from, Vector2 to, float width, Color color) =>
        Canvas.DrawLine(from.X, from.Y, to.X, to.Y, Brush(color, width));

    /// <summary>Draws part of a ring, or a slice when the width is 0. Angles are degrees, anticlockwise from the right.</summary>
    public void DrawArc(Vector2 center, float radius, float start, float sweep, float width, Color color) =>
        Canvas.DrawArc(Rect.Around(center, new Vector2(2 * radius)).ToSkia(), start, sweep, width == 0, Brush(color, width));

    /// <param name="steady">Whether the same box was drawn last time, which makes it worth a raster.</param>
    internal void DrawBox(BoxLook look, Rect rect, float alpha, bool steady)
    {
        var area = rect.Inflate(look.Reach(pixelsPerUnit));
        if (alpha <= 0 || rect.IsEmpty || !Shows(area))
        {
            return;
        }

        if (steady)
        {
            var (width, height) = RasterSize(area);
            var key = new RasterKey(look, width, height, area with { X = rect.Width, Y = rect.Height });
            DrawRaster(Rasters.Get(key, static (canvas, key) => RasteriseBox(canvas, key)), area, Color.White.WithAlpha(alpha));
        }
        else
        {
            Canvas.SetMatrix(Matrix.ToSkia());
            look.Paint(Canvas, rect, alpha * Opacity);
        }
    }

    /// <summary>Draws text whose own y grows downward from an origin in the node's space.</summary>
    internal void DrawText(SKTextBlob blob, Vector2 origin, Color color, float outline = 0)
    {
        var brush = Brush(color, outline);
        var matrix = Matrix3x2.CreateScale(1, -1) * Matrix3x2.CreateTranslation(origin) * Matrix;
        Canvas.SetMatrix(matrix.ToSkia());
        Canvas.DrawText(blob, 0, 0, brush);
    }

    // A box's key holds its own size as the corner of the part, and the size with its shadow as the part's.
    private static void RasteriseBox(SKCanvas canvas, RasterKey key)
    {
        canvas.Translate(key.Width / 2f, key.Height / 2f);
        canvas.Scale(key.Width / key.Part.Width, -key.Height / key.Part.Height);
        ((BoxLook)key.Source).Paint(canvas, Rect.Around(Vector2.Zero, key.Part.Min), 1);
    }

    private SKPaint Brush(Color color, float strokeWidth = 0)
    {
        Canvas.SetMatrix(Matrix.ToSkia());
        paint.Color = color.WithAlpha(color.A * Opacity).ToSkia();
        paint.IsStroke = strokeWidth > 0;
        paint.StrokeWidth = strokeWidth;
        return paint;
    }
}

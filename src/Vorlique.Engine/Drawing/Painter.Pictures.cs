using SkiaSharp;

namespace Vorlique.Engine;

public sealed partial class Painter
{
    private const float LongestRasterSide = 4096;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    private static readonly Rect Whole = new(0, 0, 1, 1);

    private readonly MeshRasteriser turner = new();
    private readonly SKPixmap peeked = new();
    private readonly SKPaint imagePaint = new();
    private readonly Dictionary<SKColor, SKColorFilter> tints = [];

    /// <summary>Stretches a picture over a rectangle, multiplied by a colour.</summary>
    public void DrawPicture(Picture picture, Rect area, Color tint) => DrawPicture(picture, area, tint, Whole);

    /// <summary>Stretches a part of a picture, in fractions from its lower left corner, over a rounded rectangle.</summary>
    /// <returns>False when the picture is not ready yet.</returns>
    public bool DrawPicture(Picture picture, Rect area, Color tint, Rect part, float radius = 0) =>
        tint.A <= 0 || area.IsEmpty || !Shows(area) || TryDraw(KeyOf(picture, area, part, radius), area, tint);

    /// <summary>Draws a picture in a tint that lasts, and so goes into the raster.</summary>
    internal bool DrawDyed(Picture picture, Rect area, Color tint, Rect part, float radius) =>
        tint.A <= 0 || area.IsEmpty || !Shows(area)
        || TryDraw(KeyOf(picture, area, part, radius) with { Tint = tint.WithAlpha(1).ToSkia() }, area, Color.White.WithAlpha(tint.A));

    private bool TryDraw(RasterKey key, Rect area, Color tint)
    {
        if (RasterOf(key) is not { } image)
        {
            return false;
        }

        DrawRaster(image, area, tint);
        return true;
    }

    private RasterKey KeyOf(Picture picture, Rect area, Rect part, float radius)
    {
        var (width, height) = RasterSize(area);
        return new RasterKey(picture, width, height, part, radius * width / area.Width);
    }

    private static void Rasterise(SKCanvas canvas, RasterKey key)
    {
        var picture = (Picture)key.Source;
        if (key.Radius > 0)
        {
            using var corners = new SKRoundRect(SKRect.Create(key.Width, key.Height), key.Radius);
            canvas.ClipRoundRect(corners, antialias: true);
        }

        canvas.Scale(key.Width / (key.Part.Width * picture.Size.X), key.Height / (key.Part.Height * picture.Size.Y));
        canvas.Translate(-key.Part.Left * picture.Size.X, -(1 - key.Part.Top) * picture.Size.Y);
        picture.Paint(canvas);
        if (key.Tint is { } tint)
        {
            canvas.DrawColor(tint, SKBlendMode.Modulate);
        }
    }

    // An unscaled node gets its exact pixels. A scaled one gets a power of two of them, so that a pulse or a zoom reuses its raster.
    private (int Width, int Height) RasterSize(Rect area)
    {
        var scale = pixelsPerUnit * MathF.Pow(2, MathF.Ceiling(MathF.Log2(PixelScale / pixelsPerUnit / 1.2f)));
        scale = MathF.Min(scale, LongestRasterSide / MathF.Max(area.Width, area.Height));
        return (Math.Max(1, Maths.RoundToInt(area.Width * scale)), Math.Max(1, Maths.RoundToInt(area.Height * scale)));
    }

    private void DrawRaster(SKImage image, Rect area, Color tint)
    {
        imagePaint.Color = SKColors.White.WithAlpha(Color.ToByte(tint.A * Opacity));
        imagePaint.ColorFilter = TintFilter(tint.WithAlpha(1).ToSkia());
        var pixels = area.Transform(Matrix);
        if (IsUpright && MathF.Abs(PixelScale / pixelsPerUnit - 1) < 0.001f
            && MathF.Abs(pixels.Width - image.Width) <= 0.51f && MathF.Abs(pixels.Height - image.Height) <= 0.51f)
        {
            // A copy onto whole pixels is sharp, and several times faster than sampling.
            Canvas.ResetMatrix();
            Canvas.DrawImage(image, MathF.Floor(pixels.X + 0.5f), MathF.Floor(pixels.Y + 0.5f), SKSamplingOptions.Default, imagePaint);
            return;
        }

        Canvas.SetMatrix((Matrix3x2.CreateScale(1, -1) * Matrix).ToSkia());
        var target = new SKRect(area.Left, -area.Top, area.Right, -area.Bottom);
        if (IsUpright || !TryDrawTurned(image, target, tint, edgesHidden: FillsClip(area)))
        {
            imagePaint.IsAntialias = !IsUpright;
            Canvas.DrawImage(image, target, Smooth, imagePaint);
            imagePaint.IsAntialias = false;
        }
    }

    private bool FillsClip(Rect area) =>
        Matrix3x2.Invert(Matrix, out var inverse)
        && window.Rect.Transform(window.Matrix * inverse) is var seen
        && area.Contains(seen.Min)
        && area.Contains(seen.Max);

    // Without a GPU Skia turns a picture slowly. Our own rasteriser smooths no edges, so it takes only pictures with none to smooth.
    private bool TryDrawTurned(SKImage image, SKRect target, Color tint, bool edgesHidden)
    {
        if (Canvas.Context is not null || tint.WithAlpha(1) != Color.White || !image.PeekPixels(peeked))
        {
            return false;
        }

        var source = new Pixels(peeked.GetPixelSpan(), peeked.RowBytes / sizeof(uint), peeked.Size);
        if (!edgesHidden && !source.HasClearEdges())
        {
            return false;
        }

        ReadOnlySpan<Vector2> texels = [new(0, 0), new(source.Width, 0), new(0, source.Height), new(source.Width, source.Height)];
        var (left, top, right, bottom) = (target.Left, target.Top, target.Right, target.Bottom);
        Span<Vector2> corners = [new(left, top), new(right, top), new(left, bottom), new(right, bottom)];
        turner.Draw(Canvas, source, texels, [0, 1, 2, 1, 3, 2], corners, imagePaint.Color);
        return true;
    }

    private SKColorFilter? TintFilter(SKColor color)
    {
        if (color == SKColors.White)
        {
            return null;
        }

        if (!tints.TryGetValue(color, out var filter))
        {
            if (tints.Count >= 256)
            {
                tints.Clear();
            }

            tints[color] = filter = SKColorFilter.CreateBlendMode(color, SKBlendMode.Modulate);
        }

        return filter;
    }
}

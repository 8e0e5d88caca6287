using System.Runtime.InteropServices;
using SkiaSharp;
using Svg.Skia;

namespace Vorlique.Engine;

/// <summary>A dyed and cut picture, with its pixels at the scale it was last wanted in. Any thread may use it.</summary>
internal sealed class Artwork(Attachment attachment)
{
    private const float SurveyScale = 1 / 8f;

    /// <summary>Twice a garment's outline, since the outer half of the line is cut away with the cloth.</summary>
    private const float CutEdgeWidth = 4;

    private readonly Lock gate = new();
    private SKPicture? vectors;
    private SKRect? bounds;
    private SKImage? raster;
    private float rasterScale;

    /// <summary>A little more than the area that is painted, in model space; empty when nothing is.</summary>
    public SKRect Bounds
    {
        get
        {
            lock (gate)
            {
                return bounds ??= Survey();
            }
        }
    }

    private SKPicture Vectors => vectors ??= Record();

    public static Artwork Of(Attachment attachment) => (ArtworkCache.OfWorker ?? Runtime.Current.Artwork).Get(attachment);

    public static SKRectI ToPixels(SKRect area, float scale) =>
        SKRectI.Ceiling(SKMatrix.CreateScale(scale, scale).MapRect(area), outwards: true);

    public static SKBitmap NewBitmap(SKSizeI size)
    {
        var bitmap = new SKBitmap(Math.Max(1, size.Width), Math.Max(1, size.Height));
        bitmap.Erase(SKColors.Transparent);
        return bitmap;
    }

    public static bool HasPaint(SKBitmap bitmap, SKRectI area)
    {
        area.Intersect(bitmap.Info.Rect);
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var width = bitmap.Width;
        for (var y = area.Top; y < area.Bottom; y++)
        {
            if (pixels.Slice(y * width + area.Left, area.Width).ContainsAnyExcept(0u))
            {
                return true;
            }
        }

        return false;
    }

    public void DrawVectors(SKCanvas canvas)
    {
        lock (gate)
        {
            canvas.DrawPicture(Vectors);
        }
    }

    /// <summary>Does the slow part of <see cref="DrawPixels"/> ahead.</summary>
    public void Prepare(float scale)
    {
        lock (gate)
        {
            if ((raster is null || rasterScale != scale) && !Bounds.IsEmpty)
            {
                using var bitmap = Rasterise(ToPixels(Bounds, scale), scale);
                raster?.Dispose();
                (raster, rasterScale) = (SKImage.FromBitmap(bitmap), scale);
            }
        }
    }

    /// <summary>Draws onto a canvas whose units are pixels of model space at the given scale.</summary>
    public void DrawPixels(SKCanvas canvas, float scale)
    {
        lock (gate)
        {
            Prepare(scale);
            var area = ToPixels(Bounds, scale);
            canvas.DrawImage(raster, area.Left, area.Top, SKSamplingOptions.Default);
        }
    }

    /// <summary>Gives up its memory. A thread that still holds it has it drawn again.</summary>
    public void Release()
    {
        lock (gate)
        {
            vectors?.Dispose();
            raster?.Dispose();
            (vectors, raster) = (null, null);
        }
    }

    private SKPicture Record()
    {
        using var svg = new SKSvg();
        using var whole = svg.FromSvg(attachment.Picture.ToSvg(attachment.Tint)).Detached(SKMatrix.Identity);
        using var clip = attachment.Clip is null ? null : SKPath.ParseSvgPathData(attachment.Clip);
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(whole.CullRect);
        if (clip is not null)
        {
            canvas.ClipPath(clip, antialias: true);
        }

        if (clip is null || !attachment.IsLoose)
        {
            canvas.DrawPicture(whole);
            return recorder.EndRecording();
        }

        // The cut takes the cloth's own outline away, so it gets a new one. The layer keeps that line to where there is cloth.
        using var line = new SKPaint { IsStroke = true, StrokeWidth = CutEdgeWidth, IsAntialias = true, BlendMode = SKBlendMode.SrcATop };
        line.Color = SKColor.Parse(Dye.Outline(attachment.Tint));
        canvas.SaveLayer(whole.CullRect, null);
        canvas.DrawPicture(whole);
        canvas.DrawPath(clip, line);
        return recorder.EndRecording();
    }

    private SKBitmap Rasterise(SKRectI area, float scale)
    {
        var bitmap = NewBitmap(area.Size);
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(-area.Left, -area.Top);
        canvas.Scale(scale);
        DrawVectors(canvas);
        bitmap.SetImmutable();
        return bitmap;
    }

    // Measured from pixels, since the geometry knows nothing of clips and blurs.
    private SKRect Survey()
    {
        using var bitmap = Rasterise(ToPixels(Vectors.CullRect, SurveyScale), SurveyScale);
        var (width, height) = (bitmap.Width, bitmap.Height);
        var rows = Enumerable.Range(0, height).Where(y => HasPaint(bitmap, SKRectI.Create(0, y, width, 1))).ToList();
        if (rows.Count == 0)
        {
            return SKRect.Empty;
        }

        var columns = Enumerable.Range(0, width).Where(x => HasPaint(bitmap, new SKRectI(x, rows[0], x + 1, rows[^1] + 1))).ToList();
        var painted = new SKRect(columns[0] - 1, rows[0] - 1, columns[^1] + 2, rows[^1] + 2);
        return SKMatrix.CreateScale(1 / SurveyScale, 1 / SurveyScale).MapRect(painted);
    }
}

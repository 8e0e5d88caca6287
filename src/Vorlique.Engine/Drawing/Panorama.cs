using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>
/// Stretches over its node an opaque picture that is far larger than the screen, such as a map. The part in view is rasterised with
/// a margin, on a worker, whenever the view nears that margin or changes its scale; until then the last raster stands in.
/// </summary>
public sealed class Panorama(Picture picture) : Graphic
{
    private const float MarginShare = 0.2f;
    private const float OverviewPixels = 1536;

    private Raster? raster;
    private Task<Raster>? next;
    private Task<Raster>? overview;
    private long drawnInFrame;

    public override void Draw(Painter painter)
    {
        var view = painter.VisibleArea.Intersect(Node.Rect);
        if (view.IsEmpty)
        {
            return;
        }

        var shown = Refresh(view, painter.PixelScale);
        if (!shown.Covers(view))
        {
            DrawAround(painter, shown.Area);
        }

        Draw(painter, shown);
    }

    protected override void OnDestroy()
    {
        raster?.Image.Dispose();
        Discard(next);
        Discard(overview);
    }

    private static void Discard(Task<Raster>? job) =>
        job?.ContinueWith(done => done.Result.Image.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);

    private Raster Refresh(Rect view, float scale)
    {
        var margin = MarginShare * view.Height;
        var (whole, wanted) = (Node.Rect, view.Inflate(margin));
        if (next is { IsCompleted: true })
        {
            Replace(next.Result);
            next = null;
        }

        // Only a moving picture can hide a stand-in. A frame on its own, such as the first or a screenshot, waits for the real thing.
        var inMotion = Clock.FrameCount - drawnInFrame == 1;
        drawnInFrame = Clock.FrameCount;
        if (raster is null || !(inMotion || raster.Suits(view, scale)))
        {
            Replace(Rasterise(whole, wanted, scale));
        }
        else if (next is null && !raster.Suits(view.Inflate(margin / 2), scale))
        {
            next = RasteriseLater(whole, wanted, scale);
        }

        overview ??= inMotion ? RasteriseLater(whole, whole, OverviewPixels / whole.Width) : null;
        return raster!;
    }

    private void Replace(Raster fresh)
    {
        // Handing megabytes back to the system takes longer than drawing them.
        if (raster is { } old)
        {
            Task.Run(old.Image.Dispose);
        }

        raster = fresh;
    }

    private Task<Raster> RasteriseLater(Rect whole, Rect area, float scale) => Task.Run(() => Rasterise(whole, area, scale));

    private Raster Rasterise(Rect whole, Rect area, float scale)
    {
        var (width, height) = ((int)MathF.Ceiling(area.Width * scale), (int)MathF.Ceiling(area.Height * scale));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        surface.Canvas.Clear(Color.ToSkia());
        surface.Canvas.Scale(scale);
        picture.DrawOn(surface.Canvas, SKRect.Create(whole.Left - area.Left, area.Top - whole.Top, whole.Width, whole.Height));
        return new Raster(surface.Snapshot(), new Rect(area.Left, area.Top - height / scale, width / scale, height / scale), scale);
    }

    private void DrawAround(Painter painter, Rect hole)
    {
        using var scope = painter.Clip(Node.Rect);
        painter.Canvas.ResetMatrix();
        painter.Canvas.ClipRect(hole.Transform(painter.Matrix).Inflate(-1).ToSkia(), SKClipOperation.Difference);
        if (overview is { IsCompleted: true })
        {
            Draw(painter, overview.Result);
        }
        else
        {
            painter.FillRect(Node.Rect, Color);
        }
    }

    private static void Draw(Painter painter, Raster source)
    {
        var canvas = painter.Canvas;
        var pixels = source.Area.Transform(painter.Matrix);
        canvas.ResetMatrix();
        if (source.HasScale(painter.PixelScale))
        {
            canvas.DrawImage(source.Image, MathF.Round(pixels.X), MathF.Round(pixels.Y), SKSamplingOptions.Default);
        }
        else
        {
            canvas.DrawImage(source.Image, pixels.ToSkia(), new SKSamplingOptions(SKFilterMode.Linear));
        }
    }

    private sealed record Raster(SKImage Image, Rect Area, float Scale)
    {
        public bool Covers(Rect view) => Area.Contains(view.Min) && Area.Contains(view.Max);

        public bool HasScale(float scale) => MathF.Abs(scale / Scale - 1) < 0.0002f;

        public bool Suits(Rect view, float scale) => HasScale(scale) && Covers(view);
    }
}

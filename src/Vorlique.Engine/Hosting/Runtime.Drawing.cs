using SkiaSharp;

namespace Vorlique.Engine;

public sealed partial class Runtime
{
    private static readonly SKColor Bars = new(0x3B, 0x21, 0x40);

    private Vector2 windowSize;
    private (int Scene, long Frame) drawn;

    /// <summary>What the rasterised pictures take up now.</summary>
    public long RasterBytes => Rasters.Bytes;

    internal RasterCache Rasters => Painter.Rasters;
    internal Typefaces Typefaces { get; } = new();
    internal Dictionary<string, Picture> Pictures { get; } = [];
    internal Picture? Wallpaper { get; set; }
    internal bool IsCatchingUp => Painter.Lagged && Clock.FrameCount - drawn.Frame <= 1;

    /// <summary>From stage units to the window's pixels.</summary>
    internal Matrix3x2 StageToWindow => new(PixelsPerUnit, 0, 0, -PixelsPerUnit, Viewport.X, Viewport.Y + Viewport.Height);

    /// <summary>Made when first needed, so that the game can start while <see cref="PrepareDrawing"/> is still at work.</summary>
    private Painter Painter => field ??= new();

    /// <summary>Skia's first paint reads up on the system's fonts, which is slow. A host may have a worker do that ahead.</summary>
    public static void PrepareDrawing() => new SKPaint().Dispose();

    /// <summary>The window pixel that shows a point of the stage.</summary>
    public Vector2 ToWindow(Vector2 point) => Vector2.Transform(point, StageToWindow);

    /// <summary>Draws the stage on a canvas of the size last given to <see cref="Resize"/>.</summary>
    public void Draw(SKCanvas canvas)
    {
        using var scope = mainThread.Enter();
        Stage.LayoutNow();
        canvas.Clear(Bars);
        if (Wallpaper is not null && Viewport.Size != windowSize)
        {
            Painter.PaintSurround(canvas, SKRect.Create(windowSize.X, windowSize.Y), Viewport.ToSkia(), Wallpaper, PixelsPerUnit);
        }

        // A scene begins whole, since its fade hides the wait.
        Painter.Paint(canvas, Stage, StageToWindow, mayLag: Settings.UsesWorkers && drawn.Scene == Scenes.Loads);
        drawn = (Scenes.Loads, Clock.FrameCount);
    }

    internal Vector2 ToStage(Vector2 pixel) => new Vector2(pixel.X - Viewport.X, Viewport.Y + Viewport.Height - pixel.Y) / PixelsPerUnit;
}

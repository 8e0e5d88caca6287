using SkiaSharp;

namespace Vorlique.Tools;

/// <summary>What a full screen costs with no engine: one full-window picture and 60 cached tiles with labels, at 540 × 960.</summary>
internal sealed class FloorFrame : IDisposable
{
    private const int Tiles = 60;
    private const int Columns = 6;

    private readonly SKImage background = Raster(540, 960, SKColors.MistyRose, cornerRadius: 0);
    private readonly SKImage tile = Raster(84, 90, SKColors.Plum, cornerRadius: 16);
    private readonly SKFont font = new(SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", "OpenSans-SemiBold.ttf")), 15);
    private readonly SKPaint ink = new() { IsAntialias = true };

    /// <param name="scrolled">
    /// Between two pixels, where a moving list puts them, the tiles are sampled smoothly: that is the floor. At rest they are plain copies.
    /// </param>
    public void Draw(SKCanvas canvas, bool scrolled)
    {
        var (offset, sampling) = scrolled ? (0.5f, new SKSamplingOptions(SKFilterMode.Linear)) : (0, SKSamplingOptions.Default);
        canvas.ResetMatrix();
        canvas.DrawImage(background, 0, 0, SKSamplingOptions.Default);
        for (var i = 0; i < Tiles; i++)
        {
            var (x, y) = (3 + i % Columns * 90, 3 + i / Columns * 96 + offset);
            canvas.DrawImage(tile, x, y, sampling);
            canvas.DrawText($"Item {i}", x + 42, y + 82, SKTextAlign.Center, font, ink);
        }
    }

    public void Dispose()
    {
        background.Dispose();
        tile.Dispose();
        font.Dispose();
        ink.Dispose();
    }

    private static SKImage Raster(int width, int height, SKColor color, float cornerRadius)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        surface.Canvas.DrawRoundRect(0, 0, width, height, cornerRadius, cornerRadius, paint);
        return surface.Snapshot();
    }
}

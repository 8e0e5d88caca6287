/*
 * Tiles wallpaper over the window outside the stage, then darkens it beside the stage's left and
 * right edges. The tile comes from the raster cache, and one clip keeps both layers off the stage.
 */
using SkiaSharp;

namespace Vorlique.Engine;

public sealed partial class Painter
{
    private const float StageShadowReach = 56;

    private static readonly SKColor[] StageShadow = [new(0x90200E24), new(0x28200E24), new(0x00200E24)];

    /// <summary>Papers what the stage leaves of the window, and lets the stage cast a shadow on it. Both are given in pixels.</summary>
    internal void PaintSurround(SKCanvas canvas, SKRect whole, SKRect stage, Picture wallpaper, float scale)
    {
        // Whole pixels let copies meet without resampling, and the minimum of one keeps the loops
        // advancing.
        var size = Vector2.Max(Vector2.Round(wallpaper.Size * scale), Vector2.One);
        var tile = Rasters.Get(new RasterKey(wallpaper, (int)size.X, (int)size.Y, Whole), static (canvas, key) => Rasterise(canvas, key));
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.ResetMatrix();
        canvas.ClipRect(stage, SKClipOperation.Difference);

        // Laid from the middle, so that the two sides match.
        var middle = Vector2.Round(new Vector2(whole.MidX, whole.MidY));
        // Steps back whole tiles until below zero: middle 500 and size 300 give two steps, so
        // columns start at -100, 200 and 500.
        var first = middle - size * Vector2.Truncate(middle / size + Vector2.One);
        for (var y = first.Y; y < whole.Bottom; y += size.Y)
        {
            for (var x = first.X; x < whole.Right; x += size.X)
            {
                canvas.DrawImage(tile, x, y, SKSamplingOptions.Default);
            }
        }

        var reach = StageShadowReach * scale;
        Shade(canvas, stage.Left, stage.Left - reach, stage);
        Shade(canvas, stage.Right, stage.Right + reach, stage);
    }

    private static void Shade(SKCanvas canvas, float from, float to, SKRect stage)
    {
        using var fading = SKShader.CreateLinearGradient(new(from, 0), new(to, 0), StageShadow, SKShaderTileMode.Clamp);
        using var shade = new SKPaint { Shader = fading };
        // On the left side from exceeds to, so the rectangle's edges need sorting; the gradient
        // still runs outward, darkest at the stage.
        canvas.DrawRect(new SKRect(from, stage.Top, to, stage.Bottom).Standardized, shade);
    }
}

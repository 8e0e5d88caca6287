using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>Draws a skeleton as it is posed, baking its skin anew when that, or the size it is shown at, has changed.</summary>
public sealed class SkeletonRenderer(Skeleton skeleton) : IDisposable
{
    /// <summary>Bending resamples the texture; a finer one keeps thin lines crisp.</summary>
    private const float Oversampling = 1.3f;

    private const float FinestScale = 2.5f;

    private BakedSkin? baked;

    /// <summary>Draws onto a canvas whose units are those of model space.</summary>
    public void Draw(SKCanvas canvas, float alpha = 1)
    {
        var matrix = canvas.TotalMatrix;
        var wanted = Math.Clamp(float.Hypot(matrix.SkewX, matrix.ScaleY) * Oversampling, 0.05f, FinestScale);

        // A wide margin, so that a zoom bakes a few times and not in every frame.
        if (baked is null || baked.Layers != skeleton.Layers || wanted / baked.Scale is < 0.65f or > 1.5f)
        {
            baked?.Dispose();
            baked = new BakedSkin(skeleton, wanted);
        }

        baked.Draw(canvas, skeleton, alpha);
    }

    public void Dispose()
    {
        baked?.Dispose();
        baked = null;
    }
}

using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>Draws a skeleton as it is posed, baking its skin anew when that, or the size it is shown at, has changed.</summary>
public sealed class SkeletonRenderer(Skeleton skeleton) : IDisposable
{
    /// <summary>Bending resamples the texture; a finer one keeps thin lines crisp.</summary>
    private const float Oversampling = 1.3f;

    private const float FinestScale = 2.5f;

    private BakedSkin? baked;
    private Task<BakedSkin>? baking;
    private long drawnInFrame;

    /// <summary>Draws onto a canvas whose units are those of model space. False when the skin is not yet the one that was set.</summary>
    /// <param name="mayLag">Leaves baking to a worker. Meanwhile a figure on screen stays as it was, and a new one is absent.</param>
    public bool Draw(SKCanvas canvas, float alpha = 1, bool mayLag = false)
    {
        var matrix = canvas.TotalMatrix;
        var wanted = Math.Clamp(float.Hypot(matrix.SkewX, matrix.ScaleY) * Oversampling, 0.05f, FinestScale);
        if (baking is { IsCompleted: true } done)
        {
            baked?.Dispose();
            (baked, baking) = (null, null);
            baked = done.GetAwaiter().GetResult();
        }

        if (Clock.FrameCount - drawnInFrame > 1 && baked?.Layers != skeleton.Layers)
        {
            Dispose();
        }

        // A wide margin, so that a zoom bakes a few times and not in every frame.
        if (baked is null || baked.Layers != skeleton.Layers || wanted / baked.Scale is < 0.65f or > 1.5f)
        {
            Bake(skeleton.Layers, wanted, mayLag);
        }

        drawnInFrame = Clock.FrameCount;
        baked?.Draw(canvas, skeleton, alpha);
        return baked?.Layers == skeleton.Layers;
    }

    public void Dispose()
    {
        baked?.Dispose();
        baking?.ContinueWith(done => done.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        (baked, baking) = (null, null);
    }

    private void Bake(IReadOnlyList<SkinEntry> layers, float scale, bool onWorker)
    {
        if (onWorker)
        {
            baking ??= Task.Run(() => new BakedSkin(skeleton.Data, layers, scale));
        }
        else
        {
            Dispose();
            baked = new BakedSkin(skeleton.Data, layers, scale);
        }
    }
}

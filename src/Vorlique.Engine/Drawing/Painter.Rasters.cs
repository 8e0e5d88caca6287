using System.Diagnostics;
using SkiaSharp;

namespace Vorlique.Engine;

// Where a picture's pixels come from: the cache, this frame, or a worker and a later frame.
public sealed partial class Painter
{
    private static readonly TimeSpan RasterisingPerFrame = TimeSpan.FromMilliseconds(4);

    private readonly RasterWorkers workers = new(static key => RasterCache.Render(key, Rasterise));
    private readonly HashSet<RasterKey> failedOnWorker = [];
    private TimeSpan rasterising;

    /// <summary>Whether what is slow to prepare may be left to a worker, rather than hold this frame up.</summary>
    internal bool MayLag { get; private set; }

    /// <summary>Whether something in view was left to a worker.</summary>
    internal bool Lagged { get; set; }

    /// <summary>Whether a picture can be drawn without holding the frame up. If not, it is begun on a worker, also out of view.</summary>
    internal bool IsReady(Picture picture, Rect area, Rect part, float radius)
    {
        if (area.IsEmpty || !Runtime.Current.Settings.UsesWorkers)
        {
            return true;
        }

        var key = KeyOf(picture, area, part, radius);
        if (Rasters.Contains(key) || failedOnWorker.Contains(key) || picture.IsQuick(key.Width * key.Height))
        {
            return true;
        }

        Request(key, inView: Shows(area));
        return false;
    }

    private void BeginFrame(bool mayLag)
    {
        (MayLag, Lagged, rasterising) = (mayLag, false, TimeSpan.Zero);
        while (workers.TryCollect(out var done))
        {
            if (done.Image is null)
            {
                failedOnWorker.Add(done.Key);
            }
            else
            {
                Rasters.Add(done.Key, done.Image);
            }
        }
    }

    /// <summary>While a worker makes the raster, one of another size stands in. Null when there is none.</summary>
    private SKImage? RasterOf(RasterKey key)
    {
        if (MayLag && !Rasters.Contains(key) && !failedOnWorker.Contains(key))
        {
            // A picture that only changes its tint is on screen already, and must not blink.
            var like = Rasters.Like(key);
            var isQuick = ((Picture)key.Source).IsQuick(key.Width * key.Height);
            if (like is { } known ? !isQuick && known.Key.Tint == key.Tint : !isQuick || rasterising > RasterisingPerFrame)
            {
                Request(key, inView: true);
                return like?.Image;
            }
        }

        var start = Stopwatch.GetTimestamp();
        var image = Rasters.Get(key, static (canvas, key) => Rasterise(canvas, key));
        rasterising += Stopwatch.GetElapsedTime(start);
        return image;
    }

    private void Request(RasterKey key, bool inView)
    {
        Lagged |= inView;
        workers.Request(key, urgency: 2 * Clock.FrameCount + (inView ? 1 : 0));
    }
}

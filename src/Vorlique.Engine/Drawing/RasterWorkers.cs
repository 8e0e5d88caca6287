using System.Collections.Concurrent;
using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>Rasterises pictures off the main thread, the most urgent first. A new one can take several frames' time to parse.</summary>
internal sealed class RasterWorkers(Func<RasterKey, SKImage> rasterise)
{
    private const int ArtworkPerWorker = 60;

    /// <summary>A request is renewed every frame, ever more urgent. One this far behind was for what is no longer wanted.</summary>
    private const int Forgotten = 8;

    private static readonly int Workers = Math.Clamp(Environment.ProcessorCount / 2, 2, 4);

    private readonly Lock gate = new();
    private readonly Dictionary<RasterKey, long> urgencyOfWaiting = [];
    private readonly HashSet<RasterKey> begun = [];
    private readonly Stack<ArtworkCache> idle = new(Enumerable.Range(0, Workers).Select(_ => new ArtworkCache(ArtworkPerWorker)));
    private readonly ConcurrentQueue<(RasterKey Key, SKImage? Image)> finished = new();
    private long highestUrgency;

    public void Request(RasterKey key, long urgency)
    {
        lock (gate)
        {
            highestUrgency = Math.Max(highestUrgency, urgency);
            if (begun.Contains(key))
            {
                return;
            }

            urgencyOfWaiting[key] = urgency;
            if (idle.TryPop(out var artwork))
            {
                Start(artwork);
            }
        }
    }

    /// <summary>Hands over a finished raster; its image is null when drawing it failed.</summary>
    public bool TryCollect(out (RasterKey Key, SKImage? Image) result)
    {
        if (!finished.TryDequeue(out result))
        {
            return false;
        }

        lock (gate)
        {
            begun.Remove(result.Key);
        }

        return true;
    }

    private void Start(ArtworkCache artwork) => Task.Run(() =>
    {
        ArtworkCache.OfWorker = artwork;
        while (TakeNext(artwork) is { } key)
        {
            finished.Enqueue((key, TryRasterise(key)));
        }

        ArtworkCache.OfWorker = null;
    });

    private RasterKey? TakeNext(ArtworkCache artwork)
    {
        lock (gate)
        {
            if (urgencyOfWaiting.Count == 0 || urgencyOfWaiting.Values.Max() < highestUrgency - Forgotten)
            {
                urgencyOfWaiting.Clear();
                idle.Push(artwork);
                return null;
            }

            var key = urgencyOfWaiting.MaxBy(request => request.Value).Key;
            urgencyOfWaiting.Remove(key);
            begun.Add(key);
            return key;
        }
    }

    private SKImage? TryRasterise(RasterKey key)
    {
        try
        {
            return rasterise(key);
        }
        catch (Exception)
        {
            // The main thread draws it again, and reports the fault there.
            return null;
        }
    }
}

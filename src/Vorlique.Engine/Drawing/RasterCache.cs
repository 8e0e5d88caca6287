using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>Names one raster: what is drawn, which fraction of it, at what pixel size, with what corners and in what tint.</summary>
internal readonly record struct RasterKey(
    object Source, int Width, int Height, Rect Part = default, float Radius = 0, SKColor? Tint = null);

/// <summary>Keeps rasters up to a budget, dropping those that were drawn longest ago.</summary>
internal sealed class RasterCache
{
    private const long Budget = 96L << 20;
    private const float SimilarParts = 0.1f;

    private readonly Dictionary<RasterKey, LinkedListNode<(RasterKey Key, SKImage Image)>> index = [];
    private readonly LinkedList<(RasterKey Key, SKImage Image)> byUse = new();

    public long Bytes { get; private set; }

    public static SKImage Render(RasterKey key, Action<SKCanvas, RasterKey> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(key.Width, key.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        paint(surface.Canvas, key);
        return surface.Snapshot();
    }

    public SKImage Get(RasterKey key, Action<SKCanvas, RasterKey> paint)
    {
        if (index.TryGetValue(key, out var entry))
        {
            byUse.Remove(entry);
            byUse.AddFirst(entry);
            return entry.Value.Image;
        }

        return Add(key, Render(key, paint));
    }

    public bool Contains(RasterKey key) => index.ContainsKey(key);

    /// <summary>The raster drawn last of those that show about the same part of the same source.</summary>
    public (RasterKey Key, SKImage Image)? Like(RasterKey key)
    {
        foreach (var entry in byUse)
        {
            if (entry.Key.Source == key.Source && Vector2.Distance(entry.Key.Part.Size, key.Part.Size) < SimilarParts)
            {
                return entry;
            }
        }

        return null;
    }

    public SKImage Add(RasterKey key, SKImage image)
    {
        if (Contains(key))
        {
            Drop(key);
        }

        index[key] = byUse.AddFirst((key, image));
        Bytes += SizeOf(key);
        while (Bytes > Budget && byUse.Count > 1)
        {
            Drop(byUse.Last!.Value.Key);
        }

        return image;
    }

    public void Evict(object source) => index.Keys.Where(key => key.Source == source).ToList().ForEach(Drop);

    private static long SizeOf(RasterKey key) => 4L * key.Width * key.Height;

    private void Drop(RasterKey key)
    {
        index.Remove(key, out var entry);
        byUse.Remove(entry!);
        entry!.Value.Image.Dispose();
        Bytes -= SizeOf(key);
    }
}

using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>A vector picture. It is rasterised at the size it is shown, and the result is cached.</summary>
public abstract class Picture
{
    /// <summary>The nominal size, which gives the aspect.</summary>
    public abstract Vector2 Size { get; }

    /// <summary>The picture at a content path without its ".svg". One path gives one object; a missing file is an error.</summary>
    public static Picture Load(string path) => Find(path) ?? throw new ContentException(path + ".svg", null, "the picture is missing");

    /// <summary>As <see cref="Load"/>, but null for a missing file.</summary>
    public static Picture? Find(string path)
    {
        var pictures = Runtime.Current.Pictures;
        if (!pictures.TryGetValue(path, out var picture) && Content.Exists(path + ".svg"))
        {
            pictures[path] = picture = new SvgPicture(Content.FullPath(path + ".svg"));
        }

        return picture;
    }

    /// <summary>Begins on a worker, if the host allows those, what the first drawing would wait for.</summary>
    public virtual void Prepare()
    {
    }

    /// <summary>Gives up what was cached for this picture. It is made again when it is next drawn.</summary>
    public virtual void Unload() => Runtime.Current.Rasters.Evict(this);

    /// <summary>Draws the picture over an area of a canvas, past the cache: for tools that work outside the scene tree.</summary>
    public void DrawOn(SKCanvas canvas, SKRect area)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(area.Location);
        canvas.Scale(area.Width / Size.X, area.Height / Size.Y);
        Paint(canvas);
    }

    /// <summary>Whether a raster of that many pixels takes only a small share of a frame.</summary>
    internal virtual bool IsQuick(int pixels) => false;

    /// <summary>Draws the picture from the origin to <see cref="Size"/>, y growing downward. Several threads may do so at once.</summary>
    internal abstract void Paint(SKCanvas canvas);
}

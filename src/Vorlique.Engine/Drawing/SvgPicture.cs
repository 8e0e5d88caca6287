/*
 * Draws an SVG file through a recording that is parsed once and then replayed. Size reads only the
 * root element's viewBox, so asking for it costs no full parse. Prepare may start the parse on a
 * worker; otherwise the first Paint does it, and Unload puts an unparsed recording in its place.
 */
using System.Globalization;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Vorlique.Engine;

/// <summary>A picture in an SVG file, which is parsed only when it is first drawn.</summary>
public sealed class SvgPicture : Picture
{
    private const int LongestQuickFile = 3000;
    private const int MostQuickPixels = 200 * 200;

    private readonly string file;
    private readonly Lazy<Vector2> size;
    private long? fileLength;
    private Lazy<SKPicture> recording;

    public SvgPicture(string file)
    {
        this.file = file;
        size = new(() => ReadSize(file));
        recording = new(Record);
    }

    public override Vector2 Size => size.Value;

    /// <summary>
    /// Paint shares this Lazy, so a paint that comes during the parse waits for it instead of
    /// parsing again.
    /// </summary>
    public override void Prepare()
    {
        if (Runtime.Current.Settings.UsesWorkers && !recording.IsValueCreated)
        {
            Task.Run(() => recording.Value);
        }
    }

    public override void Unload()
    {
        base.Unload();

        // A worker may still be drawing the recording, so it is left to the collector.
        recording = new(Record);
    }

    internal override bool IsQuick(int pixels) =>
        pixels <= MostQuickPixels && (fileLength ??= new FileInfo(file).Length) <= LongestQuickFile;

    internal override void Paint(SKCanvas canvas)
    {
        var vectors = recording.Value;
        canvas.DrawPicture(vectors);
        // Unload may replace the field meanwhile; this keeps the recording from being finalised
        // during the native draw.
        GC.KeepAlive(vectors);
    }

    private SKPicture Record()
    {
        using var svg = new SKSvg();
        var parsed = svg.Load(file) ?? throw new ContentException(file, null, "the picture cannot be read");
        // Scales the drawing's bounds to the viewBox size: bounds 50 wide under a viewBox 100 wide
        // are drawn twice as large.
        return parsed.Detached(SKMatrix.CreateScale(Size.X / parsed.CullRect.Width, Size.Y / parsed.CullRect.Height));
    }

    private static Vector2 ReadSize(string file)
    {
        using var reader = XmlReader.Create(file);
        reader.MoveToContent();
        return reader.GetAttribute("viewBox")?.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries) is [_, _, var width, var height]
            ? new Vector2(float.Parse(width, CultureInfo.InvariantCulture), float.Parse(height, CultureInfo.InvariantCulture))
            : throw new ContentException(file, "viewBox", "a picture needs one");
    }
}

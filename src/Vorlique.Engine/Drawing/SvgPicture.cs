using System.Globalization;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Vorlique.Engine;

/// <summary>A picture in an SVG file, which is parsed only when it is first drawn.</summary>
public sealed class SvgPicture(string file) : Picture
{
    // A worker that prepares the picture may ask for it at the same time as the main thread.
    private readonly Lazy<Vector2> size = new(() => ReadSize(file));
    private SKPicture? recording;
    private Task<SKPicture>? preparing;

    public override Vector2 Size => size.Value;

    public override void Prepare()
    {
        if (Runtime.Current.Settings.UsesWorkers && recording is null)
        {
            preparing ??= Task.Run(Record);
        }
    }

    public override void Unload()
    {
        base.Unload();
        recording?.Dispose();
        (recording, preparing) = (null, null);
    }

    internal override void Paint(SKCanvas canvas) => canvas.DrawPicture(recording ??= preparing?.GetAwaiter().GetResult() ?? Record());

    private SKPicture Record()
    {
        using var svg = new SKSvg();
        var parsed = svg.Load(file) ?? throw new ContentException(file, null, "the picture cannot be read");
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

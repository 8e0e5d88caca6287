using System.Globalization;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Vorlique.Engine;

/// <summary>A picture in an SVG file, which is parsed only when it is first drawn.</summary>
public sealed class SvgPicture(string file) : Picture
{
    private Vector2? size;
    private SKPicture? recording;

    public override Vector2 Size => size ??= ReadSize();

    /// <summary>The parser's first use is slow; a host calls this on a worker while it opens its window.</summary>
    public static void WarmUp()
    {
        using var svg = new SKSvg();
        svg.FromSvg("""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8">
              <linearGradient id="a"><stop offset="0" stop-color="#fff"/></linearGradient>
              <g transform="scale(1)"><path d="M0 0C1 2 3 4 8 8z" fill="url(#a)" stroke="#000"/><circle r="2"/><rect width="1" height="1"/></g>
            </svg>
            """);
    }

    public override void Unload()
    {
        base.Unload();
        recording?.Dispose();
        recording = null;
    }

    internal override void Paint(SKCanvas canvas) => canvas.DrawPicture(recording ??= Record());

    // Recording it again lets go of the parser's document, which is many times larger.
    private SKPicture Record()
    {
        using var svg = new SKSvg();
        var parsed = svg.Load(file) ?? throw new ContentException(file, null, "the picture cannot be read");
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(Size.X, Size.Y));
        canvas.Scale(Size.X / parsed.CullRect.Width, Size.Y / parsed.CullRect.Height);
        canvas.DrawPicture(parsed);
        return recorder.EndRecording();
    }

    private Vector2 ReadSize()
    {
        using var reader = XmlReader.Create(file);
        reader.MoveToContent();
        return reader.GetAttribute("viewBox")?.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries) is [_, _, var width, var height]
            ? new Vector2(float.Parse(width, CultureInfo.InvariantCulture), float.Parse(height, CultureInfo.InvariantCulture))
            : throw new ContentException(file, "viewBox", "a picture needs one");
    }
}

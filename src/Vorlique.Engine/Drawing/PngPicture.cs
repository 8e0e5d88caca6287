using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>A picture made of pixels, such as one that was kept in a save.</summary>
public sealed class PngPicture(byte[] png) : Picture
{
    private readonly SKImage image = SKImage.FromEncodedData(png) ?? throw new ArgumentException("This is not a picture.", nameof(png));

    public override Vector2 Size => new(image.Width, image.Height);

    /// <summary>A square PNG file of a picture, transparent outside the circle that fills it.</summary>
    public static byte[] EncodeRound(Picture picture, int side)
    {
        var area = SKRect.Create(side, side);
        using var surface = SKSurface.Create(new SKImageInfo(side, side));
        using var circle = new SKRoundRect(area, side / 2f);
        surface.Canvas.ClipRoundRect(circle, antialias: true);
        picture.DrawOn(surface.Canvas, area);
        using var snapshot = surface.Snapshot();
        using var encoded = snapshot.Encode();
        return encoded.ToArray();
    }

    internal override bool IsQuick(int pixels) => true;

    internal override void Paint(SKCanvas canvas) => canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear));
}

using SkiaSharp;

namespace Vorlique.Engine;

internal static class SkiaConversions
{
    public static SKColor ToSkia(this Color color) =>
        new(Color.ToByte(color.R), Color.ToByte(color.G), Color.ToByte(color.B), Color.ToByte(color.A));

    public static SKMatrix ToSkia(this Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);

    /// <summary>The same numbers, whichever way y grows.</summary>
    public static SKRect ToSkia(this Rect rect) => SKRect.Create(rect.X, rect.Y, rect.Width, rect.Height);

    /// <summary>Records a parsed picture again, which lets go of the parser's document. That is many times larger.</summary>
    public static SKPicture Detached(this SKPicture? parsed, SKMatrix transform)
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(transform.MapRect(parsed?.CullRect ?? SKRect.Empty));
        if (parsed is not null)
        {
            canvas.DrawPicture(parsed, in transform);
        }

        return recorder.EndRecording();
    }
}

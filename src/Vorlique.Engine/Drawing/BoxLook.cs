/*
 * Paints a box from back to front: shadow, fill, then border, each with the given alpha multiplied
 * into its own colour. The look holds no size, so one instance can paint rectangles of different
 * sizes, and as a record it compares by value.
 */
using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>A soft shadow, cast downward.</summary>
public readonly record struct Shadow(Color Color, float Blur, float Drop);

/// <summary>Everything that decides a box's pixels but its size.</summary>
internal sealed record BoxLook(Color Top, Color Bottom, float Radius, Color Border, float BorderWidth, Shadow Shadow)
{
    /// <summary>How far the shadow reaches out, in units that make whole pixels.</summary>
    public float Reach(float pixelsPerUnit) => MathF.Ceiling((Shadow.Blur * 1.25f + Shadow.Drop) * pixelsPerUnit) / pixelsPerUnit;

    public void Paint(SKCanvas canvas, Rect rect, float alpha)
    {
        // Half the shorter side is the limit: a radius of 100,000 on a box of 200 by 60 becomes
        // 30, which makes a pill.
        var radius = MathF.Min(Radius, MathF.Min(rect.Width, rect.Height) / 2);
        SKColor Faded(Color color) => color.WithAlpha(color.A * alpha).ToSkia();

        if (Shadow.Color.A > 0)
        {
            using var blur = Shadow.Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Shadow.Blur / 2) : null;
            using var shade = new SKPaint { IsAntialias = true, Color = Faded(Shadow.Color), MaskFilter = blur };
            // Y grows upward here, so subtracting the drop lowers the shadow.
            canvas.DrawRoundRect((rect with { Y = rect.Y - Shadow.Drop }).ToSkia(), radius, radius, shade);
        }

        using var gradient = Top == Bottom
            ? null
            : SKShader.CreateLinearGradient(new(0, rect.Top), new(0, rect.Bottom), [Faded(Top), Faded(Bottom)], SKShaderTileMode.Clamp);
        // The gradient's stops are already faded, and Skia multiplies a shader by the paint's
        // alpha, so the paint must be opaque.
        using var fill = new SKPaint { IsAntialias = true, Color = gradient is null ? Faded(Top) : SKColors.White, Shader = gradient };
        canvas.DrawRoundRect(rect.ToSkia(), radius, radius, fill);

        if (BorderWidth > 0)
        {
            using var line = new SKPaint { IsAntialias = true, Color = Faded(Border), IsStroke = true, StrokeWidth = BorderWidth };
            // A stroke straddles its path, so the path is inset by half the width to keep the
            // border within the box. With radius 10 and width 4 the path's radius is 8, and the
            // stroke spans 6 to 10.
            var inner = MathF.Max(0, radius - BorderWidth / 2);
            canvas.DrawRoundRect(rect.Inflate(-BorderWidth / 2).ToSkia(), inner, inner, line);
        }
    }
}

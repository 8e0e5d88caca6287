using SkiaSharp;

namespace Vorlique.Engine;

/// <summary>Square pictures laid over a backdrop, the last on top, each with a pale glow that sets it off from what lies behind.</summary>
public sealed class Collage(Picture backdrop, IReadOnlyList<Collage.Piece> pieces) : Picture
{
    private const float GlowReach = 0.006f;

    private static readonly SKColor Paper = new(0xFFFFF8F3);

    public override Vector2 Size => backdrop.Size;

    internal override void Paint(SKCanvas canvas)
    {
        backdrop.DrawOn(canvas, SKRect.Create(Size.X, Size.Y));
        using var glow = SKImageFilter.CreateDropShadow(0, 0, GlowReach * Size.X, GlowReach * Size.X, Paper);
        using var glowing = new SKPaint { ImageFilter = glow };
        foreach (var piece in pieces)
        {
            var (centre, side) = (piece.Centre * Size, piece.Side * Size.X);
            var area = SKRect.Create(centre.X - side / 2, centre.Y - side / 2, side, side);
            canvas.SaveLayer(area, glowing);
            if (piece.IsRound)
            {
                using var disc = new SKRoundRect(area, side / 2);
                canvas.ClipRoundRect(disc, antialias: true);
                canvas.DrawColor(Paper);
            }

            piece.Picture.DrawOn(canvas, area);
            canvas.Restore();
        }
    }

    /// <summary>A picture and its place, in shares of the backdrop from its upper left corner. A round one is cut to a disc.</summary>
    public sealed record Piece(Picture Picture, Vector2 Centre, float Side, bool IsRound = false);
}

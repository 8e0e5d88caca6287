/*
 * Advances an offset measured in tiles each frame, and draws enough copies of the pattern to cover
 * the node from that offset.
 */
namespace Vorlique.Game.Ui;

/// <summary>Tiles its node with a pattern that drifts, by tiles per second.</summary>
public sealed class ScrollMaterialOffset(Picture pattern, Vector2 scrollAmountPerSecond) : Graphic
{
    private Vector2 offset;

    public override void Draw(Painter painter)
    {
        var (area, tile) = (Node.Rect, pattern.Size);
        using var scope = painter.Clip(area);
        // Starts up to one tile before the edge and lets the clip trim the overhang: offset 0.25
        // with a 100-wide tile starts 25 to the left. Both tile sides must be above zero for the
        // loops to advance.
        for (var y = area.Bottom - offset.Y * tile.Y; y < area.Top; y += tile.Y)
        {
            for (var x = area.Left - offset.X * tile.X; x < area.Right; x += tile.X)
            {
                painter.DrawPicture(pattern, new Rect(x, y, tile.X, tile.Y), Color);
            }
        }
    }

    protected override void OnFrame()
    {
        offset += scrollAmountPerSecond * Clock.Delta;
        // Keeps only the fraction, from 0 up to 1, for negative drift too: -0.25 becomes 0.75.
        offset -= new Vector2(MathF.Floor(offset.X), MathF.Floor(offset.Y));
    }
}

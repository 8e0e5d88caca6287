namespace Vorlique.Game.Wardrobe;

/// <summary>Carries the floor of a background on below its picture, into the room that sliding panels uncover.</summary>
internal sealed class FloorExtension(Image background) : Graphic
{
    private static readonly Rect LowestStrip = new(0, 0, 1, 0.002f);

    public override void Draw(Painter painter)
    {
        if (background.Picture is { } picture)
        {
            painter.DrawPicture(picture, Node.Rect, background.Color, LowestStrip);
        }
    }
}

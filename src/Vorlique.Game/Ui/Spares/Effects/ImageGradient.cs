namespace Vorlique.Game.Ui;

/// <summary>Fills its node with a blend of four corner colours.</summary>
public sealed class ImageGradient(Color topLeftColor, Color topRightColor, Color bottomLeftColor, Color bottomRightColor) : Graphic
{
    public override void Draw(Painter painter) =>
        painter.FillCorners(Node.Rect, topLeftColor * Color, topRightColor * Color, bottomLeftColor * Color, bottomRightColor * Color);
}

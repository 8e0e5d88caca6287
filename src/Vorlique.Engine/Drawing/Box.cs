namespace Vorlique.Engine;

/// <summary>A filled rectangle, with round corners, a gradient, a border and a shadow as wanted. Its alpha fades them all.</summary>
public sealed class Box : Graphic
{
    /// <summary>A radius that makes a pill or a circle.</summary>
    public const float Round = 100_000;

    private BoxLook? look;
    private Vector2 drawnSize;

    public Box(Color color, float radius = 0) => (Color, Radius) = (color, radius);

    public float Radius { get; set; }

    /// <summary>The colour at the lower edge, when it differs from <see cref="Graphic.Color"/> at the upper one.</summary>
    public Color? BottomColor { get; set; }

    public Color BorderColor { get; set; }
    public float BorderWidth { get; set; }
    public Shadow Shadow { get; set; }

    /// <summary>Leaves the inside empty, for a frame.</summary>
    public bool Hollow { get; set; }

    public override void Draw(Painter painter)
    {
        if (Radius == 0 && BottomColor is null && BorderWidth == 0 && Shadow == default)
        {
            if (Alpha > 0 && painter.Shows(Node.Rect))
            {
                painter.FillRect(Node.Rect, Color);
            }

            return;
        }

        var top = Color.WithAlpha(Hollow ? 0 : 1);
        var wanted = (top, BottomColor ?? top, Radius, BorderColor, BorderWidth, Shadow);
        var unchanged = look is { } was && wanted == (was.Top, was.Bottom, was.Radius, was.Border, was.BorderWidth, was.Shadow);
        var steady = look is null || (unchanged && drawnSize == Node.Size);
        look = unchanged ? look! : new BoxLook(top, BottomColor ?? top, Radius, BorderColor, BorderWidth, Shadow);
        drawnSize = Node.Size;
        painter.DrawBox(look, Node.Rect, Alpha, steady);
    }
}

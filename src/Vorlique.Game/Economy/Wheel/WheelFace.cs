using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>The wheel's coloured slices. Filling them anew at each angle costs far less than resampling pictures of them.</summary>
internal sealed class WheelFace(PrizeTier[] tiers) : Graphic
{
    public const float Radius = 440;

    public override void Draw(Painter painter)
    {
        for (var index = 0; index < tiers.Length; index++)
        {
            painter.DrawArc(Vector2.Zero, Radius, EdgeAfter(index), WheelMotion.SegmentAngle, width: 0, ColorOf(tiers[index]));
        }

        for (var index = 0; index < tiers.Length; index++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(EdgeAfter(index)));
            painter.DrawLine(Vector2.Zero, Radius * new Vector2(cos, sin), 4, Theme.Gold);
        }
    }

    // The first slice points up, and the others follow clockwise.
    private static float EdgeAfter(int index) => 90 - (index + 0.5f) * WheelMotion.SegmentAngle;

    private static Color ColorOf(PrizeTier tier) => tier switch
    {
        PrizeTier.Legendary => Theme.Ink,
        PrizeTier.Epic => Theme.DeepLilac,
        PrizeTier.Rare => Theme.Lilac.Lighter(0.7f),
        _ => Theme.Paper,
    };
}

/*
 * Supplies the colour tween that FadeOnEnable then delays and eases each time the node is enabled.
 */
namespace Vorlique.Game.Ui;

/// <summary>Blends a graphic from one colour to another.</summary>
public sealed class FadeInOnEnable(Graphic objectToFade) : FadeOnEnable
{
    public Color StartingColor { get; init; } = Color.Clear;
    public Color EndingColor { get; init; } = Color.Black;

    protected override Tween StartFade()
    {
        // Set at once, so this colour already shows during the initial delay.
        objectToFade.Color = StartingColor;
        return objectToFade.TintTo(EndingColor, OverTime);
    }
}

namespace Vorlique.Game.Wardrobe;

/// <summary>How wide each look is drawn when several stand side by side.</summary>
public static class UIMavetteWidthList
{
    /// <summary>Beyond this many, the row scrolls instead of squeezing them further.</summary>
    private const int MostOnScreen = 3;

    public static float ShareOfScreenWidth(int numberOfMavettes) => 1f / Math.Clamp(numberOfMavettes, 1, MostOnScreen);
}

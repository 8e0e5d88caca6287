/*
 * Maps currency and badge names to colours, nearly all taken from Theme, so that a change to the
 * palette carries over to them.
 */
namespace Vorlique.Game.Ui;

/// <summary>The colours of currencies and badges, by what they stand for.</summary>
public static class Colors
{
    public static Color White => Color.White;

    public static Color Black => Color.Black;

    public static Color PinkHeart => Theme.Rose.Lighter(0.4f);

    public static Color PinkMain => Theme.Rose;

    public static Color Coins => Theme.DeepGold;

    public static Color Bucks => Theme.DeepMint;

    /// <summary>
    /// Reads White above, as City does, so changing that property changes both of these too.
    /// </summary>
    public static Color Likes => White;

    public static Color Cherries => Theme.DeepRose;

    public static Color City => White;

    public static Color Tokens => Theme.DeepLilac;

    public static Color Premium => Theme.Gold;

    public static Color ClothingPackIcon => Theme.DeepLilac;

    public static Color MediumDarkGrey => Theme.SoftInk;

    public static Color DarkGrey => Theme.Ink;
}

/*
 * Gives colours shared names, so that a shade is changed in one place; each is worked out on
 * reading, and nothing is stored.
 */
namespace Vorlique.Game.Wardrobe;

/// <summary>The named colours of currencies and badges.</summary>
public static class Colors
{
    public static Color White => Color.White;

    public static Color Black => Color.Black;

    public static Color PinkHeart => Color.Hex(0xFF89FF);

    public static Color PinkMain => Color.Hex(0xFF1F83);

    public static Color Coins => Color.Hex(0xF11293);

    public static Color Bucks => Color.Hex(0x1CE2FA);

    /// <summary>
    /// Reads White, as City does, so a change there reaches both.
    /// </summary>
    public static Color Likes => White;

    public static Color Cherries => Color.Hex(0x0AF186);

    public static Color City => White;

    public static Color Tokens => Color.Hex(0xFAB601);

    public static Color Premium => Color.Hex(0x04D9E0);

    public static Color ClothingPackIcon => Color.Hex(0xAE00FF);

    public static Color MediumDarkGrey => Color.Hex(0x808080);

    /// <summary>
    /// 0x40 is 64 in each channel, half the 128 of MediumDarkGrey.
    /// </summary>
    public static Color DarkGrey => Color.Hex(0x404040);
}

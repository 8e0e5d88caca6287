/*
 * Holds the shared constants, colours, shadows and text styles that the Kit's builders, the toggle
 * and the notification rows read, so a change here shows in all of them. Nothing is computed
 * later: the values are constants or are set once when the type is initialised. Static fields are
 * set from top to bottom, so a field built from another must stand below it.
 */
namespace Vorlique.Game.Ui;

/// <summary>The colours, text styles and measures of the interface. Screens use these and no others.</summary>
public static class Theme
{
    public const float Margin = 64;
    /// <summary>
    /// Also the corner radius of a notification card.
    /// </summary>
    public const float Gap = 24;
    public const float CardRadius = 32;
    /// <summary>
    /// Gives compact buttons their height and notification rows their least height. A sheet's
    /// header starts with a space this wide, opposite its close button.
    /// </summary>
    public const float TapSize = 96;
    public const float ButtonHeight = 120;
    /// <summary>
    /// The floor to which text with a line limit shrinks. Small and SmallStrong start at this size,
    /// so with a limit they go straight to the ellipsis.
    /// </summary>
    public const float SmallestText = 30;

    /// <summary>Seconds for a short movement.</summary>
    public const float Quick = 0.2f;

    public static readonly Color Paper = Color.Hex(0xFFF8F3);
    public static readonly Color White = Color.White;
    public static readonly Color Ink = Color.Hex(0x3B2140);
    public static readonly Color SoftInk = Color.Hex(0x735C78);
    public static readonly Color Rose = Color.Hex(0xD6336C);
    public static readonly Color Lilac = Color.Hex(0x8E6BD8);
    public static readonly Color Blush = Color.Hex(0xFCE1E8);
    public static readonly Color Gold = Color.Hex(0xF2B33D);
    public static readonly Color Mint = Color.Hex(0x2FA583);
    public static readonly Color Line = Color.Hex(0xEBDDE4);
    /// <summary>
    /// The track of a toggle that is off; Mint is its colour when on.
    /// </summary>
    public static readonly Color Disabled = Color.Hex(0xCFC3D1);

    /// <summary>The plum that dims the screen behind a popup.</summary>
    public static readonly Color Shade = Color.Hex(0x47265A);

    // Deep enough to be read on a light fill, or to carry white text.
    public static readonly Color DeepRose = Color.Hex(0xB8245A);
    public static readonly Color DeepLilac = Color.Hex(0x7048C4);
    public static readonly Color DeepGold = Color.Hex(0x946200);
    public static readonly Color DeepMint = Color.Hex(0x1B7A5F);

    public static readonly Color PaleLilac = Color.Hex(0xEEE7FC);
    public static readonly Color PaleGold = Color.Hex(0xFFF1CF);
    public static readonly Color PaleMint = Color.Hex(0xDDF5EB);
    public static readonly Color Sea = Color.Hex(0xB5E0EC);

    /// <summary>
    /// Both shadows take their tint from Ink, which must be declared above them, or they would be
    /// built from an unset colour.
    /// </summary>
    public static readonly Shadow SoftShadow = new(Ink.WithAlpha(0.12f), Blur: 16, Drop: 6);
    public static readonly Shadow DeepShadow = new(Ink.WithAlpha(0.25f), Blur: 32, Drop: 14);

    public static readonly TextStyle Display = new(96, FontWeight.ExtraBold);
    public static readonly TextStyle Title = new(64, FontWeight.ExtraBold);
    public static readonly TextStyle Heading = new(52, FontWeight.ExtraBold);
    public static readonly TextStyle Subheading = new(42, FontWeight.Bold);
    /// <summary>
    /// The default of Kit.Amount, whose icon is 1.4 times the text size: 36 gives 50.4.
    /// </summary>
    public static readonly TextStyle Strong = new(36, FontWeight.Bold);
    public static readonly TextStyle Label = new(36, FontWeight.SemiBold);
    public static readonly TextStyle Body = new(38);
    public static readonly TextStyle Small = new(SmallestText, FontWeight.SemiBold);
    public static readonly TextStyle SmallStrong = new(SmallestText, FontWeight.ExtraBold);
    public static readonly TextStyle SmallCapitals = new(27, FontWeight.SemiBold); // Capitals need less height.
}

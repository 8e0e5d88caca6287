using System.Globalization;
using System.Text.RegularExpressions;

namespace Vorlique.Engine;

/// <summary>Colours art drawn in greys: mid grey becomes the tint, darker greys its shades and lighter ones its highlights.</summary>
public static partial class Dye
{
    /// <summary>The grey that turns into the tint exactly, and that a print replaces.</summary>
    public const string Cloth = "#808080";

    private const float Middle = 128f / 255;

    /// <summary>Dyes every pure grey of an SVG document and leaves all other colours alone.</summary>
    public static string Apply(string svg, Color tint) => Grey().Replace(svg, match =>
    {
        var digits = match.Groups["level"].Value;
        var level = int.Parse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture) / (digits.Length == 1 ? 15f : 255f);
        return Hex(tint, level);
    });

    /// <summary>The colour, in hex, that cloth of this tint is outlined in.</summary>
    internal static string Outline(Color? tint) => tint is { } colour ? Hex(colour, 0x38 / 255f) : "#383838";

    private static string Hex(Color tint, float level)
    {
        var tone = Tone(new Vector3(tint.R, tint.G, tint.B), level) * 255 + new Vector3(0.5f);
        return "#" + Convert.ToHexStringLower([(byte)tone.X, (byte)tone.Y, (byte)tone.Z]);
    }

    private static Vector3 Tone(Vector3 tint, float level)
    {
        if (level >= Middle)
        {
            // Light first brightens the colour and only then bleaches it; plain white would turn deep tones ashen.
            var light = (level - Middle) / (1 - Middle);
            var brightened = Vector3.One - (Vector3.One - tint) * (Vector3.One - tint * light);
            return Vector3.Lerp(brightened, Vector3.One, light * (0.35f + 0.65f * light));
        }

        // The weaker channels fall faster, the more so in a pale tint, so shadows grow richer instead of muddier.
        var depth = 1 - level / Middle;
        var strongest = Math.Max(Math.Max(tint.X, tint.Y), Math.Max(tint.Z, 0.001f));
        var hue = tint / strongest;
        var paleness = Math.Min(Math.Min(tint.X, tint.Y), tint.Z);
        var richness = Vector3.Exp(Vector3.Log(Vector3.Max(hue, new Vector3(0.001f))) * depth * (1 + 3.6f * paleness * paleness));
        return tint * richness * (1 - depth * (0.4f + 0.4f * depth));
    }

    [GeneratedRegex("""(?<=[":]\s*)#(?<level>[0-9a-f]{1,2})\k<level>\k<level>(?=\s*[";])""", RegexOptions.IgnoreCase)]
    private static partial Regex Grey();
}

using System.Drawing;
using System.Globalization;

namespace Vorlique.Backend;

/// <summary>A named colour of the catalogue.</summary>
/// <param name="Tag">Its family, such as "ColorRed".</param>
/// <param name="Hue">Its place on the colour wheel, in degrees.</param>
/// <param name="Strength">From 0 for a colour that goes with anything to 1 for the loudest.</param>
internal sealed record Shade(string Name, string Tag, double Hue, double Strength)
{
    public static readonly Shade None = new("", "", 0, 0);

    /// <summary>Up to how many degrees apart two colours are neighbours.</summary>
    private const double Near = 30;

    public bool IsNeutral => Strength == 0;

    public static Shade Of(string name, string tag, string tint)
    {
        var colour = Color.FromArgb(int.Parse(tint.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture));
        var chroma = (Math.Max(colour.R, Math.Max(colour.G, colour.B)) - Math.Min(colour.R, Math.Min(colour.G, colour.B))) / 255.0;
        var isNeutral = tag is "ColorWhite" or "ColorBlack" or "ColorGray" or "ColorNude" or "ColorBrown"
            || name is "gold" or "navy" or "denim" or "rust";
        return new Shade(name, tag, colour.GetHue(), isNeutral ? 0 : Math.Min(1, 0.4 + chroma));
    }

    /// <summary>Of one family, or neighbours on the colour wheel, such as coral and red. Pink and purple are closer than it has them.</summary>
    public bool Matches(Shade other) => Tag == other.Tag
        || (Tag is "ColorPink" or "ColorPurple" && other.Tag is "ColorPink" or "ColorPurple")
        || (!IsNeutral && !other.IsNeutral && DistanceTo(other) < Near);

    /// <summary>From 0 for colours that match, or where one is neutral, to 1 for loud ones from far apart on the wheel.</summary>
    public double ClashWith(Shade other) =>
        Matches(other) ? 0 : Strength * other.Strength * Math.Min(1, (DistanceTo(other) - Near) / 45);

    private double DistanceTo(Shade other) => 180 - Math.Abs(180 - Math.Abs(Hue - other.Hue));
}

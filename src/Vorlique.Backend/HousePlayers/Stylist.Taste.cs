using static Vorlique.Backend.Slots;

namespace Vorlique.Backend;

internal sealed partial class Stylist
{
    /// <summary>How well a piece would suit the competition and what is worn already.</summary>
    private static double Appeal(Piece piece, List<Piece> look, Contest contest)
    {
        var theme = 0.6 * contest.ThemeTagsOn(piece) + (contest.Admits(piece) ? 0 : -2.5);
        var costume = IsCostume(piece) && !contest.Theme.ContainsAny("StyleTraditional", "OccasionThemed", "StyleColorful") ? -2.5 : 0;
        if (look is [])
        {
            return theme + costume + (contest.Hues.Contains(piece.Hue) ? 0.4 : 0);
        }

        var strangers = look.Count(worn => !worn.GoesWith(piece));
        var secondPrint = piece.IsPrinted && look.Exists(worn => worn.IsPrinted) ? -3 : 0;
        return theme + costume + secondPrint - 1.2 * strangers + ColourAppeal(piece, look, contest);
    }

    /// <summary>A look keeps to one colour among neutrals, repeated exactly. Only the theme can bring in a second.</summary>
    private static double ColourAppeal(Piece piece, List<Piece> look, Contest contest)
    {
        var accents = look.FindAll(worn => !worn.IsNeutral);
        if (look.Exists(worn => worn.Colour == piece.Colour))
        {
            return Bottoms.Contains(piece.Type) || piece.Type is Top or Jacket ? 0.8 : 2;
        }

        if (piece.IsNeutral)
        {
            var neutrals = look.Where(worn => worn.IsNeutral).Append(piece).DistinctBy(worn => worn.Hue).Count();
            return piece.Colour == "gold" || piece.Hue == "ColorWhite" || neutrals <= 1 ? 1 : 1.4 - 0.5 * neutrals;
        }

        if (accents.Exists(worn => worn.Hue == piece.Hue))
        {
            return 0.3;
        }

        var isThemeColour = contest.Hues.Contains(piece.Hue);
        return accents is [] ? (isThemeColour ? 1 : -0.3) : (isThemeColour && accents.Count == 1 ? -1 : -3);
    }

    /// <summary>Make-up is quiet or repeats a colour of the clothes, and is made for the same occasion.</summary>
    private static double FaceAppeal(Piece piece, List<Piece> clothes)
    {
        var isQuiet = piece.Hue is "ColorBrown" or "ColorBlack" or "ColorNude" || piece.Colour is "rose" or "gold";
        var isEcho = !piece.IsNeutral && clothes.Exists(worn => worn.Hue == piece.Hue);
        return (isQuiet || isEcho ? 2 : 0) + (clothes.Take(1).All(piece.GoesWith) ? 1 : 0);
    }

    /// <summary>How likely a look is to be given an extra that was not asked for.</summary>
    private static double ChanceOf(string extra, List<Piece> look, Contest contest)
    {
        var isCold = contest.Seasons.ContainsAny("SeasonFall", "SeasonWinter");
        var isWarm = contest.Seasons.Contains("SeasonSummer") || Wears(Swimwear);
        var isEvening = contest.Occasions.Contains("OccasionNightOut");
        var isSporty = contest.Occasions is ["OccasionAthleisure"];
        var isStatement = look.Exists(piece => piece.Type == Dress && (IsCostume(piece) || piece.Tags.Contains("ModelLong")));
        return extra switch
        {
            Jacket => isStatement || isWarm ? 0 : isCold ? 0.6 : 0.25,
            Hat => isEvening || (isStatement && !isWarm) ? 0 : isCold || isWarm ? 0.4 : 0.2,
            Glasses => isEvening || isStatement ? 0 : isWarm || isSporty ? 0.4 : 0.12,
            Socks => isCold && !isStatement && (Wears(Skirt) || Wears(Dress)) ? 0.6 : 0,
            Purse => Wears(Swimwear) || isSporty ? 0.3 : 0.8,
            Necklace => 0.8,
            _ => 1,
        };

        bool Wears(string type) => look.Exists(piece => piece.Type == type);
    }

    private static bool IsCostume(Piece piece) =>
        piece.Tags.Contains("OccasionThemed") && (piece.Tags.Contains("StyleTraditional") || piece.Tags.Contains("StyleColorful"));
}

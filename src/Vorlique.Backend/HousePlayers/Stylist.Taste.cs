using static Vorlique.Backend.Slots;

namespace Vorlique.Backend;

internal sealed partial class Stylist
{
    /// <summary>What the jury would make of a piece beside those worn already, whatever its size.</summary>
    public static double Appeal(Piece piece, List<Piece> look, Contest contest)
    {
        var flair = (contest.IsMadeFor(piece) ? 0.35 : 0) + (contest.Names(piece.Shade) ? 0.15 : 0);
        var faults = contest.FaultsOf(piece).Sum(fault => fault.Cost);
        var clashes = look.Sum(worn => Jury.ClashOf(piece, piece.Prominence, worn, worn.Prominence, contest)?.Cost ?? 0);
        return 0.5 + flair - 0.35 * (faults + clashes / piece.Prominence);
    }

    /// <summary>Make-up is quiet or repeats a colour of the clothes, and is bold only for a party.</summary>
    private static double FaceAppeal(Piece piece, List<Piece> clothes, Contest contest)
    {
        var isQuiet = piece.Shade.Tag is "ColorBrown" or "ColorBlack" or "ColorNude" || piece.Shade.Name is "rose" or "gold";
        var isEcho = !piece.Shade.IsNeutral && clothes.Exists(worn => worn.Shade.Tag == piece.Shade.Tag);
        var suitsTheHour = piece.Tags.Contains(contest.Taste.Formality[1] >= 4 ? "OccasionNightOut" : "OccasionCasual");
        return (isQuiet || isEcho ? 1 : 0) + (suitsTheHour ? 0.5 : 0);
    }

    /// <summary>How likely a look is to be given an extra that was not asked for, if a good one can be found.</summary>
    private static double ChanceOf(string extra, List<Piece> look, Contest contest)
    {
        var (isCold, isWarm) = (contest.Taste.Weather[1] >= 4, contest.Taste.Weather[1] <= 2);
        var isSporty = contest.Taste.Formality[1] == 1;
        var isStatement = look.Exists(piece => piece.Type == Dress && (piece.Taste.Costume is not null || piece.CoversTheLegs));
        return extra switch
        {
            Jacket => isStatement || isWarm ? 0 : isCold ? 0.6 : 0.1,
            Hat => isCold || isWarm || isSporty ? 0.5 : 0.25,
            Glasses => isStatement ? 0 : isWarm || isSporty ? 0.5 : 0.15,
            Socks => isCold && !isStatement && look.Exists(piece => piece.Type is Skirt or Dress) ? 0.6 : 0,
            Purse => isSporty ? 0.4 : 0.85,
            Necklace => 0.8,
            _ => 1,
        };
    }
}

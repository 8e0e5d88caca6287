namespace Vorlique.Backend;

/// <summary>The house players as voters: they like the look that is more complete, nearer the theme and better matched.</summary>
internal sealed class Jury(Random random)
{
    /// <summary>How many vote on each duel. Each decides by chance, and this many keep that chance to about a third of a star.</summary>
    public const int Size = 48;

    /// <summary>How much of the vote a whole point of merit moves.</summary>
    private const double Discernment = 0.9;

    /// <summary>
    /// The share of the vote that a person starts ahead by, though not against a friend. Her rival has the whole catalogue to
    /// dress from, and an even split is only three stars, so without this no care could earn more.
    /// </summary>
    private const double Welcome = 0.35;

    private const double SmallestShare = 0.1;
    private const int ExtrasOfACompleteLook = 3;
    private const int HuesThatGoTogether = 2;

    /// <summary>From 0 for nothing worn to 1 for a look that could not be better.</summary>
    public static double Merit(IReadOnlyList<Piece> look, Contest contest) =>
        look.Count == 0 ? 0 : Completeness(look) * (0.3 + 0.5 * Fit(look, contest) + 0.2 * Harmony(look));

    /// <summary>How many of the jury like the entrant's look. Neither side is left without a like.</summary>
    public int LikesForEntrant(double entrantMerit, double rivalMerit, bool isWelcomed)
    {
        var share = 0.5 + Discernment * (entrantMerit - rivalMerit) + (isWelcomed ? Welcome : 0);
        share = Math.Clamp(share, SmallestShare, 1 - SmallestShare);
        return Math.Clamp(Enumerable.Range(0, Size).Count(_ => random.NextDouble() < share), 1, Size - 1);
    }

    private static double Completeness(IReadOnlyList<Piece> look)
    {
        int Worn(params string[] types) => look.Count(piece => types.Contains(piece.Type));
        var isDressed = Worn(Slots.OnePieces) > 0 || (Worn(Slots.Top) > 0 && Worn(Slots.Bottoms) > 0);
        var extras = Math.Min(Worn(Slots.Extras), ExtrasOfACompleteLook) / (double)ExtrasOfACompleteLook;
        return (isDressed ? 1 : 0.4) * (0.3 + 0.2 * Worn(Slots.Shoes) + 0.5 * extras);
    }

    /// <summary>How much of the theme the look shows, and how much of the look is in the theme.</summary>
    private static double Fit(IReadOnlyList<Piece> look, Contest contest)
    {
        var shown = contest.Theme.Count(tag => look.Any(piece => piece.Tags.Contains(tag)));
        var enough = Math.Max(1, contest.Theme.Length - 1);
        var inTheme = look.Average(piece => contest.Admits(piece) ? (contest.ThemeTagsOn(piece) > 0 ? 1 : 0.5) : 0);
        return (Math.Min(1, shown / (double)enough) + inTheme) / 2;
    }

    private static double Harmony(IReadOnlyList<Piece> look)
    {
        var hues = look.Where(piece => !piece.IsNeutral).DistinctBy(piece => piece.Hue).Count();
        var clashes = Math.Max(0, hues - HuesThatGoTogether) + Math.Max(0, look.Count(piece => piece.IsPrinted) - 1);
        var agreement = look.Average(piece => look.Count(piece.GoesWith) / (double)look.Count);
        return Math.Max(0, agreement - 0.25 * clashes);
    }
}

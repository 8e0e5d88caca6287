namespace Vorlique.Backend;

/// <summary>The house players as voters. <c>./dev jury</c> holds their taste against a judge's who saw only the pictures.</summary>
internal sealed class Jury(Random random)
{
    /// <summary>How many vote on each duel.</summary>
    public const int Size = 48;

    /// <summary>How much of the vote a whole point of merit moves.</summary>
    private const double Discernment = 0.45;

    /// <summary>
    /// The share of the vote that a person starts ahead by, though not against a friend. Her rival has the whole catalogue to
    /// dress from, and an even split is only three stars, so without this no care could earn more.
    /// </summary>
    private const double Welcome = 0.35;

    /// <summary>The most that chance moves the vote: a little over half a star.</summary>
    private const double Mood = 0.11;

    private const double SmallestShare = 0.08;
    private const double MostForAccessories = 0.3;
    private const double Undressed = 1.2;
    private const double Barefoot = 0.6;

    /// <summary>About 1 for a look that is right in every piece, and below 0 for one that is plainly wrong.</summary>
    public static double Merit(IReadOnlyList<Piece> look, Contest contest)
    {
        var outfit = look.Where(piece => !piece.IsAccessory).ToList();
        var fit = outfit.Sum(piece => Worth(piece, contest)) / Math.Max(1, outfit.Sum(piece => piece.Prominence));

        // Good accessories can add only so much, while every wrong one counts.
        var accents = look.Where(piece => piece.IsAccessory).Select(piece => Worth(piece, contest)).ToList();
        var finish = Math.Min(MostForAccessories, accents.Where(worth => worth > 0).Sum()) + accents.Where(worth => worth < 0).Sum();
        var clashes = look.Select((piece, index) => look.Take(index).Sum(other => Clash(piece, other, contest))).Sum();
        return fit + finish - clashes - Lack(look, contest);
    }

    /// <summary>What a piece brings to a look by itself.</summary>
    public static double Worth(Piece piece, Contest contest) => piece.Prominence * contest.Suitability(piece);

    /// <summary>What it costs to wear two pieces together. A colour that is picked up again earns a little.</summary>
    public static double Clash(Piece one, Piece other, Contest contest)
    {
        var manner = 0.35 * Gap(one.Taste.Formality, other.Taste.Formality) + 0.2 * Gap(one.Taste.Weather, other.Taste.Weather);
        var colour = one.Shade.ClashWith(other.Shade) * (contest.AsksFor(one.Shade) && contest.AsksFor(other.Shade) ? 0 : 0.7);
        var echo = one.Shade.Tag == other.Shade.Tag ? 0.08 : 0;
        var prints = one.IsPrinted && other.IsPrinted ? 0.6 : 0;
        return 2 * one.Prominence * other.Prominence / (one.Prominence + other.Prominence) * (manner + colour + prints - echo);
    }

    /// <summary>How many of the jury like the entrant's look. Neither side is left without a like.</summary>
    public int LikesForEntrant(double entrantMerit, double rivalMerit, bool isWelcomed)
    {
        var share = 0.5 + Discernment * (entrantMerit - rivalMerit) + (isWelcomed ? Welcome : 0);
        share = Math.Clamp(share, SmallestShare, 1 - SmallestShare) + Mood * (random.NextDouble() - random.NextDouble());
        return Math.Clamp((int)Math.Round(Size * share), 1, Size - 1);
    }

    private static double Lack(IReadOnlyList<Piece> look, Contest contest)
    {
        bool Wears(params string[] types) => look.Any(piece => types.Contains(piece.Type));
        var isDressed = Wears(Slots.OnePieces) || (Wears(Slots.Top) && Wears(Slots.Bottoms));
        var isOnTheSand = Wears(Slots.Swimwear) && contest.Taste.Styles.Contains(DressStyle.Beach);
        return (isDressed ? 0 : Undressed) + (Wears(Slots.Shoes) || isOnTheSand ? 0 : Barefoot);
    }

    /// <summary>How many steps lie between two ranges.</summary>
    private static int Gap(int[] one, int[] other) => Math.Max(0, Math.Max(one[0] - other[1], other[0] - one[1]));
}

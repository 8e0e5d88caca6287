using Vorlique.Protocol;
using static Vorlique.Backend.Slots;

namespace Vorlique.Backend;

/// <summary>What costs a look hearts, and how much.</summary>
/// <param name="About">The types of the garments to blame or to add.</param>
internal sealed record Fault(string Name, double Cost, params string[] About);

/// <summary>The house players as voters. <c>./dev jury</c> holds their taste against a judge's who saw only the pictures.</summary>
internal sealed class Jury(Random random)
{
    /// <summary>How many vote on each duel: an odd number, so that equal looks do not tie.</summary>
    public const int Size = 49;

    /// <summary>How much of the vote a whole point of merit moves between two looks.</summary>
    private const double Discernment = 0.2;

    /// <summary>The most that chance moves the vote between two looks.</summary>
    private const double Mood = 0.03;

    private const double SmallestShare = 0.08;

    /// <summary>Where three stars begin.</summary>
    private const double FittingShare = 0.4;

    /// <summary>What each further fault counts for in a look that is below them.</summary>
    private const double Mercy = 0.2;

    /// <summary>The merit of a look without fault: enough for the fifth star, but with little to spare.</summary>
    private const double Flawless = 0.83;

    /// <summary>What is left of the praise that no fault takes up.</summary>
    private const double Surplus = 0.1;

    public const int MostStars = 5;

    /// <summary>Of the five kinds, those that a finished look can do without.</summary>
    private const int NeedlessAccessories = 2;

    // The weights of taste, here and in Contest, are fitted to the judged pairs in tests/jury.
    private const double Undressed = 1.7, Barefoot = 1, MissingAccessory = 0.1, MadeForIt = 0.81;
    private const double UnequalDress = 0.23, ClashingColours = 0.87, TwoPrints = 0.53;

    /// <summary>How much of a piece shows under another.</summary>
    private const double Covered = 0.35;

    public static double Merit(IReadOnlyList<Piece> look, Contest contest) =>
        Flawless - contest.Strictness * FaultsOf(look, contest).Sum(fault => fault.Cost);

    public static int StarsOf(IReadOnlyList<Piece> look, Contest contest) =>
        (int)Math.Ceiling((double)MostStars * LikesFor(ShareOf(Merit(look, contest))) / Size);

    /// <summary>
    /// All that costs a look hearts, and what wins some back: what is made for the theme makes up for other faults, but not for missing
    /// accessories.
    /// </summary>
    public static IEnumerable<Fault> FaultsOf(IReadOnlyList<Piece> look, Contest contest)
    {
        var outfit = Math.Max(1, look.Where(piece => !piece.IsAccessory).Sum(Weight));
        string[] missing = [.. Missing(look, contest)];
        string[] unadorned = [.. new[] { Purse, Earrings, Glasses, Necklace, Hat }.Except(look.Select(piece => piece.Type))];
        Fault[] faults =
        [
            new("Missing", missing.Sum(type => type == Shoes ? Barefoot : Undressed), missing),
            .. from piece in look
               from fault in contest.FaultsOf(piece).Append(new("Special", contest.IsMadeFor(piece) ? -MadeForIt : 0))
               where fault.Name != "Light" || !IsUnderJacket(piece)
               select fault with { Cost = fault.Cost * Weight(piece) / (piece.IsAccessory ? 1 : outfit) },
            .. look.SelectMany((one, index) => look.Take(index), (one, other) => ClashOf(one, Weight(one), other, Weight(other), contest)),
        ];
        var share = faults.Sum(fault => fault.Cost) < 0 ? Surplus : 1;
        return
        [
            .. faults.Select(fault => fault with { Cost = fault.Cost * share }),
            new("Plain", MissingAccessory * Math.Max(0, unadorned.Length - NeedlessAccessories), unadorned),
        ];

        bool IsUnderJacket(Piece piece) => piece.Type == Top && look.Any(other => other.Type == Jacket);

        // How much a piece catches the eye, as far as the rest of the look leaves it in view.
        double Weight(Piece piece) => piece.Prominence
            * (IsUnderJacket(piece) || (piece.Type is Shoes or Socks && look.Any(other => other.CoversTheLegs)) ? Covered : 1);
    }

    /// <summary>How badly two pieces go together, which shows little if either is small.</summary>
    public static Fault ClashOf(Piece one, double weight, Piece other, double otherWeight, Contest contest)
    {
        var (first, second, ofOne, ofOther) = (one.Taste, other.Taste, contest.OpinionOf(one), contest.OpinionOf(other));
        var areLoved = ofOne.IsLoved && ofOther.IsLoved;
        var dress = Math.Max(0, Math.Max(first.Formality[0] - second.Formality[1], second.Formality[0] - first.Formality[1]));
        var busy = one.IsPrinted && other.IsPrinted && one.Shade != other.Shade ? TwoPrints : 0; // A set has one pattern.
        var clashing = contest.Names(one.Shade) && contest.Names(other.Shade) ? 0 : ClashingColours * one.Shade.ClashWith(other.Shade);
        var uneven = areLoved ? 0 : UnequalDress * dress;
        var name = busy >= Math.Max(clashing, uneven) ? "Busy" : clashing >= uneven ? "Clashing" : "Uneven";
        var together = 2 * weight * otherWeight / (weight + otherWeight);
        var (claim, otherClaim) = (ClaimOf(one, ofOne.Rank, weight), ClaimOf(other, ofOther.Rank, otherWeight));
        string[] about = claim.CompareTo(otherClaim) > 0 ? [other.Type, one.Type] : [one.Type, other.Type];
        return new(name, together * (busy + clashing + uneven), about);

        // Of two colours, that of the theme may stay.
        (bool, double, double) ClaimOf(Piece piece, double rank, double size) =>
            (name != "Clashing" || contest.Names(piece.Shade), rank, size);
    }

    /// <summary>
    /// How many of the jury like the entrant's look; neither side is left without a like. Of a person whose rival chance has picked they
    /// judge her own look alone, so that the same one earns the same stars whomever it meets.
    /// </summary>
    public int LikesForEntrant(double entrantMerit, double rivalMerit, bool isAgainstChance) => LikesFor(isAgainstChance
        ? ShareOf(entrantMerit)
        : 0.5 + Discernment * (entrantMerit - rivalMerit) + Mood * (random.NextDouble() - random.NextDouble()));

    private static int LikesFor(double share) => (int)Math.Round(Size * Math.Clamp(share, SmallestShare, 1 - SmallestShare));

    private static double ShareOf(double merit) => Math.Max(merit, double.Lerp(FittingShare, merit, Mercy));

    private static IEnumerable<string> Missing(IReadOnlyList<Piece> look, Contest contest)
    {
        var worn = look.Select(piece => piece.Type).ToHashSet();
        if (!worn.Overlaps(OnePieces) && !(worn.Contains(Top) && worn.Overlaps(Bottoms)))
        {
            yield return worn.Contains(Top) ? Pants : worn.Overlaps(Bottoms) ? Top : Dress;
        }

        if (!worn.Contains(Shoes) && !(worn.Contains(Swimwear) && contest.Taste.Styles.Contains(DressStyle.Beach)))
        {
            yield return Shoes;
        }
    }
}

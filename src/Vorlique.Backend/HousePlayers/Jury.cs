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

    public const int MostStars = 5;

    private const double Discernment = 0.2; // How much of the vote a whole point of merit moves between two looks.
    private const double Mood = 0.03; // The most that chance moves the vote between two looks.
    private const double SmallestShare = 0.08;
    private const double FittingShare = 0.4; // Where three stars begin.
    private const double Mercy = 0.2; // What each further fault counts for in a look that is below them.
    private const double Flawless = 0.83; // The merit of a look without fault: enough for the fifth star, but with little to spare.
    private const double Surplus = 0.1; // What is left of the praise that no fault takes up.
    private const double Covered = 0.35; // How much of a piece shows under another.
    private const int NeedlessAccessories = 2; // Of the five kinds, those that a finished look can do without.

    // The weights of taste, here and in Contest, are fitted to the judged pairs in tests/jury.
    private const double Undressed = 1.7, Barefoot = 1, MissingAccessory = 0.1, MadeForIt = 0.81;
    private const double UnequalDress = 0.23, ClashingColours = 0.87, TwoPrints = 0.53;

    public static double Merit(IReadOnlyList<Piece> look, Contest contest) => Merit(FaultsOf(look, contest), contest);

    public static double Merit(List<Fault> faults, Contest contest) => Flawless - contest.Strictness * faults.Sum(fault => fault.Cost);

    public static int StarsFor(double merit) => (int)Math.Ceiling((double)MostStars * LikesFor(ShareOf(merit)) / Size);

    /// <summary>
    /// All that costs a look hearts, and what wins some back: what is made for the theme makes up for other faults, but not for missing
    /// accessories.
    /// </summary>
    public static List<Fault> FaultsOf(IReadOnlyList<Piece> look, Contest contest)
    {
        string[] worn = [.. look.Select(piece => piece.Type)];
        var (hasTop, hasBottom) = (worn.Contains(Top), Array.Exists(worn, Bottoms.Contains));
        var isDressed = (hasTop && hasBottom) || Array.Exists(worn, OnePieces.Contains);
        var mayBeBarefoot = worn.Contains(Swimwear) && contest.Taste.Styles.Contains(DressStyle.Beach);
        var unadorned = Array.FindAll([Purse, Earrings, Glasses, Necklace, Hat], type => !worn.Contains(type));
        var outfit = Math.Max(1, look.Where(piece => !piece.IsAccessory).Sum(WeightOf));
        Fault[] faults =
        [
            new("Missing", isDressed ? 0 : Undressed, hasTop ? Pants : hasBottom ? Top : Dress),
            new("Missing", mayBeBarefoot || worn.Contains(Shoes) ? 0 : Barefoot, Shoes),
            .. from piece in look
               from fault in contest.IsMadeFor(piece) ? [.. contest.FaultsOf(piece), new("Special", -MadeForIt)] : contest.FaultsOf(piece)
               where fault.Name != "Light" || !IsUnderJacket(piece)
               select fault with { Cost = fault.Cost * WeightOf(piece) / (piece.IsAccessory ? 1 : outfit) },
            .. look.SelectMany((one, index) => look.Take(index), (one, other) => ClashOf(one, WeightOf(one), other, WeightOf(other), contest))
                .OfType<Fault>(),
        ];
        var share = faults.Sum(fault => fault.Cost) < 0 ? Surplus : 1;
        return
        [
            .. faults.Select(fault => fault with { Cost = fault.Cost * share }),
            new("Plain", MissingAccessory * Math.Max(0, unadorned.Length - NeedlessAccessories), unadorned),
        ];

        bool IsUnderJacket(Piece piece) => piece.Type == Top && worn.Contains(Jacket);

        // How much a piece catches the eye, as far as the rest of the look leaves it in view.
        double WeightOf(Piece piece) => piece.Prominence
            * (IsUnderJacket(piece) || (piece.Type is Shoes or Socks && look.Any(other => other.CoversTheLegs)) ? Covered : 1);
    }

    /// <summary>How badly two pieces go together, which shows little if either is small. Null if nothing is wrong.</summary>
    public static Fault? ClashOf(Piece one, double weight, Piece other, double otherWeight, Contest contest)
    {
        var (first, second) = (one.Taste.Formality, other.Taste.Formality);
        var dress = Math.Max(0, Math.Max(first[0] - second[1], second[0] - first[1]));
        var busy = one.IsPrinted && other.IsPrinted && one.Shade != other.Shade ? TwoPrints : 0; // A set has one pattern.
        var clashing = contest.Names(one.Shade) && contest.Names(other.Shade) ? 0 : ClashingColours * one.Shade.ClashWith(other.Shade);
        var uneven = dress is 0 || (contest.Loves(one) && contest.Loves(other)) ? 0 : UnequalDress * dress;
        var name = busy >= Math.Max(clashing, uneven) ? "Busy" : clashing >= uneven ? "Clashing" : "Uneven";
        var cost = 2 * weight * otherWeight / (weight + otherWeight) * (busy + clashing + uneven);
        return cost == 0 ? null
            : ClaimOf(one, weight).CompareTo(ClaimOf(other, otherWeight)) > 0 ? new(name, cost, other.Type, one.Type)
            : new(name, cost, one.Type, other.Type);

        // Of two colours, that of the theme may stay.
        (bool, double, double) ClaimOf(Piece piece, double size) =>
            (name != "Clashing" || contest.Names(piece.Shade), contest.OpinionOf(piece).Rank, size);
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
}

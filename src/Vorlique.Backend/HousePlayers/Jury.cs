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

    /// <summary>The merit of a look without fault: enough for the fifth star, but with little to spare.</summary>
    private const double Flawless = 0.83;

    /// <summary>What is left of the praise that no fault takes up.</summary>
    private const double Surplus = 0.1;

    /// <summary>What each further fault counts for in a look that is below them.</summary>
    private const double Mercy = 0.2;

    private const int MostStars = 5;

    /// <summary>Of the five kinds, those that a finished look can do without.</summary>
    private const int NeedlessAccessories = 2;

    /// <summary>About half a star.</summary>
    private const double Trifle = 0.1;

    private const int ChangesToPair = 30, MostNames = 3;

    // The weights of taste, here and in Contest, are fitted to the judged pairs in tests/jury.
    private const double Undressed = 1.7, Barefoot = 1;
    private const double UnequalDress = 0.23, ClashingColours = 0.87, TwoPrints = 0.53;
    private const double MissingAccessory = 0.1, MadeForIt = 0.81;

    /// <summary>How much of a piece shows under another.</summary>
    private const double Covered = 0.35;

    /// <summary>What is made for the theme makes up for other faults, but not for missing accessories.</summary>
    public static double Merit(IReadOnlyList<Piece> look, Contest contest)
    {
        var costs = FaultsOf(look, contest).ToLookup(fault => fault.Name == "Plain", fault => fault.Cost);
        var outfit = costs[false].Sum();
        return Flawless - contest.Strictness * (costs[true].Sum() + Math.Max(outfit, Surplus * outfit));
    }

    /// <summary>All that costs a look hearts, and what wins some back.</summary>
    public static IEnumerable<Fault> FaultsOf(IReadOnlyList<Piece> look, Contest contest)
    {
        var outfit = Math.Max(1, look.Where(piece => !piece.IsAccessory).Sum(Weight));
        string[] missing = [.. Missing(look, contest)];
        string[] unadorned = [.. new[] { Purse, Earrings, Necklace, Glasses, Hat }.Except(look.Select(piece => piece.Type))];
        return
        [
            new("Missing", missing.Sum(type => type == Shoes ? Barefoot : Undressed), missing),
            .. from piece in look
               from fault in contest.FaultsOf(piece).Append(new("Special", contest.IsMadeFor(piece) ? -MadeForIt : 0))
               where fault.Name != "Light" || !IsUnderJacket(piece)
               select fault with { Cost = fault.Cost * Weight(piece) / (piece.IsAccessory ? 1 : outfit) },
            .. look.SelectMany((one, index) => look.Take(index), (one, other) => ClashOf(one, Weight(one), other, Weight(other), contest)),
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
        string[] about = Claim(one, ofOne, weight).CompareTo(Claim(other, ofOther, otherWeight)) > 0 ? [other.Type, one.Type] : [one.Type, other.Type];
        return new(name, together * (busy + clashing + uneven), about);

        // Of two colours, that of the theme may stay.
        (bool, double, double) Claim(Piece piece, Opinion opinion, double size) => (name != "Clashing" || contest.Names(piece.Shade), opinion.Rank, size);
    }

    /// <summary>The worst faults of a look, and of the trifles those that can be mended to win the next star.</summary>
    public static IEnumerable<Remark> RemarksOn(List<Piece> look, Contest contest, IEnumerable<Piece> wardrobe)
    {
        var stars = StarsOf(look);
        if (stars == MostStars)
        {
            return [new("Perfect", [look.MaxBy(piece => (contest.FaultsOf(piece) is [], contest.Loves(piece), Appeal(piece)))!.Type], [])];
        }

        var ones = wardrobe.Where(piece => contest.FaultsOf(piece) is [] && (piece.Shade.IsNeutral || !contest.BestColours.Any() || IsInBestColour(piece)))
            .OrderByDescending(contest.Loves)
            .ThenByDescending(IsInBestColour)
            .Select(piece => (Piece[])[piece])
            .ToList();
        var worst = WorstOf(look);
        var steps = ones.Concat(look.Select(worn => (Piece[])[worn])).Where(step => WinsAStar(step) && MendedBy(step) is not null).ToList();
        if (steps.TrueForAll(step => step[0].Price is not 0 && !look.Contains(step[0])))
        {
            // She need not buy a piece where something that everyone has will do with another of hers.
            var best = ones.OrderByDescending(step => Merit(With(step), contest)).Take(ChangesToPair).ToList();
            steps = [.. steps, .. from one in ones
                where one[0].Price is 0
                from other in best
                where !Exclude(one[0].Type, other[0].Type)
                let pair = (Piece[])[.. one, .. other]
                where WinsAStar(pair)
                select pair];
        }

        var mending = steps.ToLookup(MendedBy, step => Array.ConvertAll(step, piece => piece.Id));
        return worst
            .Select((fault, index) => new Remark(fault.Name, [.. fault.About.Take(MostNames)], [.. mending[fault]], !IsTold(fault, index)))
            .Where(remark => !remark.IsTrifle || remark.Steps is not []);

        bool IsInBestColour(Piece piece) => contest.BestColours.Contains(piece.Shade.Tag);

        double Appeal(Piece piece) => piece.Prominence * (IsInBestColour(piece) ? 2 : 1);

        // The worst fault whose pieces it replaces or adds, if that fault is then gone. She is told of the best colours only.
        Fault? MendedBy(Piece[] step)
        {
            var mended = worst.Find(fault => Array.TrueForAll(step, piece => Concerns(fault, piece)));
            var left = FaultsOf(With(step), contest).Where(fault => fault.Cost > 0 && fault.Name == mended?.Name);
            return left.Any(fault => fault.About.ToHashSet().SetEquals(mended!.About))
                || (mended?.Name == "Color" && !step.Except(look).All(IsInBestColour)) ? null : mended;
        }

        // Of two that do not go together, the first is to go.
        static bool Concerns(Fault fault, Piece piece) => fault.Name is "Busy" or "Clashing" or "Uneven"
            ? Exclude(fault.About[0], piece.Type)
            : Array.Exists(fault.About, about => Exclude(about, piece.Type));

        // What she is told to wear must not be blamed next.
        bool WinsAStar(Piece[] step) => With(step) is var better && contest.IsMetBy(better) && StarsOf(better) is var won && won > stars
            && (won == MostStars || !WorstOf(better).Where(IsTold).Any(fault => Array.Exists(step, piece => fault.About.Contains(piece.Type))));

        static bool IsTold(Fault fault, int index) => index == 0 || fault.Cost >= Trifle;

        // Each piece is blamed once, for a fault of its own before its company, but with the cost of all, and together with others that have
        // the same.
        List<Fault> WorstOf(List<Piece> worn)
        {
            // Where praise makes up for the outfit's faults, they cost as little as in its merit.
            var all = FaultsOf(worn, contest).ToList();
            var share = all.Where(fault => fault.Name != "Plain").Sum(fault => fault.Cost) < 0 ? Surplus : 1;
            List<Fault> told = [];
            foreach (var alike in all.Where(fault => fault.Cost > 0)
                .Select(fault => fault with { Cost = fault.Cost * (fault.Name == "Plain" ? 1 : share) })
                .GroupBy(fault => fault.About[0])
                .OrderByDescending(alike => alike.Sum(fault => fault.Cost)))
            {
                var untold = alike.Where(fault => !told.Exists(worse => worse.About.Intersect(fault.About).Any()));
                told.AddRange(untold.OrderByDescending(fault => (fault.About is [_], fault.Cost)).Take(1)
                    .Select(fault => fault with { Cost = alike.Sum(each => each.Cost) }));
            }

            return
            [
                .. told.GroupBy(fault => fault.About is [_] ? fault.Name : fault.About[0])
                    .Select(alike => new Fault(alike.First().Name, alike.Sum(fault => fault.Cost), [.. alike.SelectMany(fault => fault.About)]))
                    .OrderByDescending(fault => fault.Cost),
            ];
        }

        // To take a worn piece off is a step too.
        List<Piece> With(Piece[] step) => [.. look.Where(worn => !Array.Exists(step, piece => Exclude(piece.Type, worn.Type))), .. step.Except(look)];

        int StarsOf(List<Piece> worn) => (int)Math.Ceiling((double)MostStars * LikesFor(ShareOf(Merit(worn, contest))) / Size);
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

using static Vorlique.Backend.Slots;

namespace Vorlique.Backend;

/// <summary>The house players as voters. <c>./dev jury</c> holds their taste against a judge's who saw only the pictures.</summary>
internal sealed class Jury(Random random)
{
    /// <summary>How many vote on each duel: an odd number, so that equal looks do not tie.</summary>
    public const int Size = 49;

    /// <summary>How much of the vote a whole point of merit moves between two looks.</summary>
    private const double Discernment = 0.65;

    /// <summary>The most that chance moves the vote between two looks.</summary>
    private const double Mood = 0.03;

    private const double SmallestShare = 0.08;

    /// <summary>The likes that these stars take more than.</summary>
    private const double FourStars = 0.6 * Size, FiveStars = 0.8 * Size;

    /// <summary>The share of the vote for a look that only just fits its competition, where three stars begin.</summary>
    private const double FittingShare = 0.4;

    /// <summary>The merit of one that has little wrong, and its share. From there to the fifth star it takes more than no fault.</summary>
    private const double GoodMerit = 0.23, GoodShare = 0.62;

    /// <summary>How much of the vote a whole point of merit moves above the good ones and below the fitting ones.</summary>
    private const double Acclaim = 0.6, Reproach = 0.4;

    // The weights of taste, here and in Contest, are fitted to the judged pairs in tests/jury.
    private const double MostForAccessories = 0.3, MostAgainstAccessories = 0.6;
    private const double WrongAccessory = 1.5;
    private const double StrayColour = 0.15;
    private const double TwoPrints = 0.45;
    private const double NeedlessJacket = 0.14;
    private const double Undressed = 1.2;
    private const double Barefoot = 0.7;

    /// <summary>The pieces that are named at once.</summary>
    private const int MostSteps = 3;

    /// <summary>Coins that hardly matter when she chooses between two pieces.</summary>
    private const double ACheapPrice = 300;

    /// <summary>What a fault beside the worst costs at least to be named.</summary>
    private const double WorthSaying = 0.025;

    /// <summary>From 0 for a look that only just fits, up to about 1 for one that is right in every piece.</summary>
    public static double Merit(IReadOnlyList<Piece> look, Contest contest)
    {
        var seen = look.Select(piece => (Piece: piece, Weight: Weight(piece, look))).ToList();
        var worths = seen.ToLookup(each => each.Piece.IsAccessory, each => each.Weight * contest.Suitability(each.Piece));
        var outfit = worths[false].Sum() / Math.Max(1, seen.Where(each => !each.Piece.IsAccessory).Sum(each => each.Weight));

        // Accessories can add only so much, and take away twice that.
        var finish = Math.Min(MostForAccessories, worths[true].Sum(worth => Math.Max(0, worth)))
            + Math.Max(-MostAgainstAccessories, WrongAccessory * worths[true].Sum(worth => Math.Min(0, worth)));
        var clashes = seen.SelectMany((one, index) => seen.Take(index), (one, other) =>
            Together(one.Weight, other.Weight) * Clash(one.Piece, other.Piece, contest));
        var strays = StrayColour * look.Count(piece => IsStray(piece, look, contest));
        return outfit + finish - clashes.Sum() - strays - Lapses(look, contest) - contest.Bar;
    }

    /// <summary>
    /// The best of a look whose likes make five stars, and what any other lacks most: a word for each and the type of garment, as in
    /// "Warm Shoes Romantic Top". The game puts it into a sentence.
    /// </summary>
    public static string Remark(IReadOnlyList<Piece> look, Contest contest, int likes, IEnumerable<Piece> shelf)
    {
        if (likes > FiveStars)
        {
            return $"Perfect {look.MaxBy(piece => Weight(piece, look) * Appeal(piece))!.Type}";
        }

        if (Missing(look, contest).ToList() is not [] and var missing)
        {
            return string.Join(' ', missing.Select(type => $"Missing {type}"));
        }

        var finish = look.Where(piece => piece.IsAccessory).Sum(piece => Math.Max(0, Weight(piece, look) * contest.Suitability(piece)));
        var absent = new[] { Purse, Necklace, Earrings }.Except(look.Select(piece => piece.Type)).ToList();
        var plainness = (Name: "Plain", Type: absent.FirstOrDefault(Hair), Cost: absent is [] ? 0 : (MostForAccessories - finish) / 4);
        var faults = look.SelectMany(FaultsOf)
            .Prepend(plainness)
            .OrderByDescending(fault => fault.Cost)
            .DistinctBy(fault => fault.Type)
            .DistinctBy(fault => IsShared(fault.Name) ? fault.Name : fault.Type)
            .Where((fault, rank) => rank == 0 || fault.Cost > WorthSaying)
            .Take(3)
            .ToList();
        var advice = AdviceFor(look, contest, likes, shelf.Where(contest.IsInBestColor)) ?? AdviceFor(look, contest, likes, shelf);
        var isAllItTakes = likes > FourStars && advice is not null;
        var steps = isAllItTakes || faults.Contains(plainness) ? advice ?? [] : [];
        var effect = steps.TrueForAll(step => look.Any(other => other.Type != step.Type && other.Shade.Matches(step.Shade))) ? "Tone"
            : steps.TrueForAll(contest.IsMadeFor) ? "Home"
            : "Item";

        // Of a piece that another is to replace, she reads what it lacks, but not in which colour it would do.
        var told = faults.Where(fault => fault != plainness)
            .Where(fault => steps.Exists(step => step.Type == fault.Type) ? !IsColour(fault.Name) : !isAllItTakes)
            .Select(fault => (fault.Name, fault.Type))
            .Concat(steps.Select(step => (Name: FormattableString.Invariant($"{effect}{step.Id}"), step.Type)))
            .Select(note => $"{note.Name} {note.Type}")
            .DefaultIfEmpty($"Solid {Hair}");
        return string.Join(' ', told);

        // An accessory need not add anything, but one that is wrong here counts double. Of a clash, half is the other pieces' fault.
        IEnumerable<(string Name, string Type, double Cost)> FaultsOf(Piece piece) =>
            from fault in ((string Name, double Cost)[])
            [
                .. contest.FaultsOf(piece),
                piece.IsAccessory ? ("", 0) : contest.ColourFor(piece, look), // No shop may have it in that colour.
                ("Busy", piece.IsPrinted && look.Any(other => StaysBeside(other, piece)) ? TwoPrints : 0),
                (IsStray(piece, look, contest) ? "Stray" : "Clashing", (contest.Suitability(piece) - Appeal(piece)) / 2),
            ]
            where fault.Cost > 0 && !IsAskedFor(piece, fault.Name)
            select (fault.Name, piece.Type, fault.Cost * Weight(piece, look) * (piece.IsAccessory && !IsShared(fault.Name) ? 2 : 1));

        // Of two prints, the one that the dress code doesn't ask for could go.
        bool StaysBeside(Piece other, Piece piece) =>
            other != piece && other.IsPrinted && (contest.AsksFor(other) || !contest.AsksFor(piece));

        // To change one piece is enough.
        static bool IsShared(string fault) => fault is "Busy" or "Clashing" or "Stray" || IsColour(fault);

        static bool IsColour(string fault) => fault.StartsWith("Color", StringComparison.Ordinal);

        // Nobody is blamed for keeping to the dress code, or to what the judges say that they love. Only colours are said to clash.
        bool IsAskedFor(Piece piece, string fault) => fault switch
        {
            "Warm" or "Light" or "Dressy" or "Casual" when piece.Taste.Suits(contest.Taste) => true,
            "Warm" or "Light" => contest.IsMetBy(piece, "Season") || contest.LovesTagOf(piece, "Season"),
            "Dressy" or "Casual" => contest.IsMetBy(piece, "Occasion") || contest.LovesTagOf(piece, "Occasion"),
            "Busy" => contest.IsMetBy(piece, "StylePatterned"),
            "Clashing" when look.All(other => other.Shade.ClashWith(piece.Shade) == 0)
                || HasCompany(piece, look, contest) => true, // Of two that clash, the one that returns in the look may stay.
            "Dark" or "Clashing" or "Stray" => contest.Loves(piece.Shade),
            _ => Enum.TryParse<DressStyle>(fault, out _) && contest.LovedStylesOf(piece) is not [],
        };

        double Appeal(Piece piece) => Stylist.Appeal(piece, [.. look.Where(other => other != piece)], contest);
    }

    /// <summary>How badly two pieces go together. A colour that is picked up again counts in their favour.</summary>
    public static double Clash(Piece one, Piece other, Contest contest)
    {
        var (first, second) = (one.Taste, other.Taste);
        var formality = Math.Max(0, Math.Max(first.Formality[0] - second.Formality[1], second.Formality[0] - first.Formality[1]));
        var style = first.Styles.Any(second.Styles.Contains) ? 0 : 0.07;
        var colour = one.Shade.Tag == other.Shade.Tag || contest.AreBest(one.Shade, other.Shade) ? -0.07
            : contest.Loves(one.Shade) && contest.Loves(other.Shade) ? 0
            : 0.2 * one.Shade.ClashWith(other.Shade);
        return 0.06 * formality + style + colour + (one.IsPrinted && other.IsPrinted ? TwoPrints : 0);
    }

    /// <summary>How much a pair catches the eye, which is little if either is small.</summary>
    public static double Together(double prominence, double other) => 2 * prominence * other / (prominence + other);

    /// <summary>A bright shoe, bag or hat in a colour that nothing else has.</summary>
    public static bool IsStray(Piece piece, IReadOnlyList<Piece> look, Contest contest) =>
        piece is { Shade.IsNeutral: false, Type: Shoes or Purse or Hat or Glasses or Socks }
        && !HasCompany(piece, look, contest);

    /// <summary>
    /// How many of the jury like the entrant's look; neither side is left without a like. Of a person whose rival chance has picked they
    /// judge her own look alone, so that the same one earns the same stars whomever it meets.
    /// </summary>
    public int LikesForEntrant(double entrantMerit, double rivalMerit, bool isAgainstChance)
    {
        var share = isAgainstChance
            ? ShareOf(entrantMerit)
            : 0.5 + Discernment * (entrantMerit - rivalMerit) + Mood * (random.NextDouble() - random.NextDouble());
        return (int)Math.Round(Size * Math.Clamp(share, SmallestShare, 1 - SmallestShare));
    }

    /// <summary>Another piece has its colour, or the other of those that the game names as the best.</summary>
    private static bool HasCompany(Piece piece, IEnumerable<Piece> look, Contest contest) => look.Any(
        other => other.Type != piece.Type && (other.Shade.Matches(piece.Shade) || contest.AreBest(other.Shade, piece.Shade)));

    private static double ShareOf(double merit) => merit switch
    {
        < 0 => FittingShare + Reproach * merit,
        < GoodMerit => FittingShare + (GoodShare - FittingShare) * merit / GoodMerit,
        _ => GoodShare + Acclaim * (merit - GoodMerit),
    };

    /// <summary>How much a piece catches the eye, as far as the rest of the look leaves it in view.</summary>
    private static double Weight(Piece piece, IReadOnlyList<Piece> look) => piece.Prominence * piece.Type switch
    {
        Top when look.Any(other => other.Type == Jacket) => 0.35,
        Shoes when look.Any(other => other.CoversTheLegs) => 0.65,
        Socks when look.Any(other => other.CoversTheLegs) => 0.3,
        _ => 1,
    };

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

    /// <summary>
    /// The cheapest piece that wins another star, or the few that do so together. One more accessory goes before a change.
    /// </summary>
    private static List<Piece>? AdviceFor(IReadOnlyList<Piece> look, Contest contest, int likes, IEnumerable<Piece> shelf)
    {
        var enough = Math.Ceiling(5.0 * likes / Size) * Size / 5;
        var open = look.Select(piece => piece.Type).Union([Purse, Necklace, Earrings, Glasses]).ToHashSet();
        List<Piece> steps = [];
        for (double reached = likes; steps.Count < MostSteps;)
        {
            var changes = shelf.Where(piece => open.Contains(piece.Type))
                .Select(piece => (Piece: piece, Look: (List<Piece>)[.. look.Where(worn => worn.Type != piece.Type), piece]))
                .Where(change => contest.IsMetBy(change.Look))
                .Select(change => (change.Piece, change.Look, Likes: Math.Round(Size * ShareOf(Merit(change.Look, contest)))))
                .Where(change => change.Likes > reached)
                .ToList();
            if (changes.Find(change => change.Likes > enough).Piece is { } winner)
            {
                return [.. steps, winner];
            }

            if (changes is [])
            {
                return null;
            }

            var next = changes.OrderBy(change => look.Any(worn => worn.Type == change.Piece.Type))
                .ThenByDescending(change => (change.Likes - reached) / (change.Piece.Price + ACheapPrice))
                .First();
            (look, reached) = (next.Look, next.Likes);
            steps.Add(next.Piece);
            open.Remove(next.Piece.Type);
        }

        return null;
    }

    private static double Lapses(IReadOnlyList<Piece> look, Contest contest)
    {
        var needsAJacket = contest.Taste.Weather[1] >= 4 || contest.Requirements.Any(wanted => wanted.Types.Contains(Jacket));
        return Missing(look, contest).Sum(type => type == Shoes ? Barefoot : Undressed)
            + (look.Any(piece => piece.Type == Jacket) && !needsAJacket ? NeedlessJacket : 0);
    }
}

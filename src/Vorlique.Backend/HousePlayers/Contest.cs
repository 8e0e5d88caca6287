using System.Collections.Concurrent;

namespace Vorlique.Backend;

/// <summary>What a competition asks for.</summary>
/// <param name="Backgrounds">The ids of the places in which its looks may be shown.</param>
internal sealed record Contest(int ServerId, Requirement[] Requirements, string[] Theme, Taste Taste, int[] Backgrounds)
{
    // The weights of taste, here and in Jury, are fitted to the judged pairs in tests/jury.
    private const double TooCasual = 0.65, TooWarm = 1.61, TooLight = 1.06, OutOfPlace = 1.31, OtherStyle = 1.21, OtherColour = 0.75;

    private readonly ConcurrentDictionary<Piece, Opinion> opinions = [];
    private readonly string[] named = [.. Requirements.SelectMany(wanted => wanted.Filters), .. Theme];

    /// <summary>The designs that are the very thing for it, as a raincoat is for rain.</summary>
    public string[] Favourites { get; init; } = [];

    /// <summary>How much a fault counts.</summary>
    public double Strictness { get; init; } = 1;

    public bool IsMetBy(List<Piece> look) => Array.TrueForAll(Requirements, wanted => look.Exists(wanted.IsMetBy));

    /// <summary>The theme or the dress code has this colour, so that it is never wrong.</summary>
    public bool Names(Shade shade) => named.Contains(shade.Tag);

    /// <summary>The very thing for it, or what people wear there.</summary>
    public bool IsMadeFor(Piece piece) =>
        Favourites.Contains(piece.Template) || (piece.Taste.Costume is not null && piece.Taste.Suits(Taste));

    /// <summary>Loved by the judges, who find nothing wrong with it but perhaps its colour. The game shows it if that is right, too.</summary>
    public bool Loves(Piece piece) => OpinionOf(piece).IsLoved;

    /// <summary>What speaks against a piece here, whatever else she wears.</summary>
    public Fault[] FaultsOf(Piece piece) => OpinionOf(piece).Faults;

    /// <summary>What is thought of a piece by itself. Dressing a house player asks for it thousands of times.</summary>
    public Opinion OpinionOf(Piece piece) => opinions.GetOrAdd(piece, static (piece, contest) => contest.Judge(piece), this);

    private Opinion Judge(Piece piece)
    {
        var isLoved = IsMadeFor(piece) || piece.Taste.IsLovedAt(Taste);
        var asked = Requirements.Where(wanted => wanted.IsMetBy(piece)).Sum(wanted => wanted.Filters.Contains("StylePatterned") ? 4 : 1);
        var faults = FindFaults(piece, isLoved);
        var misfit = faults.Sum(fault => fault.Cost) + Math.Abs(piece.Taste.Formality.Average() - Taste.Formality.Average());
        return new Opinion(isLoved, asked + (isLoved ? 2 : 0) - misfit, faults);
    }

    private Fault[] FindFaults(Piece piece, bool isLoved)
    {
        var made = piece.Taste;

        // The clothes of the season on its card are right on a cold or a warm day of it.
        var weather = piece.Tags.Overlaps(Named("Season").Take(1)) ? Taste.Weather : made.Weather;
        var warmer = Lead(weather, Taste.Weather);
        var casual = -Lead(made.Formality, Taste.Formality) - 0.5; // Half a step is hardly seen.
        var namesSeason = Named("Season").Any();
        var isInStyle = made.Styles.Intersect(Taste.Styles).Any();
        Fault[] misfits =
        [
            new("Sporty", made.Formality is [_, 1] ? TooCasual * casual : 0),
            new("Casual", made.Formality is [_, 1] || named.Contains("OccasionCasual") ? 0 : TooCasual * casual),
            new("Warm", TooWarm * (namesSeason ? warmer : warmer - 1)),
            new("Light", namesSeason ? -TooLight * warmer : 0),
            new("Style", isInStyle ? 0 : OtherStyle),
        ];
        Fault[] all =
        [
            .. isLoved || IsAskedFor(piece) ? [] : misfits,
            new("Sunny", made.Daytime && !Taste.Daytime ? OutOfPlace : 0),
            new("Foreign", made.Costume is null || made.Costume == Taste.Costume ? 0 : OutOfPlace),
            new("Color", Names(piece.Shade) || !Named("Color").Any() || piece.SuitsAnyColour ? 0 : OtherColour),
        ];
        return [.. all.Where(fault => fault.Cost > 0).Select(fault => fault with { About = [piece.Type] })];
    }

    /// <summary>The dress code lets it in as made for a season or occasion, so nobody is blamed for it.</summary>
    private bool IsAskedFor(Piece piece) => Array.Exists(Requirements, wanted => wanted.IsMetBy(piece)
        && Array.Exists(wanted.Filters, tag =>
            tag.StartsWith("Season", StringComparison.Ordinal) || tag.StartsWith("Occasion", StringComparison.Ordinal)));

    private IEnumerable<string> Named(string group) => named.Where(tag => tag.StartsWith(group, StringComparison.Ordinal));

    /// <summary>By how many steps a range lies above the middle of another, or below it if negative.</summary>
    private static double Lead(int[] range, int[] other) =>
        Math.Max(0, range[0] - other.Average()) - Math.Max(0, other.Average() - range[1]);
}

/// <param name="Rank">
/// Of two that do not go together, the one that is wanted more may stay: what has to be patterned, then what is loved, then what else the
/// dress code asks for, less its own faults. Of equals it is the larger.
/// </param>
internal sealed record Opinion(bool IsLoved, double Rank, Fault[] Faults);

/// <summary>Met by one piece of any of the types that passes every filter.</summary>
/// <param name="HandPicked">The filters that stand for lists of ids instead of tags.</param>
internal sealed record Requirement(string[] Types, string[] Filters, IReadOnlyDictionary<string, int[]> HandPicked)
{
    public bool IsMetBy(Piece piece) =>
        (Types is [] || Types.Contains(piece.Type))
        && Filters.All(filter => HandPicked.TryGetValue(filter, out var ids) ? ids.Contains(piece.Id) : piece.Tags.Contains(filter));
}

using System.Collections.Concurrent;

namespace Vorlique.Backend;

/// <summary>What a competition asks for.</summary>
/// <param name="Backgrounds">The ids of the places in which its looks may be shown.</param>
internal sealed record Contest(int ServerId, Requirement[] Requirements, string[] Theme, Taste Taste, int[] Backgrounds)
{
    /// <summary>What a style counts for by its place in a list.</summary>
    private static readonly double[] Ranks = [1, 0.85, 0.7, 0.6];

    private readonly string[] askedTags = [.. Requirements.SelectMany(wanted => wanted.Filters)];

    /// <summary>The cuts and cloths of the theme. Its season and occasion are said more exactly by the taste.</summary>
    private readonly string[] motifs = [.. Theme.Where(tag => !IsOf(tag, "Color") && !IsOf(tag, "Season") && !IsOf(tag, "Occasion"))];

    private readonly ConcurrentDictionary<Piece, double> suitabilities = [];

    /// <summary>The designs that are the very thing for it, as a raincoat is for rain.</summary>
    public string[] Favourites { get; init; } = [];

    public bool IsMetBy(List<Piece> look) => Array.TrueForAll(Requirements, wanted => look.Exists(wanted.IsMetBy));

    /// <summary>The dress code names this colour.</summary>
    public bool AsksFor(Shade shade) => askedTags.Contains(shade.Tag);

    /// <summary>How right a piece is here, from 0.75 for the very thing down to -1.4.</summary>
    public double Suitability(Piece piece) => suitabilities.GetOrAdd(piece, static (piece, contest) => contest.Weigh(piece), this);

    private double Weigh(Piece piece)
    {
        var made = piece.Taste;
        var formality = Miss(made.Formality, Taste.Formality, above: 0.3, below: 0.5);
        var season = made.Weather is [1, 5] ? 0 : 0.18 * Math.Abs(Middle(made.Weather) - Middle(Taste.Weather));
        var weather = season + Miss(made.Weather, Taste.Weather, above: 0.38, below: 0.3) + (made.Daytime && !Taste.Daytime ? 0.75 : 0);
        var style = 0.2 * Kinship(made.Styles) + (piece.PrintStyles is [] ? 0 : 0.23 * Kinship(piece.PrintStyles) - 0.35);
        var place = made.Costume is null ? 0 : made.Costume == Taste.Costume ? 0.4 : -0.45;
        var isSombre = Taste.Daytime && piece.Shade.Tag is "ColorBlack" or "ColorGray";
        var colour = AsksFor(piece.Shade) ? 0.28 : Theme.Contains(piece.Shade.Tag) ? 0.13 : isSombre ? -0.35 : 0;
        var flair = (motifs.Any(piece.Tags.Contains) ? 0.14 : 0) + (Favourites.Contains(piece.Template) ? 0.33 : 0);
        return Math.Clamp(0.15 + style + place + colour + flair - formality - weather, -1.4, 0.75);
    }

    private static bool IsOf(string tag, string group) => tag.StartsWith(group, StringComparison.Ordinal);

    private static double Middle(int[] range) => (range[0] + range[1]) / 2.0;

    /// <summary>The cost of each step by which a range lies above or below what is called for. Half a step is hardly seen.</summary>
    private static double Miss(int[] range, int[] calledFor, double above, double below) =>
        above * Math.Max(0, range[0] - Middle(calledFor) - 0.25) + below * Math.Max(0, Middle(calledFor) - range[1] - 0.25);

    /// <summary>From 0 for none of the competition's styles to 1 where both lists begin with the same.</summary>
    private double Kinship(DressStyle[] styles) => styles
        .Select((style, rank) => Array.IndexOf(Taste.Styles, style) is >= 0 and var wanted ? Ranks[rank] * Ranks[wanted] : 0)
        .DefaultIfEmpty()
        .Max();
}

/// <summary>Met by one piece of any of the types that passes every filter.</summary>
/// <param name="HandPicked">The filters that stand for lists of ids instead of tags.</param>
internal sealed record Requirement(string[] Types, string[] Filters, IReadOnlyDictionary<string, int[]> HandPicked)
{
    public bool IsMetBy(Piece piece) =>
        (Types is [] || Types.Contains(piece.Type))
        && Filters.All(filter => HandPicked.TryGetValue(filter, out var ids) ? ids.Contains(piece.Id) : piece.Tags.Contains(filter));
}

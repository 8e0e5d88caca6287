using System.Collections.Concurrent;

namespace Vorlique.Backend;

/// <summary>What a competition asks for.</summary>
/// <param name="Backgrounds">The ids of the places in which its looks may be shown.</param>
internal sealed record Contest(int ServerId, Requirement[] Requirements, string[] Theme, Taste Taste, int[] Backgrounds)
{
    /// <summary>What a style counts for by its place in a list.</summary>
    private static readonly double[] Ranks = [1, 0.85, 0.7, 0.6];

    private readonly string[] bestColours = [.. Theme.Where(tag => IsOf(tag, "Color")).Take(2)];

    private readonly string[] askedTags = [.. Requirements.SelectMany(wanted => wanted.Filters)];

    /// <summary>The cuts and cloths of the theme. Its season and occasion are said more exactly by the taste.</summary>
    private readonly string[] motifs = [.. Theme.Where(tag => !IsOf(tag, "Color") && !IsOf(tag, "Season") && !IsOf(tag, "Occasion"))];

    private readonly ConcurrentDictionary<Piece, double> suitabilities = [];

    /// <summary>The designs that are the very thing for it, as a raincoat is for rain.</summary>
    public string[] Favourites { get; init; } = [];

    /// <summary>How right a look must be to fit. The same care goes further where many clothes are right.</summary>
    public double Bar { get; init; }

    public bool IsMetBy(List<Piece> look) => Array.TrueForAll(Requirements, wanted => look.Exists(wanted.IsMetBy));

    public bool Loves(Shade shade) => ColourBonus(shade.Tag) > 0;

    /// <summary>The game names both colours as the best here.</summary>
    public bool AreBest(Shade one, Shade other) => bestColours.Contains(one.Tag) && bestColours.Contains(other.Tag);

    /// <summary>The styles of a piece that the game names when it tells what the judges love.</summary>
    public List<DressStyle> LovedStylesOf(Piece piece) => [.. piece.Taste.Styles.Intersect(Taste.Styles.Take(2))];

    /// <summary>
    /// What the game shows as loved by the judges. Where nothing of a type is made for the occasion and season that it names, the style
    /// alone will do.
    /// </summary>
    public IEnumerable<Piece> LovedOf(IEnumerable<Piece> pieces) => pieces
        .Where(piece => piece.Taste.Suits(Taste) && !IsTooDark(piece) && LovedStylesOf(piece) is not [])
        .GroupBy(piece => piece.Type)
        .SelectMany(fitting => fitting.Where(piece => IsAsNamed(piece, "Season", 1) && IsAsNamed(piece, "Occasion")) is var best && best.Any()
            ? best
            : fitting);

    /// <summary>It has a color in which the game says that the judges like things best.</summary>
    public bool IsInBestColor(Piece piece) => IsAsNamed(piece, "Color", 2);

    /// <summary>It is made for the season or occasion that the game names when it tells what the judges love.</summary>
    public bool LovesTagOf(Piece piece, string kind) => Array.Exists(Theme, tag => IsOf(tag, kind) && piece.Tags.Contains(tag));

    public bool AsksFor(Piece piece) => Array.Exists(Requirements, wanted => wanted.IsMetBy(piece));

    /// <summary>A piece meets the dress code in a tag of this kind, such as "Season".</summary>
    public bool IsMetBy(Piece piece, string kind) =>
        Array.Exists(Requirements, wanted => wanted.IsMetBy(piece) && Array.Exists(wanted.Filters, tag => IsOf(tag, kind)));

    /// <summary>The colour that suits best here, such as "ColorRed", and what a piece loses by another. Any of the theme will do.</summary>
    public (string Name, double Cost) ColourFor(Piece piece, IReadOnlyList<Piece> look)
    {
        var best = askedTags.Concat(Theme).FirstOrDefault(tag => IsOf(tag, "Color"), "");
        var hasAnother = look.Any(worn => worn.Shade.Tag != best && ColourBonus(worn.Shade.Tag) > 0);
        return (best, hasAnother ? 0 : ColourBonus(best) - ColourBonus(piece.Shade.Tag));
    }

    /// <summary>How right a piece is here, from 0.75 for the very thing down to -1.4.</summary>
    public double Suitability(Piece piece) => suitabilities.GetOrAdd(piece, static (piece, contest) => contest.Weigh(piece), this);

    /// <summary>What speaks against a piece here, and how much. The names are those of the jury's remarks.</summary>
    public (string Name, double Cost)[] FaultsOf(Piece piece)
    {
        var made = piece.Taste;
        var (formality, weather, style) = (Middle(Taste.Formality), Middle(Taste.Weather), $"{Taste.Styles.FirstOrDefault()}");
        var loved = LovedStylesOf(piece);
        var lovesDressy = loved.Exists(one => one is DressStyle.Glam or DressStyle.Business);
        var lovesCasual = loved.Exists(one => one >= DressStyle.Street);
        var print = piece.PrintStyles is [] ? 0 : 0.35 - 0.23 * Kinship(piece.PrintStyles);

        // What the dress code itself lets in is only half wrong. Where judges are said to love casual clothes, sportswear lacks style.
        var (occasion, season) = (IsMetBy(piece, "Occasion") ? 0.5 : 1, IsMetBy(piece, "Season") ? 0.5 : 1);
        return
        [
            ("Dressy", lovesDressy ? 0 : 0.3 * occasion * Excess(made.Formality[0], formality)),
            (Theme.Contains("OccasionCasual") ? style : "Casual", lovesCasual ? 0 : 0.5 * occasion * Excess(formality, made.Formality[1])),
            ("Warm", 0.38 * season * Excess(made.Weather[0], weather)),
            ("Light", 0.3 * season * Excess(weather, made.Weather[1])),
            ("Sunny", made.Daytime && !Taste.Daytime ? 0.75 : 0),
            ("Dark", IsTooDark(piece) ? 0.35 : 0),
            ("Foreign", made.Costume is null || made.Costume == Taste.Costume ? 0 : 0.75),
            (style, 0.2 - 0.2 * Kinship(made.Styles) + print),
        ];
    }

    /// <summary>The very thing for it, or what people wear there.</summary>
    public bool IsMadeFor(Piece piece) => Favourites.Contains(piece.Template) || IsCostumeOf(piece);

    private bool IsCostumeOf(Piece piece) => piece.Taste.Costume is { } costume && costume == Taste.Costume;

    private double Weigh(Piece piece)
    {
        var place = IsCostumeOf(piece) ? 0.4 : 0;
        var season = piece.Taste.Weather is [1, 5] ? 0 : 0.18 * Math.Abs(Middle(piece.Taste.Weather) - Middle(Taste.Weather));
        var flair = (motifs.Any(piece.Tags.Contains) ? 0.14 : 0) + (Favourites.Contains(piece.Template) ? 0.33 : 0);
        var faults = season + FaultsOf(piece).Sum(fault => fault.Cost);
        return Math.Clamp(0.35 + place + ColourBonus(piece.Shade.Tag) + flair - faults, -1.4, 0.75);
    }

    private static bool IsOf(string tag, string group) => tag.StartsWith(group, StringComparison.Ordinal);

    private static double Middle(int[] range) => (range[0] + range[1]) / 2.0;

    /// <summary>The steps by which one lies above the other. Half a step is hardly seen.</summary>
    private static double Excess(double one, double other) => Math.Max(0, one - other - 0.25);

    private bool IsTooDark(Piece piece) => Taste.Daytime && ColourBonus("ColorBlack") == 0
        && piece is { Type: not Slots.Glasses, Shade.Tag: "ColorBlack" or "ColorGray" };

    /// <summary>It has one of the theme's first tags of this kind, if there are any.</summary>
    private bool IsAsNamed(Piece piece, string kind, int count = int.MaxValue) =>
        Theme.Where(tag => IsOf(tag, kind)).Take(count).ToList() is var named && (named is [] || named.Exists(piece.Tags.Contains));

    private double ColourBonus(string tag) => askedTags.Contains(tag) ? 0.28 : Theme.Contains(tag) ? 0.13 : 0;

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

using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;
using static Vorlique.Game.Wardrobe.ClothingType;

namespace Vorlique.Game.Competition;

/// <summary>Puts into a sentence what the jury notes beside its likes, such as "Warm Shoes".</summary>
public static class JuryRemark
{
    internal static readonly ClothingType[] Garments = [Dress, Swimwear, Top, Jacket, Pants, Skirt, Shorts];
    internal static readonly ClothingType[] Accessories = [Purse, Necklace, Earrings, Hat, Glasses];

    public const string PatternWarning = "Judges may find two patterns one too many.";

    private const int EnoughAccessories = 3;

    private static readonly string[] Praise = ["a dream", "just right", "simply stunning", "the star of the show"];

    private static readonly Dictionary<string, string> Phrases = new()
    {
        ["Missing"] = "missing",
        ["Plain"] = "could do with more accessories in its colors",
        ["Solid"] = "right, and only a grander one would win another star",
        ["Dressy"] = "too dressy for this",
        ["Casual"] = "too casual for this",
        ["Warm"] = "made for colder days",
        ["Light"] = "made for warmer days",
        ["Sunny"] = "made for bright sunshine",
        ["Dark"] = "too dark for daytime",
        ["Foreign"] = "made for another celebration",
        ["Busy"] = "one pattern too many",
        ["Clashing"] = "clashing with the rest",
        ["Stray"] = "in a color that nothing else has",
        ["Business"] = "businesslike",
        ["Street"] = "streetwise",
        ["Outdoor"] = "outdoorsy",
        ["Cosy"] = "cozy",
        ["Beach"] = "beachy",
        ["ColorNude"] = "nude-toned",
    };

    /// <summary>Null without a remark, and for one that only a newer game knows. A piece of the look is called by its own name.</summary>
    public static string? Read(string? remark, params IEnumerable<int> look)
    {
        var clothes = look.Select(Catalogue.FindClothing).OfType<ClothingObject>().ToLookup(item => item.ExternalType, item => item.DesignName);
        var clauses = (remark ?? "").Split(' ').Chunk(2)
            .Select(note => note is [var word, var type] && Enum.TryParse<ClothingType>(type, out var garment)
                ? (Verdict: FindVerdict(word, garment, clothes[garment].FirstOrDefault()),
                    Name: word is "Plain" or "Solid" ? "look"
                        : FindItem(word)?.Name ?? clothes[garment].FirstOrDefault() ?? Describe(garment))
                : default)
            .Where(note => note.Verdict is not null)
            .GroupBy(note => note.Verdict!, note => note.Name)
            .Select(notes => $"{Enumerate([.. notes], "the ")} {VerbFor([.. notes], notes.Key)}{notes.Key}")
            .ToList();
        return clauses is [] ? null : $"Judges say: the {string.Join(".\nThe ", clauses)}.";
    }

    /// <summary>For a scripted result: praises her best garment, and tells why the judges kept some hearts.</summary>
    public static string Encourage(CompetitionObject competition, IReadOnlyList<int> look)
    {
        var best = Worn(look, Garments).Where(item => item.HasAtLeastOneFilter(TastesOf(competition)))
            .MaxBy(item => TastesOf(competition).Count(item.HasFilter));
        var praise = Read($"Perfect {best?.ExternalType}", look);
        var missed = string.Join(", and ", new[] { FindMissed(competition, look), FindMissingAccessories(look) }.OfType<string>());
        return (missed is "" ? $"{praise}" : $"{praise}\nTo win more hearts, add {missed}.").TrimStart();
    }

    /// <summary>The occasion, style or color that the judges love and that no garment of the look has.</summary>
    public static string? FindMissed(CompetitionObject competition, IReadOnlyList<int> look)
    {
        var missed = Catalogue.FilterGroups.Values
            .Select(group => TastesOf(competition).Intersect(group).ToList())
            .FirstOrDefault(likes => likes is not [] && !Worn(look, Garments).Any(item => item.HasAtLeastOneFilter(likes)))?[0];
        return missed is { } like
            ? $"something {Phrases.GetValueOrDefault($"{like}".Replace("Taste", "")) ?? ClothingObjectFilterHelper.Describe([like])}"
            : null;
    }

    public static string? FindMissingAccessories(IReadOnlyList<int> look)
    {
        var worn = Worn(look, Accessories).Select(item => item.ExternalType).ToList();
        var missing = Accessories.Except(worn).Take(EnoughAccessories - worn.Count).ToList();
        return missing is []
            ? null
            : $"{Enumerate([.. missing.Select(type => type == Earrings ? "earrings" : $"a {Describe(type)}")])} in the look's colors";
    }

    public static bool HasTwoPatterns(LoadoutObject? look) =>
        look?.Loadout.Clothes.Count(item => Garments.Contains(item.ExternalType) && item.HasFilter(Filter.StylePatterned)) > 1;

    internal static IEnumerable<ClothingObject> Worn(IEnumerable<int> look, ClothingType[] types) =>
        look.Select(Catalogue.FindClothing).OfType<ClothingObject>().Where(item => types.Contains(item.ExternalType));

    private static IEnumerable<Filter> TastesOf(CompetitionObject competition) =>
        competition.JuryLikes.Except(ClothingObjectFilterHelper.SeasonFilterList);

    private static string Enumerate(string[] names, string article = "") =>
        names is [.. [_, ..] first, var last] ? $"{string.Join($", {article}", first)} and {article}{last}" : names[0];

    private static string VerbFor(string[] names, string verdict) =>
        verdict.Split(' ')[0] is "could" or "would" ? "" : names is [[.., not 's', 's']] or [_, _, ..] ? "are " : "is ";

    private static string? FindVerdict(string word, ClothingType garment, string? name) => (word, garment) switch
    {
        ("Perfect", _) => Praise[((int)garment + (name?.Length ?? 0)) % Praise.Length],
        _ when IsColor(word) => $"could be {Adjective(word)}",
        _ when Enum.TryParse<DressStyle>(word, out _) => $"not {Adjective(word)} enough",
        _ when FindItem(word) is not null => word[..4] switch
        {
            "Item" => "would win another star",
            "Tone" => "would match the rest and win another star",
            "Home" => "would be at home here and win another star",
            _ => "would bring another star closer", // In results of earlier games.
        },
        _ => Phrases.GetValueOrDefault(word),
    };

    /// <summary>The piece that a word such as "Item28000" stands for.</summary>
    public static ClothingObject? FindItem(string? word) =>
        word?.Length > 4 && int.TryParse(word.AsSpan(4), out var id) ? Catalogue.FindClothing(id) : null;

    private static string Describe(ClothingType garment) => garment == Purse ? "bag" : garment.ToString().ToLowerInvariant();

    private static bool IsColor(string word) => word.StartsWith("Color", StringComparison.Ordinal);

    private static string Adjective(string word) => Phrases.GetValueOrDefault(word) ?? word.Replace("Color", "").ToLowerInvariant();
}

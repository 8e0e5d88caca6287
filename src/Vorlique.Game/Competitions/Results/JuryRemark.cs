using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;
using Vorlique.Protocol;
using static Vorlique.Game.Wardrobe.ClothingType;

namespace Vorlique.Game.Competition;

/// <summary>Puts into words what the jury says of a look.</summary>
public static class JuryRemark
{
    internal static readonly ClothingType[] Garments = [Dress, Swimwear, Top, Jacket, Pants, Skirt, Shorts];
    internal static readonly ClothingType[] Accessories = [Purse, Necklace, Earrings, Hat, Glasses];

    public const string PatternWarning = "Judges may find two patterns one too many.";

    private const int EnoughAccessories = 3;

    private static readonly string[] Praise = ["a dream", "just right", "simply stunning", "the star of the show"];

    /// <summary>Null without a remark, and for one that only a newer game knows. A piece of the look is called by its own name.</summary>
    public static string? Describe(Remark? remark, CompetitionObject competition, IReadOnlyList<int> look)
    {
        if (remark is null or { About: [] })
        {
            return null;
        }

        string[] about = [.. remark.About.Select(NameOf)];
        var verdict = remark.Fault switch
        {
            "Perfect" => Are(Praise[about[0].Length % Praise.Length]),
            "Missing" => Are("missing"),
            "Dressy" => Are("too dressy for this"),
            "Casual" => Are("not dressy enough for this"),
            "Warm" => Are("made for colder days"),
            "Light" => Are("made for warmer days"),
            "Sunny" => Are("made for bright sunshine"),
            "Dark" => Are("too dark for daytime"),
            "Foreign" => Are("made for another celebration"),
            "Style" => Are($"not in the theme's style, {Loved(FilterGroup.Taste)}"),
            "Color" => Are($"not in the theme's colors, such as {Loved(FilterGroup.Color)}"),
            "Busy" => Mismatch("one pattern is enough"),
            "Clashing" => Mismatch("their colors clash"),
            "Uneven" => Mismatch("one is much dressier"),
            "Unlike" => Mismatch("their styles differ"),
            "Plain" => $"look needs {Enumerate([.. remark.About.Select(WithArticle)])}",
            "Usual" => $"look is right, but has nothing special to the theme, such as the {string.Join(" or the ", about)}",
            _ => null,
        };
        return verdict is null ? null : $"Judges say: the {verdict}.";

        string NameOf(string piece) => Worn(look, Enum.GetValues<ClothingType>()).FirstOrDefault(item => $"{item.ExternalType}" == piece)?.DesignName
            ?? Catalogue.Clothes.FirstOrDefault(item => item.SpineSkinTemplateName == piece)?.DesignName
            ?? Describe(piece);

        string Are(string what) => $"{Enumerate(about, "the ")} {(about is [_, _, ..] ? "are" : IsOrAre())} {what}";

        string Mismatch(string why) => $"{about[0]} {IsOrAre()} a poor match for the {about[^1]}: {why}";

        string IsOrAre() => about[0] is [.., not 's', 's'] ? "are" : "is";

        string Loved(FilterGroup group) =>
            ClothingObjectFilterHelper.Describe(competition.JuryLikes.Intersect(Catalogue.FilterGroups[group]), " or ");
    }

    /// <summary>What would win her the next star: pieces that she has, or else the cheapest that cost less than it pays.</summary>
    public static IReadOnlyList<ClothingObject> FindStep(Remark? remark, int prize) => (remark?.Steps ?? [])
        .Where(ids => Array.TrueForAll(ids, id => Catalogue.FindClothing(id) is not null)) // A newer server knows more clothes.
        .Select(ids => ids.Select(Catalogue.FindClothing).OfType<ClothingObject>().ToList())
        .Where(step => step.TrueForAll(item => item.IsOwned() || item.Price.ContentLock == ContentLockType.Coins))
        .Select(step => (Pieces: step, Cost: step.Where(item => !item.IsOwned()).Sum(item => item.PriceNow())))
        .Where(step => step.Cost < Math.Max(1, prize))
        .OrderByDescending(step => step.Pieces.TrueForAll(item => item.IsOwned())) // The daily sale gives one piece for nothing.
        .ThenBy(step => step.Cost)
        .Select(step => step.Pieces)
        .FirstOrDefault([]);

    public static string? Describe(IReadOnlyList<ClothingObject> step, string aim) => step is [] ? null
        : $"For {aim}, wear {string.Join(" and ", step.Select(item => $"{(item.IsOwned() ? "your" : "the")} {item.Name}"))}"
            + (step is [_] ? "." : " together.");

    /// <summary>For a scripted result: praises her best garment, and tells why the judges kept some hearts.</summary>
    public static string Encourage(CompetitionObject competition, IReadOnlyList<int> look)
    {
        var best = Worn(look, Garments).Where(item => item.HasAtLeastOneFilter(TastesOf(competition)))
            .MaxBy(item => TastesOf(competition).Count(item.HasFilter));
        var praise = best is null ? null : Describe(new Remark("Perfect", [$"{best.ExternalType}"], []), competition, look);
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
            ? $"something {ClothingObjectFilterHelper.Describe([like])}"
            : null;
    }

    public static string? FindMissingAccessories(IReadOnlyList<int> look)
    {
        var worn = Worn(look, Accessories).Select(item => item.ExternalType).ToList();
        var missing = Accessories.Except(worn).Take(EnoughAccessories - worn.Count).ToList();
        return missing is []
            ? null
            : $"{Enumerate([.. missing.Select(type => WithArticle($"{type}"))])} in the look's colors";
    }

    public static bool HasTwoPatterns(LoadoutObject? look) =>
        look?.Loadout.Clothes.Count(item => Garments.Contains(item.ExternalType) && item.HasFilter(Filter.StylePatterned)) > 1;

    internal static IEnumerable<ClothingObject> Worn(IEnumerable<int> look, ClothingType[] types) =>
        look.Select(Catalogue.FindClothing).OfType<ClothingObject>().Where(item => types.Contains(item.ExternalType));

    private static IEnumerable<Filter> TastesOf(CompetitionObject competition) =>
        competition.JuryLikes.Except(ClothingObjectFilterHelper.SeasonFilterList);

    private static string Enumerate(string[] names, string article = "") =>
        names is [.. [_, ..] first, var last] ? $"{string.Join($", {article}", first)} and {article}{last}" : names[0];

    private static string WithArticle(string type) => type == nameof(Earrings) ? "earrings" : $"a {Describe(type)}";

    private static string Describe(string type) => type == nameof(Purse) ? "bag" : type.ToLowerInvariant();
}

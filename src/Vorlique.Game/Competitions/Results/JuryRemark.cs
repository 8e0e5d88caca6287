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

    private const int MostSentences = 3, MostNames = 4;

    private static readonly string[] Praise = ["a dream", "just right", "simply stunning", "the star of the show"];

    /// <summary>
    /// What cost her look most, and one step that wins the next star: with clothes that she has, or else the cheapest that cost less than it
    /// pays. Null without remarks, and for those that only another version knows.
    /// </summary>
    public static (string? Text, IReadOnlyList<ClothingObject> Step) Explain(
        IReadOnlyList<Remark> remarks, CompetitionObject competition, IReadOnlyList<int> look, int prize, string aim = "the next star")
    {
        var told = remarks.Select(remark => (Words: Describe(remark, competition, look), remark.Steps, remark.IsTrifle))
            .Where(fault => fault.Words is not null)
            .ToList();
        // Any accessory in the right style will do, and any loved piece of the kind that she has.
        var worthBuying = CompetitionClothingObjectRequirementsList.LovedAt(competition)
            .GroupBy(item => item.ExternalType)
            .Where(kind => !Accessories.Contains(kind.Key) && !kind.Any(item => item.IsOwned()))
            .SelectMany(kind => kind)
            .Where(item => item.Price.ContentLock == ContentLockType.Coins)
            .ToHashSet();
        var (mended, step) = (
            from fault in told
            from ids in fault.Steps
            let pieces = Array.ConvertAll(ids, Catalogue.FindClothing).OfType<ClothingObject>().ToList()
            let isHers = pieces.TrueForAll(item => item.IsOwned())
            let cost = pieces.Where(item => !item.IsOwned()).Sum(item => item.PriceNow())
            where pieces.Count == ids.Length // A newer server knows more clothes.
            where isHers || (cost < prize && pieces.TrueForAll(item => item.IsOwned() || worthBuying.Contains(item)))
            orderby isHers descending, cost, pieces.Count
            select (fault.Words, pieces)).FirstOrDefault();
        if (told is [])
        {
            return (null, []);
        }

        var isTakenOff = step is [var worn] && look.Contains(worn.Id);
        string[] names = [.. (step ?? []).Select(item => $"{Owner(item)} {item.Name}")];
        var wayOn = step is null ? "" : isTakenOff ? $"\nFor {aim}, just take off the {step[0].DesignName}."
            : $"\nFor {aim}, just wear {Enumerate(names)}{(step is [_] ? "" : " together")}.";

        // Several, so that she can mend them at once. The piece to wear saves her the examples, and leaves room for two.
        string?[] faults = [told[0].Words, mended, .. told.Where(fault => !fault.IsTrifle).Select(fault => fault.Words)];
        var sentences = faults.OfType<string>().Distinct().Take(step is null ? MostSentences : MostSentences - 1)
            .Select(words => step is null ? words : words.Split([", such as", ", unlike", ", like"], default)[0]);
        return ($"Judges say: the {string.Join(".\nThe ", sentences)}.{wayOn}", isTakenOff ? [] : step ?? []);
    }

    /// <summary>A piece of the look is called by its own name.</summary>
    private static string? Describe(Remark remark, CompetitionObject competition, IReadOnlyList<int> look)
    {
        if (remark.About is [])
        {
            return null;
        }

        string[] about = [.. remark.About.Take(MostNames).Select(NameOf)];
        var missing = Math.Max(1, EnoughAccessories - CountAccessories(look));
        return remark.Fault switch
        {
            "Perfect" => Are(Praise[about[0].Length % Praise.Length]),
            "Missing" => Are("missing"),
            "Casual" => AreBad($"not dressy enough for {(Loved(FilterGroup.Occasion) is { Length: > 0 } occasion ? $"{occasion} looks" : "this")}"),
            "Sporty" => AreBad($"made for {Each(taste => taste?.Styles[0] == DressStyle.Beach ? "the beach" : "sport")}"),
            "Warm" => AreBad("made for colder days"),
            "Light" => AreBad("made for warmer days"),
            "Sunny" => AreBad("only for bright sunshine"),
            "Foreign" => AreBad($"made for {Each(taste => $"{taste?.Costume}")} celebrations"),
            "Style" => AreBad($"not right for {Loved(FilterGroup.Taste)} looks"),
            "Color" => $"{Enumerate(about, "the ")} should be {Loved(FilterGroup.Color)} for this theme{Better("like")}",
            "Busy" => Mismatch("one pattern is enough"),
            "Clashing" => Mismatch("their colors clash"),
            "Uneven" => $"{about[0]} {IsOrAre(about[0])} {(DressOf(0) > DressOf(^1) ? "too dressy" : "not dressy enough")} for the {about[^1]}",
            "Plain" => $"look could use {(missing > 1 ? "more accessories" : "one more accessory")}, such as {Offers()}",
            _ => null,
        };

        string Offers()
        {
            // Her own, and then the kinds of which there are most to choose from.
            var loved = CompetitionClothingObjectRequirementsList.LovedAt(competition).ToLookup(item => $"{item.ExternalType}");
            var offers = remark.About.OrderByDescending(type => (loved[type].Any(item => item.IsOwned()), loved[type].Count()))
                .Select(type => loved[type].FirstOrDefault(item => item.IsOwned()) is { } hers ? NameAny(hers) : WithArticle(type))
                .Take(Math.Max(2, missing))
                .ToArray();
            return (missing > 1 ? Enumerate(offers) : string.Join(" or ", offers))
                + (offers[^1].StartsWith("your", StringComparison.Ordinal) ? "" : $" in {Loved(FilterGroup.Taste)} style");
        }

        // In place of one of them, what she has or else the cheapest, as far as the dress code lets it in.
        string Better(string how) => CompetitionClothingObjectRequirementsList.LovedAt(competition)
            .Where(item => remark.About.Contains($"{item.ExternalType}") && (item.IsOwned() || item.Price.ContentLock == ContentLockType.Coins))
            .Where(item => RequirementsHelper.AllMet(
                competition.RequirementsHardHolders, Loadout.FromIds([.. look.Except([Find($"{item.ExternalType}")?.Id ?? 0]), item.Id])))
            .MaxBy(item => (item.IsOwned(), -item.PriceNow())) is { } better ? $", {how} {NameAny(better)}" : "";

        ClothingObject? Find(string type) => look.Select(Catalogue.FindClothing).FirstOrDefault(item => $"{item?.ExternalType}" == type);

        // Its color is told where that matters.
        string NameOf(string piece) => (remark.Fault is "Color" or "Clashing" ? Find(piece)?.Name : Find(piece)?.DesignName)
            ?? Describe(piece);

        string Are(string what) => $"{Enumerate(about, "the ")} {(about is [_, _, ..] ? "are" : IsOrAre(about[0]))} {what}";

        string AreBad(string what) => Are(what) + Better("unlike");

        string Each(Func<Taste?, string> name) => Enumerate([.. remark.About.Select(type => name(Find(type)?.Taste)).Distinct()]);

        string Mismatch(string why) => $"{about[0]} {IsOrAre(about[0])} a poor match for the {about[^1]}, as {why}";

        int? DressOf(Index index) => Find(remark.About[index])?.Taste?.Formality[0];

        static string IsOrAre(string piece) => piece is [.., not 's', 's'] ? "are" : "is";

        string Loved(FilterGroup group) =>
            ClothingObjectFilterHelper.Describe(competition.JuryLikes.Intersect(Catalogue.FilterGroups[group]), " or ").Replace("-toned", "");
    }

    /// <summary>Whether no garment of the look has an occasion, style or color that the judges love.</summary>
    public static bool MissesATaste(CompetitionObject competition, IReadOnlyList<int> look) =>
        Catalogue.FilterGroups.Values.Select(group => TastesOf(competition).Intersect(group).ToList())
            .Any(likes => likes is not [] && !Worn(look, Garments).Any(item => item.HasAtLeastOneFilter(likes)));

    public static bool HasAccessories(IReadOnlyList<int> look) => CountAccessories(look) >= EnoughAccessories;

    public static bool HasTwoPatterns(LoadoutObject? look) =>
        look?.Loadout.Clothes.Count(item => Garments.Contains(item.ExternalType) && item.HasFilter(Filter.StylePatterned)) > 1;

    internal static IEnumerable<ClothingObject> Worn(IEnumerable<int> look, ClothingType[] types) =>
        look.Select(Catalogue.FindClothing).OfType<ClothingObject>().Where(item => types.Contains(item.ExternalType));

    private static int CountAccessories(IEnumerable<int> look) => Worn(look, Accessories).DistinctBy(item => item.ExternalType).Count();

    private static IEnumerable<Filter> TastesOf(CompetitionObject competition) =>
        competition.JuryLikes.Except(ClothingObjectFilterHelper.SeasonFilterList);

    private static string Enumerate(string[] names, string article = "") =>
        names is [.. [_, ..] first, var last] ? $"{string.Join($", {article}", first)} and {article}{last}" : names[0];

    /// <summary>Shoes and accessories may have any color.</summary>
    private static string NameAny(ClothingObject item) => $"{Owner(item)} {(Garments.Contains(item.ExternalType) ? item.Name : item.DesignName)}";

    private static string Owner(ClothingObject item) => item.IsOwned() ? "your" : "the";

    private static string WithArticle(string type) => Describe(type) is [.., 's'] plural ? plural : $"a {Describe(type)}";

    private static string Describe(string type) => type == nameof(Purse) ? "bag" : type.ToLowerInvariant();
}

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
    private const int EnoughAccessories = 3, MostReasons = 3, MostNames = 5, MostExamples = 2, MostForSale = 2;
    private const int MostPictures = 5, ModestPrice = 500, HighestPrice = 1500;

    private static readonly string[] Praise = ["a dream", "just right", "simply stunning", "the star of the show"];

    /// <summary>
    /// What cost her look most, and one step that wins the next star: with clothes that she has, or else the cheapest that cost less than it
    /// pays. Without such a step, what would be better. Null without remarks, and for those that only another version knows.
    /// </summary>
    public static (string? Text, IReadOnlyList<ClothingObject> Pictured) Explain(
        IReadOnlyList<Remark> remarks, CompetitionObject competition, IReadOnlyList<int> look, int prize, string aim = "the next star",
        IEnumerable<object?>? won = null)
    {
        var told = remarks.Where(remark => Describe(remark, competition, look) is not null).ToList();
        if (told is [])
        {
            return (null, []);
        }

        var loved = CompetitionClothingObjectRequirementsList.LovedAt(competition).ToLookup(item => item.ExternalType);
        var (mended, step) = (
            from remark in told
            from ids in remark.Steps
            let pieces = Array.ConvertAll(ids, Catalogue.FindClothing).OfType<ClothingObject>().ToList()
            let isHers = pieces.TrueForAll(IsHers)
            let cost = pieces.Where(item => !IsHers(item)).Sum(item => item.PriceNow())
            where pieces is not [] && pieces.Count == ids.Length // A newer server knows more clothes.
            where isHers || (cost < prize && pieces.TrueForAll(item => IsHers(item) || IsWorthBuying(item)))
            orderby isHers descending, cost, look.Contains(ids[0]) // Of her own the one that mends the worst, but rather to put on than to take off.
            select (remark, pieces)).FirstOrDefault();

        var isTakenOff = step is [var worn] && look.Contains(worn.Id);
        var wayOn = step is null ? "" : isTakenOff ? $"\nFor {aim}, it's enough to take off the {step[0].DesignName}."
            : $"\nFor {aim}, {(step.TrueForAll(IsHers) ? "it's enough to " : "")}wear {Enumerate([.. step.Select(NameOf)])}{(step is [_] ? "" : " together")}.";

        // Where one piece would win the star by itself, no other is for sale beside it.
        var winners = told.SelectMany(remark => remark.Steps).Where(ids => step is null && ids is [_])
            .Select(ids => Catalogue.FindClothing(ids[0])).OfType<ClothingObject>()
            .Where(item => IsForSale(item) && item.PriceNow() <= ModestPrice).ToList();

        // Several, so that she can mend them at once, with something better for each that the step does not mend.
        List<string> reasons = [];
        List<ClothingObject> named = [.. step ?? []];
        foreach (var remark in told.Prepend(mended ?? told[0]).Prepend(told[0]).Distinct()
            .Where(remark => remark.Fault != "Plain" || !isTakenOff) // One thing after the other.
            .Take(step is null ? MostReasons : MostReasons - 1))
        {
            var (words, link, most) = Describe(remark, competition, look)!;
            var better = link is "" || (remark == mended && remark.Fault == "Plain") ? []
                : BetterThan(remark).Take(Math.Min(most, MostPictures - named.Count)).ToList();
            reasons.Add(words + (better is [] ? "" : $", {link} {Enumerate([.. better.Select(NameOf)])}"));
            named.AddRange(better);
        }

        return ($"Judges say: the {string.Join(".\nThe ", reasons)}.{wayOn}", [.. named.ExceptBy(look, item => item.Id)]);

        // Any accessory in the right style will do, and any loved piece of the kind that she has.
        bool IsWorthBuying(ClothingObject item) => IsForSale(item) && !Accessories.Contains(item.ExternalType) && !loved[item.ExternalType].Any(IsHers);

        // To wear with the others: what she has of each kind, and then what is for sale, one piece, rather a garment, or several accessories.
        IEnumerable<ClothingObject> BetterThan(Remark remark)
        {
            var room = remark.Fault == "Plain" ? (step is null ? EnoughAccessories : 0) : named.Count(item => !IsHers(item)) < MostForSale ? 1 : 0;
            var highest = step is null ? HighestPrice : ModestPrice;
            var kinds = remark.Better.Select(Catalogue.FindClothing).OfType<ClothingObject>()
                .Where(item => IsHers(item) || (IsForSale(item) && (winners is [] ? item.PriceNow() <= highest : winners.Contains(item))))
                .Where(item => !named.Exists(other => item.IsOfInternalType(other.ExternalType) || other.IsOfInternalType(item.ExternalType)))
                .OrderBy(item => IsHers(item) ? 0 : item.PriceNow())
                .DistinctBy(item => item.ExternalType)
                .ToLookup(IsHers);
            return kinds[true].Concat(kinds[false].OrderByDescending(item => Garments.Contains(item.ExternalType)).Take(room));
        }

        // Her shoes and accessories may have any color, but of two that have the same design it tells which.
        string NameOf(ClothingObject item) => !IsHers(item) ? $"the {item.Name}" : "your "
            + (Garments.Contains(item.ExternalType) || Catalogue.Clothes.Any(other => other != item && other.DesignName == item.DesignName && IsHers(other))
                ? item.Name : item.DesignName);

        bool IsHers(ClothingObject item) => item.IsOwned() || won?.Contains(item) == true; // She has yet to collect what she won.

        bool IsForSale(ClothingObject item) => item.Price.ContentLock == ContentLockType.Coins && loved[item.ExternalType].Contains(item);
    }

    /// <summary>A piece of the look is called by its own name.</summary>
    private static Reason? Describe(Remark remark, CompetitionObject competition, IReadOnlyList<int> look)
    {
        string[] about = [.. remark.About.Take(MostNames).Select(Name)];
        var missing = Math.Max(1, EnoughAccessories - CountAccessories(look));
        var praise = competition.JuryLikes.Contains(Filter.OccasionCasual)
            && Array.TrueForAll(remark.About, type => Find(type)?.HasFilter(Filter.OccasionCasual) == true) ? "casual, but " : "";
        return remark.Fault switch
        {
            _ when about is [] => null,
            "Perfect" => new(Are(Praise[about[0].Length % Praise.Length])),
            "Missing" => new(Are("missing")),
            "Casual" => new(Are("too casual for this competition"), "unlike"),
            "Sporty" => new(Are($"made for {Each(taste => taste?.Styles[0] == DressStyle.Beach ? "the beach" : "sport")}"), "unlike"),
            "Warm" => new(Are("made for colder days"), "unlike"),
            "Light" => new(Are("made for warmer days"), "unlike"),
            "Sunny" => new(Are("only for bright sunshine"), "unlike"),
            "Foreign" => new(Are($"made for {Each(taste => $"{taste?.Costume}")} celebrations"), "unlike"),
            "Style" => new(
                Are(praise + (Loved(FilterGroup.Taste, "nor") is var styles && styles.Contains(' ') ? $"neither {styles}" : $"not {styles}")),
                "unlike"),
            "Color" => new($"{Enumerate(about, "the ")} should be {Loved(FilterGroup.Color)} for this theme", "like"),
            "Busy" => new($"{about[0]} {IsOrAre(about[0])} one pattern too many with the {about[^1]}", "unlike"),
            "Clashing" => new($"{about[0]} {(IsOrAre(about[0]) is "is" ? "clashes" : "clash")} in color with the {about[^1]}", "unlike"),
            "Uneven" => new($"{about[0]} {IsOrAre(about[0])} {(DressOf(0) > DressOf(^1) ? "too dressy" : "not dressy enough")} for the {about[^1]}", "unlike"),
            "Plain" => new($"look could use {(missing is 1 ? "one more accessory" : $"{(missing is 2 ? "two" : "three")} more accessories")}", "such as", missing),
            _ => null,
        };

        ClothingObject? Find(string type) => look.Select(Catalogue.FindClothing).FirstOrDefault(item => $"{item?.ExternalType}" == type);

        // Its color is told where that matters.
        string Name(string type) => (remark.Fault is "Color" or "Clashing" ? Find(type)?.Name : Find(type)?.DesignName) ?? Describe(type);

        string Are(string what) => $"{Enumerate(about, "the ")} {(about is [_, _, ..] ? "are" : IsOrAre(about[0]))} {what}";

        string Each(Func<Taste?, string> name) => Enumerate([.. remark.About.Select(type => name(Find(type)?.Taste)).Distinct()]);

        int? DressOf(Index index) => Find(remark.About[index])?.Taste?.Formality[0];

        static string IsOrAre(string piece) => piece is [.., not 's', 's'] ? "are" : "is";

        string Loved(FilterGroup group, string link = "or") => Enumerate(
            [.. competition.JuryLikes.Intersect(Catalogue.FilterGroups[group]).Select(like => ClothingObjectFilterHelper.Describe([like]).Replace("-toned", ""))],
            link: link);
    }

    /// <summary>Whether no garment of the look has an occasion, style or color that the judges love.</summary>
    public static bool MissesATaste(CompetitionObject competition, IReadOnlyList<int> look) =>
        Catalogue.FilterGroups.Values.Select(group => TastesOf(competition).Intersect(group).ToList())
            .Any(likes => likes is not [] && !Worn(look, Garments).Any(item => item.HasAtLeastOneFilter(likes)));

    public static bool HasAccessories(IReadOnlyList<int> look) => CountAccessories(look) >= EnoughAccessories;

    public static bool HasTwoPatterns(Loadout? look) =>
        look?.Clothes.Count(item => Garments.Contains(item.ExternalType) && item.HasFilter(Filter.StylePatterned)) > 1;

    internal static IEnumerable<ClothingObject> Worn(IEnumerable<int> look, ClothingType[] types) =>
        look.Select(Catalogue.FindClothing).OfType<ClothingObject>().Where(item => types.Contains(item.ExternalType));

    private static int CountAccessories(IEnumerable<int> look) => Worn(look, Accessories).DistinctBy(item => item.ExternalType).Count();

    private static IEnumerable<Filter> TastesOf(CompetitionObject competition) =>
        competition.JuryLikes.Except(ClothingObjectFilterHelper.SeasonFilterList);

    private static string Enumerate(string[] names, string article = "", string link = "and") =>
        names is [.. [_, ..] first, var last] ? $"{string.Join($", {article}", first)} {link} {article}{last}" : string.Concat(names);

    private static string Describe(string type) => type == nameof(Purse) ? "bag" : type.ToLowerInvariant();

    private sealed record Reason(string Words, string Link = "", int MostExamples = MostExamples);
}

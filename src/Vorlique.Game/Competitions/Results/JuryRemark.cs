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
    private const int EnoughAccessories = 3, MostReasons = 3, MostNames = 4, MostExamples = 2;

    private static readonly string[] Praise = ["a dream", "just right", "simply stunning", "the star of the show"];

    /// <summary>
    /// What cost her look most, and one step that wins the next star: with clothes that she has, or else the cheapest that cost less than it
    /// pays. Without such a step, what would be better. Null without remarks, and for those that only another version knows.
    /// </summary>
    public static (string? Text, IReadOnlyList<ClothingObject> Pictured) Explain(
        IReadOnlyList<Remark> remarks, CompetitionObject competition, IReadOnlyList<int> look, int prize, string aim = "the next star")
    {
        var told = remarks.Select((remark, index) => (Reason: Describe(remark, competition, look, maySell: index < 2), remark.Steps, remark.IsTrifle))
            .Where(fault => fault.Reason is not null)
            .ToList();
        var loved = CompetitionClothingObjectRequirementsList.LovedAt(competition).ToLookup(item => item.ExternalType);
        var (mended, step) = (
            from fault in told
            from ids in fault.Steps
            let pieces = Array.ConvertAll(ids, Catalogue.FindClothing).OfType<ClothingObject>().ToList()
            let isHers = pieces.TrueForAll(item => item.IsOwned())
            let cost = pieces.Where(item => !item.IsOwned()).Sum(item => item.PriceNow())
            where pieces.Count == ids.Length // A newer server knows more clothes.
            where isHers || (cost < prize && pieces.TrueForAll(item => item.IsOwned() || IsWorthBuying(item)))
            orderby isHers descending, cost // Of her own the one that mends the worst.
            select (fault.Reason, pieces)).FirstOrDefault();
        if (told is [])
        {
            return (null, []);
        }

        var isTakenOff = step is [var worn] && look.Contains(worn.Id);
        var wayOn = step is null ? "" : isTakenOff ? $"\nFor {aim}, just take off the {step[0].DesignName}."
            : $"\nFor {aim}, just wear {Enumerate([.. step.Select(NameOf)])}{(step is [_] ? "" : " together")}.";

        // Several, so that she can mend them at once. The piece to wear saves her all examples but that for the worst, if it mends another.
        Reason?[] all = [told[0].Reason, mended, .. told.Where(fault => !fault.IsTrifle).Select(fault => fault.Reason)];
        var reasons = all.OfType<Reason>().Distinct().Take(MostReasons).ToList();
        return (
            $"Judges say: the {string.Join(".\nThe ", reasons.Select(reason =>
                reason.Words + (step is null || (reason == told[0].Reason && reason != mended) ? reason.Example : "")))}.{wayOn}",
            isTakenOff ? [] : step ?? [.. reasons.SelectMany(reason => reason.Better).Take(MostNames)]);

        // Any accessory in the right style will do, and any loved piece of the kind that she has.
        bool IsWorthBuying(ClothingObject item) => item.Price.ContentLock == ContentLockType.Coins && !Accessories.Contains(item.ExternalType)
            && loved[item.ExternalType].Contains(item) && !loved[item.ExternalType].Any(other => other.IsOwned());
    }

    /// <summary>A piece of the look is called by its own name.</summary>
    private static Reason? Describe(Remark remark, CompetitionObject competition, IReadOnlyList<int> look, bool maySell)
    {
        string[] about = [.. remark.About.Take(MostNames).Select(Name)];
        var missing = Math.Max(1, EnoughAccessories - CountAccessories(look));
        var colors = competition.JuryLikes.Intersect(Catalogue.FilterGroups[FilterGroup.Color]).ToList();
        return remark.Fault switch
        {
            _ when about is [] => null,
            "Perfect" => new(Are(Praise[about[0].Length % Praise.Length])),
            "Missing" => new(Are("missing")),
            "Casual" => Compare(Are($"not dressy enough for {(Loved(FilterGroup.Occasion) is { Length: > 0 } occasion ? $"{occasion} looks" : "this")}")),
            "Sporty" => Compare(Are($"made for {Each(taste => taste?.Styles[0] == DressStyle.Beach ? "the beach" : "sport")}")),
            "Warm" => Compare(Are("made for colder days")),
            "Light" => Compare(Are("made for warmer days")),
            "Sunny" => Compare(Are("only for bright sunshine")),
            "Foreign" => Compare(Are($"made for {Each(taste => $"{taste?.Costume}")} celebrations")),
            "Style" => Compare(Are($"not right for {Loved(FilterGroup.Taste)} looks")),
            "Color" => Compare($"{Enumerate(about, "the ")} should be {Loved(FilterGroup.Color)} for this theme", "like"),
            "Busy" => Mismatch("one pattern is enough"),
            "Clashing" => Mismatch("their colors clash"),
            "Uneven" => new($"{about[0]} {IsOrAre(about[0])} {(DressOf(0) > DressOf(^1) ? "too dressy" : "not dressy enough")} for the {about[^1]}"),
            "Plain" => new($"look could use {(missing > 1 ? "more accessories" : "one more accessory")}", $", such as {(missing > 1 ? $"these {(missing is 2 ? "two" : "three")}: " : "")}{Offers()}"),
            _ => null,
        };

        string Offers()
        {
            // First her own that go with anything, and then the kinds with the most designs to choose from.
            var loved = CompetitionClothingObjectRequirementsList.LovedAt(competition).ToLookup(item => $"{item.ExternalType}");
            var offers = remark.About
                .Select(type => (Type: type, Hers: Catalogue.Clothes.FirstOrDefault(item => $"{item.ExternalType}" == type && IsHersAndFits(item))))
                .OrderByDescending(kind => (kind.Hers is not null, loved[kind.Type].DistinctBy(item => item.DesignName).Count()))
                .Select(kind => kind.Hers is null ? $"any {Describe(kind.Type)}" : NameOf(kind.Hers))
                .Take(missing)
                .ToArray();
            return Enumerate(offers) + (offers[^1].StartsWith("your", StringComparison.Ordinal) ? "" : $" in {Loved(FilterGroup.Taste)} style");
        }

        bool IsHersAndFits(ClothingObject item) => item.IsOwned() && (item.Price.ContentLock == ContentLockType.Free
                || item.HasAtLeastOneFilter([Filter.ColorBlack, Filter.ColorWhite, Filter.ColorGray, Filter.ColorNude, Filter.ColorBrown]))
            && competition.Taste is { } occasion && item.Taste?.Suits(occasion) == true && item.Taste.Styles.Intersect(occasion.Styles).Any();

        // In their place what she has, as far as the dress code lets it in, and of what is for sale one piece for each of the two worst.
        Reason Compare(string fault, string how = "unlike")
        {
            var better = (
                from item in CompetitionClothingObjectRequirementsList.LovedAt(competition)
                where remark.About.Contains($"{item.ExternalType}") && (item.IsOwned() || (maySell && item.Price.ContentLock == ContentLockType.Coins))
                where how == "unlike" || !item.HasFilter(Filter.MaterialDenim)
                let changed = Loadout.FromIds([.. look.Except([Find($"{item.ExternalType}")?.Id ?? 0]), item.Id])
                where !(Garments.Contains(item.ExternalType) && HasTwoPatterns(changed))
                where RequirementsHelper.AllMet(competition.RequirementsHardHolders, changed)
                orderby item.IsOwned() descending, item.HasAtLeastOneFilter(colors) descending, item.PriceNow()
                select item).DistinctBy(item => item.ExternalType).Take(MostExamples).Where((item, index) => index is 0 || item.IsOwned()).ToArray();
            return new(fault, better is [] ? "" : $", {how} {Enumerate(Array.ConvertAll(better, NameOf))}", better);
        }

        ClothingObject? Find(string type) => look.Select(Catalogue.FindClothing).FirstOrDefault(item => $"{item?.ExternalType}" == type);

        // Its color is told where that matters.
        string Name(string type) => (remark.Fault is "Color" or "Clashing" ? Find(type)?.Name : Find(type)?.DesignName) ?? Describe(type);

        string Are(string what) => $"{Enumerate(about, "the ")} {(about is [_, _, ..] ? "are" : IsOrAre(about[0]))} {what}";

        string Each(Func<Taste?, string> name) => Enumerate([.. remark.About.Select(type => name(Find(type)?.Taste)).Distinct()]);

        Reason Mismatch(string why) => new($"{about[0]} {IsOrAre(about[0])} a poor match for the {about[^1]}, as {why}");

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

    public static bool HasTwoPatterns(Loadout? look) =>
        look?.Clothes.Count(item => Garments.Contains(item.ExternalType) && item.HasFilter(Filter.StylePatterned)) > 1;

    internal static IEnumerable<ClothingObject> Worn(IEnumerable<int> look, ClothingType[] types) =>
        look.Select(Catalogue.FindClothing).OfType<ClothingObject>().Where(item => types.Contains(item.ExternalType));

    private static int CountAccessories(IEnumerable<int> look) => Worn(look, Accessories).DistinctBy(item => item.ExternalType).Count();

    private static IEnumerable<Filter> TastesOf(CompetitionObject competition) =>
        competition.JuryLikes.Except(ClothingObjectFilterHelper.SeasonFilterList);

    private static string Enumerate(string[] names, string article = "") =>
        names is [.. [_, ..] first, var last] ? $"{string.Join($", {article}", first)} and {article}{last}" : names[0];

    /// <summary>Shoes may have any color.</summary>
    private static string NameOf(ClothingObject item) =>
        $"{(item.IsOwned() ? "your" : "the")} {(item.ExternalType == Shoes ? item.DesignName : item.Name)}";

    private static string Describe(string type) => type == nameof(Purse) ? "bag" : type.ToLowerInvariant();

    /// <param name="Example">Left out where the piece to wear is named.</param>
    private sealed record Reason(string Words, string Example = "", params ClothingObject[] Better);
}

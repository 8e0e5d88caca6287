/*
 * Holds the fixed knowledge about filters: their display names, swatch colours, and which of them
 * are left out of chips and sheets. Display names are worked out once, from the enum's member
 * names, and then serve lookups in both directions. The group lists come from the catalogue
 * instead, and the rest of the class uses them to build chips and to clear filters when the tab
 * changes. Static fields are initialised from top to bottom, so a table must stand below the ones
 * it is built from.
 */
using System.Text.RegularExpressions;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Protocol;
using static Vorlique.Game.Wardrobe.Filter;

namespace Vorlique.Game.Wardrobe;

public static partial class ClothingObjectFilterHelper
{
    /// <summary>
    /// Must stay above DisplayNames, which reads it while the class is being initialised. It holds
    /// every member, None and the unused ones included.
    /// </summary>
    private static readonly Filter[] AllFilters = Enum.GetValues<Filter>();

    private static readonly Dictionary<Filter, string> DisplayNames = AllFilters
        .Except([None, ExclusiveUnreleased, StyleUnused1, StyleUnused2])
        .ToDictionary(filter => filter, DisplayNameOf);

    /// <summary>
    /// The daily competition reward gets no chip but keeps a display name, so the two exclusion
    /// lists are separate on purpose.
    /// </summary>
    private static readonly Filter[] WithoutChip = [None, ExclusiveUnreleased, OtherDailyCompetitionReward];

    private static readonly Filter[] NotInSheets =
    [
        None, ExclusiveOwned, ExclusiveUnowned, OtherNewUnworn, ExclusiveHot, ExclusiveUnreleased, ExclusiveNewArrival,
        ExclusiveFavorite, OtherClubReward, Requirement1, Requirement2, Requirement3,
    ];

    /// <summary>
    /// Starts with all of NotInSheets, so a filter added there is barred from selection too.
    /// </summary>
    private static readonly Filter[] NotSelectableInSheets =
    [
        .. NotInSheets, ExclusivePremium, ExclusiveLuxury, StyleUnused1, StyleUnused2, OtherClothingPack, OtherCompetitionReward,
        OtherLevelupReward, OtherDailyCompetitionReward,
    ];

    /// <summary>
    /// This and the lists below are looked up at each read, so they follow whatever the catalogue
    /// holds at that moment.
    /// </summary>
    public static IReadOnlyList<Filter> ExclusiveFilterList => Catalogue.FilterGroups[FilterGroup.Exclusive];

    public static IReadOnlyList<Filter> ColorFilterList => Catalogue.FilterGroups[FilterGroup.Color];

    public static IReadOnlyList<Filter> SeasonFilterList => Catalogue.FilterGroups[FilterGroup.Season];

    public static IReadOnlyList<Filter> StyleFilterList => Catalogue.FilterGroups[FilterGroup.Style];

    public static IReadOnlyList<Filter> OccasionFilterList => Catalogue.FilterGroups[FilterGroup.Occasion];

    public static IReadOnlyList<Filter> OtherFilterList => Catalogue.FilterGroups[FilterGroup.Other];

    public static IReadOnlyList<Filter> ModelFilterList => Catalogue.FilterGroups[FilterGroup.Model];

    public static IReadOnlyList<Filter> MaterialFilterList => Catalogue.FilterGroups[FilterGroup.Material];

    public static IReadOnlyList<Filter> RequirementFilterList => Catalogue.FilterGroups[FilterGroup.Requirement];

    public static IReadOnlyList<Filter> GetAllFilters() => AllFilters;

    /// <summary>The display name, in one word ("NightOut"); a filter without one answers with its member name.</summary>
    public static string GetFilterName(Filter filter) => DisplayNames.GetValueOrDefault(filter) ?? filter.ToString();

    /// <summary>The same as a player would say it of a garment.</summary>
    public static string Describe(Filter filter) => filter == ColorNude ? "Nude-toned" : GetFilterName(filter).SplitCamelCase();

    /// <summary>
    /// Lowercases the whole line, so ColorNude comes out as "nude-toned". No filters give an empty
    /// string.
    /// </summary>
    public static string Describe(IEnumerable<Filter> filters) =>
        string.Join(", ", filters.Select(Describe)).ToLowerInvariant();

    /// <summary>
    /// Matches the exact display name, case included: "Cozy" finds TasteCosy, "cozy" does not. An
    /// unknown name gives None, the key of a default pair, and not an error.
    /// </summary>
    public static Filter GetFilterByName(string filterName) => DisplayNames.FirstOrDefault(pair => pair.Value == filterName).Key;

    /// <summary>
    /// Each style needs a Filter member named Taste plus its own name, or the parse throws. That
    /// happens only when the result is enumerated, as Select is lazy.
    /// </summary>
    public static IEnumerable<Filter> TagsOf(IEnumerable<DressStyle> styles) => styles.Select(style => Enum.Parse<Filter>($"Taste{style}"));

    /// <summary>
    /// ColorBlack has no case of its own and shares the fallback with filters that are no colour,
    /// so black does not prove that a colour was passed.
    /// </summary>
    public static Color GetColorByFilter(Filter filter) => filter switch
    {
        ColorWhite => Colors.White,
        ColorGray => Color.Hex(0x7B7B7B),
        ColorBlue => Color.Hex(0x789FE7),
        ColorBrown => Color.Hex(0x5E2906),
        ColorCyan => Color.Hex(0x64C6C7),
        ColorGreen => Color.Hex(0x73C768),
        ColorNude => Color.Hex(0xD6A07C),
        ColorOrange => Color.Hex(0xFFB629),
        ColorPink => Color.Hex(0xDD749D),
        ColorPurple => Color.Hex(0xBD8EF4),
        ColorRed => Color.Hex(0xE93853),
        ColorYellow => Color.Hex(0xFFFA73),
        _ => Colors.Black,
    };

    /// <summary>
    /// Except also drops duplicates. The first occurrences keep their order.
    /// </summary>
    public static List<Filter> RemoveUIExcludedFilters(IEnumerable<Filter> filters) => [.. filters.Except(WithoutChip)];

    public static List<Filter> RemoveGoogleSheetExcludedFilters(IEnumerable<Filter> filters) => [.. filters.Except(NotInSheets)];

    public static List<Filter> RemoveGoogleSheetExcludedFromSelectionFilters(IEnumerable<Filter> filters) =>
        [.. filters.Except(NotSelectableInSheets)];

    /// <summary>
    /// Logs member names, not display names, and leaves a comma and a space after the last one.
    /// </summary>
    public static void PrintFiltersInOneLine(string title, IEnumerable<Filter> filters) =>
        Log.Info($"{title}: {string.Concat(filters.Select(filter => $"{filter}, "))}");

    public static void PrintClothingObjectsInOneLine(string title, IEnumerable<ClothingObject> items) =>
        Log.Info($"{title}: {string.Concat(items.Select(item => $"{item.Name}, "))}");

    /// <summary>
    /// The special cases come first because stripping a prefix would not give these names. "Other"
    /// is not a prefix that BlockPrefix knows, so a new Other member without a case here would keep
    /// the word in its name.
    /// </summary>
    private static string DisplayNameOf(Filter filter) => filter switch
    {
        OtherDailyCompetitionReward => "DailyCompetition",
        OtherCompetitionReward => "Competition",
        OtherLevelupReward => "LevelUp",
        OtherNewUnworn => "New",
        OtherClothingPack => "Pack",
        OtherClubReward => "Club",
        TasteCosy => "Cozy",
        Requirement1 => "1stRequirement",
        Requirement2 => "2ndRequirement",
        Requirement3 => "3rdRequirement",
        _ => BlockPrefix().Replace(filter.ToString(), ""),
    };

    /// <summary>
    /// Anchored at the start, so one prefix goes at most: StyleColorful becomes "Colorful", and
    /// StyleHaircutWavy loses both words and becomes "Wavy".
    /// </summary>
    [GeneratedRegex("^(Exclusive|Color|Season|Occasion|Style(Haircut|Shoe|Bag)?|Taste|Model|Material)")]
    private static partial Regex BlockPrefix();
}

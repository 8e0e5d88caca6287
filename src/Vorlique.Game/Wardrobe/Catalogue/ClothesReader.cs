/*
 * Builds items from the design files in reading order, stopping at the first mistake. Read walks
 * the designs and their colourways, and calls Add for each main item and then for its
 * alternatives, which the main item adopts. Add checks one colourway, fills an item from it with
 * the design, main item or type as fallback, and appends an entry to the list that Read returns.
 * References to other items and packs stay ids, for the caller to resolve once all items exist.
 * The list belongs to the reader, so a second Read would add to the first one's entries.
 */
using System.Globalization;
using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

/// <summary>Turns the design records of the clothes files into one item for each colourway.</summary>
internal sealed class ClothesReader(TypeRecord[] types, Dictionary<string, ColourRecord> colours)
{
    /// <summary>
    /// ReadTypes has checked that each type except None is listed once, so the keys are unique and
    /// any real type is found.
    /// </summary>
    private readonly Dictionary<ClothingType, TypeRecord> typeDefaults = types.ToDictionary(type => type.Type);
    /// <summary>
    /// ClothesBundle throws until AssetBundleWrapper.Initialize has run, so the art has to be
    /// loaded before a reader is made. Sets keep the many name checks cheap.
    /// </summary>
    private readonly HashSet<string> templates = [.. AssetBundleWrapper.ClothesBundle.TemplateNames];
    private readonly HashSet<string> prints = [.. AssetBundleWrapper.ClothesBundle.PrintNames];
    private readonly List<ClothesEntry> entries = [];

    public List<ClothesEntry> Read(IEnumerable<string> files)
    {
        foreach (var (design, place) in files.SelectMany(file => new ContentPlace(file).Each(Content.Read<DesignRecord[]>(file))))
        {
            // None has no type record, so looking up its defaults in Add would fail.
            place.Require(design.Type != ClothingType.None, "type", "a design needs a type");
            place.Check(design.Taste);
            // Names that belong to the whole design are checked once here, so a mistake points at
            // the design and not at one of its colourways.
            RequireDrawings([design.Template], place, "template");
            RequireDrawings(design.Skins?.Values, place, "skins");
            RequireDrawings(design.UnderHats?.Keys, place, "underHats");
            foreach (var (colourway, colourwayPlace) in place.Each(design.Colourways, "colourways"))
            {
                // The main item has to be finished first, because its alternatives may copy its
                // price and level. It also comes ahead of them in the entries.
                var main = Add(design, colourway, colourwayPlace, main: null);
                var alternatives = colourwayPlace.Each(colourway.Alternatives, "alternatives");
                main.Adopt([.. alternatives.Select(other => Add(design, other.Record, other.Place, main))]);
            }
        }

        return entries;
    }

    /// <summary>
    /// The class picked here decides which case of ClothesEntry.ResolveReferences applies later, so
    /// a type with extra fields needs an arm in both places.
    /// </summary>
    private static ClothingObject NewItemOf(ClothingType type) => type switch
    {
        ClothingType.Haircut => new HairClothingObject(),
        ClothingType.Hat => new HatClothingObject(),
        ClothingType.Shoes => new ShoesClothingObject(),
        ClothingType.EthnicityBody => new EthnicityClothingObject(),
        ClothingType.Lipstick => new MouthClothingObject(),
        _ when type.IsClothingTypeTattoo() => new TattooClothingObject(),
        _ => new ClothingObject(),
    };

    private static IEnumerable<Filter> TagsOf(DesignRecord design, ColourwayRecord colourway, ColourRecord? colour, bool isMain)
    {
        // A source with nothing to say gives None, which is dropped below. A missing level
        // compares as false with 7. For example, a printed colourway of level 8 with the
        // ClubReward lock gets StylePatterned, ExclusiveLuxury and OtherClubReward besides its
        // listed tags.
        Filter[] tags =
        [
            colour?.Tag ?? Filter.None,
            .. colourway.Tags ?? [],
            .. design.Tags ?? [],
            .. ClothingObjectFilterHelper.TagsOf((colourway.Taste ?? design.Taste)?.Styles ?? []),
            colourway.Print is null ? Filter.None : Filter.StylePatterned,
            colourway.Level >= 7 ? Filter.ExclusiveLuxury : Filter.None,
            colourway.Lock switch
            {
                ContentLockType.Competitions => Filter.OtherCompetitionReward,
                ContentLockType.DailyCompetitionReward => Filter.OtherDailyCompetitionReward,
                ContentLockType.LevelingReward when isMain => Filter.OtherLevelupReward,
                ContentLockType.ClothingPackReward => Filter.OtherClothingPack,
                ContentLockType.ClubReward => Filter.OtherClubReward,
                _ => Filter.None,
            },
        ];
        // A print overrules StylePlain, even where the design or the taste brings that tag in, so
        // an item is not found as both plain and patterned.
        return tags.Where(tag => tag != Filter.None && (tag != Filter.StylePlain || colourway.Print is null));
    }

    private static Price OwnPriceOf(ColourwayRecord colourway, ContentPlace place)
    {
        // Main items always come through here, so they must state a lock; an alternative does so
        // only when it has a lock of its own.
        var kind = colourway.Lock ?? throw place.Mistake("lock", "an item needs a lock");
        // For LevelingReward the amount is a player level, as in AlternativePriceOf, so 0 is
        // refused there too.
        var needsAmount = kind.IsCurrency() || kind == ContentLockType.LevelingReward;
        place.Require(!needsAmount || colourway.Price > 0, "price", "this lock needs a price above 0");
        // This looks at the colourway's own level, so an alternative with its own currency lock
        // cannot lean on its main item's.
        place.Require(!kind.IsCurrency() || colourway.Level is not null, "level", "an item that is for sale needs a level");
        // Only the presence of a pack id is checked here; whether that pack exists is checked in
        // ResolveReferences.
        place.Require(kind != ContentLockType.ClothingPackReward || colourway.Pack is not null, "pack", "a pack's item names its pack");
        return new Price(kind, colourway.Price, colourway.Premium);
    }

    /// <summary>
    /// An explicit name wins. Otherwise colour "navy" and design "Skirt" give "Navy Skirt", and
    /// without a colour the leading space is trimmed to leave "Skirt".
    /// </summary>
    private static string NameOf(DesignRecord design, ColourwayRecord colourway) =>
        colourway.Name ?? $"{CultureInfo.InvariantCulture.TextInfo.ToTitleCase(colourway.Colour ?? "")} {design.Name}".TrimStart();

    private void RequireDrawings(IEnumerable<string?>? names, ContentPlace place, string field)
    {
        // A missing list and null names pass, since those fields are optional; the first unknown
        // name is the one reported.
        if (names?.FirstOrDefault(name => name is not null && !templates.Contains(name)) is { } missing)
        {
            throw place.Mistake(field, $"there is no drawing \"{missing}\"");
        }
    }

    /// <summary>Other colours of hair and tattoos come with a player level; any other alternative costs what its main item does.</summary>
    private Price AlternativePriceOf(ClothingObject main) =>
        typeDefaults[main.ExternalType].AlternativesLevel is { } level ? new Price(ContentLockType.LevelingReward, level) : main.Price;

    /// <summary>
    /// Main is null for a main item. For an alternative it is the item already built from the same
    /// design, which supplies the price and level that the colourway leaves out.
    /// </summary>
    private ClothingObject Add(DesignRecord design, ColourwayRecord colourway, ContentPlace place, ClothingObject? main)
    {
        var template = colourway.Template ?? design.Template;
        // Only an empty design may go without a drawing. The colourway's own template was not
        // covered by the checks in Read, so the result is checked again.
        place.Require(template is not null || design.Empty, "template", "an item needs a drawing");
        RequireDrawings([template], place, "template");
        place.Require(colourway.Print is null || prints.Contains(colourway.Print), "print", "there is no such print");
        place.Require(colourway.Colour is null || colours.ContainsKey(colourway.Colour), "colour", "there is no such colour");
        place.Require(colourway.Level is null or (>= 1 and <= 10), "level", "a level is from 1 to 10");
        place.Check(colourway.Taste);

        var colour = colourway.Colour is null ? null : colours[colourway.Colour];
        var item = NewItemOf(design.Type);
        item.Id = place.Id(colourway.Id);
        item.Name = NameOf(design, colourway);
        item.DesignName = design.Name;
        item.Versions = place.Versions(colourway.Versions);
        // An alternative without a lock inherits. If its main item costs 300 Bucks it costs the
        // same, but where the type has an AlternativesLevel of 5 it becomes a reward for level 5
        // instead.
        item.Price = main is not null && colourway.Lock is null ? AlternativePriceOf(main) : OwnPriceOf(colourway, place);
        item.Type = Catalogue.TypeOf(design.Type);
        item.IsEmpty = design.Empty;
        // With no level on the colourway or the main item, the one the new item started with
        // stays.
        item.Level = colourway.Level ?? main?.Level ?? item.Level;
        item.NonRuntimeFilters = [.. TagsOf(design, colourway, colour, isMain: main is null)];
        item.Taste = colourway.Taste ?? design.Taste;
        item.SpineSkinTemplateName = template ?? item.SpineSkinTemplateName;
        // The colourway's tint wins over the named colour's, though that colour still gives its
        // tag and its part of the name.
        item.TintColor = colourway.Tint ?? colour?.Tint;
        item.Print = colourway.Print;
        item.Sleveless = design.Sleeveless;
        // The design decides first, then the type; if both are silent, the value stays null.
        item.WearLingerieTop = design.WearLingerieTop ?? typeDefaults[design.Type].WearLingerieTop;
        item.WearLingerieBottom = design.WearLingerieBottom ?? typeDefaults[design.Type].WearLingerieBottom;
        entries.Add(new ClothesEntry(item, design, colourway, place));
        return item;
    }
}

/*
 * Fills the catalogue's static tables from JSON files, checking each record while turning it into
 * a game object. The order of steps in Read matters: types come before clothes, whose items look
 * up their type, packs before clothes, which refer to them, and backgrounds and clothes before the
 * looks and player icons that name them by id. A ContentPlace travels with each record, so that a
 * mistake can name the file and field it sits in.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

public static partial class Catalogue
{
    private const string Folder = "catalogue";

    /// <summary>Reads and checks the catalogue's files. It opens no drawing, so it is quick.</summary>
    /// <exception cref="ContentException">A file holds a mistake.</exception>
    public static void Read()
    {
        // The raw type records are kept beyond ReadTypes because ReadClothes needs them again, for
        // each type's defaults and for the mandatory sets.
        var (tables, tablesPlace) = ReadFile<TypeTablesRecord>("types");
        ReadTypes(tables, tablesPlace);
        ReadFilterGroups();
        Packs = ReadList<PackRecord, ClothingCategoryObject>("packs", ToPack);
        Backgrounds = ReadList<BackgroundRecord, BackgroundObject>("backgrounds", ToBackground);
        // The list pattern also fails on an empty list, so once this has passed InitialBackground
        // can take element 0.
        ContentException.Unless(Backgrounds is [{ Price.ContentLock: ContentLockType.Free }, ..], PathOf("backgrounds"), "$[0].lock",
            "the first background is everyone's, so it is free");
        ReadClothes(tables);
        Looks = ReadList<LookRecord, LoadoutObject>("looks", ToLook);
        // PlayerLook and RoomLook pick these by position, 0 and 1, so their order in the file
        // matters as much as their number.
        ContentException.Unless(Looks.Count == 2, PathOf("looks"), "$", "there is a look for competitions and one for her room");
        var (sets, place) = ReadFile<Dictionary<string, IconRecord[]>>("player-icons");
        PlayerIcons = sets.ToDictionary(set => set.Key, set => new SpriteObjectList(place.Each(set.Value, set.Key).Select(ToIcon)));
    }

    /// <summary>Does ahead the reflection for the files that <see cref="Read"/> reads. It touches nothing of the catalogue.</summary>
    internal static void PrepareReading()
    {
        // These type arguments have to match the ones that reading uses, down to the array or
        // dictionary around the record. DesignRecord[] is the one that ClothesReader asks for.
        Content.Prepare<TypeTablesRecord>();
        Content.Prepare<Dictionary<FilterGroup, Filter[]>>();
        Content.Prepare<PackRecord[]>();
        Content.Prepare<BackgroundRecord[]>();
        Content.Prepare<Dictionary<string, ColourRecord>>();
        Content.Prepare<DesignRecord[]>();
        Content.Prepare<LookRecord[]>();
        Content.Prepare<Dictionary<string, IconRecord[]>>();
    }

    private static string PathOf(string name) => $"{Folder}/{name}.json";

    private static (T Records, ContentPlace Place) ReadFile<T>(string name) => (Content.Read<T>(PathOf(name)), new(PathOf(name)));

    /// <summary>
    /// The list is built at once, so a mistake in any record is thrown here and not when somebody
    /// first walks the list.
    /// </summary>
    private static List<T> ReadList<TRecord, T>(string name, Func<TRecord, ContentPlace, T> convert)
    {
        var (records, place) = ReadFile<TRecord[]>(name);
        return [.. place.Each(records).Select(entry => convert(entry.Record, entry.Place))];
    }

    private static void ReadTypes(TypeTablesRecord tables, ContentPlace place)
    {
        // GetValues returns the types sorted by value, so sorting the listed ones as well lets a
        // single comparison catch a missing type, a repeated one and a stray None. The file itself
        // may use any order, and Types keeps that order.
        var everyType = Enum.GetValues<ClothingType>().Where(type => type != ClothingType.None);
        place.Require(tables.Types.Select(type => type.Type).Order().SequenceEqual(everyType), "types", "each type is listed once");
        // Types has to be set before the tabs and Garments are made, because TypeOf searches it
        // and throws when it finds nothing.
        Types = [.. place.Each(tables.Types, "types").Select(entry => ToType(entry.Record, entry.Place))];

        // A tab that names no types gets these: each type with an icon, in file order. A type
        // without an icon is reached only through a tab that names it.
        var offered = tables.Types.Where(type => type.Icon is not null).Select(type => type.Type).ToArray();
        Tabs =
        [
            .. from entry in place.Each(tables.Tabs, "tabs")
               let tab = entry.Record
               let types = (tab.Types ?? offered).Select(TypeOf)
               select new ClothingTypeGroupedObject(tab.Name, entry.Place.Picture(tab.Icon, "icon"), [.. types]),
        ];
        RemovableTypes = tables.Removable;
        Garments = new ClothingTypeGroupedObject("Garments", "", [.. RemovableTypes.Select(TypeOf)]);
    }

    private static void ReadFilterGroups()
    {
        var (groups, place) = ReadFile<Dictionary<FilterGroup, Filter[]>>("filters");
        // Checked before the table is assigned, so a lookup by any declared group finds an entry
        // afterwards.
        foreach (var group in Enum.GetValues<FilterGroup>())
        {
            place.Require(groups.ContainsKey(group), group.ToString(), "the group is missing");
        }

        FilterGroups = groups;
    }

    private static void ReadClothes(TypeTablesRecord tables)
    {
        var reader = new ClothesReader(tables.Types, ReadFile<Dictionary<string, ColourRecord>>("colours").Records);
        var entries = reader.Read(Content.Files($"{Folder}/clothes", "*.json"));
        List<ClothingObject> ItemsWhere(Func<ClothesEntry, bool> test) => [.. entries.Where(test).Select(entry => entry.Item)];

        Clothes = ItemsWhere(_ => true);
        // Ids have to be unique across all clothes files, as ToDictionary throws on a repeated
        // key.
        clothesById = Clothes.ToDictionary(item => item.Id);
        clothesByType = Clothes.ToLookup(item => item.ExternalType);
        // Ids can be resolved only now that clothesById is full, which lets an item name one that
        // comes later or from another file.
        entries.ForEach(entry => entry.ResolveReferences());
        foreach (var pack in Packs)
        {
            // A colourway without a pack compares unequal to each id and joins none. An
            // alternative joins only through a pack in its own record, not through its main
            // item's.
            pack.Clothes = ItemsWhere(entry => entry.Colourway.Pack == pack.Id);
        }

        // OfType drops the colourways without a batch and unwraps the rest, so batches 3, none, 1,
        // 3 become 1, 3.
        var batchIds = entries.Select(entry => entry.Colourway.Batch).OfType<int>().Distinct().Order();
        Batches = [.. batchIds.Select(id => new NewArrivalsBatch(id, ItemsWhere(entry => entry.Colourway.Batch == id)))];
        var defaults = ItemsWhere(entry => entry.Colourway.Default);
        // Pairs each set of types with the default items whose type is in that set.
        MandatoryTypes = new(tables.Mandatory.Select(types =>
            new ClothingEnumListAndClothingObject(types, defaults.FindAll(item => types.Contains(item.ExternalType)))));
    }

    private static ClothingTypeObject ToType(TypeRecord type, ContentPlace place)
    {
        // Without slots the check passes, since null is not false, and the type becomes its own
        // single slot. A list that is given, even an empty one, has to contain the type.
        place.Require(type.Slots?.Contains(type.Type) != false, "slots", "a type fills its own slot");
        return new ClothingTypeObject(type.Type, type.Slots ?? [type.Type], place.Picture(type.Icon, "icon"));
    }

    private static ClothingCategoryObject ToPack(PackRecord pack, ContentPlace place)
    {
        // Only a Bucks pack must state an amount; with any other lock the price may stay 0.
        place.Require(pack.Lock != ContentLockType.Bucks || pack.Price > 0, "price", "a price is above 0");
        var category = pack.Tattoos ? new TattooCategoryObject() : new ClothingCategoryObject();
        category.Id = place.Id(pack.Id);
        category.Name = pack.Name;
        category.Price = new Price(pack.Lock, pack.Price, pack.Premium);
        category.SpritePath = place.Picture(pack.Picture);
        category.ShowNewIndicator = pack.ShowAsNew;
        category.Versions = place.Versions(pack.Versions);
        return category;
    }

    private static BackgroundObject ToBackground(BackgroundRecord background, ContentPlace place)
    {
        // The record has no amount, so only locks that work without one are let through, and Price
        // is built from the lock alone.
        place.Require(background.Lock is ContentLockType.Free or ContentLockType.Ads, "lock", "a background is Free or Ads");
        return new BackgroundObject
        {
            Id = place.Id(background.Id),
            Name = background.Name,
            Price = new Price(background.Lock),
            SpritePath = place.Picture(background.Picture),
            Versions = place.Versions(background.Versions),
        };
    }

    private static LoadoutObject ToLook(LookRecord look, ContentPlace place)
    {
        var background = FindBackground(look.Background) ?? throw place.Mistake("background", "there is no such background");
        // A mistake here names the clothes field as a whole, not the position of the id in it.
        var clothes = look.Clothes.Select(id => RequireClothing(id, place.File, $"{place.Path}.clothes"));
        return new LoadoutObject(place.Id(look.Id), look.Name, new Loadout(background, clothes), look.PersistentTypes);
    }

    /// <summary>
    /// The picture's path doubles as the name, as the record has no other. A missing sitter list
    /// becomes an empty one.
    /// </summary>
    private static SpriteObject ToIcon((IconRecord Record, ContentPlace Place) icon) => new()
    {
        Id = icon.Place.Id(icon.Record.Id),
        Name = icon.Record.Picture,
        SpritePath = icon.Place.Picture(icon.Record.Picture),
        Sitter = [.. (icon.Record.Sitter ?? []).Select(id => RequireClothing(id, icon.Place.File, $"{icon.Place.Path}.sitter"))],
        Versions = icon.Place.Versions(icon.Record.Versions),
    };
}

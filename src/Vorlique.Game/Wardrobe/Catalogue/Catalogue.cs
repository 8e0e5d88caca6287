using System.Globalization;

namespace Vorlique.Game.Wardrobe;

/// <summary>Everything a player can wear, buy or stand in front of, and the tables that arrange it. Read once at launch.</summary>
public static partial class Catalogue
{
    private static Dictionary<int, ClothingObject> clothesById = [];
    private static ILookup<ClothingType, ClothingObject> clothesByType = Array.Empty<ClothingObject>().ToLookup(item => item.ExternalType);

    /// <summary>Every item, alternatives and the pieces that no picker offers included.</summary>
    public static IReadOnlyList<ClothingObject> Clothes { get; private set; } = [];

    public static IReadOnlyList<ClothingCategoryObject> Packs { get; private set; } = [];

    public static IReadOnlyList<BackgroundObject> Backgrounds { get; private set; } = [];

    public static IReadOnlyList<LoadoutObject> Looks { get; private set; } = [];

    public static IReadOnlyList<NewArrivalsBatch> Batches { get; private set; } = [];

    /// <summary>The sets of player icons, by name.</summary>
    public static IReadOnlyDictionary<string, SpriteObjectList> PlayerIcons { get; private set; } =
        new Dictionary<string, SpriteObjectList>();

    /// <summary>All clothing types, in the order their skins are merged.</summary>
    public static IReadOnlyList<ClothingTypeObject> Types { get; private set; } = [];

    /// <summary>The picker's tabs. The first holds every type.</summary>
    public static IReadOnlyList<ClothingTypeGroupedObject> Tabs { get; private set; } = [];

    /// <summary>What she puts on, without her skin, hair, make-up and tattoos. The first tab shows it for "something black".</summary>
    public static ClothingTypeGroupedObject Garments { get; private set; } = new("", "", []);

    public static MandatoryClothingTypeList MandatoryTypes { get; private set; } = new([]);

    /// <summary>What the remove-clothes button takes off.</summary>
    public static IReadOnlyList<ClothingType> RemovableTypes { get; private set; } = [];

    public static IReadOnlyDictionary<FilterGroup, Filter[]> FilterGroups { get; private set; } = new Dictionary<FilterGroup, Filter[]>();

    /// <summary>The background that every look falls back to.</summary>
    public static BackgroundObject InitialBackground => Backgrounds[0];

    /// <summary>The look that the player dresses for a competition.</summary>
    public static LoadoutObject PlayerLook => Looks[0];

    /// <summary>How she stands in her room: in what she last entered a competition with, or has put on there since.</summary>
    public static LoadoutObject RoomLook => Looks[1];

    public static CategoriesCategoryObject AllClothingPacks => new() { Name = "Packs", Price = Price.Free, Categories = Packs };

    public static ClothingObject? FindClothing(int id) => clothesById.GetValueOrDefault(id);

    public static BackgroundObject? FindBackground(int id) => Backgrounds.FirstOrDefault(background => background.Id == id);

    public static ClothingCategoryObject? FindPack(int id) => Packs.FirstOrDefault(pack => pack.Id == id);

    /// <summary>The item that another content file names; an unknown id is that file's mistake.</summary>
    public static ClothingObject RequireClothing(int id, string file, string field) =>
        FindClothing(id) ?? throw new ContentException(file, field, string.Create(CultureInfo.InvariantCulture, $"there is no item {id}"));

    public static IEnumerable<ClothingObject> ClothesOf(ClothingType type) => clothesByType[type];

    public static ClothingObject? EmptyItemOf(ClothingType type) => ClothesOf(type).FirstOrDefault(item => item.IsEmpty);

    public static ClothingTypeObject TypeOf(ClothingType type) => Types.First(candidate => candidate.ExternalType == type);

    /// <summary>Brings items, packs and looks in line with a save that has just been loaded.</summary>
    internal static void LoadData()
    {
        // Looks come first, as whatever becomes hers meanwhile may change them.
        foreach (var look in Looks)
        {
            look.Reload();
        }

        foreach (var item in Clothes)
        {
            item.LoadData();
        }

        foreach (var pack in Packs)
        {
            pack.LoadData();
        }

        // A save from before she had a look for her room gives it no features.
        PlayerLook.ShareFeatures();
    }
}

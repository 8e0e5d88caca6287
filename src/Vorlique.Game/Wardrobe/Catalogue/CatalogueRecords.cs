/*
 * Holds the catalogue's data as it stands in the files, before ids are looked up or names checked.
 * A parameter with a default may be left out of a file, and a null often means that the value
 * comes from elsewhere, such as the design or the type.
 */
using Vorlique.Protocol;

namespace Vorlique.Game.Wardrobe;

// The shapes of the files in content/catalogue; its README explains each field.

internal sealed record DesignRecord(
    string Name,
    ClothingType Type,
    ColourwayRecord[] Colourways,
    string? Template = null,
    Filter[]? Tags = null,
    Taste? Taste = null,
    bool Sleeveless = false,
    bool Empty = false,
    bool? WearLingerieTop = null,
    bool? WearLingerieBottom = null,
    float Height = 0,
    HairHatOption Hair = HairHatOption.Unchanged,
    Dictionary<string, HairHatOption>? UnderHats = null,
    Dictionary<ClothingType, string>? Skins = null);

/// <summary>
/// Template and Taste replace the design's, while Tags are added to them. Alternatives reuse this
/// shape, and one without a Lock takes its price from its main item or type.
/// </summary>
internal sealed record ColourwayRecord(
    int Id,
    string? Name = null,
    string? Template = null,
    string? Colour = null,
    Color? Tint = null,
    string? Print = null,
    Filter[]? Tags = null,
    Taste? Taste = null,
    int? Level = null,
    ContentLockType? Lock = null,
    int Price = 0,
    bool Premium = false,
    int? Pack = null,
    int? Batch = null,
    bool Default = false,
    ColourwayRecord[]? Alternatives = null,
    int? Body = null,
    int[]? WornWith = null,
    int? Inverse = null,
    VersionRange? Versions = null);

/// <summary>
/// Tint gives way to a colourway's own tint, but Tag is added either way.
/// </summary>
internal sealed record ColourRecord(Color Tint, Filter Tag);

/// <summary>
/// Each inner array of Mandatory is one set of types.
/// </summary>
internal sealed record TypeTablesRecord(TypeRecord[] Types, TabRecord[] Tabs, ClothingType[][] Mandatory, ClothingType[] Removable);

/// <summary>
/// The lingerie flags apply where a design gives none. AlternativesLevel, when set, prices
/// alternatives by player level.
/// </summary>
internal sealed record TypeRecord(
    ClothingType Type,
    string? Icon = null,
    ClothingType[]? Slots = null,
    bool? WearLingerieTop = null,
    bool? WearLingerieBottom = null,
    int? AlternativesLevel = null);

internal sealed record TabRecord(string Name, string Icon, ClothingType[]? Types = null);

internal sealed record PackRecord(
    int Id,
    string Name,
    ContentLockType Lock,
    int Price = 0,
    bool Premium = false,
    bool Tattoos = false,
    bool ShowAsNew = true,
    string? Picture = null,
    VersionRange? Versions = null);

internal sealed record BackgroundRecord(int Id, string Name, string Picture, ContentLockType Lock, VersionRange? Versions = null);

/// <summary>
/// Background and Clothes hold ids of catalogue entries, so both have to be read earlier.
/// </summary>
internal sealed record LookRecord(int Id, string Name, int Background, int[] Clothes, ClothingType[] PersistentTypes);

internal sealed record IconRecord(int Id, string Picture, int[]? Sitter = null, VersionRange? Versions = null);

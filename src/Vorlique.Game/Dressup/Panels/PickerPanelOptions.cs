using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>The sliding panels of the dress-up screen.</summary>
public enum PickerPanelType
{
    Categories = 0,
    ClothingPackClothes = 1,
    Backgrounds = 2,
    MainClothes = 3,
    ClothingPacks = 4,
    None = 127,
}

/// <summary>The edge that a panel enters from or leaves to.</summary>
public enum PanelSide
{
    Left = 0,
    Right = 1,
    Top = 2,
    Bottom = 3,
}

/// <summary>A request to show a kind of panel. Only the wardrobe reads the tab, the type and the filters.</summary>
public sealed record PickerPanelOptions(PickerPanelType ExternalType = PickerPanelType.None)
{
    public PanelSide Side { get; init; }

    public ClothingTypeGroupedObject? GroupedType { get; init; }

    public ClothingTypeObject? SpecificType { get; init; }

    /// <summary>Those that end with the type.</summary>
    public IReadOnlyList<Filter> Filters { get; init; } = [];

    /// <summary>Runs when the slide ends.</summary>
    public Action? OnComplete { get; init; }
}

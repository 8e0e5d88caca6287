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

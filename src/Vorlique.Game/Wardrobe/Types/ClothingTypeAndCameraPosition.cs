namespace Vorlique.Game.Wardrobe;

/// <summary>Where a camera stands to show one type of clothing.</summary>
public sealed record ClothingTypeAndCameraPosition(ClothingType ClothingType, Vector3 Position, Vector3 Rotation);

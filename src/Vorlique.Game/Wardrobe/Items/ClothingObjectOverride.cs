namespace Vorlique.Game.Wardrobe;

/// <summary>An item to be worn in place of another.</summary>
public sealed record ClothingObjectOverride(ClothingObject Condition, ClothingObject OverrideWith);

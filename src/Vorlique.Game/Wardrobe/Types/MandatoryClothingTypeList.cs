using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

/// <summary>The groups of types of which the model always wears one.</summary>
public sealed class MandatoryClothingTypeList(IEnumerable<ClothingEnumListAndClothingObject> groups)
    : ReferenceList<ClothingEnumListAndClothingObject>(groups)
{
    public bool IsDefaultClothingObject(ClothingObject item) => this.Any(group => group.DefaultClothingObjects.Contains(item));
}

/// <summary>A mandatory group, and the items that may be put on when she wears nothing of it.</summary>
public sealed record ClothingEnumListAndClothingObject(
    IReadOnlyList<ClothingType> ClothingEnumList,
    IReadOnlyList<ClothingObject> DefaultClothingObjects);

/*
 * Presents a named group of clothing types with its icon and answers lookups by external type.
 */
namespace Vorlique.Game.Wardrobe;

/// <summary>One tab of the wardrobe picker and the types it gathers.</summary>
public sealed class ClothingTypeGroupedObject(string name, string iconPath, IReadOnlyList<ClothingTypeObject> clothingTypeObjects)
{
    public string Name => name;

    /// <summary>
    /// Asks the bundle wrapper on each read; nothing is kept here.
    /// </summary>
    public Picture Sprite => AssetBundleWrapper.LoadPicture(iconPath);

    public IReadOnlyList<ClothingTypeObject> ClothingTypeObjects => clothingTypeObjects;

    public bool HasClothingType(ClothingType clothingType) => clothingTypeObjects.Any(type => type.ExternalType == clothingType);

    /// <summary>
    /// Type objects may share an external type, which is then listed once.
    /// </summary>
    public List<ClothingType> GetClothingTypes() => [.. clothingTypeObjects.Select(type => type.ExternalType).Distinct()];
}

namespace Vorlique.Game.Wardrobe;

/// <summary>A clothing type with its icon and the model slots that an item of it fills.</summary>
public sealed class ClothingTypeObject(ClothingType externalType, IReadOnlyList<ClothingType> internalTypes, string? iconPath = null)
{
    public ClothingType ExternalType => externalType;

    public IReadOnlyList<ClothingType> InternalTypes => internalTypes;

    /// <summary>None for the types that no picker offers.</summary>
    public Picture? Sprite => iconPath is null ? null : AssetBundleWrapper.LoadPicture(iconPath);
}

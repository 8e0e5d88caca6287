namespace Vorlique.Game.Wardrobe;

/// <summary>A body, that is a skin tone, with the pieces that belong to it.</summary>
public sealed class EthnicityClothingObject : ClothingObject
{
    /// <summary>The skins that eye make-up is painted on.</summary>
    public IReadOnlyDictionary<ClothingType, string> Overrides { get; internal set; } = new Dictionary<ClothingType, string>();

    /// <summary>Her arms, and any other item that is always worn with this body.</summary>
    public IReadOnlyList<ClothingObject> ClothingOverrides { get; internal set; } = [];

    public static bool IsEthnicityObject(int id) => Catalogue.FindClothing(id) is EthnicityClothingObject;

    public static bool ShouldOverrideSpineSkinTemplateName(ClothingType type) => type is ClothingType.EyeShadow or ClothingType.EyeLiner;

    public string? GetOverridenSpineSkinTemplateName(ClothingType type) => Overrides.GetValueOrDefault(type);

    public ClothingObject? GetOverridenClothingObject(ClothingType type) =>
        ClothingOverrides.FirstOrDefault(item => item.ExternalType == type);
}

namespace Vorlique.Game.Wardrobe;

/// <summary>What a hat does to the hair under it.</summary>
public enum HairHatOption
{
    Unchanged,
    Squeeze,
    CutOff,
}

public sealed class HairClothingObject : ClothingObject
{
    /// <summary>By hat template, where this hair does not behave as the hat has it.</summary>
    public IReadOnlyDictionary<string, HairHatOption> HairOptions { get; internal set; } = new Dictionary<string, HairHatOption>();

    public HairHatOption GetHairOptionsForHat(HatClothingObject hat) => HairOptions.GetValueOrDefault(hat.SpineSkinTemplateName, hat.Hair);

    public override string GetSpineTemplateSkinExtension(IReadOnlyList<ClothingObject> equippedClothes, bool hasSlevelessJacket) =>
        equippedClothes.OfType<HatClothingObject>().Select(GetHairOptionsForHat).FirstOrDefault() switch
        {
            HairHatOption.Squeeze => "hatsqueeze",
            HairHatOption.CutOff => "hat",
            _ => "",
        };
}

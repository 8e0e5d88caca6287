namespace Vorlique.Game.Wardrobe;

public partial class ClothingObject
{
    /// <summary>The one top whose hem needs no tucking into a skirt.</summary>
    private const string UntuckedTop = "top02";

    public string SpineSkinTemplateName { get; internal set; } = "default";

    /// <summary>The colour that the drawing's greys take; none for art that keeps its own colours.</summary>
    public Color? TintColor { get; internal set; }

    /// <summary>The pattern that replaces the drawing's plain cloth.</summary>
    public string? Print { get; internal set; }

    public bool Sleveless { get; internal set; }

    /// <summary>Whether the lingerie top is worn with this item; none leaves that to the rest of the look.</summary>
    public bool? WearLingerieTop { get; internal set; }

    public bool? WearLingerieBottom { get; internal set; }

    /// <summary>The item's colour, for swatches and backdrops. <see cref="Visual"/> has it already and takes no tint.</summary>
    public Color IconBackgroundColor => TintColor ?? Color.White;

    /// <summary>The pictures that replace the template's: each of its entries, in this item's print.</summary>
    public IReadOnlyList<SpineAttachmentInfo> SkinOverrides => field ??= ListOverrides();

    /// <summary>The icon, cut from the item's own drawing when first asked for.</summary>
    public Picture? Visual => field ??= ItemIcons.Create(this);

    /// <summary>The suffix that names the variant of the template which fits the rest of the look.</summary>
    public virtual string GetSpineTemplateSkinExtension(IReadOnlyList<ClothingObject> equippedClothes, bool hasSlevelessJacket)
    {
        bool Wears(ClothingType type) => equippedClothes.Any(item => item.ExternalType == type);

        return ExternalType switch
        {
            ClothingType.Top when Wears(ClothingType.Jacket) && !hasSlevelessJacket => Wears(ClothingType.Skirt) ? "skirtJacket" : "jacket",
            ClothingType.Top when Wears(ClothingType.Skirt) && SpineSkinTemplateName != UntuckedTop => "skirt",
            ClothingType.Dress when Wears(ClothingType.Jacket) => "jacket",
            ClothingType.EthnicityArms or ClothingType.TattooArmLeftLower or ClothingType.TattooArmRightLower
                when equippedClothes.Any(IsCarriedInHand) => "Bag",
            _ => "",
        };
    }

    private static bool IsCarriedInHand(ClothingObject item) =>
        item is { ExternalType: ClothingType.Purse, SpineSkinTemplateName: var name }
        && (name.Contains("03", StringComparison.Ordinal) || name.Contains("04", StringComparison.Ordinal));

    private List<SpineAttachmentInfo> ListOverrides()
    {
        var drawnAsItIs = TintColor is null && Print is null && !EthnicityClothingObject.ShouldOverrideSpineSkinTemplateName(ExternalType);
        if (drawnAsItIs || AssetBundleWrapper.ClothesBundle.FindSkin(SpineSkinTemplateName) is not { } template)
        {
            return [];
        }

        var drawing = Print is null ? SpineSkinTemplateName : $"{SpineSkinTemplateName}@{Print}";
        return [.. template.Entries.Select(entry => new SpineAttachmentInfo(entry.Name, $"{drawing}#{entry.Name}"))];
    }
}

namespace Vorlique.Game.Wardrobe;

/// <summary>Merges the template skins of the worn items into the one skin that the skeleton shows.</summary>
public static class CombinedSkin
{
    /// <summary>A mouth's entries after these are teeth, which no lipstick colours.</summary>
    private const int TintedMouthEntries = 4;

    /// <summary>An item that cannot be drawn is left out; the rest of the look still shows.</summary>
    public static Skin Compose(IReadOnlyList<ClothingObject> clothes)
    {
        var ordered = OrderClothesByPriority(clothes);
        var body = clothes.OfType<EthnicityClothingObject>().FirstOrDefault();
        var sleeveless = ordered.Any(item => item.Sleveless);
        var combined = new Skin("current");
        foreach (var item in ordered)
        {
            var skinName = EthnicityClothingObject.ShouldOverrideSpineSkinTemplateName(item.ExternalType)
                ? body?.GetOverridenSpineSkinTemplateName(item.ExternalType) ?? item.SpineSkinTemplateName
                : item.SpineSkinTemplateName + item.GetSpineTemplateSkinExtension(ordered, sleeveless);
            if (SkinOf(item, skinName) is { } skin)
            {
                combined.AddSkin(skin);
            }
        }

        return combined;
    }

    /// <summary>Later items win where two fill the same entry.</summary>
    public static List<ClothingObject> OrderClothesByPriority(IReadOnlyList<ClothingObject> clothes) =>
        [.. Catalogue.Types.SelectMany(type => clothes.Reverse().Where(item => item.ExternalType == type.ExternalType))];

    private static Skin? SkinOf(ClothingObject item, string skinName)
    {
        if (AssetBundleWrapper.ClothesBundle.FindSkin(skinName) is not { } template)
        {
            Log.Error($"{item.Name} doesn't have a spine skin name");
            return null;
        }

        var copied = new Skin("copied");
        copied.AddSkin(template);
        foreach (var (index, info) in item.SkinOverrides.Index())
        {
            var entry = template.Entries.FirstOrDefault(candidate => candidate.Name == info.SkinSlotName);
            if (entry is null || info.Sprite is not { } picture)
            {
                return null;
            }

            var tint = item is MouthClothingObject && index >= TintedMouthEntries ? null : item.TintColor;
            copied.SetAttachment(entry.SlotIndex, entry.Name, entry.Attachment.WithPicture(picture, tint));
        }

        return copied;
    }
}

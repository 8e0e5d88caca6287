namespace Vorlique.Game.Wardrobe;

/// <summary>Makes an item's icon from its drawing. What is painted on the skin, or frames the face, is shown on a model.</summary>
internal static class ItemIcons
{
    private static readonly ClothingType[] SittersOwn =
        [ClothingType.Haircut, ClothingType.Lipstick, ClothingType.EyeLash, ClothingType.LingerieTop, ClothingType.LingerieBottom];

    public static Picture Create(ClothingObject item)
    {
        if (item.IsEmpty)
        {
            return AssetBundleWrapper.LoadPicture("clothing/none");
        }

        var type = item.ExternalType;
        var needsSitter = type is ClothingType.Haircut or ClothingType.EthnicityBody
            || type.IsClothingTypeMakeup()
            || type.IsClothingTypeTattoo();
        return SkinIcon.Create(CombinedSkin.Compose([item]), needsSitter ? CombinedSkin.Compose([.. SitterFor(item)]) : null);
    }

    /// <summary>The head and shoulders of a model in these clothes.</summary>
    public static Picture Portrait(IEnumerable<ClothingObject> clothes, Picture scenery) =>
        SkinIcon.Portrait(CombinedSkin.Compose(Outfit.Of(clothes).GetDistinctClothes()), scenery);

    private static IEnumerable<ClothingObject> SitterFor(ClothingObject item)
    {
        var bodies = Catalogue.ClothesOf(ClothingType.EthnicityBody).ToList();
        var shownOn = item as EthnicityClothingObject
            ?? (item as MouthClothingObject)?.Body
            ?? bodies.ElementAtOrDefault(bodies.Count / 2 - 1);
        if (shownOn is not EthnicityClothingObject body)
        {
            return [];
        }

        // Long hair would hang in front of a tattoo.
        var leftOff = item is TattooClothingObject ? ClothingType.Haircut : item.ExternalType;
        var rest = SittersOwn
            .Where(type => type != leftOff)
            .SelectMany(type => Catalogue.ClothesOf(type).Take(1))
            .Select(piece => piece is MouthClothingObject mouth ? mouth.VariantFor(body) : piece);
        return [body, .. body.ClothingOverrides, .. rest];
    }
}

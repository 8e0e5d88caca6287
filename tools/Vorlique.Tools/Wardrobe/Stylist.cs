using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Wardrobe.ClothingType;

namespace Vorlique.Tools;

/// <summary>Puts looks together from the catalogue.</summary>
internal sealed class Stylist(int seed)
{
    private static readonly (ClothingType Type, double Chance)[] Extras =
    [
        (EthnicityBody, 1), (Haircut, 1), (Lipstick, 1), (Shoes, 1), (EyeLiner, 0.8), (EyeShadow, 0.6), (LipGloss, 0.5), (EyeEffect, 0.5),
        (Jacket, 0.4), (Purse, 0.5), (Earrings, 0.5), (Necklace, 0.4), (Hat, 0.25), (Glasses, 0.2), (Socks, 0.2),
        .. Enum.GetValues<ClothingType>().Where(type => type.IsClothingTypeTattoo()).Select(type => (type, 0.06)),
    ];

    private static readonly ClothingType[][] Foundations =
        [[Dress], [Dress], [Dress], [Dress], [Top, Pants], [Top, Pants], [Top, Skirt], [Top, Skirt], [Top, Shorts], [Swimwear]];

    private readonly Random random = new(seed);

    /// <summary>A hairstyle that hides nothing, if the catalogue has one.</summary>
    public static IEnumerable<ClothingObject> HairUp =>
        ItemsOf(Haircut).Where(cut => cut.HasFilter(Filter.StyleHaircutHairdo) && cut.HasFilter(Filter.ModelShort)).Take(1);

    /// <summary>The first colourway of each design of a type.</summary>
    public static IEnumerable<ClothingObject> DesignsOf(ClothingType type) => ItemsOf(type).DistinctBy(item => item.SpineSkinTemplateName);

    /// <summary>What the game draws for these clothes, once it has completed them to an outfit.</summary>
    public static Skin SkinOf(IEnumerable<ClothingObject> clothes) => CombinedSkin.Compose(Outfit.Of(clothes).GetDistinctClothes());

    /// <summary>An item on a model whose hair is out of the way.</summary>
    public static Skin Present(ClothingObject item, int sitter)
    {
        var bodies = ItemsOf(EthnicityBody).ToList();
        return SkinOf([(item as MouthClothingObject)?.Body ?? bodies[sitter % bodies.Count], .. HairUp, item]);
    }

    public static IEnumerable<ClothingObject> ItemsOf(ClothingType type) => Catalogue.ClothesOf(type).Where(item => !item.IsEmpty);

    public IEnumerable<ClothingObject> AnyOf(params IEnumerable<ClothingType> types) =>
        types.Select(type => ItemsOf(type).ToArray()).Where(items => items.Length > 0).Select(items => items[random.Next(items.Length)]);

    public Skin RandomLook() => SkinOf(RandomClothes());

    public IEnumerable<ClothingObject> RandomClothes() => AnyOf(
    [
        .. Foundations[random.Next(Foundations.Length)],
        .. Extras.Where(extra => random.NextDouble() < extra.Chance).Select(extra => extra.Type),
    ]);
}

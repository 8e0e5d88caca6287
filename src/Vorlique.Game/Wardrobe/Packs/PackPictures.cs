/*
 * Turns a pack's items into the pieces of one collage. Create drops the alternatives and picks the
 * layout: a ring when all shown items are tattoos, otherwise two rows. The back row takes at most
 * three garments, and whatever it leaves goes to the front row.
 */
namespace Vorlique.Game.Wardrobe;

/// <summary>Lays a pack's own items out in front of its scenery, so that its picture shows what the player gets.</summary>
internal static class PackPictures
{
    private const int InBackRow = 3;

    /// <summary>The types that may stand in the back row, the largest first.</summary>
    private static readonly List<ClothingType> Garments =
        [ClothingType.Dress, ClothingType.Jacket, ClothingType.Swimwear, ClothingType.Pants, ClothingType.Skirt, ClothingType.Top];

    public static Picture Create(Picture scenery, IReadOnlyList<ClothingObject> clothes)
    {
        var shown = clothes.Where(item => !item.IsAlternative).ToList();
        // TrueForAll also holds for an empty list, in which case Medallions yields no pieces.
        return new Collage(scenery, [.. shown.TrueForAll(item => item is TattooClothingObject) ? Medallions(shown) : Rows(shown)]);
    }

    private static IEnumerable<Collage.Piece> Rows(List<ClothingObject> clothes)
    {
        // The sort is stable, so garments of one type keep the pack's order. With a dress, two
        // tops and a skirt, the second top moves to the front row.
        var back = clothes
            .Where(item => Garments.Contains(item.ExternalType))
            .OrderBy(item => Garments.IndexOf(item.ExternalType))
            .Take(InBackRow)
            .ToList();
        var front = clothes.Except(back).ToList();
        // Front pieces shrink once they would crowd the row: three keep 0.27, five get 0.9 / 5 =
        // 0.18.
        return Row(back, y: 0.4f, side: item => IsTall(item) ? 0.56f : 0.38f)
            .Concat(Row(front, y: 0.83f, side: _ => Math.Min(0.27f, 0.9f / front.Count)));
    }

    private static bool IsTall(ClothingObject item) =>
        item.ExternalType is ClothingType.Dress or ClothingType.Pants || item.HasFilter(Filter.ModelLong);

    /// <summary>
    /// Puts each item at the middle of an equal share of the span from 0.04 to 0.96, so two items
    /// land at 0.27 and 0.73.
    /// </summary>
    private static IEnumerable<Collage.Piece> Row(List<ClothingObject> row, float y, Func<ClothingObject, float> side) =>
        row.Select((item, at) => new Collage.Piece(item.Visual!, new Vector2(0.04f + 0.92f * (at + 0.5f) / row.Count, y), side(item)));

    /// <summary>One of each pair of mirrored tattoos, in a ring.</summary>
    private static IEnumerable<Collage.Piece> Medallions(List<ClothingObject> tattoos)
    {
        // A tattoo with an inverse stays only if its id is the lower of the two; one without an
        // inverse stays.
        var designs = tattoos.Where(item => item is not TattooClothingObject { Inverse: { } twin } || item.Id < twin.Id).ToList();
        return designs.Select((item, place) =>
        {
            // The angle is in units of pi. Of four designs, place 0 lands at (0.5, 0.28) and place
            // 1 at (0.76, 0.54).
            var (across, up) = float.SinCosPi(2f * place / designs.Count);
            return new Collage.Piece(item.Visual!, new Vector2(0.5f + 0.26f * across, 0.54f - 0.26f * up), 0.43f, IsRound: true);
        });
    }
}

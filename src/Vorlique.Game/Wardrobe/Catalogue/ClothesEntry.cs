/*
 * Completes an item with what its records could only name by id. Entries are made while the
 * clothes are still being read, so ResolveReferences may run only once the catalogue can find
 * every item and pack. It checks the pack and then fills the fields that belong to the item's own
 * class.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

/// <summary>An item together with the records it was made from, until the ids in those can be looked up.</summary>
internal sealed record ClothesEntry(ClothingObject Item, DesignRecord Design, ColourwayRecord Colourway, ContentPlace Place)
{
    public void ResolveReferences()
    {
        Place.Require(Colourway.Pack is not { } pack || Catalogue.FindPack(pack) is not null, "pack", "there is no such pack");
        switch (Item)
        {
            case EthnicityClothingObject body:
                body.Overrides = Design.Skins ?? [];
                body.ClothingOverrides = [.. (Colourway.WornWith ?? []).Select(id => Find<ClothingObject>(id, "wornWith"))];
                break;
            // The guard leaves Body unset when the record names none, so a missing id is no
            // mistake.
            case MouthClothingObject mouth when Colourway.Body is { } body:
                mouth.Body = Find<EthnicityClothingObject>(body, "body");
                break;
            case TattooClothingObject tattoo when Colourway.Inverse is { } inverse:
                tattoo.Inverse = Find<TattooClothingObject>(inverse, "inverse");
                break;
            case HairClothingObject hair:
                hair.HairOptions = Design.UnderHats ?? [];
                break;
            case HatClothingObject hat:
                hat.Hair = Design.Hair;
                break;
            case ShoesClothingObject shoes:
                shoes.AdjustModelHeight = Design.Height;
                break;
        }
    }

    /// <summary>
    /// An unknown id already throws in RequireClothing. A known item of the wrong class turns into
    /// null in the cast and is reported as a mistake of its own.
    /// </summary>
    private T Find<T>(int id, string field)
        where T : ClothingObject =>
        Catalogue.RequireClothing(id, Place.File, $"{Place.Path}.{field}") as T
        ?? throw Place.Mistake(field, "that item is of another kind");
}

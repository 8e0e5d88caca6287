/*
 * Stocks the shelf with the catalogue's packs that pass the version check, are not marked UNUSED
 * and have something to view; ShelfPicker lays them out as cards.
 */
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>The shelf of clothing packs.</summary>
public sealed class ClothingPackPicker() : ShelfPicker<ClothingCategoryObject>(PickerPanelType.ClothingPacks)
{
    protected override IEnumerable<ClothingCategoryObject> Stock => Catalogue.Packs
        .Where(pack => pack.CorrectVersion() && pack.Price.ContentLock != ContentLockType.UNUSED && pack.HasViewableContent());

    protected override Node BuildCard() => ClothingCategoryContentButton.Build();
}

/*
 * Stocks the shelf with the catalogue's backgrounds that pass the version check, in catalogue
 * order, and leaves the cards' handling to ShelfPicker.
 */
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>The shelf of backgrounds.</summary>
public sealed class BackgroundPicker() : ShelfPicker<BackgroundObject>(PickerPanelType.Backgrounds)
{
    protected override IEnumerable<BackgroundObject> Stock => Catalogue.Backgrounds.Where(background => background.CorrectVersion());

    protected override Node BuildCard() => BackgroundContentButton.Build();
}

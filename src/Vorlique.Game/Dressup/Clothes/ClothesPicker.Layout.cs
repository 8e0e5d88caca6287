/*
 * Builds the wardrobe panel's nodes: the tile grid inside the scrollable content, and a header of
 * group tabs and filter controls. Build puts the grid in place before it calls the base, then adds
 * the header and the empty-list overlay to the result. Both start hidden, so other code has to
 * activate them.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

public sealed partial class ClothesPicker
{
    private const float TilesHeight = 504;

    private readonly List<GroupedClothingContentTypeButton> groupedTypeButtons = [];
    private readonly CustomGridLayout customGrid = new(ClothingContentButton.Size, new Vector2(12, 24), new Insets(16, 0, 16, 24))
    {
        ActiveChildrenFromSides = 3,
    };

    private Node header = null!;
    private Node noItemsAvailableOverlay = null!;

    internal override Node Build()
    {
        ScrollableContent.Add(customGrid);
        var tabs = Kit.Row(4, Catalogue.Tabs.Select(GroupedClothingContentTypeButton.Build)).Padded(new Insets(16, 0, 16, 16));
        // The tab instances are collected from the built nodes, because Build on the tab type
        // returns a Node and not the tab.
        groupedTypeButtons.AddRange(tabs.FindAll<GroupedClothingContentTypeButton>());

        var filters = Kit.Row(16,
            OpenClothingFiltersMenuButton.Build(),
            SelectedFiltersView.Build().Flexible(),
            FilteredClothesCountTextController.Build());
        header = Kit.Column(0,
            Kit.ScrollAcross(tabs).Named("Tabs").Sized(height: 136),
            filters.Padded(new Insets(Left: 16, Right: Theme.Gap)).Sized(height: Theme.TapSize));
        noItemsAvailableOverlay = Kit.Column(8,
            Kit.Emblem(Icons.Hanger, 140),
            Kit.Subheading("No items available"),
            Kit.Caption("Try another tab, or remove a filter."));
        return base.Build().Holding(
            header.AlongTop(offset: 4).Hidden(),
            noItemsAvailableOverlay.Justified(Align.Center).AlongBottom(TilesHeight).Hidden());
    }
}

/*
 * Shows the filter engine's current clothes as a grid of pooled tiles under a row of tabs. Fill
 * sets the group, type and filters in ClothingObjectFilterHelper; the selection listener runs
 * Refill, which takes the new list and sets up the grid, and the grid's event has ShowCells make
 * or recycle tiles. clotheButtons maps positions in shownClothes to tiles, so the two must change
 * together. The filter state is static, so OnDestroy resets the group and the filters for whoever
 * uses them next.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>The wardrobe: the filter engine's list as two rows of tiles, of which only those near the view exist.</summary>
public sealed class ClothesPicker()
    : PickerPanel(PickerPanelType.ClothingPackClothes, PickerPanelType.MainClothes, PickerPanelType.ClothingPackClothes)
{
    /// <summary>
    /// Two rows of 228-high tiles, the 24 between them and the grid's 24 inset add up to 504, so
    /// this follows the tile size.
    /// </summary>
    private const float TilesHeight = 504;

    /// <summary>What she saw of all clothes before she turned to packs or places.</summary>
    private static PickerPanelOptions leftAt = new();

    private readonly Dictionary<int, ClothingContentButton> clotheButtons = [];
    private readonly List<GroupedClothingContentTypeButton> groupedTypeButtons = [];
    private readonly CustomGridLayout customGrid = new(ClothingContentButton.Size, new Vector2(12, 24), new Insets(16, 0, 16, 24))
    {
        ActiveChildrenFromSides = 3,
    };

    private IReadOnlyList<ClothingObject> shownClothes = [];
    private HashSet<ClothingType> availableTypes = [];
    private Node header = null!;
    private Node noItemsAvailableOverlay = null!;
    private Node packOffer = null!;
    private Label packOfferText = null!;

    public override PickerPanelOptions Shown => base.Shown with
    {
        GroupedType = ClothingObjectFilterHelper.GroupedType,
        SpecificType = ClothingObjectFilterHelper.SpecificType,
        Filters = ClothingObjectFilterHelper.CurrentRequiredFilters,
    };

    private ClothingCategoryObject? ShownPack => ExternalType == PickerPanelType.ClothingPackClothes
        ? ClothingObjectFilterHelper.CurrentAvailableClothes.LastOrDefault()?.PackedIn()
        : null;

    public override void Deactivate(PickerPanelOptions options)
    {
        leftAt = ExternalType == PickerPanelType.MainClothes ? Shown : leftAt;
        EventManager.RequestEnableClothingFilterMenu(false);
        base.Deactivate(options);
        header.Active = noItemsAvailableOverlay.Active = false;
    }

    /// <summary>Scrolls to an item of the open tab, lifting the filters that hide it.</summary>
    public void Reveal(ClothingObject item)
    {
        if (!shownClothes.Contains(item))
        {
            // Filters that the item satisfies stay: with A and B active and an item tagged B, only
            // A is lifted.
            ClothingObjectFilterHelper.RemoveFilters(ClothingObjectFilterHelper.CurrentActiveFilters.Except(item.Tags));
            ClothingObjectFilterHelper.SetActiveSpecificClothingType(item.Type);
        }

        // The index is looked up only now, because the changes above can replace shownClothes. An
        // item still missing gives -1 and no scrolling.
        if (shownClothes.ToList().IndexOf(item) is >= 0 and var index && ScrollableContent.FindAbove<ScrollView>() is { } view)
        {
            // Positions and range must be current before the offset is set, and a view still in
            // motion would carry it off again.
            ScrollableContent.LayoutNow();
            view.StopMotion();
            // Puts the item at the middle of the view, within the ends. In a view 800 wide, X 1000
            // gives 600, while X 200 gives -200 and is held at 0.
            view.Offset = Math.Clamp(customGrid.GetAnchoredPositionAtIndex(index).X - view.Node.Width / 2, 0, view.Range);
        }
    }

    protected override void Fill(PickerPanelOptions options)
    {
        // Set before the selection calls below, because Refill hands these types to the tabs.
        availableTypes = [.. ClothingObjectFilterHelper.GetDistinctClothingTypes(ClothingObjectFilterHelper.CurrentAvailableClothes)];
        // Refill ignores selection changes while the header is inactive, so this too has to
        // precede the calls below.
        header.Active = true;
        // Coming back to the main wardrobe without a group asked for restores leftAt. If no panel
        // is current yet, the options stand as given.
        var isBack = options is { ExternalType: PickerPanelType.MainClothes, GroupedType: null } && PanelScroller.Current is not null;
        var shown = isBack ? leftAt : options;
        ClothingObjectFilterHelper.SetActiveGroupedClothingType(shown.GroupedType ?? Catalogue.Tabs[0]);
        ClothingObjectFilterHelper.SetActiveSpecificClothingType(shown.SpecificType);
        ClothingObjectFilterHelper.AddFilters(shown.Filters, endWithType: true);
    }

    protected override void OnSlidOut() => ClothingObjectFilterHelper.SetActiveGroupedClothingType(null);

    protected override void OnWake() => customGrid.OnActivePositionIndexesChanged += ShowCells;

    protected override void OnEnable()
    {
        this.ListenToSelection(Refill);
        this.Listen(EventManager.OnPlayerLevelChanged, _ => ForEachTile(tile => tile.DisplayButtonLock()));
        this.Listen(EventManager.OnBoughtItem, _ => ForEachTile(tile => tile.DisplayButtonLock()));
        this.Listen(ItemDiscountSystem.OnDiscountedItemsChanged, _ => ForEachTile(tile => tile.DisplayButtonLock()));
        this.Listen(EventManager.OnBoughtItem, _ => ShowPackOffer());
        this.Listen(EventManager.OnCurrentClothingObjectChanged, _ => ForEachTile(tile => tile.ResolveIndicatorStates()));
        this.Listen(EventManager.OnLoadoutContentsChanged, _ => ForEachTile(tile => tile.ResolveIndicatorStates()));
    }

    protected override void OnFrame()
    {
        if (ClothingObjectFilterHelper.ReupdateFilters && PanelScroller.Current == this)
        {
            ClothingObjectFilterHelper.FullFiltersReupdate();
        }
    }

    protected override void OnDestroy()
    {
        ClothingObjectFilterHelper.SetActiveGroupedClothingType(null);
        ClothingObjectFilterHelper.ClearFilters();
    }

    internal override Node Build()
    {
        ScrollableContent.Add(customGrid);
        var tabs = Kit.Row(4, Catalogue.Tabs.Select(GroupedClothingContentTypeButton.Build)).Padded(new Insets(16, 0, 16, 16));
        groupedTypeButtons.AddRange(tabs.FindAll<GroupedClothingContentTypeButton>());

        // The buy action reads ShownPack at the tap, so it follows the pack then shown;
        // ShowPackOffer hides the button when there is no offer text.
        var filters = Kit.Row(16,
            OpenClothingFiltersMenuButton.Build(),
            SelectedFiltersView.Build().Flexible(),
            Kit.OtherButton("", () => PurchaseNotice.BuyPack(ShownPack!)).Named("Buy pack").Compact()
                .As(out packOffer).Bind(out packOfferText),
            FilteredClothesCountTextController.Build());
        packOfferText.Sprites = [Icons.Buck];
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

    private void Refill()
    {
        if (!header.Active)
        {
            return;
        }

        ForEachTile(RecycleButton);
        // ShowCells keeps a tile whose index is still live, so the old entries must be gone before
        // Setup or they would go on showing the former list's items.
        clotheButtons.Clear();
        shownClothes = ClothingObjectFilterHelper.CurrentFilteredClothes;

        // What has just changed hands is no reason to lose her place.
        customGrid.Setup(shownClothes.Count, keepsPlace: ClothingObjectFilterHelper.ReupdateFilters);
        groupedTypeButtons.ForEach(tab => tab.Refresh(availableTypes));
        noItemsAvailableOverlay.Active = shownClothes.Count == 0;
        ShowPackOffer();
    }

    private void ShowPackOffer()
    {
        packOfferText.Text = ClothingCategoryContentButton.OfferOf(ShownPack) ?? "";
        packOffer.Active = packOfferText.Text != "";
    }

    private void ShowCells(List<int> liveIndexes)
    {
        // Removing from a Dictionary while enumerating it is allowed in current .NET; adding is
        // not, which is why new tiles wait for the second loop.
        foreach (var (index, tile) in clotheButtons)
        {
            if (!liveIndexes.Contains(index))
            {
                RecycleButton(tile);
                clotheButtons.Remove(index);
            }
        }

        // Tiles already present are left alone. When the live indexes move from 3-8 to 5-10, tiles
        // 3 and 4 are recycled and only 9 and 10 are set up, or neither if the list ends at 8.
        foreach (var index in liveIndexes)
        {
            if (index < shownClothes.Count && !clotheButtons.ContainsKey(index))
            {
                var tile = clotheButtons[index] = GetPooledButton<ClothingContentButton>(ClothingContentButton.Build);
                tile.Setup(shownClothes[index]);
                tile.Node.Position = customGrid.GetAnchoredPositionAtIndex(index);
                tile.Node.Active = true;
            }
        }
    }

    private void ForEachTile(Action<ClothingContentButton> action) => clotheButtons.Values.ToList().ForEach(action);
}

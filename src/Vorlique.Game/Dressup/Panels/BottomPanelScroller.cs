/*
 * Builds the sheet at the bottom of the dress-up screen: picker panels that share one scroll view,
 * the tabs on its upper edge and a scroll bar. A tab asks the inherited PanelScroller for a panel,
 * which puts that panel's tiles into the view. Two movements run apart from each other by event:
 * the holder carries the whole sheet away while the cart is open, and the tabs alone sink while
 * the filters menu is open.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>The sheet under the model, with the buttons that switch its panel. It makes way for the cart.</summary>
public sealed class BottomPanelScroller : PanelScroller
{
    public const float Height = 740;

    private const float SwitchesHeight = 112;

    private readonly AppearDisappear holderAppearDisappear = new() { Speed = SideMenu.SlideTime };
    /// <summary>
    /// Partial visibility lowers the row by its own height, from 112 above the sheet's edge to 0,
    /// so it ends up level with the sheet.
    /// </summary>
    private readonly AppearDisappear topButtonsAppearDisappear = new()
    {
        Speed = Theme.Quick,
        AppearedPosition = new Vector2(16, SwitchesHeight),
        PartiallyAppearedPosition = new Vector2(16, 0),
    };

    private BottomPanelScroller(IReadOnlyList<PickerPanel> panels)
        : base(panels)
    {
    }

    /// <summary>The row of buttons that stands on the sheet.</summary>
    public Node Switches { get; private set; } = null!;

    /// <param name="bottom">The room to leave beneath it.</param>
    public static Node Build(float bottom)
    {
        // The order matters: the base class starts its scroll view on the content of the first
        // panel.
        PickerPanel[] panels = [new ClothesPicker(), new ClothingPackPicker(), new BackgroundPicker()];
        var scroller = new BottomPanelScroller(panels);
        scroller.holderAppearDisappear.AppearedPosition = new Vector2(0, bottom);
        // Counts the tabs as well as the sheet, 740 + 112 plus a gap, because they stand above its
        // edge and would otherwise stay in sight.
        scroller.holderAppearDisappear.DisappearedPosition = new Vector2(0, -Height - SwitchesHeight - Theme.Gap);

        scroller.Switches = Kit.Row(4,
            new ShopPickerPanelSwitchButton(PickerPanelType.MainClothes) { CallOnStart = true }.Build("Clothes", Icons.Hanger),
            new ShopPickerPanelSwitchButton(PickerPanelType.ClothingPacks, PickerPanelType.ClothingPackClothes).Build("Packs", Icons.Bag),
            new ShopPickerPanelSwitchButton(PickerPanelType.Backgrounds).Build("Places", Icons.Picture));
        var view = Kit.Layers(panels.Select(panel => panel.ScrollableContent)).Named("Picker").Fill().Clipped().With(scroller.ScrollRect);
        var bar = Kit.ScrollBar(scroller.ScrollRect).Bind(out ScrollBar paint);
        return Kit.Layers(
            [
                scroller.Switches.FitContent().At(Anchor.TopLeft).With(scroller.topButtonsAppearDisappear),
                new Node("Paper").Fill(new Insets(Bottom: -bottom)).Filled(Theme.White).Solid(),
                view.Holding(bar.With(new ScrollBarFading(paint))),
                .. panels.Select(panel => panel.Build()),
            ])
            .Named("Pickers")
            .AlongBottom(Height, bottom)
            .With(scroller.holderAppearDisappear)
            .With(new CameraBoundsBlocker(Direction.Down))
            .With(scroller);
    }

    protected override void OnEnable()
    {
        // The base listens for a scene load here and stores the panel, filters and offset that
        // Resume needs.
        base.OnEnable();
        holderAppearDisappear.SetAppeared(Visibility.Full);
        topButtonsAppearDisappear.SetAppeared(Visibility.Full);
        this.Listen(
            EventManager.OnShoppingCartMenuOpenClose, opened => holderAppearDisappear.SlideTo(opened ? Visibility.None : Visibility.Full));
        this.Listen(
            EventManager.OnClothingFiltersMenuOpenClose,
            opened => topButtonsAppearDisappear.SlideTo(opened ? Visibility.Partial : Visibility.Full));
    }
}

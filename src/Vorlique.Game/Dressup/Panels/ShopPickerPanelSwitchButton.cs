/*
 * One tab of the sheet. A click passes a request to PanelScroller, and the tab does not light
 * itself: it waits for OnPickerPanelChanged, so the lit tab follows the panel whoever asked for
 * it. The tab with CallOnStart also opens the scene's first panel.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>A tab on the sheet's edge that asks for a kind of panel, and lights up while that kind, or a related one, is shown.</summary>
public sealed class ShopPickerPanelSwitchButton(PickerPanelType setPanelType, params PickerPanelType[] alsoSelectedOn) : Component
{
    private Box background = null!;
    private Image icon = null!;
    private Label text = null!;

    /// <summary>Makes its panel the first one of the scene.</summary>
    public bool CallOnStart { get; init; }

    public void OnButtonClick()
    {
        // Compares with its own kind only, so the Packs tab, lit while the clothes of a pack are
        // shown, still leads back to the packs.
        if (PanelScroller.Instance is not { InTransition: false } scroller || PanelScroller.Current?.ExternalType == setPanelType)
        {
            return;
        }

        if (setPanelType == PickerPanelType.MainClothes)
        {
            // Must come before the switch, which fills the panel at once if none is shown yet.
            ClothingObjectFilterHelper.SetAvailableClothes(Catalogue.Clothes);
        }

        scroller.SwitchPickerPanel(new PickerPanelOptions(setPanelType));
    }

    public void SetSelected(bool selected)
    {
        background.Color = selected ? Theme.White : Theme.PaleLilac;
        icon.Color = text.Color = selected ? Theme.DeepRose : Theme.SoftInk;
    }

    internal Node Build(string title, Picture picture) => Kit.Layers(
            new Node("Tab").Fill(new Insets(Bottom: -Theme.CardRadius)).Filled(Theme.White, Theme.Gap).Bind(out background),
            Kit.Icon(picture, 52).At(Anchor.Top, y: -12).Bind(out icon),
            Kit.Caption(title).OneLine().AlongBottom(44, 4).Bind(out text))
        .Named(title)
        .Sized(132, 112)
        .With(this)
        .Tappable(OnButtonClick);

    protected override void OnEnable()
    {
        SetSelected(false);
        this.Listen(
            PanelScroller.OnPickerPanelChanged,
            panel => SetSelected(panel.ExternalType == setPanelType || alsoSelectedOn.Contains(panel.ExternalType)));
    }

    protected override void OnFirstFrame()
    {
        // What the player left before visiting other scenes goes first; the tab's own panel opens
        // only if Resume has nothing to restore.
        if (CallOnStart && PanelScroller.Instance?.Resume() != true)
        {
            OnButtonClick();
        }
    }
}

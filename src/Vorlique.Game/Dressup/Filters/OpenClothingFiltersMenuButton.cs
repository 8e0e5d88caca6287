/*
 * Asks for the filter menu to be toggled and animates its own width. A tap only raises a request;
 * the menu's open-close event comes back and sets filtersMenuOpen. Resize combines that flag with
 * the number of active filters to choose between the two widths.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>Opens and closes the filter menu. It narrows to its icon while the menu is open or any filter is on.</summary>
public sealed class OpenClothingFiltersMenuButton : SingleTweenEffect
{
    private const float FullWidth = 232;
    private const float MinimumWidth = Theme.TapSize;

    private readonly Node caption = Kit.Text("Filter", Theme.Strong, Theme.DeepLilac).Sized(120, 56).At(Anchor.Left, 84);
    private bool filtersMenuOpen;

    public static Node Build()
    {
        var button = new OpenClothingFiltersMenuButton();
        return Kit.Layers(
                new Node("Pill").Fill(Insets.Symmetric(0, 8)).Filled(Theme.PaleLilac, Box.Round),
                Kit.Icon(Icons.Filter, 48, Theme.DeepLilac).At(Anchor.Left, 24),
                button.caption)
            .Named("Filter")
            .Sized(FullWidth, Theme.TapSize)
            .Clipped()
            .With(button)
            .Tappable(EventManager.RequestToggleClothingFilterMenu);
    }

    protected override void OnEnable()
    {
        // Starts from closed, and the menu's next event corrects it.
        filtersMenuOpen = false;
        this.ListenToSelection(Resize);
        this.Listen(EventManager.OnClothingFiltersMenuOpenClose, opened =>
        {
            filtersMenuOpen = opened;
            Resize();
        });
    }

    private void Resize()
    {
        // Either condition is enough: closing the menu with two filters on leaves the button
        // narrow.
        var narrow = filtersMenuOpen || ClothingObjectFilterHelper.CurrentActiveFilters.Count > 0;
        caption.Active = !narrow;
        // Starting from the current width lets a change of direction halfway continue without a
        // jump.
        Play(Tween.Value(Node, Node.Width, narrow ? MinimumWidth : FullWidth, Theme.Quick, width => Node.Width = width))
            .Eased(Ease.InOutSine);
    }
}

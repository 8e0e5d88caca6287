/*
 * Builds one section for each listed filter group and keeps them in step with the wardrobe. Build
 * collects the section controllers and adds the text for an empty menu. Once enabled, the menu
 * listens for requests to open or toggle, and for changes of the selection or of the available
 * filters. Refresh does its work only while the menu is open.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>The side menu of filters. The wardrobe stays in reach beneath it and follows each choice.</summary>
public sealed class ClothingFilterMenuController : SideMenu
{
    /// <summary>
    /// Sections appear in this order. Each group must be a key of Catalogue.FilterGroups, which the
    /// section's builder indexes.
    /// </summary>
    private static readonly (FilterGroup Group, string Title)[] Sections =
    [
        (FilterGroup.Requirement, "Requirements"),
        (FilterGroup.Exclusive, "Show"),
        (FilterGroup.Color, "Color"),
        (FilterGroup.Season, "Season"),
        (FilterGroup.Occasion, "Occasion"),
        (FilterGroup.Taste, "Style"),
        (FilterGroup.Style, "Details"),
        (FilterGroup.Model, "Length"),
        (FilterGroup.Material, "Material"),
        (FilterGroup.Other, "Other"),
    ];

    private List<SelectableBaseFiltersController> groups = [];
    private Node noFiltersAvailableOverlay = null!;

    public static Node Build(float bottom)
    {
        var menu = new ClothingFilterMenuController();
        var sections = Kit.Column(16, Sections.Select(section => SelectableBaseFiltersController.Build(section.Group, section.Title)));
        menu.groups = [.. sections.FindAll<SelectableBaseFiltersController>()];
        sections.Holding(Kit.Paragraph("No filters available").As(out menu.noFiltersAvailableOverlay));
        var list = Kit.ScrollDown(sections.Padded(Insets.Symmetric(28, 16)));
        return menu.Build("Filters", bottom, Kit.Divider(), list.Flexible(), Kit.Divider());
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnRequestedEnableClothingFiltersMenu, SetOpen);
        this.Listen(EventManager.OnRequestedToggleClothingFiltersMenu, OnToggleMenuRequested);
        this.ListenToSelection(Refresh);

        // A new favourite changes what can be offered, but not the selection.
        this.Listen(ClothingObjectFilterHelper.OnCurrentAvailableFiltersChanged, _ => Refresh());
    }

    protected override void CloseOtherMenu() => EventManager.RequestEnableShoppingCartMenu(false);

    protected override void OnOpenClose(bool opening)
    {
        // Refresh skips changes that arrive while the menu is closed, so opening has to catch up
        // with them.
        Refresh();
        EventManager.ClothingFiltersMenuOpenClose(opening);
    }

    private void Refresh()
    {
        if (IsOpen)
        {
            groups.ForEach(group => group.Refresh());
            // Each group has just set its own node active or not, so this check must follow the
            // loop.
            noFiltersAvailableOverlay.Active = !groups.Exists(group => group.Node.Active);
        }
    }
}

/*
 * Carries messages between the dressing menus and the controls around them, so that neither side
 * holds the other. Requests ask a menu to change, while the OpenClose events report a change, with
 * true for opening. Each method only raises its event, so nothing happens without a listener.
 */
namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent OnRequestedEquipPreviousClothes = new();
    public static readonly GameEvent<bool> OnShoppingCartMenuOpenClose = new();
    public static readonly GameEvent<bool> OnClothingFiltersMenuOpenClose = new();
    public static readonly GameEvent<bool> OnRequestedEnableShoppingCartMenu = new();
    public static readonly GameEvent<bool> OnRequestedEnableClothingFiltersMenu = new();
    public static readonly GameEvent OnRequestedToggleClothingFiltersMenu = new();

    public static void EquipPreviousClothes() => OnRequestedEquipPreviousClothes.Raise();

    public static void ShoppingCartMenuOpenClose(bool opening) => OnShoppingCartMenuOpenClose.Raise(opening);

    public static void ClothingFiltersMenuOpenClose(bool opening) => OnClothingFiltersMenuOpenClose.Raise(opening);

    public static void RequestEnableShoppingCartMenu(bool enable) => OnRequestedEnableShoppingCartMenu.Raise(enable);

    public static void RequestEnableClothingFilterMenu(bool enable) => OnRequestedEnableClothingFiltersMenu.Raise(enable);

    /// <summary>
    /// Carries no target state, unlike the enable request: the filter menu decides for itself which
    /// way to go.
    /// </summary>
    public static void RequestToggleClothingFilterMenu() => OnRequestedToggleClothingFiltersMenu.Raise();
}

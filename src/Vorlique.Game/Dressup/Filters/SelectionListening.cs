using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

internal static class SelectionListening
{
    /// <summary>Calls the handler after each change of the wardrobe's tab, type or filters, until the component is disabled.</summary>
    public static void ListenToSelection(this Component component, Action handler)
    {
        Action<object?> onChange = _ => handler();
        Action<ClothingTypeGroupedObject?> onTab = onChange.Invoke;
        Action<ClothingTypeObject?> onType = onChange.Invoke;
        Action<List<Filter>> onFilters = onChange.Invoke;
        ClothingObjectFilterHelper.OnGroupedTypeChanged += onTab;
        ClothingObjectFilterHelper.OnSpecificTypeChanged += onType;
        ClothingObjectFilterHelper.OnFiltersChanged += onFilters;
        component.WhenDisabled(() =>
        {
            ClothingObjectFilterHelper.OnGroupedTypeChanged -= onTab;
            ClothingObjectFilterHelper.OnSpecificTypeChanged -= onType;
            ClothingObjectFilterHelper.OnFiltersChanged -= onFilters;
        });
    }
}

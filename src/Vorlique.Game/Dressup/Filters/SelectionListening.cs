using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

internal static class SelectionListening
{
    /// <summary>Calls the handler after each change of the wardrobe's tab, type or filters, until the component is disabled.</summary>
    public static void ListenToSelection(this Component component, Action handler)
    {
        component.Listen(ClothingObjectFilterHelper.OnGroupedTypeChanged, _ => handler());
        component.Listen(ClothingObjectFilterHelper.OnSpecificTypeChanged, _ => handler());
        component.Listen(ClothingObjectFilterHelper.OnFiltersChanged, _ => handler());
    }
}

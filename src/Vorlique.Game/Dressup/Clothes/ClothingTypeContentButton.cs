/*
 * Makes one clothing type selectable within the wardrobe tabs. Build binds the icon, a tap writes
 * the type to ClothingObjectFilterHelper, and Refresh repaints from the selection held there, so
 * the tab stores no selected state that could fall out of step.
 */
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>The small tab of one clothing type. A second tap goes back to the whole group.</summary>
public sealed class ClothingTypeContentButton(ClothingTypeObject type) : TypeTab
{
    private Image icon = null!;

    private bool IsSelected => ClothingObjectFilterHelper.SpecificType == type;

    public static Node Build(ClothingTypeObject type)
    {
        var tab = new ClothingTypeContentButton(type);
        var face = Kit.Layers(Kit.Icon(type.Sprite, 60).Bind(out tab.icon));
        return tab.Attach(face.Named($"Type {type.ExternalType}").Square(Theme.TapSize));
    }

    public override void InvokeActionOnClick() => ClothingObjectFilterHelper.SetActiveSpecificClothingType(IsSelected ? null : type);

    public void Refresh(IReadOnlySet<ClothingType> availableTypes) => Paint(IsSelected, availableTypes.Contains(type.ExternalType), icon);
}

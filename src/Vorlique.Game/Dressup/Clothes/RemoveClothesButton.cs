/*
 * Undresses the model in two steps: it asks for the catalogue's removable types to be taken off,
 * then equips those of the model's distinct clothes that are of other types.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Dressup;

/// <summary>Takes off the garments and leaves hair, make-up and tattoos.</summary>
public static class RemoveClothesButton
{
    public static Node Build(Mavette model) => Kit.IconButton("Remove clothes", Icons.Trash, () => OnButtonClick(model));

    public static void OnButtonClick(Mavette model)
    {
        var typesToRemove = Catalogue.RemovableTypes;
        EventManager.RemoveAllClothing(typesToRemove);
        EventManager.EquipMultipleClothingObjects(model.GetDistinctClothes().FindAll(item => !typesToRemove.Contains(item.ExternalType)));
    }
}

/*
 * Adds a wear count and a favourite mark to an item's ownership record.
 */
namespace Vorlique.Game.Wardrobe;

public sealed class ClothingObjectSaveData : OwnershipSaveData
{
    public int wornTimes;
    public bool isFavorite;
}

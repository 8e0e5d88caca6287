/*
 * Adds a view counter to the ownership record; zero means not viewed yet.
 */
namespace Vorlique.Game.Wardrobe;

public sealed class CategoryObjectSaveData : OwnershipSaveData
{
    public int viewedTimes;
}

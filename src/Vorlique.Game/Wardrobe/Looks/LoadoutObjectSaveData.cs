namespace Vorlique.Game.Wardrobe;

public sealed class LoadoutObjectSaveData : OwnershipSaveData
{
    public List<int> savedIDs = [];
}

namespace Vorlique.Game.Wardrobe;

public sealed class LoadoutObjectSaveData : OwnershipSaveData
{
    public List<int> savedIDs = [];

    /// <summary>In what she last entered each competition, by its id.</summary>
    public Dictionary<int, List<int>> enteredLooks = [];
}

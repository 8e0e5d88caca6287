namespace Vorlique.Game.Wardrobe;

public sealed class LoadoutObjectSaveData : OwnershipSaveData
{
    public List<int> savedIDs = [];

    /// <summary>In what she last entered each competition, by its id.</summary>
    public Dictionary<int, List<int>> enteredLooks = [];

    /// <summary>What she had on at the last start or entry. Until she changes it, it may be taken off.</summary>
    public List<int> startingLook = [];
}

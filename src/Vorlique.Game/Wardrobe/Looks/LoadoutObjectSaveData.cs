namespace Vorlique.Game.Wardrobe;

public sealed class LoadoutObjectSaveData : OwnershipSaveData
{
    public List<int> savedIDs = [];

    /// <summary>How she was last dressed for each competition, by its id.</summary>
    public Dictionary<int, List<int>> looks = [];

    /// <summary>The competition that she is dressing for, or 0 since an entry.</summary>
    public int dressedFor;
}

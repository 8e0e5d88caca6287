namespace Vorlique.Game.Core;

/// <summary>No feature uses this record, but stored saves may hold it and must still load.</summary>
public class PuzzleMatchManagerSaveData : SaveData
{
    public int lastLevelID = 1;
}

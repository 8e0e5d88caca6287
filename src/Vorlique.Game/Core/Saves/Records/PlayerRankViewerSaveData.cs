namespace Vorlique.Game.Core;

public enum PlayerRank { None, Bronze, Silver, Gold, Platinum, Diamond }

/// <summary>No feature uses this record, but stored saves may hold it and must still load.</summary>
public class PlayerRankViewerSaveData : SaveData
{
    public const string ID = "PlayerRankViewer";

    public float previouslyShownProgress;
    public PlayerRank previousRank;
    public int previousRating;
}

using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

public sealed class PlayerBuffsSystemSaveData : SaveData
{
    public List<SavedBuff> buffSaves = [];
}

/// <summary>The current or last run of one kind of buff, in server milliseconds.</summary>
public sealed class SavedBuff
{
    public BuffType type;
    public long duration;
    public long timestamp;
}

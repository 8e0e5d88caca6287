using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

public sealed class CategoryObjectSaveData : SaveData, IOwnershipRecord
{
    public bool isBought;
    public int viewedTimes;

    bool IOwnershipRecord.IsBought { get => isBought; set => isBought = value; }

    public override string ToString() => $"isBought: {isBought}";
}

using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

public sealed class ClothingObjectSaveData : SaveData, IOwnershipRecord
{
    public bool isBought;
    public int wornTimes;
    public bool isFavorite;

    bool IOwnershipRecord.IsBought { get => isBought; set => isBought = value; }

    public override string ToString() => $"isBought: {isBought}";
}

using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

public sealed class BackgroundObjectSaveData : SaveData, IOwnershipRecord
{
    public bool isBought;

    bool IOwnershipRecord.IsBought { get => isBought; set => isBought = value; }

    public override string ToString() => $"isBought: {isBought}";
}

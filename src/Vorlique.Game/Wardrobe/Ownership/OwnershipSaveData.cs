using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

/// <summary>What the record of anything that the player can own begins with.</summary>
public abstract class OwnershipSaveData : SaveData
{
    public bool isBought;

    public override string ToString() => $"isBought: {isBought}";
}

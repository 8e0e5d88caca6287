using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

public sealed class LoadoutObjectSaveData : SaveData
{
    public bool isBought;
    public List<int> savedIDs = [];

    public override string ToString() => $"isBought: {isBought}";
}

/*
 * Holds looks as plain background and clothing ids for the save store; a new record has index 0
 * and no looks.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Wardrobe;

public sealed class CurrentLoadoutSaveData : SaveData
{
    public int currentLoadoutIndex;
    public List<LoadoutSaveData> savedLoadouts = [];
}

public sealed class LoadoutSaveData
{
    public int backgroundId;
    public List<int> clothingIds = [];

    public override string ToString() => $"backgroundId: {backgroundId}{string.Concat(clothingIds.Select(id => $"{id}, "))}";
}

using Vorlique.Game.Core;

namespace Vorlique.Game.Map;

/// <summary>Part of the save format, though nothing stores one.</summary>
public class ContinentObjectSaveData : SaveData
{
    public bool locked = true;
}

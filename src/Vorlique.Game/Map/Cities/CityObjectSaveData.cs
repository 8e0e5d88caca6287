using Vorlique.Game.Core;

namespace Vorlique.Game.Map;

public class CityObjectSaveData : SaveData
{
    public bool locked;
    public bool unlockAnimationShown;
    public bool isCurrentlyAt;
    public bool isNews;
}

/// <summary>Part of the save format, though nothing stores one.</summary>
public class ContinentObjectSaveData : SaveData
{
    public bool locked = true;
}

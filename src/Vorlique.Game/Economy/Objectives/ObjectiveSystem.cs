using Vorlique.Game.Map;

namespace Vorlique.Game.Economy;

/// <summary>Says what the player is working towards.</summary>
public static class ObjectiveSystem
{
    /// <summary>The first locked city, alone; null once all are open.</summary>
    public static List<CityObject>? GetNextCitiesToUnlock() => CityObjectList.All.Find(city => city.Locked) is { } next ? [next] : null;
}

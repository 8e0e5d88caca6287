/*
 * Lets city code announce an unlock, a changed competition list or a changed player count without
 * knowing who listens: each method passes its arguments on, in the same order, to Raise on the
 * matching static event.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Map;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<CityObject> OnNewCityUnlocked = new();
    public static readonly GameEvent<List<CompetitionObject>, CityObject> OnCityCompetitionsListChanged = new();
    public static readonly GameEvent<CityObject, int> OnCityPlayerCountChanged = new();

    public static void NewCityUnlocked(CityObject city) => OnNewCityUnlocked.Raise(city);

    public static void CityCompetitionsListChanged(List<CompetitionObject> competitions, CityObject city) =>
        OnCityCompetitionsListChanged.Raise(competitions, city);

    public static void CityPlayerCountChanged(CityObject city, int playerCount) => OnCityPlayerCountChanged.Raise(city, playerCount);
}

/*
 * Chooses the city a player should visit next and draws a line to it. Suggest makes the choice
 * without touching the line, and Draw asks it only when the given city has nothing unfinished.
 * Arrivals, selections and unlocks each lead to a new Draw, as does the first frame.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>Points the way to another city once the player's own has nothing left for her to do.</summary>
public sealed class CityDestinationSuggestionController(CurvedAtoBLine linePositioner) : Component
{
    private const float FinishedStars = 4.5f;

    /// <summary>Where a player in that city should go next, which may be the city itself; null when nothing waits elsewhere.</summary>
    public static CityObject? Suggest(CityObject current)
    {
        var cities = CityObjectList.All;
        // Holds one entry per unfinished competition rather than per city, in the order of the
        // city list, so a city may appear several times.
        var candidates = cities
            .Where(city => !city.Locked && city != current)
            .SelectMany(city => city.Competitions.Where(IsUnfinished).Select(competition => (City: city, competition.StarsHighScore)))
            .ToList();
        if (candidates.Count == 0 || cities.MostProgressed is not { } furthest)
        {
            return null;
        }

        // Index counts from 0: with 8 cities, the last one has index 7.
        var allOpen = furthest.Index == cities.Count() - 1;
        if (allOpen && furthest.Competitions.Exists(competition => competition.TimesEntered == 0))
        {
            return candidates[^1].City;
        }

        if (!allOpen && !furthest.Competitions.TrueForAll(competition => competition.CompetitionActiveWithRandomPlayer()))
        {
            return furthest;
        }

        // Fewest stars come first and distance only breaks ties, so a distant competition with 1
        // star beats a near one with 2.
        return candidates.OrderBy(each => each.StarsHighScore).ThenBy(each => current.DistanceTo(each.City)).First().City;
    }

    protected override void OnEnable()
    {
        this.Listen(CityObject.OnCurrentCityObjectChanged, Draw);
        this.Listen(CityObject.OnCurrentlySelectedCityObjectChanged, OnCurrentlySelectedCityObjectChanged);
        this.Listen(EventManager.OnNewCityUnlocked, _ => Draw(CityObject.CurrentlyAt));
    }

    protected override void OnFirstFrame() => Draw(CityObject.CurrentlyAt);

    /// <summary>
    /// Exactly 4.5 stars already counts as finished, and so, for now, does a competition active
    /// with a random player.
    /// </summary>
    private static bool IsUnfinished(CompetitionObject competition) =>
        !competition.CompetitionActiveWithRandomPlayer() && competition.StarsHighScore < FinishedStars;

    /// <summary>
    /// Selecting another city passes null, which removes the suggestion; clearing the selection
    /// draws it again from the player's own city.
    /// </summary>
    private void OnCurrentlySelectedCityObjectChanged(CityObject? selected) =>
        Draw(selected is null || selected == CityObject.CurrentlyAt ? CityObject.CurrentlyAt : null);

    private void Draw(CityObject? from)
    {
        if (from is null || TutorialState.IsTutorialActive())
        {
            linePositioner.Deactivate();
        }
        else if (!from.Competitions.Exists(IsUnfinished) && Suggest(from) is { } to)
        {
            linePositioner.Setup(from.Position, to.Position);
        }
    }
}

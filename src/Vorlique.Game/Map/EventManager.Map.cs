/*
 * Carries the map's messages between classes that need no reference to one another: a caller uses
 * a static method, which raises the matching event with the same arguments, while listeners attach
 * to the event field itself. The methods keep no state and check nothing, so an argument reaches
 * Raise just as it came. Requests for the camera and the travel line also pass through here, so
 * that a marker or a gift box can ask for a movement without reaching for the camera.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Map;

namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<CityObject> OnNewCityUnlocked = new();
    public static readonly GameEvent<List<CompetitionObject>, CityObject> OnCityCompetitionsListChanged = new();
    public static readonly GameEvent<CityObject, int> OnCityPlayerCountChanged = new();
    public static readonly GameEvent<Vector3, float> OnRequestedCameraAtPosition = new();
    /// <summary>
    /// The node is nullable because a caller may have none to offer: a collected gift passes
    /// City.MapButton?.Node, which is null while the city has no marker.
    /// </summary>
    public static readonly GameEvent<Node?, Vector3> OnRequestedCameraFollowTransform = new();
    public static readonly GameEvent<Node> OnMapCityContextButtonClicked = new();
    public static readonly GameEvent OnReduceTravelTimeByAdClicked = new();
    public static readonly GameEvent OnReduceTravelTimeByBuckClicked = new();
    /// <summary>
    /// Showing and hiding share this event: a marker sends two positions with Show set to true, or
    /// TravelLineVisualEventArgs.Hide when no route applies.
    /// </summary>
    public static readonly GameEvent<TravelLineVisualEventArgs> OnRequestedTravelLine = new();
    public static readonly GameEvent<TravelLineConfirmEventArgs> OnConfirmedTravelLine = new();
    public static readonly GameEvent<TravelLineControllerSaveData> OnInTransitStateChanged = new();
    public static readonly GameEvent<long, TravelSkipType, int> OnTravelTimeDecreased = new();
    public static readonly GameEvent<CityObject> OnTravelToCityClicked = new();
    public static readonly GameEvent<MapCityLootboxObject> OnMapCityGiftBoxCollected = new();

    public static void NewCityUnlocked(CityObject city) => OnNewCityUnlocked.Raise(city);

    public static void CityCompetitionsListChanged(List<CompetitionObject> competitions, CityObject city) =>
        OnCityCompetitionsListChanged.Raise(competitions, city);

    public static void CityPlayerCountChanged(CityObject city, int playerCount) => OnCityPlayerCountChanged.Raise(city, playerCount);

    public static void RequestCameraAtPosition(Vector3 position, float speed) => OnRequestedCameraAtPosition.Raise(position, speed);

    public static void RequestCameraFollowTransform(Node? reference, Vector3 offset) =>
        OnRequestedCameraFollowTransform.Raise(reference, offset);

    public static void MapCityContextButtonClicked(Node button) => OnMapCityContextButtonClicked.Raise(button);

    public static void ReduceTravelTimeByAdClicked() => OnReduceTravelTimeByAdClicked.Raise();

    public static void ReduceTravelTimeByBuckClicked() => OnReduceTravelTimeByBuckClicked.Raise();

    public static void RequestTravelLine(TravelLineVisualEventArgs line) => OnRequestedTravelLine.Raise(line);

    public static void ConfirmTravelLine(TravelLineConfirmEventArgs trip) => OnConfirmedTravelLine.Raise(trip);

    public static void InTransitStateChanged(TravelLineControllerSaveData trip) => OnInTransitStateChanged.Raise(trip);

    public static void TravelTimeDecreased(long milliseconds, TravelSkipType skipType, int payment) =>
        OnTravelTimeDecreased.Raise(milliseconds, skipType, payment);

    /// <summary>
    /// Raises OnTravelToCityClicked; method and event differ in name here, so a search for one does
    /// not find the other.
    /// </summary>
    public static void TravelButtonClicked(CityObject destination) => OnTravelToCityClicked.Raise(destination);

    public static void MapCityGiftBoxCollected(MapCityLootboxObject gift) => OnMapCityGiftBoxCollected.Raise(gift);
}

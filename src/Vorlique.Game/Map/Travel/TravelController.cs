/*
 * Carries a trip from preview to landing, driven by events and by the saved record that the static
 * half of the class exposes. A request only draws a route; a confirmation fills the record, sets
 * InTransit and turns the camera to the trip. From then on CheckIfTimeIsUp places the plane each
 * frame from the time left and lands it once none remains. Shortened trips are played as queued
 * animations, and while one is queued the frame check stands back. Flights outlast the scene:
 * OnEnable restores the route and plane from the record.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>Runs flights while the map is open: shows the route, moves the plane along it by the server clock, and lands it.</summary>
public sealed partial class TravelController(Camera camera, TravelPlane plane, CurvedAtoBLine linePositioner) : Component
{
    private const float SkipSecondsPerUnit = 0.1f;
    private const float FarthestTripView = -40;
    private const float ClosestTripView = -15;

    // The first is being animated. While there is one it owns the plane, and the arrival waits.
    private readonly Queue<(float From, float To)> skips = new();

    /// <summary>
    /// Setting the value it already has does nothing. Otherwise the record changes before the event
    /// goes out, so listeners read the new state.
    /// </summary>
    public static bool InTransit
    {
        get => Data.inTransit;
        private set
        {
            if (value != InTransit)
            {
                Record.Change(data => data.inTransit = value);
                EventManager.InTransitStateChanged(Data);
            }
        }
    }

    public Node TravelIndicator => plane.Node;

    private static Vector2 Start => Data.startPoint.Get().AsVector2();
    private static Vector2 End => Data.endPoint.Get().AsVector2();

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnRequestedTravelLine, OnRequestedTravelLine);
        this.Listen(EventManager.OnConfirmedTravelLine, OnConfirmedTravelLine);
        this.Listen(EventManager.OnTravelTimeDecreased, (time, _, _) => AnimateIndicatorPosition(time));
        this.Listen(CityObject.OnCurrentlySelectedCityObjectChanged, OnCurrentlySelectedCityObjectChanged);
        // GetSaveData creates the record before anything here reads it.
        if (GetSaveData().inTransit)
        {
            CityObject.CurrentlyAt = null;
            linePositioner.Setup(Start, End);
            PlacePlane(GetPercentageTravelDistanceCompleted());
        }
        else if (CityObject.CurrentlyAt is { } city)
        {
            plane.Park(city.Position);
        }
    }

    protected override void OnFirstFrame()
    {
        // A flight whose time ran out while the map was closed lands here, before the state is
        // announced. The announcement is needed because the setter is silent when nothing changes.
        CheckIfTimeIsUp();
        EventManager.InTransitStateChanged(Data);
    }

    protected override void OnFrame() => CheckIfTimeIsUp();

    private static void OnCurrentlySelectedCityObjectChanged(CityObject? city)
    {
        if (city is null)
        {
            EventManager.RequestTravelLine(TravelLineVisualEventArgs.Hide);
        }
    }

    private void OnRequestedTravelLine(TravelLineVisualEventArgs line)
    {
        // During a flight the line shows the trip under way, so neither a preview nor a deselected
        // city may replace or hide it.
        if (InTransit)
        {
            return;
        }

        if (line.Show)
        {
            linePositioner.Setup(line.StartPoint, line.EndPoint);
        }
        else
        {
            linePositioner.Deactivate();
        }
    }

    private void OnConfirmedTravelLine(TravelLineConfirmEventArgs trip)
    {
        if (InTransit)
        {
            return;
        }

        SoundManager.Instance.Play(Sound.TravelStart);
        var (from, to) = (trip.DepartureCity, trip.DestinationCity);
        Record.Change(data =>
        {
            (data.arrivalTime, data.travelDurationInMilliseconds) = (trip.ArrivalTime, trip.TravelDurationInMilliseconds);
            (data.departureCityID, data.startPoint) = (from.Id, new SerializableVector3(new Vector3(from.Position, 0)));
            (data.destinationCityID, data.endPoint) = (to.Id, new SerializableVector3(new Vector3(to.Position, 0)));
        });
        // The trip's data must be in the record first: the setter hands that record to its
        // listeners, and Start and End below read from it.
        InTransit = true;
        CityObject.CurrentlyAt = null;
        linePositioner.Setup(Start, End);
        EventManager.RequestCameraAtPosition(ViewOfTrip(), CameraMovement.DefaultSpeed);
    }

    /// <summary>The whole route where the view can hold it, and otherwise the plane.</summary>
    private Vector3 ViewOfTrip()
    {
        var distance = Vector2.Distance(Start, End);
        // The width of the map seen from the farthest camera position; a route longer than this
        // cannot fit.
        var widestView = camera.ViewHeightAt(CameraMovement.FarPosition.Z) * camera.Aspect;
        return new Vector3(
            distance > widestView ? TravelIndicator.Position : (Start + End) / 2,
            Math.Clamp(-distance * MapCameraMovementSettings.ZZoomAmountPerUnitOfDistance, FarthestTripView, ClosestTripView));
    }

    private void CheckIfTimeIsUp()
    {
        // A landing in the middle of a skip would take the plane away from its animation, so it
        // waits until the queue is empty.
        if (!InTransit || skips.Count > 0)
        {
            return;
        }

        PlacePlane(GetPercentageTravelDistanceCompleted());
        if (TimeLeft <= 0)
        {
            ConfirmArrival();
        }
    }

    private void ConfirmArrival()
    {
        linePositioner.Deactivate();
        var city = Destination ?? CityObjectList.All.Start;
        // Set before InTransit changes, so that listeners to that event already find the new city
        // in the record.
        Data.lastCity = city.Id;
        InTransit = false;
        CityObject.CurrentlyAt = city;
        SoundManager.Instance.Play(Sound.TravelEnd);
    }

    private void PlacePlane(float progress) => plane.SetPositionAndRotation(Start, End, progress);

    // The arrival time has been moved already.
    private void AnimateIndicatorPosition(long timeDecreased)
    {
        // Adding the decrease back gives the progress before the skip. With a duration of 100,000,
        // 40,000 left and 20,000 taken off, the plane moves from 0.4 to 0.6. Clamping ends a skip
        // beyond the arrival at 1.
        skips.Enqueue((Maths.Clamp01(ProgressWith(TimeLeft + timeDecreased)), Maths.Clamp01(ProgressWith(TimeLeft))));
        // A count of 1 means nothing was playing. Otherwise the running skip starts this one when
        // it finishes.
        if (skips.Count == 1)
        {
            AnimateNextSkip();
        }
    }

    private void AnimateNextSkip()
    {
        // The skip is peeked at, not removed, so the count stays above 0 until its animation ends.
        // With none left, the arrival is checked at once.
        if (!skips.TryPeek(out var skip))
        {
            CheckIfTimeIsUp();
            return;
        }

        var longest = MapCameraMovementSettings.MovementSpeedBetweenTransitions;
        // A route of 30 units takes 3 seconds, unless the cap is lower.
        var seconds = MathF.Min(Vector2.Distance(Start, End) * SkipSecondsPerUnit, longest);
        EventManager.RequestCameraFollowTransform(TravelIndicator, MapCameraMovementSettings.OffsetWhenFocusingCity);
        Tween.Value(Node, skip.From, skip.To, seconds, PlacePlane).Eased(Ease.InOutSine).Then(() =>
        {
            skips.Dequeue();
            AnimateNextSkip();
        });
    }
}

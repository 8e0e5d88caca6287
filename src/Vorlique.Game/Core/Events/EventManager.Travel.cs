/*
 * Declares the hub's events for moving the camera, for the city buttons on the map and for
 * shortening a journey. The methods only forward requests: with no subscriber, a request is lost
 * and not kept for later.
 */
namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<Vector3, float> OnRequestedCameraAtPosition = new();
    /// <summary>
    /// The node may be null, so handlers must cope with having nothing to follow.
    /// </summary>
    public static readonly GameEvent<Node?, Vector3> OnRequestedCameraFollowTransform = new();
    public static readonly GameEvent<Node> OnMapCityContextButtonClicked = new();
    public static readonly GameEvent OnReduceTravelTimeByAdClicked = new();
    public static readonly GameEvent OnReduceTravelTimeByBuckClicked = new();

    public static void RequestCameraAtPosition(Vector3 position, float speed) => OnRequestedCameraAtPosition.Raise(position, speed);

    public static void RequestCameraFollowTransform(Node? reference, Vector3 offset) =>
        OnRequestedCameraFollowTransform.Raise(reference, offset);

    public static void MapCityContextButtonClicked(Node button) => OnMapCityContextButtonClicked.Raise(button);

    public static void ReduceTravelTimeByAdClicked() => OnReduceTravelTimeByAdClicked.Raise();

    public static void ReduceTravelTimeByBuckClicked() => OnReduceTravelTimeByBuckClicked.Raise();
}

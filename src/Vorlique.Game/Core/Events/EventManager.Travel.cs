namespace Vorlique.Game.Core;

public static partial class EventManager
{
    public static readonly GameEvent<Vector2, float> OnRequestedCameraAtPosition = new();
    public static readonly GameEvent OnReduceTravelTimeByAdClicked = new();
    public static readonly GameEvent OnReduceTravelTimeByBuckClicked = new();

    public static void RequestCameraAtPosition(Vector2 position, float speed) => OnRequestedCameraAtPosition.Raise(position, speed);

    public static void ReduceTravelTimeByAdClicked() => OnReduceTravelTimeByAdClicked.Raise();

    public static void ReduceTravelTimeByBuckClicked() => OnReduceTravelTimeByBuckClicked.Raise();
}

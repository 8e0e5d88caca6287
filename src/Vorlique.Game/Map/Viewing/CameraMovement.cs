using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

/// <summary>Moves the map's camera, by hand or on request, and never lets the view leave the map.</summary>
public sealed partial class CameraMovement(Camera camera) : SingleTweenEffect
{
    /// <summary>As the speed of a request, asks for the usual time of a transition.</summary>
    public const float DefaultSpeed = -1;

    /// <summary>The angle at which the view is as high as the camera is distant, which the margins of the clamp rely on.</summary>
    public const float FieldOfView = 53.1301f;

    private const float OpeningMoveTime = 1;

    // The bounds leave room for half of the closest view; the margins add the rest as the camera backs away.
    private static readonly Rect Bounds = Atlas.Extent.Inflate(ClosePosition.Z / 2);

    public static Vector3 FarPosition => new(-28, 14, -40);
    public static Vector3 ClosePosition => new(-25, 16, -10);

    /// <summary>Whether the scene opens with a swoop from the far position to the close one.</summary>
    public bool PlaysOpeningMove { get; init; }

    public Vector3 GetClampedPosition(Vector3 attemptedPosition)
    {
        var margin = (ClosePosition.Z - camera.Position.Z) / 2 * new Vector2(camera.Aspect, 1);
        return new Vector3(
            Clamp(attemptedPosition.X, Bounds.Left + margin.X, Bounds.Right - margin.X),
            Clamp(attemptedPosition.Y, Bounds.Bottom + margin.Y, Bounds.Top - margin.Y),
            Clamp(attemptedPosition.Z, FarPosition.Z, ClosePosition.Z));

        static float Clamp(float value, float lower, float upper) => value < lower ? lower : MathF.Min(value, upper);
    }

    public void AnimateToPosition(Vector3 position, float time) => MoveTowards(() => position, time).Eased(Ease.InOutBack);

    public void OnPlayButtonPressed() => AnimateToPosition(ClosePosition, OpeningMoveTime);

    protected override void OnWake()
    {
        camera.Position = FarPosition;
        if (PlaysOpeningMove)
        {
            OnPlayButtonPressed();
        }
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnRequestedCameraFollowTransform, OnRequestedCameraFollowTransform);
        this.Listen(EventManager.OnRequestedCameraAtPosition, OnRequestedCameraAtPosition);
    }

    protected override void OnLateFrame()
    {
        if (Pointer.WentDown)
        {
            ResetTouch();
        }

        Glide();
        Zoom();
        camera.Position = GetClampedPosition(camera.Position);
    }

    private void OnRequestedCameraFollowTransform(Node? target, Vector3 offset)
    {
        if (target is null)
        {
            Cancel();
            return;
        }

        MoveTowards(
            () => target.ActiveOnStage ? new Vector3(camera.ScreenToWorld(target.WorldPosition), 0) + offset : null,
            MapCameraMovementSettings.MovementSpeedBetweenTransitions);
    }

    private void OnRequestedCameraAtPosition(Vector3 position, float speed) =>
        MoveTowards(() => position, speed == DefaultSpeed ? MapCameraMovementSettings.MovementSpeedBetweenTransitions : speed);

    // The goal is asked for and clamped at every step: it may move or go, and the margins change with the distance.
    private Tween MoveTowards(Func<Vector3?> goal, float seconds)
    {
        ResetTouch();
        var start = camera.Position;
        var move = Tween.Value(Node, 0, 1, seconds, progress =>
        {
            if (goal() is { } end)
            {
                camera.Position = Vector3.Lerp(start, GetClampedPosition(end), progress);
            }
            else
            {
                Cancel();
            }
        });
        return Play(move).Eased(Ease.InOutSine);
    }
}

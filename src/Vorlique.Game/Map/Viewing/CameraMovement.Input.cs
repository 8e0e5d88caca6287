using Vorlique.Game.Core;

namespace Vorlique.Game.Map;

// The player's hand: a drag pans and leaves the map gliding, the wheel zooms about the pointer.
public sealed partial class CameraMovement : IDragHandler, IWheelHandler
{
    // The glide is so many map units a step, and slows down once a step, whatever the display's own rate.
    private const float StepsPerSecond = 60;
    private const float InertiaDiminishSpeed = 1.2f;
    private const float MinSwipeThreshold = 0.025f;

    private const float ZoomPerNotch = 0.18f;
    private const float ZoomEasing = 14;
    private const float SmallestZoom = 0.002f;

    private Vector2 deltaPosition;
    private float restOfStep;
    private float deltaZoom;
    private Vector2 zoomCentre;
    private bool dragFrozen;

    /// <summary>The panels that stand on the map. Like the bars, they keep drags and the wheel from it.</summary>
    public Node? Interface { get; init; }

    /// <summary>The player drags or zooms the map, or it still glides from that.</summary>
    public bool IsInHand => Pointer.IsDown || deltaPosition != Vector2.Zero || deltaZoom != 0;

    /// <summary>Stops the glide and the zoom at once.</summary>
    public void ResetTouch() => (deltaPosition, deltaZoom) = (Vector2.Zero, 0);

    void IDragHandler.OnBeginDrag(Press press) => dragFrozen = IsFrozenAt(press.Start);

    void IDragHandler.OnDrag(Press press)
    {
        if (!dragFrozen)
        {
            Cancel();
            Pan(-press.Delta / camera.Zoom);
        }
    }

    void IDragHandler.OnEndDrag(Press press)
    {
        deltaPosition = dragFrozen ? default : -press.Velocity / camera.Zoom / StepsPerSecond;
        restOfStep = 0;
    }

    bool IWheelHandler.OnWheel(Vector2 notches, Vector2 position)
    {
        if (!IsFrozenAt(position))
        {
            Cancel();
            deltaZoom -= notches.Y * ZoomPerNotch;
            zoomCentre = position;
        }

        return true;
    }

    private static Vector2 SlowedDown(Vector2 step)
    {
        var loss = new Vector2(InertiaDiminishSpeed / StepsPerSecond);
        var slower = step - Vector2.Clamp(step, -loss, loss);
        return MathF.Max(MathF.Abs(slower.X), MathF.Abs(slower.Y)) > MinSwipeThreshold ? slower : Vector2.Zero;
    }

    private bool IsFrozenAt(Vector2 point) =>
        BaseScene.Instance is { CurrentlyOpenedPopups: > 0 }
        || (Interface is not null && Pointer.HitTest(point)?.IsWithin(Interface) == true);

    private void Pan(Vector2 distance) => camera.Position = GetClampedPosition(camera.Position + new Vector3(distance, 0));

    // A frame covers its share of each step that it falls on, so the glide is as smooth as the display.
    private void Glide()
    {
        var steps = Clock.Delta * StepsPerSecond;
        while (steps > 0 && deltaPosition != Vector2.Zero)
        {
            if (restOfStep == 0)
            {
                (deltaPosition, restOfStep) = (SlowedDown(deltaPosition), 1);
            }

            var share = MathF.Min(steps, restOfStep);
            Pan(deltaPosition * share);
            steps -= share;
            restOfStep -= share;
        }
    }

    private void Zoom()
    {
        if (deltaZoom == 0)
        {
            return;
        }

        var step = MathF.Abs(deltaZoom) < SmallestZoom ? deltaZoom : deltaZoom * (1 - MathF.Exp(-ZoomEasing * Clock.Delta));
        deltaZoom -= step;
        var held = camera.ScreenToWorld(zoomCentre);
        camera.Position = GetClampedPosition(camera.Position with { Z = camera.Position.Z * MathF.Exp(step) });
        Pan(held - camera.ScreenToWorld(zoomCentre));
    }
}

namespace Vorlique.Game.Economy;

/// <summary>Lets the wheel be turned by hand, and reports the speed with which it is let go.</summary>
/// <param name="onDragged">Takes degrees, clockwise for an upward drag.</param>
/// <param name="onReleased">Takes degrees a second.</param>
public sealed class WheelOfFortuneSpinArea(Action<float> onDragged, Action<float> onReleased) : Component, IPressHandler
{
    private const float DegreesPerUnit = 0.16f;
    private const float LongestStepBack = 20;

    // A hand that rests this long before it lets go has not flicked.
    private const float FlickMemorySeconds = 0.12f;

    private bool touchStarted;
    private float lastMoveSpeed;
    private float secondsAtRest;

    void IPressHandler.OnPointerDown(Press press) => (touchStarted, lastMoveSpeed) = (true, 0);

    // The release is seen in the frame step, after the last movement.
    void IPressHandler.OnPointerUp(Press press)
    {
    }

    protected override void OnDisable() => touchStarted = false;

    protected override void OnFrame()
    {
        if (!touchStarted)
        {
            return;
        }

        secondsAtRest += Clock.Delta;
        if (!Pointer.WentDown && Pointer.Delta.Y != 0 && Clock.Delta > 0)
        {
            var degrees = Math.Max(Pointer.Delta.Y * DegreesPerUnit, -LongestStepBack);
            (lastMoveSpeed, secondsAtRest) = (degrees / Clock.Delta, 0);
            onDragged(degrees);
        }

        if (!Pointer.IsDown)
        {
            touchStarted = false;
            onReleased(secondsAtRest <= FlickMemorySeconds ? lastMoveSpeed : 0);
        }
    }
}

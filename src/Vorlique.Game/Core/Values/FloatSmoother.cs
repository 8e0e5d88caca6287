namespace Vorlique.Game.Core;

/// <summary>A number that eases from a start to a target in game time.</summary>
public sealed class FloatSmoother : Component
{
    private float defaultDuration;
    private double startTime;

    public event Action? OnSmoothingEnd;

    /// <summary>Seconds for the next run; afterwards it returns to the value it had when the component woke.</summary>
    public float Duration { get; set; } = 0.5f;

    public Ease IncrementCurve { get; set; } = Ease.InOutSine;

    public float Current { get; private set; }

    public void StartSmoothing(float target, float start)
    {
        StopRoutines();
        startTime = Clock.GameTime;
        Current = start;
        Run(Smooth(start, target));
    }

    public float GetTimeRatio() => (float)(Clock.GameTime - startTime) / Duration;

    protected override void OnWake() => defaultDuration = Duration;

    private IEnumerable<Wait> Smooth(float start, float target)
    {
        while (Duration > 0)
        {
            var ratio = GetTimeRatio();
            Current = float.Lerp(start, target, IncrementCurve.Evaluate(Maths.Clamp01(ratio)));
            if (ratio > 1)
            {
                Duration = defaultDuration;
                break;
            }

            yield return Wait.Frame;
        }

        OnSmoothingEnd?.Invoke();
    }
}

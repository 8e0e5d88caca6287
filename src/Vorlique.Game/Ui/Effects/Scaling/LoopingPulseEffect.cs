/*
 * Pulses the scale by chaining tweens: up, down, then DoLoopingPulseEffect again. Every step goes
 * through Play, which replaces the running tween, so Stop ends the loop by playing a last step of
 * its own.
 */
namespace Vorlique.Game.Ui;

/// <summary>An endless pulse, from <see cref="DoLoopingPulseEffect"/> until it is stopped, cancelled or disabled.</summary>
public class LoopingPulseEffect : SingleTweenEffect
{
    public Vector2 MaxScaleOffset { get; set; } = new(0.05f);
    public Vector2 MinScaleOffset { get; set; } = new(0.05f);
    public float ScaleUpTimer { get; set; } = 0.3f;
    public float ScaleDownTimer { get; set; } = 0.2f;
    public Vector2 InitialScale { get; set; } = Vector2.One;

    /// <summary>
    /// Starts nothing. A step that is running keeps its target, and the next one reads the new
    /// values.
    /// </summary>
    public void Setup(Vector2 maxScaleOffset, Vector2 minScaleOffset, float scaleUpTimer, float scaleDownTimer, Vector2 initialScale)
    {
        (MaxScaleOffset, MinScaleOffset) = (maxScaleOffset, minScaleOffset);
        (ScaleUpTimer, ScaleDownTimer) = (scaleUpTimer, scaleDownTimer);
        InitialScale = initialScale;
    }

    public void DoLoopingPulseEffect()
    {
        // Tested on each round, so the loop also ends here once IsRunning is false.
        if (IsRunning)
        {
            // Offsets count from InitialScale, and the lower one is given as a positive number.
            // The defaults go from 1 up to 1.05 in 0.3 seconds, then down to 0.95 in 0.2.
            Step(MaxScaleOffset, ScaleUpTimer).Then(() => Step(-MinScaleOffset, ScaleDownTimer).Then(DoLoopingPulseEffect));
        }
    }

    /// <summary>Eases back to the initial scale, where <see cref="SingleTweenEffect.Cancel"/> leaves the scale as it is.</summary>
    public void Stop() => Step(Vector2.Zero, ScaleUpTimer);

    protected override void OnEnable() => Node.Scale = InitialScale;

    protected override void OnDisable()
    {
        Cancel();
        // Reset after the cancel, so that no half-finished pulse remains in the scale.
        Node.Scale = InitialScale;
    }

    private Tween Step(Vector2 offset, float seconds) => Play(Node.ScaleTo(InitialScale + offset, seconds)).Eased(Ease.InOutSine);
}

/*
 * Plays a pulse as three chained tweens, each measured from the scale read in OnWake. Disabling
 * cancels the chain and restores that scale.
 */
namespace Vorlique.Game.Ui;

/// <summary>One pulse on demand: up, down and back to the scale that the node woke with.</summary>
public sealed class PulseEffect : SingleTweenEffect
{
    private Vector2 initialScale;

    public Vector2 MaxScaleOffset { get; set; } = new(0.05f);
    public Vector2 MinScaleOffset { get; set; } = new(0.05f);
    public float ScaleUpTimer { get; set; } = 0.1f;
    public float ScaleDownTimer { get; set; } = 0.1f;
    public float ResetScaleTimer { get; set; } = 0.1f;

    /// <summary>Does nothing while a pulse runs.</summary>
    public void DoPulseEffect()
    {
        if (IsRunning && !Active)
        {
            // A looping pulse on the same node would animate the same scale, so it is cancelled
            // first. It is not started again afterwards.
            Node.Get<LoopingPulseEffect>()?.Cancel();
            Step(MaxScaleOffset, ScaleUpTimer).Then(Dip);
        }
    }

    /// <summary>
    /// Read once: a scale given to the node later is overwritten by the next pulse or enable.
    /// </summary>
    protected override void OnWake() => initialScale = Node.Scale;

    protected override void OnEnable() => Node.Scale = initialScale;

    protected override void OnDisable()
    {
        Cancel();
        Node.Scale = initialScale;
    }

    /// <summary>
    /// With the default offsets, a node that woke at scale 2 goes to 2.05, then to 1.95 here, and
    /// back to 2.
    /// </summary>
    private void Dip() => Step(-MinScaleOffset, ScaleDownTimer).Then(() => Step(Vector2.Zero, ResetScaleTimer));

    private Tween Step(Vector2 offset, float seconds) => Play(Node.ScaleTo(initialScale + offset, seconds)).Eased(Ease.InOutQuad);
}

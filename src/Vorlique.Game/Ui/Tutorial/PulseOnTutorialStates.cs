namespace Vorlique.Game.Ui;

/// <summary>Pulses its node while the tutorial stands at one of some checkpoints.</summary>
public class PulseOnTutorialStates(params IReadOnlyList<TutorialStatus> tutorialStatuses) : LoopingPulseEffect
{
    protected IReadOnlyList<TutorialStatus> TutorialStatuses { get; set; } = tutorialStatuses;

    /// <summary>Puts the node back to its own scale at once.</summary>
    public new void Stop()
    {
        StopRoutines();
        if (Active)
        {
            Cancel();
            Node.Scale = InitialScale;
        }
    }

    protected override void OnWake() => InitialScale = Node.Scale;

    protected override void OnEnable() => this.FollowTutorial(Apply);

    protected void Apply(TutorialStatus status)
    {
        Stop();
        if (IsRunning && TutorialStatuses.Contains(status))
        {
            Run(PulseWhenStill());
        }
    }

    private IEnumerable<Wait> PulseWhenStill()
    {
        yield return Wait.Until(() => !Tween.IsRunning(Node));
        DoLoopingPulseEffect();
    }
}

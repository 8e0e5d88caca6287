namespace Vorlique.Game.Ui;

/// <summary>Pulses its node while the tutorial stands at one checkpoint.</summary>
public sealed class PulseOnTutorialState(TutorialStatus tutorialStatus) : PulseOnTutorialStates(tutorialStatus)
{
    public void AssignNewState(TutorialStatus status)
    {
        TutorialStatuses = [status];
        Apply(TutorialState.TutorialStatus);
    }

    public void Init(Vector2 scaleAmount) => MaxScaleOffset = MinScaleOffset = scaleAmount;
}

using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>Shows a node from a tutorial checkpoint on. Put it on another node than the one it switches.</summary>
public sealed class ActivateIfTutorialState(Node objectToActivate, TutorialStatus stateAtOrPassed) : Component
{
    protected override void OnEnable()
    {
        this.Listen(TutorialState.OnTutorialStatusChanged, _ => Apply());
        Apply();
    }

    private void Apply() => objectToActivate.Active = TutorialState.IsAtOrPassedCheckpoint(stateAtOrPassed);
}

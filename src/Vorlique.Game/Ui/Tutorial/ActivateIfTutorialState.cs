namespace Vorlique.Game.Ui;

/// <summary>Shows a node from a tutorial checkpoint on. Put it on another node than the one it switches.</summary>
public sealed class ActivateIfTutorialState(Node objectToActivate, TutorialStatus stateAtOrPassed) : Component
{
    protected override void OnEnable() =>
        this.FollowTutorial(_ => objectToActivate.Active = TutorialState.IsAtOrPassedCheckpoint(stateAtOrPassed));
}

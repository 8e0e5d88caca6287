namespace Vorlique.Game.Ui;

/// <summary>Lifts its node by another's height.</summary>
public sealed class SetAnchoredPositionBasedOnTargetHeight(Node target) : Component
{
    public void UpdatePosition() => Node.Y = target.Height;

    protected override void OnFirstFrame() => UpdatePosition();
}

namespace Vorlique.Game.Ui;

/// <summary>Turns its node, usually an arrow, as a <see cref="ToggleHeight"/> opens and closes.</summary>
public sealed class RotateRectBasedOnToggleHeightState(ToggleHeight toggleHeight) : SingleTweenEffect
{
    public float ContractedAngle { get; init; }
    public float ExpandedAngle { get; init; }
    public float Time { get; init; } = 0.35f;

    protected override void OnEnable() => toggleHeight.OnExpandedStateChanged += Turn;

    protected override void OnDisable() => toggleHeight.OnExpandedStateChanged -= Turn;

    private void Turn(bool expanded) => Play(Node.RotateTo(expanded ? ExpandedAngle : ContractedAngle, Time)).Eased(Ease.InOutQuad);
}

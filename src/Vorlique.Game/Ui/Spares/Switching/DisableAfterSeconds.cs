namespace Vorlique.Game.Ui;

/// <summary>Hides its node some time after each enabling.</summary>
public sealed class DisableAfterSeconds(float seconds) : SingleTweenEffect
{
    protected override void OnEnable() => Play(Tween.Delay(Node, seconds, () => Node.Active = false));

    protected override void OnDisable() => Cancel();
}

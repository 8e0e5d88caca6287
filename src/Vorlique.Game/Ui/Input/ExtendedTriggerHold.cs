namespace Vorlique.Game.Ui;

/// <summary>Acts once when its node is held down long enough; that press then does not click.</summary>
public sealed class ExtendedTriggerHold(Action onHeld, float holdTime = 1.5f) : SingleTweenEffect, IPressHandler
{
    void IPressHandler.OnPointerDown(Press press) => Play(Tween.Delay(Node, holdTime, () =>
    {
        press.CanClick = false;
        onHeld();
    }));

    void IPressHandler.OnPointerUp(Press press) => Cancel();

    protected override void OnDisable() => Cancel();
}

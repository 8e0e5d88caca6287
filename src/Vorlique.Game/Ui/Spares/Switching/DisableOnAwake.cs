/*
 * Hides its own node as soon as the component wakes.
 */
namespace Vorlique.Game.Ui;

public sealed class DisableOnAwake : Component
{
    protected override void OnWake() => Node.Active = false;
}

/*
 * Runs the given action each time the component is disabled.
 */
namespace Vorlique.Game.Ui;

public sealed class ActionOnDisable(Action action) : Component
{
    protected override void OnDisable() => action();
}

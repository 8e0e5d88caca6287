/*
 * Runs the given action each time the component is enabled.
 */
namespace Vorlique.Game.Ui;

public sealed class ActionOnEnable(Action action) : Component
{
    protected override void OnEnable() => action();
}

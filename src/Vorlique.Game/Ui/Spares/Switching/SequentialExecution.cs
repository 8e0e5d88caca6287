namespace Vorlique.Game.Ui;

/// <summary>Runs a list of actions one per request, starting over whenever it is enabled.</summary>
public sealed class SequentialExecution(params IReadOnlyList<Action?> sequence) : Component
{
    private int next;

    public void ExecuteNext() => sequence.ElementAtOrDefault(next++)?.Invoke();

    protected override void OnEnable() => next = 0;
}

/*
 * Holds an iterator and the wait it last yielded; IsDue tests that wait, and Step moves on to the
 * next one.
 */
namespace Vorlique.Engine;

/// <summary>A frame-stepped sequence owned by a component; see <see cref="Component.Run"/>.</summary>
public sealed class Routine
{
    private readonly IEnumerator<Wait> steps;
    private Wait wait;
    private float secondsLeft;
    private long steppedInFrame;

    internal Routine(Component owner, IEnumerable<Wait> steps)
    {
        Owner = owner;
        this.steps = steps.GetEnumerator();
    }

    public bool IsRunning { get => field && Owner.Exists() && Owner.Node.ActiveOnStage; private set; } = true;

    internal Component Owner { get; }
    public void Stop() => IsRunning = false;

    internal void Step()
    {
        // Tested again after the move, since the step itself may stop the routine or deactivate
        // its node.
        IsRunning = IsRunning && steps.MoveNext() && IsRunning;
        wait = steps.Current;
        secondsLeft = wait.Duration;
        steppedInFrame = Clock.FrameCount;
    }

    internal bool IsDue(bool endOfFrame)
    {
        if (!IsRunning || endOfFrame != wait.AtEndOfFrame || (!endOfFrame && steppedInFrame == Clock.FrameCount))
        {
            return false;
        }

        // Counted down once per test: a wait of 0.5 with frames of 0.2 leaves 0.3, 0.1, then -0.1,
        // and is due.
        secondsLeft -= Clock.Delta;
        return secondsLeft <= 0 && (wait.Condition?.Invoke() ?? true);
    }
}

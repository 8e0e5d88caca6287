/*
 * Runs a loop of two alternating steps: MoveOn tweens the node to the current point, and Rest
 * waits there before calling MoveOn again. The loop is entered once, from the first frame or from
 * Setup, depending on EnableOnStart. The index outlives a change of Points, so a new list is taken
 * up midway.
 */
namespace Vorlique.Game.Ui;

/// <summary>Patrols its node through a list of local positions without end, resting at each.</summary>
public sealed class AnimateBetweenPoints : SingleTweenEffect
{
    private int currentPointIndex;

    public event Action<Vector2>? OnPointReached;

    public IReadOnlyList<Vector2> Points { get; set; } = [];
    public float MoveTime { get; set; } = 0.25f;
    public float StopTime { get; set; } = 1;

    /// <summary>Starts on the first frame; otherwise <see cref="Setup"/> starts it.</summary>
    public bool EnableOnStart { get; init; } = true;

    public void Setup(IReadOnlyList<Vector2> points, float moveTime, float stopTime)
    {
        (Points, MoveTime, StopTime) = (points, moveTime, stopTime);
        if (!EnableOnStart)
        {
            MoveOn();
        }
    }

    protected override void OnFirstFrame()
    {
        if (EnableOnStart)
        {
            MoveOn();
        }
    }

    private void MoveOn()
    {
        if (Points.Count > 0)
        {
            // Wraps the index and also fits it to a list that has become shorter: after the last
            // of three points 3 becomes 0, and index 4 in a new list of three becomes 1. An empty
            // list schedules nothing, which ends the loop.
            currentPointIndex %= Points.Count;
            var point = Points[currentPointIndex];
            Play(Node.MoveLocalTo(point, MoveTime)).Eased(Ease.InOutSine).Then(() => Rest(point));
        }
    }

    private void Rest(Vector2 point)
    {
        // Advanced before the event is raised, so subscribers run with the next point chosen and
        // the rest already begun.
        currentPointIndex++;
        Play(Tween.Delay(Node, StopTime, MoveOn));
        OnPointReached?.Invoke(point);
    }
}

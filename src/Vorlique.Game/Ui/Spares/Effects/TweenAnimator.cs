/*
 * Holds a fixed list of states and moves the node to one of them by index, either tweened through
 * PerformTween or at once through ApplyCurrentData. PerformTween starts a separate tween for each
 * target that differs from the node's present look, and times the completion callback on its own.
 * States flagged PerformOnEnable go through the same path on enabling, so the same refusals apply
 * to them.
 */
namespace Vorlique.Game.Ui;

/// <summary>Tweens its node to one of a list of states.</summary>
public sealed class TweenAnimator(params IReadOnlyList<TweenData> data) : Component
{
    private const float Tolerance = 0.001f;

    /// <summary>
    /// The last state accepted by PerformTween; 0 before there is one, and untouched by
    /// ApplyCurrentData.
    /// </summary>
    private int currentTween;
    private int completeEvent;

    public int GetCurrentTweenState() => currentTween;

    /// <summary>The request is dropped while the node is hidden or, unless the state says otherwise, still tweening.</summary>
    public void PerformTween(int index)
    {
        var state = data[index];
        if (!Node.ActiveOnStage || (Tween.IsRunning(Node) && !state.DoNotWaitForComplete))
        {
            return;
        }

        // Runs before the cancel and before the targets are compared, so any change it makes to
        // the node counts in choosing the tweens. GetCurrentTweenState still gives the old index
        // here.
        state.OnBegin?.Invoke();
        if (state.DoNotWaitForComplete)
        {
            Tween.CancelAll(Node);
        }

        foreach (var tween in StartTweens(state))
        {
            tween.Eased(state.EaseType).After(state.Delay).Loop(state.LoopCount);
        }

        // A delay of its own lets the callback run even when the node already matches and no tween
        // starts. With a Delay of 0.5 and a Duration of 1 it comes after 1.5 seconds.
        if (state.OnComplete is { } onComplete)
        {
            // Drops a callback still pending from an earlier state, so that it does not run in the
            // middle of this one.
            Tween.Cancel(completeEvent);
            completeEvent = Tween.Delay(Node, state.Delay + state.Duration, onComplete);
        }

        currentTween = index;
    }

    /// <summary>A state with its targets set to how the node looks now.</summary>
    public TweenData CollectCurrentData(int index) => (data.Count == 0 ? new TweenData() : data[index]) with
    {
        Position = Node.Position,
        Rotation = Node.Rotation,
        Scale = Node.Scale,
        Color = Node.Get<Graphic>()?.Color,
        Alpha = Node.Opacity,
    };

    /// <summary>Jumps to a state.</summary>
    public void ApplyCurrentData(int index)
    {
        var state = data[index];
        // A target that is not set keeps the node's present value.
        Node.Position = state.Position ?? Node.Position;
        Node.Rotation = state.Rotation ?? Node.Rotation;
        Node.Scale = state.Scale ?? Node.Scale;
        Node.Opacity = state.Alpha ?? Node.Opacity;
        if (state.Color is { } color)
        {
            Node.Get<Graphic>()?.Color = color;
        }
    }

    protected override void OnEnable()
    {
        // Flagged states are tried in list order, so a later one gives way to tweens begun by an
        // earlier one unless it has DoNotWaitForComplete.
        foreach (var (index, _) in data.Index().Where(state => state.Item.PerformOnEnable))
        {
            PerformTween(index);
        }
    }

    /// <summary>
    /// Runs lazily: each tween is created as the caller's loop asks for it, and is eased, delayed
    /// and looped before the next target is looked at. Targets that are unset or already reached
    /// yield nothing.
    /// </summary>
    private IEnumerable<Tween> StartTweens(TweenData state)
    {
        if (state.Position is { } position && !position.IsCloseTo(Node.Position))
        {
            yield return Node.MoveTo(position, state.Duration);
        }

        if (state.Rotation is { } rotation && rotation != Node.Rotation)
        {
            yield return Node.RotateTo(rotation, state.Duration);
        }

        if (state.Scale is { } scale && !scale.IsCloseTo(Node.Scale))
        {
            yield return Node.ScaleTo(scale, state.Duration);
        }

        if (state.Color is { } color && Node.Get<Graphic>() is { } graphic && !color.IsCloseTo(graphic.Color))
        {
            yield return graphic.TintTo(color, state.Duration);
        }

        if (state.Alpha is { } alpha && MathF.Abs(alpha - Node.Opacity) > Tolerance)
        {
            yield return Node.FadeTo(alpha, state.Duration);
        }
    }
}

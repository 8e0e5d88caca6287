namespace Vorlique.Game.Ui;

/// <summary>Base of the animations that fill a bar and report when they end. Each takes over all tweens of its node.</summary>
public abstract class ProgressAnimation : Component
{
    public event Action? OnComplete;

    public Ease AnimationCurve { get; set; } = Ease.InOutSine;
    public float Time { get; set; } = 2;

    public bool IsAnimating => Tween.IsRunning(Node);

    public void StopAnimation(bool callOnCompletes, bool clearOnCompletes)
    {
        Tween.CancelAll(Node, callOnCompletes);
        if (clearOnCompletes)
        {
            OnComplete = null;
        }
    }

    protected void Play(float from, float to, float seconds, Ease? curve, Action<float> step)
    {
        Tween.CancelAll(Node);
        Tween.Value(Node, from, to, seconds, step).Eased(curve ?? AnimationCurve).Then(() => OnComplete?.Invoke());
    }
}

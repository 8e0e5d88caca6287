namespace Vorlique.Game.Ui;

/// <summary>Moves its node along one axis on demand.</summary>
public sealed class AnimateToPosition : SingleTweenEffect
{
    /// <summary>Subscribe after starting a move: each move drops the earlier subscribers.</summary>
    public event Action? OnAnimationComplete;

    public float Time { get; set; } = 0.35f;
    public float Delay { get; set; }
    public Ease AnimationType { get; set; } = Ease.InOutSine;

    public void AnimateX(float newPosition) => Animate(Node.Position with { X = newPosition });

    public void AnimateY(float newPosition) => Animate(Node.Position with { Y = newPosition });

    public void CancelTweens()
    {
        OnAnimationComplete = null;
        Cancel();
    }

    private void Animate(Vector2 position)
    {
        CancelTweens();
        Play(Node.MoveTo(position, Time)).After(Delay).Eased(AnimationType).Then(() => OnAnimationComplete?.Invoke());
    }
}

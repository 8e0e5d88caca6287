namespace Vorlique.Game.Ui;

/// <summary>Resizes its node along one axis on demand.</summary>
public sealed class AnimateToSizeDelta : SingleTweenEffect
{
    /// <summary>Seconds per change.</summary>
    public float Speed { get; set; } = 0.35f;

    public Ease AnimationType { get; set; } = Ease.InOutSine;

    public void AnimateWidth(float newWidth) => Animate(Node.SizeDelta with { X = newWidth });

    public void AnimateHeight(float newHeight) => Animate(Node.SizeDelta with { Y = newHeight });

    private void Animate(Vector2 size) => Play(Node.ResizeTo(size, Speed)).Eased(AnimationType);
}

/*
 * Snaps the node to InitialScale on enabling, then tweens it to MiddleScale and, where that
 * differs, on to FinalScale. OnComplete runs after the last leg.
 */
namespace Vorlique.Game.Ui;

/// <summary>Scales its node in through a middle size whenever it is enabled.</summary>
public sealed class AnimateScaleOnEnable : SingleTweenEffect
{
    public Vector2 InitialScale { get; init; }
    public Vector2 MiddleScale { get; init; } = Vector2.One;
    public Vector2 FinalScale { get; init; } = Vector2.One;
    public Ease AnimationType { get; init; } = Ease.InOutSine;
    public float FirstAnimationTime { get; init; }
    public float SecondAnimationTime { get; init; }
    public Action? OnComplete { get; set; }

    protected override void OnEnable()
    {
        Node.Scale = InitialScale;
        // Equal middle and final scales, as by default, leave out the second leg. OnComplete is
        // then read here, on enabling, and otherwise only when Settle starts.
        Play(Node.ScaleTo(MiddleScale, FirstAnimationTime)).Eased(AnimationType).Then(FinalScale == MiddleScale ? OnComplete : Settle);
    }

    private void Settle() => Play(Node.ScaleTo(FinalScale, SecondAnimationTime)).Eased(AnimationType).Then(OnComplete);
}

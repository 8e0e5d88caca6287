/*
 * Holds the settings of a move and a fade, and starts either on the node given to Initialize. They
 * are separate tweens, each with its own time, curve and callback.
 */
namespace Vorlique.Game.Ui;

/// <summary>A move and a fade that can be played on any node.</summary>
public sealed class AnimatePositionAndAlpha
{
    private Node? target;

    public Vector2 AnimationEndPosition { get; init; }
    public Ease PositionAnimationCurve { get; init; } = Ease.InOutSine;
    public float MoveTime { get; init; } = 1;
    public float AnimationEndAlpha { get; init; }
    public Ease FadeAnimationCurve { get; init; } = Ease.InOutSine;
    public float FadeTime { get; init; } = 1;

    /// <summary>
    /// Has to be called first: without a target both animations do nothing, and their callbacks do
    /// not run.
    /// </summary>
    public void Initialize(Node node) => target = node;

    public void AnimatePosition(Action? onComplete) =>
        target?.MoveLocalTo(AnimationEndPosition, MoveTime).Eased(PositionAnimationCurve).Then(onComplete);

    public void AnimateAlpha(Action? onComplete) => target?.FadeTo(AnimationEndAlpha, FadeTime).Eased(FadeAnimationCurve).Then(onComplete);
}

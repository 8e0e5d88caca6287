/*
 * Forwards to the animator's own IsPlaying and keeps no state.
 */
namespace Vorlique.Game.Ui;

public static class AnimatorExtensions
{
    public static bool IsAnimating(this Animator animator) => animator.IsPlaying;
}

/*
 * Turns clicks and the end of an animation into optional callbacks, finding that end by comparing
 * the animator's state from frame to frame.
 */
namespace Vorlique.Game.Ads;

/// <summary>Reports a click on its node, and the end of the node's animation.</summary>
public sealed class PrivacyPolicyCallbacks : Component
{
    private bool wasPlaying;

    public Action? action_callback { get; init; }
    public Action? anim_completed_callback { get; init; }

    public void OnAnimationEnd() => anim_completed_callback?.Invoke();

    protected override void OnWake() => Node.Add(new Button(() => action_callback?.Invoke()));

    protected override void OnFrame()
    {
        var isPlaying = Node.Get<Animator>() is { IsPlaying: true };
        // Fires once, on the change from playing to stopped; a missing animator counts as stopped.
        if (wasPlaying && !isPlaying)
        {
            OnAnimationEnd();
        }

        wasPlaying = isPlaying;
    }
}

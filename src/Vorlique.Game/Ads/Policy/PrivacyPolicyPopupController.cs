using Vorlique.Game.Ui;

namespace Vorlique.Game.Ads;

/// <summary>A notice that outlives scene changes and can reopen the policy. Its buttons act once their "Press" clip has played.</summary>
public sealed class PrivacyPolicyPopupController(Node background, Node main, Node closeButton, Node tryAgainButton) : Component
{
    protected override void OnFirstFrame()
    {
        Stage.Keep(Node, order: 1);
        background.Add(new PrivacyPolicyCallbacks { action_callback = Node.Destroy });
        main.Add(new PrivacyPolicyCallbacks());
        ActAfterPress(closeButton, Node.Destroy);
        ActAfterPress(tryAgainButton, () =>
        {
            PrivacyPolicyController.Show();
            Node.Destroy();
        });
    }

    private static void ActAfterPress(Node button, Action action) => button.Add(new PrivacyPolicyCallbacks
    {
        action_callback = () =>
        {
            button.Get<Animator>()?.Play("Press");
            SoundManager.Instance.Play(Sound.UIButton);
        },
        anim_completed_callback = action,
    });
}

using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>Puts the tutorial's spotlight on its node while that is shown at one of some checkpoints.</summary>
public sealed class TutorialOverlayHelper(params IReadOnlyList<TutorialStatus> states) : Component
{
    private TutorialOverlayPopup? overlay;

    protected override void OnEnable() => this.FollowTutorial(Apply);

    // A spotlight without its control would leave nothing to tap.
    protected override void OnDisable() => overlay.OrNull()?.Close();

    private void Apply(TutorialStatus status)
    {
        if (!states.Contains(status))
        {
            overlay.OrNull()?.Close();
        }
        else if (!overlay.Exists())
        {
            BaseScene.Instance?.OpenPopup<TutorialOverlayPopup>(
                PopupNames.TUTORIAL_OVERLAY_POPUP_NAME,
                popup => (overlay = popup).Setup(Node, new Vector2(140, 0)),
                darkenBackground: false,
                fullscreenBlock: false);
        }
    }
}

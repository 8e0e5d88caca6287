/*
 * Lets the player into voting step by step: the tab unlocks once the tutorial is finished, and a
 * click must pass the online check and then the served check before the popup that precedes voting
 * opens.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Competition;

/// <summary>The tab that leads into voting once the tutorial is over.</summary>
public sealed class BottomMenuVoteNavigationView() : BottomMenuBaseNavigationView("Vote", Icons.Heart, SceneNames.VOTE_SCENE_NAME)
{
    public override bool IsLocked() => !TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.Finish);

    public override bool CanClick() => MultiplayerController.ServerTimeAvailable && !InFocus() && !Transition.IsBusy;

    public override void OnButtonClick()
    {
        EventManager.VoteButtonClicked();
        if (MultiplayerController.RequireOnline() && BaseScene.Instance is { } scene)
        {
            // Popups close once the player is online, even if the served check below then ends the
            // way.
            scene.CloseAllPopups();
            if (MultiplayerController.RequireServed())
            {
                scene.OpenPopup<Popup>(PopupNames.BEFORE_VOTING_POPUP_NAME);
            }
        }
    }

    protected override void ExplainLock() => BaseUnlockFeaturePopup.Show(PopupNames.UNLOCK_VOTING_FEATURE_POPUP_NAME);
}

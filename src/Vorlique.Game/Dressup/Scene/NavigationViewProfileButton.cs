using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Dressup;

/// <summary>The menu's way to the player's own room. It opens when the tutorial ends.</summary>
public sealed class NavigationViewProfileButton() : NavigationViewBaseButton("My Room", Icons.Hanger, SceneNames.ROOM_SCENE_NAME)
{
    public override bool IsLocked() => !TutorialState.IsAtOrPassedCheckpoint(TutorialStatus.Finish);

    public override void OnButtonClick() => GoTo(SceneNames.ROOM_SCENE_NAME);

    protected override void ExplainLock() => BaseUnlockFeaturePopup.Show(PopupNames.UNLOCK_ROOM_POPUP_NAME);
}

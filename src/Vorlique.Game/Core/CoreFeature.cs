/*
 * Registers the blank scene, the shared dialogs and the toast template by name, each with a
 * function that builds it, and adds two launch steps.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

public static class CoreFeature
{
    public static void Register(GameSetup setup)
    {
        setup.Scene(SceneNames.BLANK_SCENE_NAME, () => BaseScene.Build(Kit.Backdrop()));
        // Built without title or text, which AlertPopup.Show and Announcements fill in on opening.
        setup.Popup(PopupNames.ALERT_POPUP_NAME, PopupCanvas.Overlay, () => new AlertPopup().Build(Icons.Info));
        setup.Popup(PopupNames.YES_NO_ALERT_POPUP_NAME, PopupCanvas.Overlay, () => YesNoAlertPopup.Build(stacked: false));
        setup.Popup(PopupNames.YES_NO_TOP_DOWN_ALERT_POPUP_NAME, PopupCanvas.Overlay, () => YesNoAlertPopup.Build(stacked: true));
        setup.Popup(PopupNames.LOADING_POPUP_NAME, PopupCanvas.Overlay, LoadingPopup.Build);
        Templates.Register(ToastSystem.PREFAB_NAME, ToastMessageView.Build);
        setup.OnLaunch(LaunchStep.Core, SceneNames.Initialize);
        // Kept on the stage rather than in a scene, since it must reopen an unread alert in the
        // next scene.
        setup.OnLaunch(LaunchStep.Core, () => Stage.Keep(new Node("Announcements").With(new Announcements())));
    }
}

using Vorlique.Game.Setup;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

/// <summary>Registers the loading screen, the stock dialogs and the toast.</summary>
public static class CoreFeature
{
    public static void Register(GameSetup setup)
    {
        setup.Scene(SceneNames.LOADING_SCENE_NAME, InitialGameLoader.Build);
        setup.Scene(SceneNames.BLANK_SCENE_NAME, () => BaseScene.Build(Kit.Backdrop()));
        setup.Template(PopupNames.ALERT_POPUP_NAME, () => new AlertPopup().Build(Icons.Info));
        setup.Template(PopupNames.YES_NO_ALERT_POPUP_NAME, () => YesNoAlertPopup.Build(stacked: false));
        setup.Template(PopupNames.YES_NO_TOP_DOWN_ALERT_POPUP_NAME, () => YesNoAlertPopup.Build(stacked: true));
        setup.Template(PopupNames.LOADING_POPUP_NAME, LoadingPopup.Build);
        setup.Template(ToastSystem.PREFAB_NAME, ToastMessageView.Build);
        setup.OnLaunch(LaunchStep.Pictures, InitialGameLoader.PreparePictures);
        setup.OnLaunch(LaunchStep.Core, SceneNames.Initialize);
        LoadingConditions.Add<SaveDataLoadingCondition>(LoadingStep.SaveData, "Unpacking your wardrobe");
    }
}

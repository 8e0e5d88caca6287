using Vorlique.Game.Setup;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Core;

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
        setup.OnLaunch(LaunchStep.Core, SceneNames.Initialize);
        LoadingConditions.Add<SaveDataLoadingCondition>(LoadingStep.SaveData, "Unpacking your wardrobe");
        RegisterUnlockPopups(setup);
    }

    private static void RegisterUnlockPopups(GameSetup setup)
    {
        setup.Template(PopupNames.UNLOCK_VOTING_FEATURE_POPUP_NAME, () => new BaseUnlockFeaturePopup().Build(
            Icons.Heart,
            "Voting is locked",
            "Travel to <b>Chicago</b> to vote on other players' looks and earn rewards!"));
        setup.Template(PopupNames.UNLOCK_WHEEL_OF_FORTUNE_POPUP_NAME, () => new BaseUnlockFeaturePopup().Build(
            Icons.Wheel,
            "The wheel is locked",
            "Unlock <b>Chicago</b> to spin the Wheel of Fortune for clothes and prizes!"));
        setup.Template(PopupNames.UNLOCK_LEVEL_REWARDS_FEATURE_POPUP_NAME, () => new UnlockFeatureByCompetitionsCompletedPopup().Build(
            Icons.Gift,
            "Level rewards are locked",
            "Complete more competitions to collect a reward for every level you reach!"));
    }
}

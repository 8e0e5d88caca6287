using Vorlique.Game.Core;
using Vorlique.Game.Setup;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Online;

/// <summary>Registers the online session and its popups.</summary>
public static class OnlineFeature
{
    public static void Register(GameSetup setup)
    {
        setup.Template(PopupNames.NO_INTERNET_POPUP_NAME, NoInternetPopup.Build);
        setup.Template(PopupNames.UPDATE_GAME_POPUP_NAME, UpdateGamePopup.Build);
        setup.Template(PopupNames.LOGGED_OUT_POPUP_NAME, LoggedOutPopup.Build);
        setup.Template(PopupNames.SIGN_IN_OPTIONS_POPUP_NAME, SignInOptionsPopup.Build);
        setup.Template(PasswordSignInPopup.Path, PasswordSignInPopup.Build);
        SettingsPopup.Add(SettingsSection.Account, AccountSection.Build);

        LoadingConditions.Add<InternetLoadingCondition>(LoadingStep.Internet, "Waiting for a connection");
        LoadingConditions.Add<ServerLoadingCondition>(LoadingStep.Server, "Connecting to the server");
        LoadingConditions.Add<AuthenticationLoadingCondition>(LoadingStep.Authentication, "Signing in");
        LoadingConditions.Add<LoggedOutLoadingCondition>(LoadingStep.LoggedOut, "Waiting for you");

        setup.InSessionRoot(() => new FileDatabase());
        setup.InSessionRoot(() => new OneDeviceGuard());
        setup.OnSessionStart(OnlineModule.PlayerProfiles, PlayerProfiles.Initialize);
        setup.OnCleanup(CleanupStep.PlayerProfiles, PlayerProfiles.Dispose);
        setup.OnCleanup(CleanupStep.MobileNotifications, MobileNotifications.ResetEverything);
        setup.OnCleanup(CleanupStep.EventHub, EventManager.ResetAllEvents);
        setup.OnCleanup(CleanupStep.RemoteSettings, RemoteSettings.StopListening);
        setup.OnLaunch(LaunchStep.Core, () => Stage.Keep(new Node("Reminders").With(new MobileNotifications())));
        Scenes.Loaded += StartSessionInLoadingScene;
    }

    private static void StartSessionInLoadingScene(string sceneName)
    {
        if (sceneName == SceneNames.LOADING_SCENE_NAME && MultiplayerController.Instance is null)
        {
            Stage.Keep(SessionSteps.BuildRoot());
        }
    }
}

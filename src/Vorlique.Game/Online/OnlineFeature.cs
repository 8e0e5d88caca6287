/*
 * Hooks the online part into the game through a single call to Register, which hands over builders
 * and callbacks to be run later. The session itself starts when the loading scene loads and no
 * MultiplayerController exists: its root is then built and kept on the stage. Register subscribes
 * to static events, so a second call would have those handlers run twice.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>Registers the online session and its popups.</summary>
public static class OnlineFeature
{
    public static void Register(GameSetup setup)
    {
        setup.Popup(PopupNames.NO_INTERNET_POPUP_NAME, PopupCanvas.Overlay, NoInternetPopup.Build);
        setup.Popup(PopupNames.UPDATE_GAME_POPUP_NAME, PopupCanvas.Overlay, UpdateGamePopup.Build);
        setup.Popup(PopupNames.LOGGED_OUT_POPUP_NAME, PopupCanvas.Overlay, LoggedOutPopup.Build);
        setup.Popup(PopupNames.SIGN_IN_OPTIONS_POPUP_NAME, PopupCanvas.Overlay, SignInOptionsPopup.Build);
        setup.Popup(PasswordSignInPopup.Path, PopupCanvas.Overlay, PasswordSignInPopup.Build);
        SettingsPopup.Add(SettingsSection.Account, AccountSection.Build);

        // The text is fixed at registration; TrimEnd drops any slashes that end the server's
        // address.
        LoadingConditions.Add<InternetLoadingCondition>(
            LoadingStep.Internet, GameHost.Current.Server is { } server ? $"Waiting for {server}".TrimEnd('/') : "Waiting for a connection");
        LoadingConditions.Add<ServerLoadingCondition>(LoadingStep.Server, "Connecting to the server");
        LoadingConditions.Add<AuthenticationLoadingCondition>(LoadingStep.Authentication, "Signing in");
        LoadingConditions.Add<SaveDataLoadingCondition>(LoadingStep.SaveData, "Unpacking your wardrobe");
        LoadingConditions.Add<LoggedOutLoadingCondition>(LoadingStep.LoggedOut, "Waiting for you");

        LoadingPopup.ShowWhile(() => MultiplayerController.LoadingContent);
        FileDatabase.OnBeforeSave += SaveLineage.CountWrite;
        // Binds the account client that is current now; a later change of BackendClient.Current
        // would not reach this handler.
        FileDatabase.OnBeforeSave += BackendClient.Current.Accounts.KeepSignIn;
        SaveRecords.Allow<OutboxSaveData>();
        SaveRecords.Allow<UncountedResultsSaveData>();
        FileDatabase.WhenLoaded(Outbox.Open);
        // Passed as factories, these three objects are not created by the registration itself.
        setup.InSessionRoot(() => new FileDatabase(new ServerCopy()));
        setup.InSessionRoot(() => new OneDeviceGuard());
        setup.InSessionRoot(() => new OutboxCourier());
        setup.OnSessionStart(OnlineModule.PlayerProfiles, PlayerProfiles.Initialize);
        setup.OnCleanup(CleanupStep.PlayerProfiles, PlayerProfiles.Dispose);
        setup.OnCleanup(CleanupStep.Notifications, Notifications.Dispose);
        setup.OnCleanup(CleanupStep.MobileNotifications, MobileNotifications.ResetEverything);
        setup.OnCleanup(CleanupStep.EventHub, EventManager.ResetAllEvents);
        setup.OnCleanup(CleanupStep.RemoteSettings, RemoteSettings.StopListening);
        setup.OnCleanup(CleanupStep.BackgroundMusic, BackgroundMusic.Dispose);
        setup.OnLaunch(LaunchStep.Core, () => Stage.Keep(new Node("Reminders").With(new MobileNotifications())));
        Scenes.Loaded += StartSessionInLoadingScene;
    }

    private static void StartSessionInLoadingScene(string sceneName)
    {
        // The loading scene may load again while a session lives; without the null check a second
        // root would then be kept beside the first.
        if (sceneName == SceneNames.LOADING_SCENE_NAME && MultiplayerController.Instance is null)
        {
            Stage.Keep(SessionSteps.BuildRoot());
        }
    }
}

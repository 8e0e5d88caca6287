using Vorlique.Game.Core;
using Vorlique.Game.Setup;

namespace Vorlique.Game.Online;

/// <summary>Registers the online session and its popups.</summary>
public static class OnlineFeature
{
    public static void Register(GameSetup setup)
    {
        setup.InSessionRoot(() => new FileDatabase());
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

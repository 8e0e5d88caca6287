using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Setup;

namespace Vorlique.Game.Ui;

/// <summary>Registers the menu, the settings, sound and the tutorial.</summary>
public static class UiFeature
{
    public static void Register(GameSetup setup)
    {
        SaveRecords.Allow<TutorialStateSaveData>();
        SaveRecords.Allow<AppReviewPopupDeciderSaveData>();
        setup.Template(PopupNames.SETTINGS_POPUP_NAME, SettingsPopup.Build);
        RegisterTutorial(setup);
        setup.OnLaunch(LaunchStep.Core, StartAudio);
        setup.InSessionRoot(() => new AppReviewPopupDecider(() => CityObjectList.All.Count(city => !city.Locked)));
        setup.InSessionRoot(() => new NoCityProgressionTutorialFix());
        setup.OnSessionStart(OnlineModule.TutorialState, TutorialState.Initialize);
        setup.OnCleanup(CleanupStep.TutorialState, TutorialState.Reset);
        setup.OnCleanup(CleanupStep.Notifications, Notifications.Dispose);
        setup.OnCleanup(CleanupStep.BackgroundMusic, BackgroundMusic.Dispose);

        BottomMenu.Add(BottomTab.Menu, () => new BottomMenuContextualMenuNavigationView());
        ContextualMenu.Add(MenuEntry.Settings, () => new NavigationViewSettingsButton());
        InGameNotificationSettings.Add(InGameNotificationType.Actionable, () => new ActionableNotificationTracker().Build(Icons.Bell));
    }

    private static void RegisterTutorial(GameSetup setup)
    {
        setup.Scene(SceneNames.TUTORIAL_SCENE_NAME, TutorialSceneController.Build);
        setup.Template(PopupNames.TUTORIAL_OVERLAY_POPUP_NAME, TutorialOverlayPopup.Build);
        setup.Template(TutorialPopup.Path, TutorialPopup.Build);
        Pointer(TutorialPointerType.Finger, "art/tutorial/finger");
        Pointer(TutorialPointerType.Arrow, "art/tutorial/arrow");

        void Pointer(TutorialPointerType type, string picture) => setup.Template(
            PlaceTutorialPointerAtPosition.TemplateOf(type), () => PlaceTutorialPointerAtPosition.BuildPointer(Picture.Load(picture)));
    }

    private static void StartAudio()
    {
        SoundSettingChangeListener.Initialize();
        Stage.Keep(new Node("Audio").Holding(SoundManager.Build(), new Node("Music").With(new BackgroundMusic())));
        Kit.Clicked += () => SoundManager.Instance.Play(Sound.UIButton);
    }
}

/*
 * Hands the game builders and handlers under names and keys, so that most parts are made only when
 * needed. Register is the entry point; it calls RegisterPointers directly but leaves the wallpaper
 * and StartAudio to launch steps.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Ui;

/// <summary>Registers the menu, the settings, sound and the tutorial's state and pointers.</summary>
public static class UiFeature
{
    public static void Register(GameSetup setup)
    {
        // Register is meant to run once, as a second call would add this handler again.
        Clock.Jumped += Notifications.OnClockJumped;
        SaveRecords.Allow<TutorialStateSaveData>();
        setup.Popup(PopupNames.SETTINGS_POPUP_NAME, PopupCanvas.Normal, SettingsPopup.Build);
        RegisterPointers(setup);
        setup.OnLaunch(LaunchStep.Pictures, () => Screen.Wallpaper = Picture.Load("art/effects/wallpaper"));
        setup.OnLaunch(LaunchStep.Core, StartAudio);

        BottomMenu.Add(BottomTab.Menu, () => new BottomMenuContextualMenuNavigationView());
        ContextualMenu.Add(MenuEntry.Settings, () => new NavigationViewSettingsButton());
        InGameNotificationSettings.Add(InGameNotificationType.Actionable, () => new ActionableNotificationTracker().Build(Icons.Bell));
    }

    private static void RegisterPointers(GameSetup setup)
    {
        setup.Popup(PopupNames.TUTORIAL_OVERLAY_POPUP_NAME, PopupCanvas.Overlay, TutorialOverlayPopup.Build);
        Pointer(TutorialPointerType.Finger, "art/tutorial/finger");
        Pointer(TutorialPointerType.Arrow, "art/tutorial/arrow");

        // The name comes from the same method that PlaceOn uses for its lookup, so the two agree.
        // The picture is loaded when a pointer is built, not here.
        static void Pointer(TutorialPointerType type, string picture) => Templates.Register(
            PlaceTutorialPointerAtPosition.TemplateOf(type), () => PlaceTutorialPointerAtPosition.BuildPointer(Picture.Load(picture)));
    }

    private static void StartAudio()
    {
        SoundSettingChangeListener.Initialize();
        Stage.Keep(new Node("Audio").Holding(SoundManager.Build(), new Node("Music").With(new BackgroundMusic())));
        // The instance is read at each click, not when the handler is added.
        Kit.Clicked += sound => SoundManager.Instance.Play(sound);
    }
}

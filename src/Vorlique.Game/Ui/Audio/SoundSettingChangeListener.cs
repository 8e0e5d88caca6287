namespace Vorlique.Game.Ui;

/// <summary>Pauses all audio while the player has sound switched off.</summary>
public static class SoundSettingChangeListener
{
    public static void Initialize()
    {
        Settings.OnSettingChanged.Subscribe((_, _) => Apply());

        // Signing out erases the settings without announcing it; the loading scene follows.
        Scenes.Loaded += _ => Apply();
        Apply();
    }

    private static void Apply() => Audio.Paused = !Settings.GetSettingState(Setting.Sound);
}

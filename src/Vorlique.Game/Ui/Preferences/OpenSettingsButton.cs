namespace Vorlique.Game.Ui;

/// <summary>A round button that opens the settings, for screens without the menu.</summary>
public static class OpenSettingsButton
{
    public static Node Build() => Kit.IconButton("Settings", Icons.Settings, SettingsPopup.Open);
}

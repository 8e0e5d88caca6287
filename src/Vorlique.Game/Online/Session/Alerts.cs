using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

/// <summary>Alerts that an operation waits for.</summary>
internal static class Alerts
{
    public static string ProgressNotLoaded => PlayerProfiles.ServerSaveIsNewer
        ? SaveMishaps.ServerCopyIsNewer
        : "Could not load progress from server. Check your internet connection or try again later";

    public static Task ShowError(string text) => Show("ERROR", text);

    /// <summary>Completes when the alert is gone, be it closed by the player or taken away with its scene.</summary>
    public static Task Show(string title, string text, bool closeOnBackgroundClick = true)
    {
        AlertPopup? alert = null;
        BaseScene.Instance?.OpenPopup<AlertPopup>(
            PopupNames.ALERT_POPUP_NAME, opened => alert = opened, closeOnBackgroundClick: closeOnBackgroundClick);
        alert?.SetTitle(title);
        alert?.SetText(text);
        return Clock.Until(() => !alert.Exists());
    }
}

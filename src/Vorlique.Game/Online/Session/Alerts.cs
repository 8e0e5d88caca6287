using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

/// <summary>Alerts that an operation waits for, or that the player must not miss.</summary>
internal static class Alerts
{
    public static string ProgressNotLoaded => PlayerProfiles.ServerSaveIsNewer
        ? SaveMishaps.ServerCopyIsNewer
        : "Could not load progress from server. Check your internet connection or try again later";

    public static Task ShowError(string text) => Show("ERROR", text);

    /// <summary>Completes when the alert is gone, be it closed by the player or taken away with its scene.</summary>
    public static Task Show(string title, string text, bool closeOnBackgroundClick = true)
    {
        var alert = AlertPopup.Show(title, text, closeOnBackgroundClick: closeOnBackgroundClick);
        return Clock.Until(() => !alert.Exists());
    }

    /// <summary>Tells her what she must not miss, once the game has loaded: until then it would wait for her, and a prize would vanish.</summary>
    public static async Task Announce(string title, string text, Action? onRead = null)
    {
        await Clock.Until(() => !SceneNames.IsCurrentScene(SceneNames.LOADING_SCENE_NAME), cancellation: SessionSteps.SessionEnd);
        Announcements.Post(title, text, onRead);
    }
}

using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Online;

/// <summary>Tells the player that another device has taken over her account, be it when she next starts the game.</summary>
public sealed class LoggedOutPopup : AlertPopup
{
    private const string UnreadKey = "LoggedOut";

    /// <summary>Has each session tell her until she has closed the popup.</summary>
    /// <param name="unsentFile">Where the progress lies that could not be uploaded, if any could not.</param>
    public static void Announce(AuthenticationMethod method, string? unsentFile = null)
    {
        var unsent = unsentFile is null ? "" : $" What this one could not upload is kept here:{Announcements.Naming(unsentFile)}";
        Preferences.SetString(
            UnreadKey, $"You've been logged out because you logged in with this {method.Keeper()} account from another device.{unsent}");
    }

    public static void ShowUnread()
    {
        if (Preferences.Has(UnreadKey))
        {
            BaseScene.Instance?.OpenPopup<LoggedOutPopup>(
                PopupNames.LOGGED_OUT_POPUP_NAME,
                popup =>
                {
                    popup.SetTitle("Logged out");
                    popup.SetText(Preferences.GetString(UnreadKey));
                    popup.onClose += () => Preferences.Delete(UnreadKey);
                },
                closeOnBackgroundClick: false);
        }
    }

    public static Node Build()
    {
        var popup = new LoggedOutPopup();
        var dialog = popup.Build(Icons.Exit, button: "Sign in again", onPressed: OpenSignInOptionsPopup.Open);
        popup.DisplayClosePopupButton(true);
        return dialog;
    }
}

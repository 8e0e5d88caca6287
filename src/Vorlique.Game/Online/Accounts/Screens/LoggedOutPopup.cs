using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Online;

/// <summary>Tells the player that another device has taken over her account.</summary>
public sealed class LoggedOutPopup : AlertPopup
{
    /// <param name="unsentFile">Where the progress lies that could not be uploaded, if any could not.</param>
    public static void Show(AuthenticationMethod method, string? unsentFile = null) => BaseScene.Instance?.OpenPopup<LoggedOutPopup>(
        PopupNames.LOGGED_OUT_POPUP_NAME,
        popup =>
        {
            popup.SetTitle("Logged out");
            var unsent = unsentFile is null ? "" : $" What this one could not upload is kept here:{Announcements.Naming(unsentFile)}";
            popup.SetText($"You've been logged out because you logged in with this {method.Keeper()} account from another device.{unsent}");
        },
        closeOnBackgroundClick: false);

    public static Node Build()
    {
        var popup = new LoggedOutPopup();
        var dialog = popup.Build(Icons.Exit, button: "Sign in again", onPressed: OpenSignInOptionsPopup.Open);
        popup.DisplayClosePopupButton(true);
        return dialog;
    }
}

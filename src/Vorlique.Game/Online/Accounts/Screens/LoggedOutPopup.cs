using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Online;

/// <summary>Tells the player that another device has taken over her account.</summary>
public sealed class LoggedOutPopup : AlertPopup
{
    public static void Show(AuthenticationMethod method) => BaseScene.Instance?.OpenPopup<LoggedOutPopup>(
        PopupNames.LOGGED_OUT_POPUP_NAME,
        popup =>
        {
            popup.SetTitle("Logged out");
            popup.SetText($"You've been logged out because you logged in with this {method} account from another device.");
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

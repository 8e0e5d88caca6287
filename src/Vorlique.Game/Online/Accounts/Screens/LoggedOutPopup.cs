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

    public static new Node Build()
    {
        var popup = new LoggedOutPopup();
        return Kit.Dialog(popup,
            Kit.Emblem(Icons.Exit),
            Kit.Heading(out popup.titleText),
            Kit.Paragraph(out popup.bodyText),
            Kit.Caption("Sign in again to bring your progress back to this device."),
            Kit.EvenRow(Kit.QuietButton("OK", popup.OnButtonPressed), Kit.MainButton("Sign in", popup.OnSignIn)));
    }

    private void OnSignIn()
    {
        OpenSignInOptionsPopup.Open();
        Close();
    }
}

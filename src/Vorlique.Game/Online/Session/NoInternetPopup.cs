/*
 * Builds and opens the dialog shown when the server can't be reached. Show asks the current scene
 * to open it under its popup name, while Build assembles its content, whose one button closes it
 * and also answers Escape.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Online;

/// <summary>Tells the player that what she asked for needs the server.</summary>
public sealed class NoInternetPopup : Popup
{
    public static void Show(bool closeOnBackgroundClick = true) =>
        BaseScene.OpenOnce<NoInternetPopup>(PopupNames.NO_INTERNET_POPUP_NAME, closeOnBackgroundClick: closeOnBackgroundClick);

    public static Node Build()
    {
        var popup = new NoInternetPopup();
        return Kit.Dialog(popup,
            Kit.Emblem(Icons.Offline),
            Kit.Heading("No connection"),
            Kit.Paragraph("Vorlique can't reach its server. Check your internet connection and try again."),
            Kit.MainButton("OK", popup.Close).AnsweringEscape());
    }
}

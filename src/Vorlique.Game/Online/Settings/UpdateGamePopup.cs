/*
 * Builds the dialog that RemoteSettings opens once it finds the build outdated and the player can
 * be interrupted. The store link of MultiplayerSettings decides which advice and buttons it
 * carries.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Online;

/// <summary>Asks the player to update a build that the database no longer serves.</summary>
public sealed class UpdateGamePopup : Popup
{
    public static void Show() => BaseScene.OpenOnce<UpdateGamePopup>(PopupNames.UPDATE_GAME_POPUP_NAME, closeOnBackgroundClick: false);

    public static Node Build()
    {
        var popup = new UpdateGamePopup();
        // With a store page, "Update" opens it and does not itself close the popup, while "Later"
        // does. Without one, the text names the host's helper and a single button closes.
        var (advice, buttons) = MultiplayerSettings.GooglePlayStoreLink is { } page
            ? ("Update", Kit.EvenRow(Kit.QuietButton("Later", popup.Close), Kit.MainButton("Update", () => Device.OpenUrl(page))))
            : ($"Get it from {GameHost.Current.Helper}", Kit.MainButton("OK", popup.Close).AnsweringEscape());
        return Kit.Dialog(popup,
            Kit.Emblem(Icons.Sparkles),
            Kit.Heading("Time for an update"),
            Kit.Paragraph($"There is a newer version of Vorlique. {advice} to keep entering competitions and voting."),
            buttons);
    }
}

/*
 * Shows the popups about connection, updates, saving and signing in, each in a state that is
 * awkward to reach by hand. Simple pages call the game's own opening method; the others script a
 * Player who types, taps and scrolls. Sign-in calls are started without being awaited, so that the
 * script can go on and answer the dialog they open.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Tools;

internal sealed class OnlineGallery : IGallery
{
    /// <summary>
    /// The pages only pass this path on to the popups, and nothing in this class opens the file.
    /// </summary>
    private const string KeptFile = "/home/camille/.local/share/Vorlique/profiles/solo/SaveData_unsent.save";

    public IEnumerable<GalleryPage> Pages =>
    [
        GalleryPage.Of("NoInternetPopup", () => NoInternetPopup.Show()),
        GalleryPage.Of("UpdateGamePopup", UpdateGamePopup.Show),
        GalleryPage.Of("UpdateGamePopup-store", UpdateGamePopup.Show) with { Options = Addresses },
        GalleryPage.Of("LoggedOutPopup", () => TellOfSignOut()),
        GalleryPage.Of("LoggedOutPopup-unsent", () => TellOfSignOut(KeptFile)),
        GalleryPage.Of("AlertPopup-cannot-save", SaveMishaps.CannotSave),
        GalleryPage.Of("AlertPopup-overtaken", () => SaveMishaps.Overtaken(KeptFile)),
        GalleryPage.Of("AlertPopup-damaged-save", () => SaveMishaps.Damaged(KeptFile, SaveMishaps.Recovery.Backup)),
        GalleryPage.Of("AlertPopup-damaged-database", () => SaveMishaps.BackendReplaced(KeptFile)),
        GalleryPage.Of("AlertPopup-newer-save", () => SaveMishaps.FromNewerBuild(KeptFile)),
        new("SettingsPopup-support", player =>
        {
            player.Do(SettingsPopup.Open);
            player.ScrollTo("#Copy address");
        }) { Options = Addresses },
        GalleryPage.Of("SignInOptionsPopup", OpenSignInOptionsPopup.Open),
        GalleryPage.Of("YesNoAlertPopup-sign-in", () => SignInButton.SignIn(AuthenticationMethod.Google)),
        GalleryPage.Of("YesNoAlertPopup-new-player", () => MultiplayerController.AskToStartAnew().Forget()),
        GalleryPage.Of("PasswordSignInPopup", AskForPassword),
        new("PasswordSignInPopup-refused", player =>
        {
            player.Do(AskForPassword);
            EnterPassword(player);
            player.Press(Key.Enter);
        }),
        new("SettingsPopup-signed-in", player =>
        {
            // The sign-in is left running while the next lines fill in its dialog. After Register
            // come five seconds, so that the settings open on a player who is signed in.
            player.Do(() => SignInButton.ContinueSignIn(AuthenticationMethod.Google).Forget());
            EnterPassword(player);
            player.Tap("Register", thenWait: 5);
            player.Do(SettingsPopup.Open);
        }),
        new("BlankScene-delete-account", player =>
        {
            player.Do(DeleteAccountButton.DeleteAccount);
            player.Tap("I'm sure");
        }),
    ];

    /// <summary>
    /// Each read builds new options, so the pages that use them share no object. The initializer
    /// sets two entries in the Settings that PlayerOptions already has, and does not replace the
    /// collection.
    /// </summary>
    private static PlayerOptions Addresses => new()
    {
        Settings = { ["store-address"] = "https://store.example", ["support-address"] = "support@example.com" },
    };

    /// <summary>
    /// Stops with the password typed but not sent: the caller decides whether to press Enter or tap
    /// Register.
    /// </summary>
    private static void EnterPassword(Player player)
    {
        player.Type("Ada");
        player.Press(Key.Enter);
        player.Type("a long secret");
    }

    /// <summary>
    /// The sign-out is announced first, since ShowUnread is given no arguments of its own. Without
    /// a kept file the announcement carries null.
    /// </summary>
    private static void TellOfSignOut(string? keptFile = null)
    {
        LoggedOutPopup.Announce(AuthenticationMethod.Google, keptFile);
        LoggedOutPopup.ShowUnread();
    }

    private static void AskForPassword() => PasswordSignInPopup.Ask().Forget();
}

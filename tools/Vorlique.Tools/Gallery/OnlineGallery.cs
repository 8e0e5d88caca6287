using Vorlique.Game.Online;
using Vorlique.Protocol;

namespace Vorlique.Tools;

internal sealed class OnlineGallery : IGallery
{
    public IEnumerable<GalleryPage> Pages =>
    [
        GalleryPage.Of("NoInternetPopup", () => NoInternetPopup.Show()),
        GalleryPage.Of("UpdateGamePopup", UpdateGamePopup.Show),
        GalleryPage.Of("LoggedOutPopup", () => LoggedOutPopup.Show(AuthenticationMethod.Google)),
        GalleryPage.Of("SignInOptionsPopup", OpenSignInOptionsPopup.Open),
        GalleryPage.Of("YesNoAlertPopup-sign-in", () => SignInButton.SignIn(AuthenticationMethod.Facebook)),
        GalleryPage.Of("PasswordSignInPopup", AskForPassword),
        new("PasswordSignInPopup-refused", player =>
        {
            player.Do(AskForPassword);
            player.Type("Ada");
            player.Press(Key.Enter);
            player.Type("not registered");
            player.Press(Key.Enter);
        }),
        new("BlankScene-delete-account", player =>
        {
            player.Do(DeleteAccountButton.DeleteAccount);
            player.Tap("I'm sure");
        }),
    ];

    private static void AskForPassword() => PasswordSignInPopup.Ask(AuthenticationMethod.Google, CredentialKind.WebAccount).Forget();
}

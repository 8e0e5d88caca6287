/*
 * Builds a button that is visible only while an account is signed in, and signs out once the
 * player has confirmed; cancelling changes nothing.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Online;

public static class SignOutButton
{
    public static Node Build() =>
        Kit.QuietButton("Sign out", SignOut, Icons.Exit).With(new ShownWhenSignedIn(method => method.IsAccount()));

    public static void SignOut() => YesNoAlertPopup.Ask(
        "Are you sure?",
        "You won't be able to play again until you sign in.",
        onYes: () => MultiplayerController.SignOut().Forget(),
        yes: "Sign out",
        no: "Cancel");
}

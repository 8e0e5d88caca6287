/*
 * Explains what an account is good for here and builds a button for each provider, of which
 * SignInButton leaves only Google's active. The popup takes no result from the buttons: it hears
 * of a sign-in through the OnAuthenticated event and then closes itself.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Online;

/// <summary>Offers the account providers, and closes once the player has signed in with one.</summary>
public sealed class SignInOptionsPopup : Popup
{
    private const string SoloPromise = "You are playing alone, so an account stays on this computer: nothing is saved online. "
        + "It keeps your progress under a name and password while someone else plays.";

    private const string ServerPromise = "An account keeps your progress on the server you have joined. "
        + "Sign in to carry on from any computer that joins it too.";

    public static Node Build()
    {
        var popup = new SignInOptionsPopup();
        // Solo play and a joined server keep the progress in different places, so icon, heading
        // and promise are picked together, once, as the dialog is built.
        var (icon, heading, promise) = GameHost.Current.IsSolo
            ? (Icons.Person, "Take turns on this computer", SoloPromise)
            : (Icons.Cloud, "Keep your progress safe", ServerPromise);
        return Kit.Dialog(popup,
            Kit.Emblem(icon),
            Kit.Heading(heading),
            Kit.Paragraph(promise),
            SignInButton.Build(AuthenticationMethod.Facebook, Icons.Person),
            SignInButton.Build(AuthenticationMethod.Google, Icons.Lock),
            SignInButton.Build(AuthenticationMethod.Apple, Icons.Shield),
            Kit.CornerClose(popup.Close));
    }

    protected override void OnEnable() => this.Listen(EventManager.OnAuthenticated, OnAuthenticated);

    private void OnAuthenticated(AuthenticationMethod current, AuthenticationMethod previous)
    {
        // A change to a method that is no account leaves the choice open.
        if (current.IsAccount())
        {
            Close();
        }
    }
}

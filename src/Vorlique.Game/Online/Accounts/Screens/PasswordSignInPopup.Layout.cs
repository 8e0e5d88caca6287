/*
 * Builds the dialog around a new popup object. The out bindings fill its fields while the tree is
 * put together, and only then can the handlers below be attached to them.
 */
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Online;

public sealed partial class PasswordSignInPopup
{
    public static Node Build()
    {
        var popup = new PasswordSignInPopup();
        var dialog = Kit.Dialog(popup,
            Kit.Emblem(Icons.Lock),
            Kit.Heading("Your Vorlique account"),
            Kit.Caption("New here? Choose a password that you use nowhere else, and keep it: it can't be reset."),
            Kit.Field("Name", Limits.MaxNameLength).Bind(out popup.nameField),
            Kit.Field("Password", Limits.MaxPasswordLength, secret: true).Bind(out popup.passwordField),
            Kit.Text("", Theme.Small, Theme.DeepRose).Bind(out popup.problem).Hidden(),
            Kit.EvenRow(Kit.OtherButton("Register", popup.OnRegister), Kit.MainButton("Sign in", popup.OnSignIn)),
            Kit.CornerClose(popup.Close));
        popup.nameField.Submitted += _ => popup.passwordField.Focus();
        // Submitting the password counts as Sign in; registering takes a press of its own button.
        popup.passwordField.Submitted += _ => popup.OnSignIn();
        return dialog;
    }
}

/*
 * Turns a name and password into a credential for PasswordProvider, which awaits Ask. Both buttons
 * go through Submit with a different request; success stores the credential and closes the dialog,
 * while an AccountException leaves it open with an explanation. Ask sees only that the popup has
 * closed and then reads the credential field, so the field must be set before Close.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;
using Vorlique.Protocol;
using Vorlique.Services;

namespace Vorlique.Game.Online;

/// <summary>A provider's own dialog on a desktop: signs in to the game's backend with a name and password, or registers them.</summary>
public sealed class PasswordSignInPopup : Popup
{
    public const string Path = "Popups/PasswordSignInPopup";

    private Label problem = null!;
    private TextField nameField = null!;
    private TextField passwordField = null!;
    private Credential? credential;
    /// <summary>
    /// True while a request is under way, so that a second press or submission starts no other.
    /// </summary>
    private bool asking;

    private static AccountClient Accounts => BackendClient.Current.Accounts;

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
        popup.passwordField.Submitted += _ => popup.OnSignIn();
        return dialog;
    }

    /// <summary>The credential that the player obtained; null when she closed the dialog.</summary>
    public static async Task<Credential?> Ask()
    {
        if (BaseScene.Instance?.OpenPopup<PasswordSignInPopup>(Path, closeOnBackgroundClick: false) is not { } popup)
        {
            return null;
        }
        popup.nameField.Focus();
        // Either condition ends the wait, as the popup may be destroyed without having been
        // closed. A dialog left without success still has its null credential.
        await Clock.Until(() => !popup.Exists() || popup.Closing, intervalMilliseconds: 0);
        return popup.credential;
    }

    private static string Explain(BackendError error) => error switch
    {
        BackendError.WrongNameOrPassword => "That name and password don't match. New here? Choose Register.",
        BackendError.NameTaken => "That name is taken. If it is yours, choose Sign in.",
        BackendError.Throttled => "Too many attempts. Please wait a little and try again.",
        BackendError.Unreachable => "The server can't be reached. Check your internet connection.",
        BackendError.BadRequest => "That name or password can't be used. Please choose another.",
        _ => "Something went wrong. Please try again later.",
    };

    /// <summary>New names are of the web-account kind, but names of the other kind exist and must keep working.</summary>
    private static async Task<Credential> Request(string name, string password)
    {
        try
        {
            return await Accounts.RequestCredentialAsync(CredentialKind.WebAccount, name, password);
        }
        catch (AccountException error) when (error.Error == BackendError.WrongNameOrPassword)
        {
            // A wrong password thus costs two requests, and the second error is the one shown; any
            // other first error, such as Unreachable, goes to Submit after one.
            return await Accounts.RequestCredentialAsync(CredentialKind.SocialNetwork, name, password);
        }
    }

    private void OnSignIn() => Submit(Request).Forget();

    private void OnRegister() =>
        Submit((name, password) => Accounts.RegisterCredentialAsync(CredentialKind.WebAccount, name, password)).Forget();

    private async Task Submit(Func<string, string, Task<Credential>> request)
    {
        // Spaces around the name don't count, neither for the minimum nor in the request; the
        // password is taken as typed.
        var name = nameField.Text.Trim();
        if (name.Length < Limits.MinNameLength || passwordField.Text.Length < Limits.MinPasswordLength)
        {
            ShowProblem($"Use at least {Limits.MinNameLength} characters for the name and {Limits.MinPasswordLength} for the password.");
            return;
        }
        if (asking)
        {
            return;
        }

        asking = true;
        ShowProblem("");
        try
        {
            credential = await request(name, passwordField.Text);
            // The answer may arrive after the popup is gone, hence OrNull here and in the catch.
            this.OrNull()?.Close();
        }
        catch (AccountException error)
        {
            this.OrNull()?.ShowProblem(Explain(error.Error));
        }
        finally
        {
            // Runs after a failure too, otherwise the dialog would ignore every later try.
            asking = false;
        }
    }

    /// <summary>
    /// An empty text hides the label, which Submit uses to clear the old problem before a new
    /// request.
    /// </summary>
    private void ShowProblem(string text)
    {
        problem.Text = text;
        problem.Node.Active = text.Length > 0;
    }
}

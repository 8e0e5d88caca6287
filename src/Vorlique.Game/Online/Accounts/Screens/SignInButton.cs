using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Online;

/// <summary>The button that signs an anonymous player in with one provider.</summary>
public static class SignInButton
{
    /// <summary>The other two methods only run as the remembered one at start-up, so their buttons stay hidden.</summary>
    public static Node Build(AuthenticationMethod method, Picture icon) =>
        Kit.OtherButton($"Use a {method.Keeper()} account", () => SignIn(method), icon)
            .Set(button => button.Active = method == AuthenticationMethod.Google);

    public static void SignIn(AuthenticationMethod method)
    {
        if (!MultiplayerController.AuthenticatedWith.IsAccount() && MultiplayerController.RequireOnline())
        {
            var warning = $"If you've played this game before and connected to your {method.Keeper()} account again, "
                + "your current progress will be lost. Continue?";
            YesNoAlertPopup.Ask("Hold on", warning, () => ContinueSignIn(method).Forget(), yes: "Continue", no: "Cancel");
        }
    }

    public static async Task ContinueSignIn(AuthenticationMethod method)
    {
        switch (await MultiplayerController.LogIn(method))
        {
            case AuthenticationResult.InitialLoginSuccess:
                await MultiplayerController.WithOverlay(FileDatabase.ForceSaveAsync);
                ToastSystem.Show("Signed in!");
                break;
            case AuthenticationResult.ReauthenticationLoginSuccess:
                await MultiplayerController.Relaunch();
                ToastSystem.Show("Signed in!");
                break;
            case not AuthenticationResult.InitialLoginFailed:
                // Not a sign-out: the save on this device is the only copy of an anonymous player's progress.
                await MultiplayerController.Relaunch();
                break;
        }
    }
}

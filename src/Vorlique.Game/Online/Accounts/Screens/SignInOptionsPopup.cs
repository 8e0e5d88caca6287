using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Online;

/// <summary>Offers the account providers, and closes once the player has signed in with one.</summary>
public sealed class SignInOptionsPopup : Popup
{
    public static Node Build()
    {
        var popup = new SignInOptionsPopup();
        return Kit.Dialog(popup,
            Kit.Emblem(Icons.Cloud),
            Kit.Heading("Keep your progress safe"),
            Kit.Paragraph("Sign in to save your wardrobe online and carry on from any device."),
            SignInButton.Build(AuthenticationMethod.Facebook, Icons.Person),
            SignInButton.Build(AuthenticationMethod.Google, Icons.Globe),
            SignInButton.Build(AuthenticationMethod.Apple, Icons.Shield),
            Kit.CornerClose(popup.Close));
    }

    protected override void OnEnable() => this.Listen(EventManager.OnAuthenticated, OnAuthenticated);

    private void OnAuthenticated(AuthenticationMethod current, AuthenticationMethod previous)
    {
        if (current.IsAccount())
        {
            Close();
        }
    }
}

/*
 * Builds all rows at once, whoever is signed in, and leaves it to ShownWhenSignedIn to show those
 * that fit. The section therefore follows a sign-in or sign-out without being rebuilt, and at most
 * one of the three provider marks is visible. The delete link carries no such condition and stays
 * for guests as well.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Online;

/// <summary>The account's part of the settings: who is signed in, and the way in or out.</summary>
public static class AccountSection
{
    public static Node Build() => Kit.Column(
        Kit.ListRow(
                Kit.Emblem(Icons.Cloud, Theme.TapSize),
                Kit.Subheading("Playing as a guest").AlignedLeft().OneLine(),
                Kit.Caption("Saved on this device only").AlignedLeft(),
                Kit.MainButton("Sign in", OpenSignInOptionsPopup.Open).Compact())
            .With(new ShownWhenSignedIn(method => !method.IsAccount())),
        SignedInMark(AuthenticationMethod.Facebook),
        SignedInMark(AuthenticationMethod.Google),
        SignedInMark(AuthenticationMethod.Apple),
        SignOutButton.Build(),
        DeleteAccountButton.Build());

    /// <summary>
    /// The caption is chosen while building, whereas visibility is decided anew at each change of
    /// method.
    /// </summary>
    private static Node SignedInMark(AuthenticationMethod account) => Kit.ListRow(
            Kit.Emblem(Icons.Check, Theme.TapSize, Theme.DeepMint, Theme.PaleMint),
            Kit.Subheading($"Signed in with {account.Keeper()}").AlignedLeft().OneLine(),
            Kit.Caption(GameHost.Current.IsSolo ? "Saved on this computer only" : "Saved on the server too").AlignedLeft())
        .With(new ShownWhenSignedIn(method => method == account));
}

/*
 * Checks sign-in through the phone's own account service, first with a fake put in before the game
 * starts and then without one. FakePhone gets its credentials from the backend's accounts, while
 * Refuses turns both its credential check and its dialog against the player.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Protocol;
using Vorlique.Services;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Online;

public sealed class PhoneMakerSignInTests
{
    [Fact]
    public void AReturningPlayerSignsInQuicklyAndIsAskedUntilSheDoesWhenThatIsRevoked()
    {
        using var player = Player.Start(new PlayerOptions
        {
            WaitsForLoading = false,
            BeforeStart = () => IPhoneMakerSignIn.Current = new FakePhone(),
        });
        player.Until(() => FileDatabase.Loaded);
        var uid = player.Uid;
        Assert.Equal(AuthenticationResult.InitialLoginSuccess, player.Await(() => MultiplayerController.LogIn(AuthenticationMethod.Apple)));

        player.Restart();
        player.Until(() => FileDatabase.Loaded);
        // Only SignInAsync raises the counter, so 0 means that this start signed her in without a
        // dialog.
        Assert.Equal((uid, 0), (player.Uid, player.Get(() => FakePhone.DialogsShown)));

        player.Restart();
        player.Do(() => FakePhone.Refuses = true);
        player.Sees("you need to sign in with your apple ID");
        // Lifted before OK is tapped, so that the next attempt can succeed.
        player.Do(() => FakePhone.Refuses = false);
        player.Tap("OK");
        player.Until(() => FileDatabase.Loaded);
        Assert.Equal((uid, AuthenticationMethod.Apple), (player.Uid, player.Method));
    }

    [Fact]
    public void WithoutThePlatformSignInThereIsNoButtonAndNoCredential()
    {
        using var player = Player.Start();
        player.Do(OpenSignInOptionsPopup.Open);

        // Looks for another option first; otherwise the missing button could just mean a popup
        // that has not opened.
        player.Sees("Use a Vorlique account");
        player.DoesNotSee("Sign in with Apple");
        Assert.Equal(AuthenticationResult.InitialLoginFailed, player.Await(() => MultiplayerController.LogIn(AuthenticationMethod.Apple)));
    }

    private sealed class FakePhone : IPhoneMakerSignIn
    {
        public static bool Refuses { get; set; }

        public static int DialogsShown { get; private set; }

        public Task<PhoneMakerCredentialState> GetCredentialStateAsync(string userId) =>
            Task.FromResult(Refuses ? PhoneMakerCredentialState.Revoked : PhoneMakerCredentialState.Authorized);

        public async Task<PhoneMakerCredential> QuickSignInAsync(string nonceHash)
        {
            var accounts = BackendClient.Current.Accounts;
            // The id and secret are fixed, so each sign-in leads to the same account; the result
            // of the registration is not looked at.
            await accounts.RegisterCredentialAsync(CredentialKind.PhoneMaker, "owner", "the phone's secret").Succeeds();
            var credential = await accounts.RequestCredentialAsync(CredentialKind.PhoneMaker, "owner", "the phone's secret");
            return new PhoneMakerCredential("owner", (await accounts.BindCredentialAsync(credential, nonceHash)).Token, "Ada", null);
        }

        public Task<PhoneMakerCredential> SignInAsync(string nonceHash)
        {
            DialogsShown++;
            // A refused dialog is counted too, and its exception is thrown at the call itself,
            // since the method is not async.
            return Refuses ? throw new PhoneMakerException("Cancelled.") : QuickSignInAsync(nonceHash);
        }
    }
}

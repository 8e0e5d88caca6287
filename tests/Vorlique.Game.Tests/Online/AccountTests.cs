/*
 * Signs simulated players in and out, moves them between devices and deletes their accounts, often
 * with the connection or the game failing halfway, and checks who they are afterwards and what
 * progress is left. A typical test notes Uid and Coins, acts, and compares. The steps come from
 * AccountPlay; its Relaunching wraps an action that ends the session and waits for the next
 * session's save. Further devices join player.World and share its server. Several tests imitate a
 * takeover by another device by storing a foreign loggedInToken on the server.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Protocol;
using Vorlique.Services;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Online;

/// <summary>
/// Every case starts with a fresh guest, because xUnit constructs the class for each one.
/// </summary>
public sealed class AccountTests : IDisposable
{
    private readonly Player player = Player.Start();

    public void Dispose() => player.Dispose();

    [Fact]
    public void LinkingKeepsThePlayerUploadsHerProgressAndSignsHerInSilentlyNextTime()
    {
        player.Earn(123);
        var (uid, coins) = (player.Uid, player.Coins);

        player.Register();
        // The guest's coins have to be in the server copy right after linking, and Uid stays hers
        // since linking does not change the player.
        Assert.Equal(coins, player.CoinsOnServer);
        Assert.Equal("true", player.Stored($"Default/live/Players/{uid}/profile/basic/premium"));
        player.DoesNotSee("Use a Vorlique account");

        player.Restart();
        // An account made in the Vorlique dialog is reported as AuthenticationMethod.Google. No
        // dialog is filled in after the restart, so the sign-in has to be silent.
        Assert.Equal((uid, AuthenticationMethod.Google), (player.Uid, player.Method));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARegistrationWhoseAnswerIsLostCountsAllTheSame(bool crashes)
    {
        player.Earn(123);
        var (uid, coins) = (player.Uid, player.Coins);
        // Slow enough that the game or its line can be cut off before the answer to the
        // registration is in.
        player.SetLag(2);
        player.EnterPassword();
        player.Tap("Register");
        player.Wait(2);
        if (crashes)
        {
            player.Kill();
            player.Open();
        }
        else
        {
            player.GoOffline();
            // The lag goes only after the line is cut, so that the delayed answer cannot slip
            // through.
            player.SetLag(0);
            player.GoOnline();
            player.Tap("OK");
        }

        player.Wait(2);
        Assert.Equal((uid, coins, AuthenticationMethod.Google), (player.Uid, player.Coins, player.Method));
        // Signing in elsewhere proves that the server knows the account, and the logout it causes
        // proves that the first device was using it.
        player.World.Join().SwitchToRegistered();
        player.Sees("You've been logged out");
    }

    [Theory]
    [InlineData(60, 20)]
    [InlineData(20, 60)]
    public void ASecondDeviceGetsTheProgressAndSignsTheFirstOut(int cherries, int guestCherries)
    {
        player.Register();
        player.Do(() => PlayerUsername.Username = "Ada");
        player.Earn(1000);
        // Adds the difference to the present balance, which sets the wallet to exactly the wanted
        // number, also when it has to go down.
        player.Do(() => CherriesSystem.Wallet.Add(cherries - CherriesSystem.Wallet.Balance));
        var (uid, coins) = (player.Uid, player.Coins);
        var second = player.World.Join();
        second.Do(() => CherriesSystem.Wallet.Add(guestCherries - CherriesSystem.Wallet.Balance));
        var (guestUid, guestCoins) = (second.Uid, second.Coins);

        second.SwitchToRegistered();

        // Coins of guest and account are added up, while of the cherries the larger amount counts:
        // 60 and 20 give 60 either way round.
        Assert.Equal((uid, coins + guestCoins), (second.Uid, second.Coins));
        Assert.Equal(60, second.Cherries);
        // The guest's own save is kept aside under this name when the account's progress takes its
        // place.
        Assert.True(File.Exists(Path.Combine(second.DataFolder, "SaveData_unsent.save")));
        Assert.Equal("Ada", second.Get(() => PlayerUsername.Username));
        Assert.Equal("null", second.Stored($"Default/live/Players/{guestUid}"));
        player.Sees("You've been logged out because you logged in with this Vorlique account from another device.");
        Assert.Equal(SceneNames.LOADING_SCENE_NAME, player.Scene);
        // The first device does not stay without a player: it is back at the loading scene under a
        // new Uid.
        Assert.NotEqual(uid, player.Uid);
        second.StillSavesAndHears();
    }

    [Fact]
    public void WhatAGuestHasWonButNotBeenHandedYetGoesToHerAccount()
    {
        player.Register();
        player.Close();
        var guest = player.World.Join();
        var coins = guest.Coins;
        // Creating the payout is enough to owe her the coins; nothing hands them over before she
        // signs in.
        guest.Do(() => _ = new Payout([new CurrencyReward(RewardType.Coins, 500)]));

        guest.SwitchToRegistered();

        // The starting coins of the account, those of the guest, and the 500 still owed.
        Assert.Equal(2 * coins + 500, guest.Coins);
    }

    [Fact]
    public void APlayerWhoWasSignedOutCanTakeHerAccountBackFromTheLoadingScreen()
    {
        player.Register();
        player.Earn(60);
        var before = (player.Uid, player.Coins);
        // The stored text is JSON, hence the inner quotes. Her running game finds a token that is
        // not its own and takes it for a takeover.
        player.Store($"Default/live/Players/{player.Uid}/loggedInToken", "\"another device\"");

        player.Tap("Sign in again");
        player.SwitchToRegistered();

        Assert.Equal(before, (player.Uid, player.Coins));
    }

    [Fact]
    public void APlayerWhoIsSignedOutWhileSheVotesSendsNoVotesAsNobody()
    {
        player.Register();
        player.SeedDuels(4);
        player.StartVoting();
        player.Vote();
        // The sign-out comes after one vote of four, in the middle of the set.
        player.Store($"Default/live/Players/{player.Uid}/loggedInToken", "\"another device\"");

        player.Sees("Sign in again");
        player.Wait(1);

        Assert.DoesNotContain(player.Log, line => line.Contains("/Comps/", StringComparison.Ordinal));
    }

    [Fact]
    public void GivingUpTheSignInOnTheLoadingScreenLetsTheGameStart()
    {
        player.Register();
        player.Store($"Default/live/Players/{player.Uid}/loggedInToken", "\"another device\"");
        player.Tap("Sign in again");
        player.Tap("Use a Vorlique account");
        player.Tap("Continue");

        // The first tap closes the password dialog, the second the sign-in options beneath it.
        // Then come the questions of a first start, which lead to the tutorial.
        player.Tap("#Close");
        player.Tap("#Close");
        player.Tap("Accept");
        player.Tap("No, thanks");

        player.Until(() => SceneNames.IsCurrentScene(SceneNames.TUTORIAL_SCENE_NAME));
    }

    [Fact]
    public void ASwitchThatFailsLeavesTheGuestHerAccountAndProgress()
    {
        player.Register();
        var owner = player.Uid;
        // Closed first, so that her own device cannot upload a good save over the broken one.
        player.Close();
        // Puts something on the server that cannot be loaded as a save, so the switch fails after
        // the password has been accepted.
        player.Store($"Progress/live/{owner}/save/data", "\"bm90IGEgc2F2ZQ==\"");
        var guest = player.World.Join();
        guest.Earn(77);
        var before = (guest.Uid, guest.Coins, guest.Method);

        guest.EnterPassword();
        guest.Press(Key.Enter);
        guest.Sees("Could not load progress from server");
        guest.Relaunching(() => guest.Tap("OK"));

        Assert.Equal(before, (guest.Uid, guest.Coins, guest.Method));
        // The guest's profile must still be on the server, since a switch that succeeds removes
        // it.
        Assert.NotNull(guest.Await(() => PlayerProfiles.GetBasePlayerProfileAsync(MultiplayerController.LocalUserUID)));
        guest.StillSavesAndHears();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AConnectionThatDropsWhileLinkingCostsTheGuestNothing(bool afterTheLink)
    {
        player.Earn(77);
        var before = (player.Uid, player.Coins);
        // Registers the name and password on the server without linking them, so that signing in
        // with them links this guest.
        player.Await(() => BackendClient.Current.Accounts.RegisterCredentialAsync(CredentialKind.WebAccount, "Ada", "a long secret"));
        player.EnterPassword();
        // Clicks the button directly, and the last of that name, because the dialog lies on top of
        // other buttons.
        player.Do(() => Stage.FindAll<Button>().Last(button => button.Node.Name == "Sign in").Click());
        // Chooses the moment of the drop. Without afterTheLink the condition holds at once; with
        // it, the test waits until the user is no longer anonymous.
        player.Until(() => !afterTheLink || !MultiplayerController.LocalUser!.IsAnonymous);

        player.GoOffline();
        player.Sees("Something went wrong when trying to log you in.", seconds: 30);
        Assert.Equal(!afterTheLink, player.Get(() => MultiplayerController.LocalUser!.IsAnonymous));
        player.GoOnline();
        player.Tap("OK", thenWait: 3);
        player.FinishesLoading();

        // A link that was already made has to be completed by the game itself after the restart.
        // Otherwise she fills in the dialog again.
        if (!afterTheLink)
        {
            player.EnterPassword();
            player.Press(Key.Enter);
        }

        player.Sees("Signed in!", seconds: 15);
        Assert.Equal(before, (player.Uid, player.CoinsOnServer));
    }

    [Fact]
    public void AWrongPasswordIsExplainedAndClosingTheDialogChangesNothing()
    {
        var before = (player.Uid, player.Method);
        player.EnterPassword("not registered");
        player.Press(Key.Enter);
        player.Sees("That name and password don't match");

        player.Tap("#Close");

        Assert.Equal(before, (player.Uid, player.Method));
        // Only the password dialog closes; the options from which it was opened are still there.
        Assert.Equal(["SignInOptionsPopup"], player.Popups);
    }

    [Fact]
    public void SigningOutNeedsTheServerAndThenStartsANewPlayerWhoKeepsNoToken()
    {
        player.Register();
        var (uid, startingCoins) = (player.Uid, player.Coins);
        player.Earn(40);
        player.Do(SettingsPopup.Open);
        player.Sees("Signed in with Vorlique");
        player.GoOffline();
        player.Tap("Sign out");
        // The second tap confirms. Offline the progress cannot be uploaded first, so the sign-out
        // has to be called off.
        player.Tap("Sign out");
        player.Sees("Could not save progress to server, sign out was cancelled.");
        player.Tap("OK");
        player.GoOnline();

        player.Tap("Sign out");
        // Only the confirming tap ends the session, so only that one is wrapped.
        player.Relaunching(() => player.Tap("Sign out"));

        Assert.Equal((AuthenticationMethod.Anonymous, startingCoins), (player.Method, player.Coins));
        // With the token gone, the next start cannot sign her in silently.
        Assert.Null(player.Get(() => ProtectedStorage.Get("CachedGoogleIDToken")));
        player.StillSavesAndHears();
        var returning = player.World.Join();
        returning.SwitchToRegistered();
        // The returning device adds its own starting coins to the account's: twice the start, plus
        // the 40 earned.
        Assert.Equal((uid, startingCoins * 2 + 40), (returning.Uid, returning.Coins));
    }

    [Fact]
    public void TheOverlayOfASignOutOutlastsOtherCalls()
    {
        player.Register();
        player.SetLag(2);
        player.Do(() =>
        {
            // Two calls show the overlay at once. The shorter one ends while the sign-out is still
            // waiting for slow answers, and must not take the popup away with it.
            MultiplayerController.WithOverlay(PlayerProfiles.GetCurrentOnlinePlayerDevicePushID).Forget();
            MultiplayerController.SignOut().Forget();
        });
        player.Wait(3);

        Assert.Contains("LoadingPopup", player.Popups);
    }

    [Fact]
    public void AGameThatIsClosingKeepsTheAccount()
    {
        player.Register();
        var uid = player.Uid;
        player.SetPaused(true);
        player.Do(() => Runtime.Current.Quit());
        // The takeover arrives when the game is already quitting. Acting on it then would lose her
        // the account at the next start.
        player.Store($"Default/live/Players/{uid}/loggedInToken", "\"another device\"");
        player.Wait(5);
        player.Kill();

        player.Open();
        player.Wait(2);
        Assert.Equal(uid, player.Uid);
    }

    [Fact]
    public void ASignOutThatSheHasNotSeenIsToldAtTheNextStart()
    {
        var laptop = player.World.Join(new PlayerOptions { WaitsForLoading = false });
        laptop.FinishesLoading();
        laptop.Register();
        // Paused, she cannot see the message when it comes, so the next start has to show it.
        laptop.SetPaused(true);
        laptop.Store($"Default/live/Players/{laptop.Uid}/loggedInToken", "\"another device\"");
        laptop.Wait(5);
        laptop.Restart();
        laptop.Sees("You've been logged out because you logged in with this Vorlique account from another device.");

        // Once she has closed the message, another restart must not bring it back.
        laptop.Tap("#Close");
        laptop.Restart();
        laptop.Sees("Welcome to Vorlique!");
        Assert.DoesNotContain("LoggedOutPopup", laptop.Popups);
    }

    [Fact]
    public void ADeviceThatIsSignedOutBeforeItCouldUploadKeepsACopy()
    {
        player.Register();
        player.Earn(5);
        player.Store($"Default/live/Players/{player.Uid}/loggedInToken", "\"another device\"");
        // Cuts the backend off just before saving, so the upload that belongs to the sign-out
        // cannot succeed.
        player.Do(() => FileDatabase.OnBeforeSave += () => BackendClient.Current.Dispose());

        player.Sees("Logged out", seconds: 30);

        // The ordinary save has to be gone, or the next player would inherit it. The progress
        // survives only in the copy.
        Assert.False(File.Exists(Path.Combine(player.DataFolder, "SaveData.save")));
        Assert.True(File.Exists(Path.Combine(player.DataFolder, "SaveData_unsent.save")));
    }

    [Fact]
    public void ADeviceThatHearsLateOfATakeoverLeavesTheNewerSaveAlone()
    {
        player.Register();
        player.Earn(5);
        player.GoOffline();
        var second = player.World.Join();
        second.SwitchToRegistered();
        second.Earn(900);
        // Uploaded before the first device is back, so that a late upload from there would show as
        // a wrong amount below.
        Assert.True(second.Await(FileDatabase.ForceSaveAsync));

        player.GoOnline();
        player.Sees("Logged out", seconds: 30);

        Assert.Equal(second.Coins, second.CoinsOnServer);
        Assert.True(File.Exists(Path.Combine(player.DataFolder, "SaveData_unsent.save")));
    }

    [Fact]
    public void DeletingTheAccountAsksTwiceAndAnyDismissalCancels()
    {
        var (uid, startingCoins) = (player.Uid, player.Coins);
        player.Earn(40);
        AskToDelete();
        // A tap in the corner, outside the dialog, counts as a refusal. The game has to be back on
        // the map with no transition running.
        player.Tap(10, 10);
        player.Until(() => SceneNames.IsCurrentScene(SceneNames.COMPETITIONMAP_SCENE_NAME) && !Transition.InTransition);
        Assert.Equal(uid, player.Uid);

        AskToDelete();
        player.Relaunching(() => player.Tap("Confirm"));

        Assert.NotEqual(uid, player.Uid);
        Assert.Equal(startingCoins, player.Coins);
        Assert.Equal("null", player.Stored($"Default/live/Players/{uid}"));
        player.StillSavesAndHears();
    }

    [Fact]
    public void ADeletionThatFailsSaysSoAndKeepsTheProgress()
    {
        player.Earn(40);
        var before = (player.Uid, player.Coins);
        AskToDelete();
        player.GoOffline();
        player.Tap("Confirm");
        player.Sees("Something went wrong when trying to delete your account.", seconds: 30);

        player.GoOnline();
        // The session starts over even though nothing was deleted, and it has to come back with
        // the same player.
        player.Relaunching(() => player.Tap("OK"));

        Assert.Equal(before, (player.Uid, player.Coins));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void ADeletionWhoseAnswerIsLostIsNoFailure(bool hasAccount, bool staysOffline)
    {
        var startingCoins = player.Coins;
        if (hasAccount)
        {
            player.Register();
        }

        var uid = player.Uid;
        player.Earn(40);
        AskToDelete();
        player.SetLag(3);
        player.Relaunching(() =>
        {
            player.Tap("Confirm");
            // With three seconds of lag, going offline right after the tap loses the answer and
            // leaves the game unable to tell whether the account is gone.
            player.GoOffline();
            player.SetLag(0);
            if (staysOffline)
            {
                // As long as she stays offline the outcome is open, and the message says so
                // instead of reporting a failure.
                player.Sees("You will see whether it is gone when you are back online.", seconds: 30);
                player.Tap("OK");
            }

            player.GoOnline();
        });

        Assert.DoesNotContain(player.Uid, new[] { uid, "" });
        Assert.Equal(startingCoins, player.Coins);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGameThatEndsBeforeItHearsOfTheDeletionForgetsThePlayerAtItsNextStart(bool registered)
    {
        var impatient = player.World.Join(new PlayerOptions { WaitsForLoading = false });
        impatient.FinishesLoading();
        if (registered)
        {
            impatient.Register();
        }

        var startingCoins = impatient.Coins;
        impatient.Earn(40);
        Assert.True(impatient.Await(FileDatabase.ForceSaveAsync));
        impatient.SetLag(1);
        impatient.Do(() => MultiplayerController.DeleteAccount().Forget());
        // Shorter than the lag of one second, so the game is killed before it can hear of the
        // deletion.
        impatient.Wait(0.3);
        impatient.Kill();
        impatient.Open();

        // The questions of a first start appear only because the game has forgotten her. The 40
        // coins have to be gone as well.
        impatient.Tap("Accept");
        impatient.Tap("No, thanks");
        impatient.FinishesLoading();
        Assert.Equal(startingCoins, impatient.Coins);
    }

    [Fact]
    public void AnAccountOfTheSocialNetworkKindSignsInThroughTheOneButton()
    {
        var uid = player.Uid;
        player.Await(async () =>
        {
            var accounts = BackendClient.Current.Accounts;
            // Registers the other kind of credential and links it to the current player through
            // the backend, as the dialog is only used for signing in here.
            await accounts.LinkAsync(await accounts.RegisterCredentialAsync(CredentialKind.SocialNetwork, "Ada", "a long secret"));
        });

        var second = player.World.Join();
        second.SwitchToRegistered();
        second.Restart();
        Assert.Equal(uid, second.Uid);
    }

    [Fact]
    public void ADeletedAccountLeavesNoCopyOfItsProgressBehindButThoseOfOtherPlayersStay()
    {
        player.Register();
        var second = player.World.Join();
        second.SwitchToRegistered();
        // The first copy was left when this device signed in. The second is filled below from the
        // other device, which that sign-in has logged out, so it belongs to a different player.
        var (hers, another) = (CopyOf(""), CopyOf(".4"));
        Assert.True(File.Exists(hers));
        player.Do(FileDatabase.ForceSave);
        File.Copy(Path.Combine(player.DataFolder, "SaveData.save"), another);

        second.Relaunching(() => second.Do(() => MultiplayerController.DeleteAccount().Forget()));

        // The deletion has to tell the copies apart by their player, not by their names.
        Assert.Equal((false, true), (File.Exists(hers), File.Exists(another)));

        string CopyOf(string age) => Path.Combine(second.DataFolder, "SaveData_unsent.save" + age);
    }

    [Fact]
    public void OnANewComputerSheSignsInFromTheFirstScene()
    {
        player.Register();
        var before = (player.Uid, player.Coins);
        var newcomer = player.World.Join(new PlayerOptions { FirstRun = true, WaitsForLoading = false });
        newcomer.Tap("Accept");
        newcomer.Tap("No, thanks");
        newcomer.FinishesLoading();

        newcomer.Tap("#Settings");
        newcomer.ScrollTo("Delete account");
        newcomer.Tap("Delete account");
        newcomer.Tap("I'm sure");
        // Cancelling a deletion from the tutorial must leave her in that scene instead of sending
        // her to the map.
        newcomer.Tap("Cancel", thenWait: 2);
        Assert.Equal(SceneNames.TUTORIAL_SCENE_NAME, newcomer.Scene);

        newcomer.Tap("#Settings");
        newcomer.Tap("Sign in");
        newcomer.SwitchToRegistered();
        // The coins match exactly: unlike a guest who has already played, the newcomer adds no
        // starting coins.
        Assert.Equal((before, SceneNames.COMPETITIONMAP_SCENE_NAME), ((newcomer.Uid, newcomer.Coins), newcomer.Scene));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AComputerWhoseAccountWasDeletedElsewhereLetsTheNextPlayerStartAnewAndKeepsTheProgressAside(bool wasPlaying)
    {
        var laptop = player.World.Join(new PlayerOptions { WaitsForLoading = false });
        laptop.FinishesLoading();
        var startingCoins = laptop.Coins;
        laptop.Register();
        laptop.Earn(40);
        (wasPlaying ? (Action)laptop.GoOffline : laptop.Close)();
        player.SwitchToRegistered();
        player.Relaunching(() => player.Do(() => MultiplayerController.DeleteAccount().Forget()));

        (wasPlaying ? (Action)laptop.GoOnline : laptop.Open)();
        laptop.Sees("Your Vorlique account", seconds: 15);
        laptop.Tap("#Close");
        laptop.Sees("Start as a new player?");
        // Cancel means trying the old account again, which fails without a connection. She must
        // get back to the same choice with nothing lost.
        laptop.GoOffline();
        laptop.Tap("Cancel");
        laptop.Sees("Something went wrong when trying to log you in.", seconds: 30);
        laptop.GoOnline();
        laptop.Tap("OK");
        laptop.Tap("#Close");
        var keptFile = Path.Combine(laptop.DataFolder, "SaveData_unsent.save");
        // A directory of that name stands in the way of the copy, so setting the progress aside
        // fails. A new player must not start until it has worked.
        Directory.CreateDirectory(keptFile);
        laptop.Tap("New player");
        laptop.Sees("Your progress could not be moved");
        Directory.Delete(keptFile);
        laptop.Tap("OK");
        laptop.Tap("#Close");
        laptop.Tap("New player");
        laptop.Tap("Accept");
        laptop.Tap("No, thanks");
        laptop.FinishesLoading();

        Assert.Equal((AuthenticationMethod.Anonymous, startingCoins), (laptop.Method, laptop.Coins));
        var copy = File.ReadAllBytes(keptFile);
        // The copy holds what she had when the account was deleted, although the new player begins
        // with the starting coins.
        Assert.Equal(startingCoins + 40, laptop.Get(() => CoinsSystem.Wallet.BalanceIn(SaveSerializer.Deserialize(copy)!)));
        var newcomer = laptop.Uid;
        laptop.Restart();
        laptop.FinishesLoading();
        Assert.Equal(newcomer, laptop.Uid);
    }

    private void AskToDelete()
    {
        player.Do(DeleteAccountButton.DeleteAccount);
        player.Tap("I'm sure");
        // Stops with the final question open. The caller then confirms, dismisses it or cuts the
        // connection.
        player.Sees("Click the 'Confirm' button again");
    }
}

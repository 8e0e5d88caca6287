/*
 * Plays friend challenges from both ends, from sending through accepting, declining or crossing to
 * the start of the duel. Ana and Bea, each with a game of her own, come with the TwoFriends base
 * class, as do steps such as BeginChallenge and DressAndSubmit. What one does reaches the other
 * through the backend they share, and the tests lag, cut or kill a game at chosen moments to hit
 * the gaps in between. The recurring rules are that the challenger pays on submitting, the friend
 * accepts for free, and a challenge that falls through is refunded once, when she taps the notice.
 */
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Duels;
using Vorlique.Game.Economy;
using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Game.Tests.Online;
using Vorlique.Game.Ui;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Competition.Duels;

namespace Vorlique.Game.Tests.Duelling;

public sealed class ChallengeTests : TwoFriends
{
    [Fact]
    public void TheChallengerPaysAndTheFriendAcceptsForFree()
    {
        BeginChallenge(Ana);
        // Choosing a friend costs nothing yet. The fee goes when the look is submitted, as the
        // balances at the end show.
        Assert.Equal(StartingCherries, Ana.Cherries);
        DressAndSubmit(Ana);
        Ana.Sees($"{BrunchName} challenge sent to Bea! You will be notified");
        Ana.Tap("OK");

        Bea.Tap("You have 1 pending challenge");
        Bea.Tap("#Accept");
        Dress(Bea);
        Bea.Tap("Enter");
        // The amount is the text right after its label: SkipWhile stops at "Entry fee", which is
        // then element 0, and the fee is element 1.
        Assert.Equal("0", Bea.Texts.SkipWhile(text => text != "Entry fee").ElementAt(1));
        Bea.Tap("#Submit");
        Bea.Tap("Start the duel");

        Bea.Sees("Competing against Ana");
        Ana.Sees("Competing against Bea");
        Assert.Equal((StartingCherries - Fee, StartingCherries), (Ana.Cherries, Bea.Cherries));
        // Once the duel is on, neither wears the submitted dress any more.
        Assert.False(WearsTheDress(Ana) || WearsTheDress(Bea));
        Ana.Tap("Competing against Bea");
        Ana.Sees("The duel is on.");
    }

    [Fact]
    public void BothWaysIntoDuelsOpenAtTenEntries()
    {
        var newcomer = World.Join();
        // One entry short of the ten needed, so both the city button and the menu must refuse and
        // show 9/10.
        newcomer.Do(() => Progress.HaveEntered(9));
        newcomer.Tap("#City Duel");
        newcomer.Sees("9/10");
        newcomer.Tap("Got it");
        newcomer.Tap("#Menu");
        newcomer.Tap("#Challenges");
        newcomer.Sees("9/10");
    }

    [Fact]
    public void DuelAndChatAreMarkedAsNewFromTheTenthEntryUntilSheHasBeenThere()
    {
        var newcomer = World.Join();
        // Tuple items are evaluated from left to right, so the game is at nine entries first and
        // then at ten. The order matters, since each call changes the same newcomer.
        Assert.Equal((0, 2), (MarksAfter(9), MarksAfter(10)));
        newcomer.Tap("#City Duel");
        // The visit clears one of the two marks at ten entries. At eleven the other is gone as
        // well, though she has not been there.
        Assert.Equal((1, 0), (MarksAfter(10), MarksAfter(11)));

        int MarksAfter(int entries)
        {
            newcomer.Do(() => Progress.HaveEntered(entries));
            // The restart makes the city come up afresh with the new number of entries, and the
            // wait for a city button keeps the count from being taken too early.
            newcomer.Restart();
            newcomer.Sees("#City Duel");
            return newcomer.Get(() => Stage.FindAll<CityButton>()
                .Count(button => button.Node.Find<NotificationIndicator>() is { IsRunning: true }));
        }
    }

    [Fact]
    public void BothReadTheTermsOfADuelAndTheChallengerSeesThatItIsOpen()
    {
        ChooseFriends(Ana);
        Ana.Tap("#Challenge");
        Ana.Sees("Duel with Bea, who enters for free. Prizes go to the winner.");
        Ana.Tap("Dress up");
        DressAndSubmit(Ana);
        Ana.Tap("OK");
        // Back on the map and after a restart, the challenge must still be listed as sent, so it
        // cannot live in memory alone.
        Arrives(Ana);
        Ana.Restart();
        Ana.Tap("#Menu");
        Ana.Tap("#Challenges");
        Ana.Sees("Bea");
        Ana.Sees("Challenge Sent!");

        Bea.Tap("You have 1 pending challenge");
        Bea.Sees("Accepting is free. Prizes go to the winner.");
        Bea.Sees("+60");
        Decline();
        Ana.Sees("No challenges waiting");
        Ana.DoesNotSee("Challenge Sent!");
    }

    [Fact]
    public void ADeclinedChallengeIsRefundedOnceWhateverCrashes()
    {
        BeginChallenge(Ana);
        DressAndSubmit(Ana);
        Ana.Sees("SUCCESS");
        // Killed as soon as success is shown, without the chance to save that an orderly close
        // might give.
        Ana.Kill();

        Bea.Tap("You have 1 pending challenge");
        Bea.Tap("#Decline");
        Bea.Sees($"Are you sure you want to cancel {BrunchName} challenge from Ana?");
        Bea.Tap("Yes");
        Bea.Sees("No challenges waiting");

        Ana.Open();
        // Reopening does not return the fee by itself. She gets it by tapping the notice, and the
        // kill right after that tap checks that the refund is kept and the notice does not come
        // back for a second one.
        Assert.Equal(StartingCherries - Fee, Ana.Cherries);
        Ana.Tap(Declined);
        Ana.Kill();
        Ana.Open();
        Ana.Wait(3);
        Assert.False(Ana.CanSee(Declined) || Ana.Get(() => Brunch.IsOwned()));
        Assert.Equal(StartingCherries, Ana.Cherries);
    }

    [Fact]
    public void ADuelIsNotLostOnADeviceWhoseSaveIsOutOfDateWhenItHearsOfIt()
    {
        Ana.Register();
        Ana.Challenge(Bea);
        // The save is forced out before she goes offline, so that the phone can take over her
        // account from the backend.
        Assert.True(Ana.Await(FileDatabase.ForceSaveAsync));
        Ana.GoOffline();
        var phone = World.Join();
        phone.SwitchToRegistered();
        // Earning on the phone puts the account ahead of Ana's own device, which therefore hears
        // of the duel while its save is out of date.
        phone.Earn(900);
        phone.Close();

        Bea.AcceptChallenge();
        Ana.GoOnline();
        Ana.Sees("progress that was missing on this device", seconds: 10);
        Ana.Tap("OK");
        Ana.FinishesLoading();
        Ana.Sees("Competing against Bea");
        Ana.Wait(12);
        // The acceptance must be cleared from the backend in the end, but not at the price of the
        // duel, which was seen just before.
        Assert.Equal("null", Ana.Stored($"Default/live/Players/{Ana.Uid}/challenges/accepted"));
    }

    [Fact]
    public void ADuelThatStartsDuringASignOutWhichIsCancelledIsNotMissed()
    {
        Ana.Register();
        Ana.Challenge(Bea);
        Ana.Earn(10);
        // The lag stretches the sign-out, so that Bea's acceptance falls into the middle of it.
        // Cutting the connection then makes the sign-out fail and be cancelled.
        Ana.SetLag(2);
        // Not awaited, because the test has to go on while the sign-out is still pending.
        Ana.Do(() => MultiplayerController.SignOut().Forget());
        Ana.Wait(0.5);
        Bea.AcceptChallenge();
        Ana.GoOffline();
        Ana.Wait(1);
        Ana.SetLag(0);
        Ana.GoOnline();
        Ana.Sees("sign out was cancelled");
        Ana.Tap("OK");

        Ana.Sees("Competing against Bea");
    }

    [Fact]
    public void OfTwoCrossedChallengesOneIsDeclinedAndTheOtherStarts()
    {
        Ana.Challenge(Bea);
        Bea.Challenge(Ana);
        BeginAccepting(Bea);
        DressAndSubmit(Bea);
        Bea.Tap("Start the duel");
        // Accepting would leave two challenges between the same pair, so she is asked to decline
        // one. Here she gives way, which leaves her own challenge for Ana to accept.
        Bea.Sees("You and Ana have both challenged each other");
        Bea.Tap("#Decline challenge");
        Arrives(Bea);

        // She has not taken her refund yet, and need not.
        Ana.Sees(Declined);
        BeginAccepting(Ana);
        DressAndSubmit(Ana);
        Ana.Tap("Start the duel");
        Bea.Sees("Competing against Ana");

        // Starting from either side, the friendship cannot be ended while the duel runs, and the
        // count of one friend shows that the refusal is more than a message.
        Assert.All([Ana, Bea], player =>
        {
            Arrives(player);
            player.OpenFriends().Tap("#Unfriend");
            player.Tap("#Confirm");
            player.Sees("Can't remove friend that you are currently in a competition with.");
            Assert.Equal(1, player.Get(PlayerFriends.GetConfirmedFriendCount));
        });
    }

    [Fact]
    public void WhoIsAskedToGiveWayGetsTheDuelIfTheFriendDoesSoFirst()
    {
        Ana.Challenge(Bea);
        Bea.Challenge(Ana);
        BeginAccepting(Bea);
        DressAndSubmit(Bea);
        Bea.Tap("Start the duel");
        Bea.Sees("You and Ana have both challenged each other");
        // Ana turns down Bea's challenge while Bea is still being asked. That settles the
        // conflict, so Bea's acceptance goes through and the question disappears without a tap.
        Decline(Ana);

        Assert.All([Ana, Bea], player => player.Sees("Competing against"));
        Assert.False(Bea.CanSee("both challenged each other"));
    }

    [Fact]
    public void GivingWayWithoutAConnectionIsToldAndLeadsToTheMap()
    {
        Ana.Challenge(Bea);
        Bea.Challenge(Ana);
        BeginAccepting(Bea);
        DressAndSubmit(Bea);
        Bea.Tap("Start the duel");
        // Offline from the moment the question is up, so the decline fails. She must be told and
        // get back to the map rather than be stuck in the entry scene.
        Bea.GoOffline();
        Bea.Tap("#Decline challenge");
        Bea.Sees("Failed to decline", seconds: 15);
        Bea.Tap("OK");
        Arrives(Bea);
    }

    [Fact]
    public void ASenselessLookCanBeDuelledToTheEnd()
    {
        Ana.Challenge(Bea);
        // Replaces the look that came with Ana's challenge by a negative number, zero, the largest
        // int and one number twice. It has to happen before Bea accepts, since the duel is built
        // from what she received.
        Bea.Store($"Default/live/Players/{Bea.Uid}/challenges/received/{Ana.Uid}/101/ids", "[-1,0,2147483647,13000,13000]");
        BeginAccepting(Bea);
        DressAndSubmit(Bea);
        Bea.Tap("Start the duel");
        Bea.Sees("Competing against Ana");
        Arrives(Bea);
        Bea.Skip(TimeSpan.FromMinutes(1));
        Bea.Tap("Competing against Ana");
        Bea.Sees("#Winner", seconds: 10);
    }

    [Fact]
    public void AnAcceptanceLeavesTheOutfitOnAndOutlivesALostConnectionAndACrash()
    {
        Ana.Challenge(Bea);
        Ana.Tap(BrunchName);
        Ana.Tap("Dress up");
        Dress(Ana);
        Ana.SetLag(1);
        Bea.AcceptChallenge();
        // Waits for the very moment at which the entry exists in Ana's game. With the lag on, the
        // backend may not have heard back from her when the connection goes.
        Ana.Until(() => Brunch.GetAllEntries().Count == 1);
        Ana.GoOffline();
        Ana.Tap("#Back");
        Arrives(Ana);
        // Ana is dressing for an entry of her own when the acceptance arrives. Her outfit stays
        // on, unlike after a submission.
        Assert.True(WearsTheDress(Ana));

        Ana.Kill();
        Ana.GoOnline();
        Ana.Open();
        Ana.Sees("Competing against Bea");
    }

    [Fact]
    public void AnAcceptanceIsOnDiskAtOnceAndCountsOnceIfItIsDeliveredAgain()
    {
        Ana.Challenge(Bea);
        var (entered, accepted) = (Ana.Get(() => Brunch.TimesEntered), $"Default/live/Players/{Ana.Uid}/challenges/accepted");
        Ana.SetLag(1);
        Bea.AcceptChallenge();
        // Copied while it is still on the backend, because Ana's game removes it once it has dealt
        // with it. Writing it back after the kill delivers the same acceptance twice.
        var record = Ana.Stored(accepted);
        Ana.Until(() => Brunch.GetAllEntries().Count == 1);
        Ana.Kill();
        Ana.Store(accepted, record);

        Ana.Open();
        Ana.Sees("Competing against Bea");
        // One more entry than before, not two, and the repeated record is cleared away as well.
        Assert.Equal((entered + 1, "null"), (Ana.Get(() => Brunch.TimesEntered), Ana.Stored(accepted)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AfterAChallengeTheNextEntryIsAnOrdinaryOne(bool accepted)
    {
        Ana.Challenge(Bea);
        BeginAccepting(Bea);
        DressAndSubmit(Bea);
        Arrives(Bea, SceneNames.COMPETITIONENTER_SCENE_NAME);
        // Either she starts the duel or she leaves by going back twice. In both cases the friend
        // must be forgotten, or the next entry would be taken for part of the challenge.
        foreach (var target in accepted ? ["Start the duel"] : new[] { "#Back", "#Back" })
        {
            Bea.Tap(target, thenWait: 1);
        }

        Arrives(Bea);
        Bea.Do(() => Brunch.BeginEnteringCompetition());
        DressAndSubmit(Bea);
        Arrives(Bea);

        // One fee is missing, that of the ordinary entry, as accepting a challenge is free.
        Assert.Equal(StartingCherries - Fee, Bea.Cherries);
        Assert.Equal("\"\"", Bea.Stored(Node($"A/{Bea.Uid}/usrs/0/UID")));
    }

    [Fact]
    public void AChallengeThatSheSendsWithoutAConnectionGoesOutWithTheNext()
    {
        BeginChallenge(Ana);
        Ana.GoOffline();
        DressAndSubmit(Ana);
        // The look was handed in although the challenge could not be sent, so she must not be able
        // to enter a second time while it waits.
        Assert.False(Ana.CanTap("Enter"));
        Ana.Sees(SendingWaits, seconds: 10);
        Ana.Tap("OK");
        Ana.GoOnline();

        Bea.Sees("You have 1 pending challenge", seconds: 20);
        // Sent late but paid once.
        Assert.Equal(StartingCherries - Fee, Ana.Cherries);
    }

    [Fact]
    public void ARowWorksOnAfterARefusedAcceptAndAFailedDecline()
    {
        // The duel is over but its result has not been opened, so the pair still counts as
        // competing and the new challenge cannot be accepted.
        Ana.FinishDuel(Bea, 1, 0);
        Ana.Challenge(Bea);
        BeginAccepting(Bea);
        Bea.Sees("You're already participating in this competition with Ana!");
        Bea.Tap("OK");

        Bea.GoOffline();
        Bea.Tap("#Decline");
        Bea.Tap("Yes");
        Bea.Sees("Failed to decline", seconds: 10);
        Bea.GoOnline();
        Bea.Tap("OK");

        // Neither the refusal nor the failed attempt may leave the row's buttons dead: the same
        // two taps now succeed.
        Bea.Tap("#Decline");
        Bea.Tap("Yes");
        Bea.Sees("No challenges waiting");
    }

    [Theory]
    [InlineData(false, SceneNames.DRESSUP_SCENE_NAME)]
    [InlineData(true, SceneNames.DRESSUP_SCENE_NAME)]
    [InlineData(true, SceneNames.COMPETITIONENTER_SCENE_NAME)]
    public void SheIsToldAtOnceThatAFriendshipHasEndedAndPaysNothing(bool accepting, string scene)
    {
        // Read here as a plain string, because the lambda that uses it runs in Bea's game.
        var ana = Ana.Uid;
        if (accepting)
        {
            Ana.Challenge(Bea);
            BeginAccepting(Bea);
        }
        else
        {
            BeginChallenge(Bea);
        }

        if (scene == SceneNames.COMPETITIONENTER_SCENE_NAME)
        {
            DressAndSubmit(Bea);
        }

        Arrives(Bea, scene);
        Bea.Await(() => PlayerFriends.RemoveFriendAsync(ana));
        Bea.Sees(NoLongerFriends);
        Bea.Tap("OK");
        Arrives(Bea);
        // Told once, where it happened, and not again on the map. She has neither paid nor
        // received the entry.
        Bea.DoesNotSee(NoLongerFriends);
        Assert.Equal((StartingCherries, false), (Bea.Cherries, Bea.Get(() => Brunch.IsOwned())));
    }

    [Fact]
    public void AChallengeThatEndsAsSheDeclinesItCountsAsDeclined()
    {
        var bea = Bea.Uid;
        Ana.Challenge(Bea);
        Bea.Tap("You have 1 pending challenge");
        Bea.Tap("#Decline");
        // The lag begins when the question is already open, so Bea taps Yes before her game has
        // heard that the challenge is gone. Finding nothing left to decline has to count as
        // success.
        Bea.SetLag(2);
        Ana.Await(() => PlayerFriends.RemoveFriendAsync(bea));
        Bea.Tap("Yes", thenWait: 5);
        Assert.True(Bea.CanSee("No challenges waiting") && !Bea.CanSee("Failed to decline"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFriendshipThatEndsAsSheSubmitsIsGivenAsTheReason(bool accepting)
    {
        if (accepting)
        {
            Bea.Challenge(Ana);
            BeginAccepting(Ana);
            DressAndSubmit(Ana);
            Arrives(Ana, SceneNames.COMPETITIONENTER_SCENE_NAME);
        }
        else
        {
            BeginChallenge(Ana);
            Dress(Ana);
            Ana.Tap("Enter");
        }

        // The lag keeps the news from Ana until she has submitted, so it is the submission that
        // runs into the ended friendship, not the notice tested above.
        Ana.SetLag(2);
        var ana = Ana.Uid;
        Bea.Await(() => PlayerFriends.RemoveFriendAsync(ana));
        Ana.Tap(accepting ? "Start the duel" : "#Submit");
        Ana.Sees(NoLongerFriends, seconds: 20);
        // As challenger she still owns the entry at this point; as the one accepting she does not.
        Assert.Equal(!accepting, Ana.Get(() => Brunch.IsOwned()));
        Ana.Tap("OK");
        Arrives(Ana);
    }

    [Fact]
    public void BothSidesDuelUnderTheBuffsThatTheChallengerStillHas()
    {
        // After the minute skipped below, which is 60,000 ms, Ana's double rewards have run out
        // while her half time still has 540,000 ms to go. Bea's double rewards are still running
        // but must not count, since the challenger's buffs decide for both.
        Ana.Do(() => PlayerBuffsSystem.AddBuff(BuffType.HalfCompetitionTime, 600_000));
        Ana.Do(() => PlayerBuffsSystem.AddBuff(BuffType.DoubleCompetitionRewards, 60_000));
        Bea.Do(() => PlayerBuffsSystem.AddBuff(BuffType.DoubleCompetitionRewards, 600_000));
        Ana.Challenge(Bea);
        Ana.Skip(TimeSpan.FromMinutes(1));
        Bea.AcceptChallenge();
        Ana.Wait(1);

        Assert.All([Ana, Bea], player => Assert.True(
            player.Get(() => Brunch.GetAllEntries() is [{ halfDuration: true, doubleRewards: false, canSkip: false }])));
    }

    [Fact]
    public void ADuelThatStartsWhileHerGameIsMinimisedRunsAsLongForBoth()
    {
        Ana.Challenge(Bea);
        Ana.SetPaused(true);
        // The hour passes while Ana's game is paused and before Bea accepts, so it must not be
        // taken off Ana's time. Both may differ by up to 2000 for the delay in hearing of the
        // start.
        World.Skip(TimeSpan.FromHours(1));
        Bea.AcceptChallenge();
        Ana.SetPaused(false);
        Ana.Sees("Competing against Bea");

        var (own, other) = (TimeLeft(Ana), TimeLeft(Bea));
        Assert.InRange(own, other - 2000, other + 2000);

        static long TimeLeft(Player player) => player.Get(() => Brunch.TimeLeft(Brunch.GetAllEntries().Single()));
    }

    /// <summary>
    /// Two ways for the friendship to end, by removal or by deleting the account, each with Ana's
    /// game open and closed.
    /// </summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void AChallengeThatEndsWithTheFriendshipIsRefundedOnce(bool friendLeaves, bool whileClosed)
    {
        var ana = Ana.Uid;
        BeginChallenge(Ana);
        DressAndSubmit(Ana);
        Ana.Tap("OK");
        Bea.Sees("You have 1 pending challenge");
        if (whileClosed)
        {
            Ana.Close();
        }

        if (friendLeaves)
        {
            Bea.Await(MultiplayerController.DeleteAccount);
        }
        else
        {
            Bea.Await(() => PlayerFriends.RemoveFriendAsync(ana));
        }

        if (whileClosed)
        {
            Ana.Open();
        }

        Ana.Sees(Ended);
        // The notice has to survive a restart, and the fee is still missing until she taps it.
        Ana.Restart();
        Assert.Equal(StartingCherries - Fee, Ana.Cherries);
        Ana.Tap(Ended);
        Ana.Kill();
        Ana.Open();
        Ana.Wait(3);
        Assert.Equal((StartingCherries, false), (Ana.Cherries, Ana.CanSee(Ended)));
        // After deleting her account Bea has no list left to check, so this counts for the removal
        // alone.
        Assert.True(friendLeaves || !Bea.CanSee("pending challenge"));
    }

    [Fact]
    public void AfterADeclineSheChallengesAnewAndHasBothFeesBack()
    {
        for (var round = 1; round <= 2; round++)
        {
            BeginChallenge(Ana);
            DressAndSubmit(Ana);
            Ana.Tap("OK");
            Arrives(Ana);
            ChooseFriends(Ana);
            Ana.Sees("Challenge Sent!");
            Decline();
            Ana.Sees("#Challenge");
            // The refund notice is left untouched in both rounds, so that two refunds are waiting
            // at the end and a single tap has to return both fees.
            Ana.Tap("#Close");
        }

        Ana.Restart();
        Ana.Tap(Declined);
        Assert.Equal(StartingCherries, Ana.Cherries);
    }

    [Fact]
    public void AChallengeToAnUnknownCompetitionIsDeclinedAndASenselessOneIgnored()
    {
        var received = $"Default/live/Players/{Bea.Uid}/challenges/received/{Ana.Uid}";
        // Two bad records: a competition that does not exist, and a challenge whose ids are no
        // list. The first must vanish from Bea's list and the second stay as it is, without
        // disturbing the game.
        Bea.StoreValue($"{received}/99999", new { name = "Ana", UID = Ana.Uid });
        Bea.StoreValue($"{received}/102", new { ids = "none" });
        Bea.Wait(3);

        Assert.Equal("""{"102":{"ids":"none"}}""", Bea.Stored(received));
        // Ana never sent the unknown challenge, so declining it must not leave her a notice or a
        // refund.
        Assert.Equal("null", Ana.Stored($"Default/live/Players/{Ana.Uid}/challenges"));
        Assert.False(Bea.CanSee("pending challenge") || Ana.CanSee("declined"));
    }

    [Fact]
    public void ANameIsShownLetterForLetter()
    {
        const string Eve = "<color=red>Eve";
        var eve = Join("Eve");
        // Written straight to the backend, and before the two become friends, so that Ana's game
        // meets the name in this form. The tag has to appear as text and not colour it.
        eve.StoreValue($"Default/live/Players/{eve.Uid}/profile/basic/barebones/username", Eve);
        eve.Befriend(Ana);
        Ana.Challenge(eve);
        eve.AcceptChallenge();
        eve.Challenge(Ana, competition: 1);

        Ana.Sees($"Competing against {Eve}");
        Ana.Tap("You have 1 pending challenge");
        Ana.Tap("#Decline");
        Ana.Sees($"challenge from {Eve}?");
    }
}

/*
 * Breaks the connection or kills the game between a write and its answer, and checks that fees,
 * refunds and duels still come about once. Lag is set before the step whose answer is to be lost,
 * and Suffer then strikes, clears the lag and lets the game recover. SendUnheard does this for a
 * challenge, while StartDuelUnheard and SendAndDecline only prepare the moment and leave the
 * mishap to the test. The tests compare cherries, entries and ownership of Brunch with what one
 * undisturbed run would give.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Duels;
using Vorlique.Game.Social;
using Vorlique.Game.Tests.Online;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Competition.Duels;

namespace Vorlique.Game.Tests.Duelling;

/// <summary>The backend carries out a write, but the connection breaks or the game crashes before the answer arrives.</summary>
public sealed class LostAnswerTests : TwoFriends
{
    /// <summary>
    /// Suffer gives these their meaning: Blink is one second offline, Outage fifteen, and Crash a
    /// kill and reopening with the connection left alone.
    /// </summary>
    public enum Mishap { Blink, Outage, Crash }

    [Theory]
    [InlineData(Mishap.Outage)]
    [InlineData(Mishap.Crash)]
    public void AChallengeThatArrivedBecomesADuelThatIsPaidOnce(Mishap mishap)
    {
        SendUnheard(mishap);
        Bea.AcceptChallenge();

        Ana.Sees("Competing against Bea");
        Assert.Equal((StartingCherries - Fee, false), (Ana.Cherries, Ana.Get(() => Brunch.IsOwned())));
    }

    [Fact]
    public void AChallengeThatWasDeclinedBeforeItsAnswerCameIsRefunded()
    {
        SendUnheard(Mishap.Outage);
        Decline();
        Ana.Tap(Declined);
        Ana.Wait(3);

        Assert.Equal((StartingCherries, false), (Ana.Cherries, Ana.Get(() => Brunch.IsOwned())));
        Assert.Equal("null", Ana.Stored(ChallengesOf(Ana)));
    }

    [Fact]
    public void AChallengeArrivesAlsoIfTheEndOfAnEarlierDuelNeverDid()
    {
        // Leaves a duel with Bea in progress on the backend though no game is playing it; the new
        // challenge must get through all the same.
        Ana.StoreValue($"{ChallengesOf(Ana)}/inProgress/{Bea.Uid}/101", 1);
        BeginChallenge(Ana);
        DressAndSubmit(Ana);

        Bea.Sees("You have 1 pending challenge");
    }

    [Fact]
    public void AnUnreadDeclineHidesNoLaterDuelThatHerCrashedGameHasForgotten()
    {
        // The decline is seen but not tapped, so it is still unread when the second challenge
        // becomes a duel. After the crash that duel must show, not be taken for the declined one.
        SendAndDecline();
        Ana.Challenge(Bea);
        Bea.AcceptChallenge();
        Ana.Sees("Competing against Bea");
        Suffer(Ana, Mishap.Crash);

        Ana.Sees("Competing against Bea");
    }

    [Theory]
    [InlineData(Mishap.Blink)]
    [InlineData(Mishap.Outage)]
    [InlineData(Mishap.Crash)]
    public void AnAcceptanceGivesTheDuelOnce(Mishap mishap)
    {
        var entered = Bea.Get(() => Brunch.TimesEntered);
        StartDuelUnheard();
        Suffer(Bea, mishap);

        Bea.Sees("Competing against Ana");
        // Only an outage lasts long enough for this notice; a blink is over after a second, and a
        // crashed game reopens with its connection.
        Assert.Equal(mishap == Mishap.Outage, Bea.CanSee("starts as soon as you are online"));
        Assert.Equal(entered + 1, Bea.Get(() => Brunch.TimesEntered));
    }

    [Fact]
    public void AnAcceptanceWhoseAnswerIsLostGivesTheDuelOnHerOtherDevice()
    {
        Bea.Register();
        StartDuelUnheard();
        // Her first device stays dead from here on, so the tablet can learn of the duel only from
        // the backend.
        Bea.Kill();
        var tablet = Join("Eve");
        tablet.SwitchToRegistered();
        tablet.Wait(10);

        Assert.Equal(1, tablet.Get(() => Brunch.GetAllEntries().Count));
    }

    [Fact]
    public void AnAcceptanceThatWaitsForAConnectionIsNotAskedForAgain()
    {
        StartDuelUnheard();
        Bea.GoOffline();
        Bea.Sees("starts as soon as you are online", seconds: 30);
        Assert.True(Bea.CanSee("NO CONNECTION") && !Bea.CanSee("Error"));
        Bea.Tap("OK");
        Bea.Wait(60);
        Assert.False(Bea.CanSee("pending challenge"));
        ChooseFriends(Bea);
        Bea.Sees("Currently in Challenge");
        // She is offline already, so this adds fifteen seconds without a connection, clears the
        // lag and then reconnects her.
        Suffer(Bea, Mishap.Outage);

        Bea.Sees("Competing against Ana");
    }

    /// <summary>
    /// Both rows end with 20 - 2 * 3 = 14 cherries. After the short break the entry stands and
    /// nothing is left owned; after the longer one there is no entry, but Brunch is owned, so the
    /// fee is kept in that form.
    /// </summary>
    [Theory]
    [InlineData(3, 1)]
    [InlineData(8, 0)]
    public void OfTwoFeesThatFailTogetherNoneIsLost(double outage, int entries)
    {
        Ana.Do(() => Brunch.BeginEnteringCompetition());
        Dress(Ana);
        Ana.Tap("Enter");
        // Set before the first submit, so that both fees are still unanswered when the connection
        // goes.
        Ana.SetLag(200);
        Ana.Tap("#Submit");
        Arrives(Ana);
        BeginChallenge(Ana);
        DressAndSubmit(Ana);
        Ana.GoOffline();
        Ana.Wait(outage);
        Ana.SetLag(0);
        Ana.GoOnline();
        Ana.Wait(10);

        Assert.Equal((entries, entries == 0), Ana.Get(() => (Brunch.GetAllEntries().Count, Brunch.IsOwned())));
        Assert.Equal(StartingCherries - 2 * Fee, Ana.Cherries);
    }

    [Fact]
    public void ADeclineThatArrivedIsNoFailure()
    {
        Ana.Challenge(Bea);
        Bea.Tap("You have 1 pending challenge");
        Bea.Tap("#Decline");
        Bea.TapUnheard("Yes");

        Bea.Sees("No challenges waiting");
        Assert.False(Bea.CanSee("Failed to decline"));
    }

    [Fact]
    public void AnAcceptanceDuringWhichTheClockIsSetBackStillGivesTheDuel()
    {
        StartDuelSlowly();
        World.MoveWallClock(TimeSpan.FromDays(-1));

        Bea.Sees("Competing against Ana", seconds: 30);
    }

    [Fact]
    public void AnAcceptanceThatNeverArrivedStartsTheDuelAtTheNextStart()
    {
        // A stale stamp, one minute old. The duel must get a later one, which shows that it was
        // not rebuilt from this leftover.
        var earlier = World.Time.GetUtcNow().AddMinutes(-1).ToUnixTimeMilliseconds();
        Bea.StoreValue($"{ChallengesOf(Bea)}/inProgress/{Ana.Uid}/101", earlier);
        StartDuelSlowly();
        // Strikes right after the tap, without the wait of StartDuelUnheard, so the acceptance has
        // not reached the backend.
        Suffer(Bea, Mishap.Crash);

        Bea.Sees("Competing against Ana");
        Assert.True(Bea.Get(() => Brunch.GetAllEntries().Single().entryTimestamp) > earlier);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OfAPromisedDuelThatCannotStartSheIsTold(bool restarts)
    {
        Ana.Challenge(Bea);
        BeginAccepting(Bea);
        DressAndSubmit(Bea);
        Bea.GoOffline();
        Bea.Tap("Start the duel");
        Bea.Sees("starts as soon as you are online", seconds: 30);
        Bea.Tap("OK");
        Bea.Wait(4);
        var bea = Bea.Uid;
        if (restarts)
        {
            Bea.Close();
        }

        // Ends the friendship while Bea is offline or closed, so the duel she was promised has
        // become impossible by the time she returns.
        Ana.Await(() => PlayerFriends.RemoveFriendAsync(bea));
        Bea.GoOnline();
        if (restarts)
        {
            Bea.Open();
        }

        Bea.Wait(8);
        Assert.True(Bea.CanSee("Your duel with Ana could not start"));
    }

    [Theory]
    [InlineData(Mishap.Blink)]
    [InlineData(Mishap.Crash)]
    public void ARefundIsPaidOnce(Mishap mishap)
    {
        SendAndDecline();
        Ana.SetLag(3);
        Ana.Tap(Declined);
        Suffer(Ana, mishap);
        Assert.Equal(StartingCherries, Ana.Cherries);

        // A second crash, now after the payment: the refund must not be paid again from what was
        // saved, and the balance stays at 20.
        Suffer(Ana, Mishap.Crash);
        Assert.Equal(StartingCherries, Ana.Cherries);
        Assert.Equal(0, Ana.Get(() => CompetitionPlayerChallenges.GetSentCompetitionChallengeCount(Brunch.ServerID)));
    }

    [Fact]
    public void ARefundThatSheTookWithoutAConnectionComesWithTheNext()
    {
        SendAndDecline();
        Ana.GoOffline();
        Ana.Tap(Declined);
        // The refund is taken offline and the game then killed, so it has to survive in the save
        // until the next start, which pays it without showing the notice again.
        Ana.Wait(12);
        Ana.Kill();
        Ana.GoOnline();
        Ana.Open();
        Ana.Wait(3);

        Assert.Equal((StartingCherries, false), (Ana.Cherries, Ana.CanSee(Declined)));
    }

    [Fact]
    public void ARefundThatAnotherDeviceTookIsNotPaid()
    {
        SendAndDecline();
        // Empties Ana's node while the decline is still on her screen. With nothing left on the
        // backend to pay out, her tap must leave her at 17.
        Ana.Store(ChallengesOf(Ana), "null");
        Ana.Wait(1);
        Ana.Tap(Declined);
        Suffer(Ana, Mishap.Crash);
        Assert.Equal(StartingCherries - Fee, Ana.Cherries);
    }

    private static string ChallengesOf(Player player) => $"Default/live/Players/{player.Uid}/challenges";

    /// <summary>
    /// Both branches clear the lag before the player is back, so that the recovery itself isn't
    /// slowed, and then allow three seconds for it.
    /// </summary>
    private static void Suffer(Player player, Mishap mishap)
    {
        if (mishap == Mishap.Crash)
        {
            player.Kill();
            player.SetLag(0);
            player.Open();
        }
        else
        {
            player.GoOffline();
            player.SetLag(0);
            player.Wait(mishap == Mishap.Outage ? 15 : 1);
            player.GoOnline();
        }

        player.Wait(3);
    }

    private void SendUnheard(Mishap mishap)
    {
        BeginChallenge(Ana);
        Ana.SetLag(5);
        DressAndSubmit(Ana);
        Suffer(Ana, mishap);
        // A reopened game has no notice of a waiting challenge to tap away, so a crash skips this
        // step.
        if (mishap != Mishap.Crash)
        {
            Ana.Sees(SendingWaits);
            Ana.Tap("OK");
        }

        Arrives(Ana);
    }

    private void StartDuelSlowly()
    {
        Ana.Challenge(Bea);
        BeginAccepting(Bea);
        DressAndSubmit(Bea);
        // Set only after dressing, so that just the start of the duel is slow.
        Bea.SetLag(3);
        Bea.Tap("Start the duel");
    }

    private void StartDuelUnheard()
    {
        StartDuelSlowly();
        // Waits until the backend has cleared the received challenge, the sign that the acceptance
        // arrived there. It also stops once Bea has an entry, since the answer is then no longer
        // outstanding.
        while (Bea.Stored($"{ChallengesOf(Bea)}/received") != "null" && Bea.Get(() => Brunch.GetAllEntries().Count == 0))
        {
            Bea.Wait(0.5);
        }
    }

    /// <summary>
    /// Leaves the decline visible but untapped and the fee still paid, so a test can choose how the
    /// refund is taken.
    /// </summary>
    private void SendAndDecline()
    {
        BeginChallenge(Ana);
        DressAndSubmit(Ana);
        Ana.Tap("OK");
        Decline();
        Ana.Sees(Declined);
    }
}

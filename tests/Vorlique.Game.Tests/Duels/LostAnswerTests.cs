using Vorlique.Game.Core;
using Vorlique.Game.Duels;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Competition.Duels;

namespace Vorlique.Game.Tests.Duelling;

/// <summary>The backend carries out a write, but the connection breaks or the game crashes before the answer arrives.</summary>
public sealed class LostAnswerTests : TwoFriends
{
    private const int AnotherHair = 60020;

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
    public void AChallengeThatSheRepeatsOnceItIsADuelIsNotSentAgain()
    {
        SendUnheard(Mishap.Outage);
        Ana.GoOffline();
        Bea.AcceptChallenge();
        BeginChallenge(Ana);
        DressAndSubmit(Ana);
        Ana.Wait(2);
        Ana.GoOnline();

        Ana.Sees("already participating");
        Assert.Equal("null", Bea.Stored($"{ChallengesOf(Bea)}/received"));
    }

    [Fact]
    public void AChallengeThatIsRepeatedWhileTheFriendStandsBeforeTheStartCanStillBeAccepted()
    {
        SendUnheard(Mishap.Outage);
        BeginAccepting(Bea);
        DressAndSubmit(Bea);
        Bea.Sees("Start the duel");
        BeginChallenge(Ana);
        Dress(Ana);
        Ana.Do(() =>
        {
            var hair = Catalogue.FindClothing(AnotherHair)!;
            hair.Unlock();
            EventManager.EquipClothingObject(hair);
        });
        Ana.Tap("Enter");
        Ana.Tap("#Submit");
        Ana.Sees("SUCCESS");

        Bea.Tap("Start the duel");
        Bea.Sees("Competing against Ana");
    }

    [Fact]
    public void AFeeThatTheDuelTakesAfterAllIsQuotedForTheNextEntry()
    {
        SendUnheard(Mishap.Outage);
        Ana.Do(() => Brunch.BeginEnteringCompetition());
        Dress(Ana);
        Ana.Tap("Enter");
        Assert.Equal("0", QuotedFee());

        Bea.AcceptChallenge();
        Ana.Wait(2);
        Assert.Equal($"{Fee}", QuotedFee());

        string QuotedFee() => Ana.Texts.SkipWhile(text => text != "Entry fee").ElementAt(1);
    }

    [Fact]
    public void AChallengeThatStayedPaidIsNotRefundedAsWell()
    {
        SendUnheard(Mishap.Outage);
        Decline();
        Ana.Wait(3);

        Assert.Equal((StartingCherries - Fee, true), (Ana.Cherries, Ana.Get(() => Brunch.IsOwned())));
        Assert.Equal("null", Ana.Stored(ChallengesOf(Ana)));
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
        Assert.Equal(mishap == Mishap.Outage, Bea.CanSee("Something went wrong"));
        Assert.Equal(entered + 1, Bea.Get(() => Brunch.TimesEntered));
    }

    [Fact]
    public void AnAcceptanceThatSheRepeatsWithoutAConnectionStillGivesTheDuel()
    {
        StartDuelUnheard();
        Bea.GoOffline();
        Bea.Sees("Something went wrong", seconds: 30);
        Bea.Tap("OK");
        Bea.Wait(60);
        BeginAccepting(Bea);
        DressAndSubmit(Bea);
        Bea.Tap("Start the duel");
        Suffer(Bea, Mishap.Outage);

        Bea.Sees("Competing against Ana");
    }

    [Theory]
    [InlineData(3, 1)]
    [InlineData(8, 0)]
    public void OfTwoFeesThatFailTogetherNoneIsLost(double outage, int entries)
    {
        Ana.Do(() => Brunch.BeginEnteringCompetition());
        Dress(Ana);
        Ana.Tap("Enter");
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

        Assert.Equal((entries, true), Ana.Get(() => (Brunch.GetAllEntries().Count, Brunch.IsOwned())));
        Assert.Equal(StartingCherries - (1 + entries) * Fee, Ana.Cherries);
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
    public void AnAcceptanceThatNeverArrivedIsNotTakenForAnEarlierDuel()
    {
        var earlier = World.Time.GetUtcNow().AddMinutes(-1).ToUnixTimeMilliseconds();
        Bea.StoreValue($"{ChallengesOf(Bea)}/inProgress/{Ana.Uid}/101", earlier);
        StartDuelSlowly();
        Suffer(Bea, Mishap.Crash);
        Assert.Equal(0, Bea.Get(() => Brunch.GetAllEntries().Count));

        Bea.AcceptChallenge();
        Bea.Sees("Competing against Ana");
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

        Suffer(Ana, Mishap.Crash);
        Assert.Equal(StartingCherries, Ana.Cherries);
        Assert.Equal(0, Ana.Get(() => CompetitionPlayerChallenges.GetSentCompetitionChallengeCount(Brunch.ServerID)));
    }

    [Fact]
    public void ARefundThatNeverArrivedIsOfferedAgain()
    {
        SendAndDecline();
        Ana.GoOffline();
        Ana.Tap(Declined);
        Ana.Wait(12);
        Ana.Kill();
        Ana.GoOnline();
        Ana.Open();
        Ana.Sees(Declined);
        Assert.Equal(StartingCherries - Fee, Ana.Cherries);

        Ana.Tap(Declined);
        Assert.Equal(StartingCherries, Ana.Cherries);
    }

    [Fact]
    public void ARefundThatAnotherDeviceTookIsNotPaid()
    {
        SendAndDecline();
        Ana.Store(ChallengesOf(Ana), "null");
        Ana.Wait(1);
        Ana.Tap(Declined);
        Suffer(Ana, Mishap.Crash);
        Assert.Equal(StartingCherries - Fee, Ana.Cherries);
    }

    private static string ChallengesOf(Player player) => $"Default/live/Players/{player.Uid}/challenges";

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
        if (mishap != Mishap.Crash)
        {
            Ana.Sees(SendingFailed);
            Ana.Tap("OK");
        }

        Arrives(Ana);
    }

    private void StartDuelSlowly()
    {
        Ana.Challenge(Bea);
        BeginAccepting(Bea);
        DressAndSubmit(Bea);
        Bea.SetLag(3);
        Bea.Tap("Start the duel");
    }

    private void StartDuelUnheard()
    {
        StartDuelSlowly();
        while (Bea.Stored($"{ChallengesOf(Bea)}/received") != "null" && Bea.Get(() => Brunch.GetAllEntries().Count == 0))
        {
            Bea.Wait(0.5);
        }
    }

    private void SendAndDecline()
    {
        BeginChallenge(Ana);
        DressAndSubmit(Ana);
        Ana.Tap("OK");
        Decline();
        Ana.Sees(Declined);
    }
}

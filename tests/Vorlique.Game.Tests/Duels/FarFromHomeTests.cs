/*
 * Checks duels in competitions that lie ahead of Ana's own progress, during the tutorial and in a
 * city that is still locked to her. WinDuel takes a duel from Bea's challenge to the collected
 * reward, by writing the result to the backend and skipping the clock, and returns the coins Ana
 * had before. The tests then check that fee, duration and reward are the real ones and that her
 * own progress is left as it was.
 */
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Duels;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static System.FormattableString;
using static Vorlique.Game.Tests.Competition.Duels;

namespace Vorlique.Game.Tests.Duelling;

/// <summary>A friend who has come further challenges her where she has never been, or has yet to play the tutorial's part.</summary>
public sealed class FarFromHomeTests : TwoFriends
{
    /// <summary>
    /// Position in CompetitionObjectList.All, counted from zero. It must stay that of the
    /// competition which the tests tap as "Denim Party".
    /// </summary>
    private const int Denim = 4;

    private static CompetitionObject DenimParty => CompetitionObjectList.All.ElementAt(Denim);

    [Fact]
    public void ADuelDuringTheFirstPlayHasItsRealTermsAndLeavesTheScriptAlone()
    {
        Ana.StandIn("Ottawa");
        Ana.Do(() => TutorialState.TutorialStatus = TutorialStatus.SecondCityReached);
        var coins = WinDuel(Denim);

        Assert.Equal(coins + 125, Ana.Coins);
        Assert.Equal(TutorialStatus.SecondCityReached, Ana.Get(() => TutorialState.TutorialStatus));
        // Her own entry keeps the tutorial's terms after the duel: no fee and 15s, where a
        // challenge shows 3m.
        Assert.Equal((true, 0), Ana.Get(() => (CityObjectList.All.Named("Vancouver").Locked, DenimParty.CherryFeeOf(null))));

        Ana.Tap("Denim Party");
        Ana.Sees("15s");
        Ana.Tap("Dress up");
        Ana.Sees("Here's the dress code.");
    }

    [Fact]
    public void AChallengeDuringTheFirstPlayCostsItsRealFeeWhichIsWhatComesBack()
    {
        Ana.StandIn("Ottawa");
        Ana.Do(() => TutorialState.TutorialStatus = TutorialStatus.AfterSecondCityClothingBought);
        Ana.Tap("#City Duel");
        Ana.Tap("Denim Party");
        Ana.Tap("#Challenge");
        Ana.Sees("3m");
        Ana.DoesNotSee("first entry is free");
        var bea = Bea.Uid;
        Ana.Do(() => new SendingChallenge(bea).Submit(DenimParty, Catalogue.PlayerLook));
        Ana.Sees("Denim Party challenge sent to Bea!");
        Assert.Equal(StartingCherries - Fee, Ana.Cherries);
        Ana.Tap("OK");
        Arrives(Ana);
        Decline();
        Ana.Tap(Declined);

        // The balance goes 20, 17, 20. A free first entry, or a refund reckoned by the tutorial's
        // terms, would upset one of these steps.
        Assert.Equal(StartingCherries, Ana.Cherries);
    }

    [Fact]
    public void ACityThatIsWonAheadOfItsTurnOpensWithThoseBeforeIt()
    {
        // Searches by reward, so the test doesn't depend on the order of the competitions.
        // FindIndex gives -1 if none rewards Sydney, and ElementAt would then throw.
        var competition = Ana.Get(() => CompetitionObjectList.All.ToList().FindIndex(each => each.AllRewards.Any(IsSydney)));
        WinDuel(competition);
        Ana.Sees("You've won Sydney!");
        Assert.True(Ana.Get(() => CityObjectList.All.Named("Sydney").Locked));

        // The city just before Sydney. Sydney stays locked after the win and is offered only once
        // she stands here.
        var before = Ana.Get(() => CityObjectList.All[CityObjectList.All.Named("Sydney").Index - 1].Name);
        Ana.StandIn(before);
        Ana.Sees("Sydney is waiting for you", seconds: 10);

        static bool IsSydney(CompetitionReward reward) => reward.RewardedObject is CityObject { Name: "Sydney" };
    }

    /// <summary>Gives what she had before.</summary>
    private int WinDuel(int competition)
    {
        Bea.Challenge(Ana, competition);
        Ana.AcceptChallenge(competition);
        Bea.Sees("Competing against Ana");
        var serverID = Ana.Get(() => CompetitionObjectList.All.ElementAt(competition).ServerID);
        var duration = Ana.Get(() => CompetitionObjectList.All.ElementAt(competition).RawDuration);
        var duel = Node("A/" + Ana.DuelWith(Bea).Split('/')[^1], serverID);
        // Bea challenged and is user 0 with 3 likes; Ana is user 1 and wins with 7.
        foreach (var (leaf, value) in new[] { ("usrs/0/lc", 3), ("usrs/1/lc", 7), ("sc", 8) })
        {
            Ana.Store($"{duel}/{leaf}", Invariant($"{value}"));
        }

        var coins = Ana.Coins;
        // Stops five seconds short of the end, where neither player may be offered the result yet;
        // the wait below then crosses it.
        Ana.Skip(TimeSpan.FromMilliseconds(duration - 5000));
        Assert.False(Ana.CanSee("Tap to check results") || Bea.CanSee("Tap to check results"));
        Ana.Wait(5);
        Ana.Tap("Competing against Bea");
        Ana.Sees("#Winner", seconds: 10);
        Ana.Tap("Next", thenWait: 4);
        Ana.Tap("#Collect");
        Arrives(Ana);
        return coins;
    }
}

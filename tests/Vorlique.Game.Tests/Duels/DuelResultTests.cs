/*
 * Follows duels between friends from the vote to the result. FinishDuel or a played challenge
 * brings the duel to its end, OpenResults goes in from the map, and ShownLikes reads both numbers
 * off the result scene. These are shares of 200, not raw likes. Several tests write to the duel's
 * backend record at an awkward moment, because both players must see the same result, mirrored,
 * whoever opens it first and whatever happens in between.
 */
using System.Globalization;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Competition.Duels;

namespace Vorlique.Game.Tests.Duelling;

public sealed class DuelResultTests : TwoFriends
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void BothSeeOneResultAndOnlyTheWinnerIsPaid(bool winnerFirst)
    {
        Ana.FinishDuel(Bea, likes: 6, friendLikes: 2);
        var (coins, balances) = (Ana.Coins, Bea.Balances());

        foreach (var player in winnerFirst ? [Ana, Bea] : new[] { Bea, Ana })
        {
            // Six likes of eight are three quarters, shown as 150 of 200, and the other two are
            // shown as 50.
            Assert.Equal(player == Ana ? (150, 50) : (50, 150), OpenResults(player));
            player.Tap("Next", thenWait: 4);
            var lit = player.Get(() => BaseScene.Instance!.Node.FindAll<RewardedItem>().Count(slot => slot.IsHighlighting));
            // Four reward slots light up for the winner. The loser sees none lit and gets Continue
            // instead of Collect.
            Assert.Equal(player == Ana ? 4 : 0, lit);
            player.Tap(player == Ana ? "#Collect" : "Continue");
            Arrives(player);
        }

        Assert.Equal((coins + 60, 4f, true), (Ana.Coins, Ana.Get(() => Brunch.StarsHighScore), HasOttawa(Ana)));
        Assert.Equal(balances, Bea.Balances());
        Assert.Equal((2f, false), (Bea.Get(() => Brunch.StarsHighScore), HasOttawa(Bea)));
        // Checked after both have collected, when nothing of the duel may be left with either
        // player.
        Assert.All([Ana, Bea], player => Assert.Equal("null", player.Stored($"Default/live/Players/{player.Uid}/challenges")));
    }

    [Fact]
    public void EachSideReadsWhatTheJurySaysOfHerOwnLook()
    {
        using var world = World.WithHousePlayers();
        var (challenger, friend) = (world.Join().Called("Cleo"), world.Join().Called("Dara"));
        challenger.Befriend(friend);
        challenger.Challenge(friend);
        // Sets the look that Cleo is judged by, and has to come before Dara accepts. It is what
        // makes the jury's sentence about her predictable.
        friend.Store($"Default/live/Players/{friend.Uid}/challenges/received/{challenger.Uid}/101/ids", "[13021, 28081, 49402, 43020, 37360]");
        friend.Wait(1);
        friend.AcceptChallenge();
        friend.Skip(TimeSpan.FromMinutes(1));

        const string OfTheChallenger = "Judges say: the Sundress is a dream.";
        Assert.Equal($"In a duel, the stars show your share of the likes. {OfTheChallenger}", ReasonFor(challenger));
        var ofTheFriend = ReasonFor(friend);
        Assert.StartsWith("Your rival won more likes, and prizes go to the winner. Judges say: the ", ofTheFriend);
        // Dara must not be shown the sentence about her rival's look, which would happen if the
        // two sides were swapped.
        Assert.DoesNotContain(OfTheChallenger, ofTheFriend);

        static string ReasonFor(Player player)
        {
            OpenResults(player);
            player.Tap("Next", thenWait: 4);
            return player.Texts.Single(text => text.Contains("Judges say"));
        }
    }

    [Fact]
    public void ADuelThatFewSawHasOneWinnerEvenIfItIsShownAgainBetweenTheLooks()
    {
        Ana.FinishDuel(Bea, likes: 2, friendLikes: 0, shows: 2);
        var (own, other) = OpenResults(Ana);
        // Changes the stored count after Ana has seen her result and before Bea opens hers. Bea
        // must still get Ana's numbers the other way round.
        Ana.Store(Ana.DuelWith(Bea, "S") + "/sc", "3");

        Assert.Equal((other, own), OpenResults(Bea));
        // By plain share, 2 likes to 0 would read 200 to 0. After so few shows the result stays
        // close, but a difference of at least 2 rules out a draw.
        Assert.InRange(Math.Abs(own - other), 2, 18);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AResultTakenOfflineEndsTheDuelOnTheBackendLater(bool restarts)
    {
        Ana.FinishDuel(Bea, likes: 6, friendLikes: 2);
        OpenResults(Ana);
        Ana.GoOffline();
        Ana.Tap("Next", thenWait: 4);
        // Collected without a connection, so the backend still lists the duel as in progress. The
        // clean-up has to be made up for later, in one case by a game that was closed in between.
        Ana.Tap("#Collect", thenWait: 10);
        if (restarts)
        {
            Ana.Close();
        }

        Ana.GoOnline();
        if (restarts)
        {
            Ana.Open();
        }

        Ana.Wait(2);
        Assert.Equal("null", Ana.Stored($"Default/live/Players/{Ana.Uid}/challenges/inProgress"));
    }

    [Fact]
    public void AVoteThatArrivesWhileTheResultIsFetchedCountsForBoth()
    {
        Ana.FinishDuel(Bea, likes: 4, friendLikes: 3);
        Ana.SetLag(1);
        Ana.Tap("Competing against");
        // Arrives between Ana's tap and the lagged answer. With 4 likes to 6 her share is 4/10 of
        // 200, or 80; the old 4 to 3 would have given about 114.
        Ana.Store(Ana.DuelWith(Bea) + "/usrs/1/lc", "6");

        Assert.Equal(((80, 120), (120, 80)), (ShownLikes(Ana), OpenResults(Bea)));
    }

    [Fact]
    public void ACrashWhileSheLooksAtTheRunningDuelDoesNotFreezeItsLikes()
    {
        Ana.Challenge(Bea);
        Bea.AcceptChallenge();
        Ana.Tap("Competing against");
        Ana.Sees("The duel is on.");
        // Bea's likes change after Ana's look at the running duel. If that look had fixed the
        // numbers, the result would miss these five likes; 0 to 5 must read 0 to 200.
        Ana.Store(Ana.DuelWith(Bea) + "/usrs/1/lc", "5");
        Ana.Store(Ana.DuelWith(Bea) + "/sc", "5");
        Ana.Kill();
        Bea.Skip(TimeSpan.FromMinutes(1));
        Ana.Open();

        Assert.Equal((0, 200), OpenResults(Ana));
    }

    [Fact]
    public void OthersVoteOnTheDuelButItsTwoPlayersDoNot()
    {
        Ana.Challenge(Bea);
        Bea.AcceptChallenge();
        var cleo = Join("Cleo");

        // The number of entries each is offered to vote on: none for the two in the duel, one for
        // Cleo.
        Assert.Equal([0, 0, 1], new[] { Ana, Bea, cleo }.Select(player => player.Await(Competitions.LoadCompetitionsEntriesToVoteOn)));
        cleo.StartVoting();
        cleo.Vote("Bea");
        cleo.Tap("Continue");
        Arrives(cleo);
        Assert.Equal("1", Ana.Stored(Ana.DuelWith(Bea) + "/usrs/1/lc"));
    }

    [Fact]
    public void ADuelThatIsGoneFreesThePairWithoutPayingForAnEntry()
    {
        Ana.FinishDuel(Bea, likes: 1, friendLikes: 0);
        // Storing null removes the duel from the backend while both games still believe in it.
        Ana.Store(Ana.DuelWith(Bea), "null");
        Ana.Tap("Competing against");

        Ana.Sees("Sorry, this competition entry doesn't exist anymore.");
        // The pair is free again, and the lost duel does not count as a completed entry.
        Assert.Equal(("null", false), (Ana.Stored($"Default/live/Players/{Ana.Uid}/challenges"), Ana.Get(() => Brunch.IsOwned())));
    }

    private static bool HasOttawa(Player player) => player.Get(() => CityObjectList.All.Named("Ottawa").IsOwned());

    private static (int Own, int Other) OpenResults(Player player)
    {
        player.Tap("Competing against");
        return ShownLikes(player);
    }

    private static (int Own, int Other) ShownLikes(Player player)
    {
        Arrives(player, SceneNames.COMPETITIONCOMPLETED_FRIENDS_SCENE_NAME);
        // The likes are read once the winner is shown, so that the scene has had time to present
        // its result.
        player.Sees("#Winner", seconds: 10);
        return (Under("You"), Under("Opponent"));

        // The tag itself is element 0, so the likes are the second text after it.
        int Under(string tag) => int.Parse(player.Texts.SkipWhile(text => text != tag).ElementAt(2), CultureInfo.InvariantCulture);
    }
}

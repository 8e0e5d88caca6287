/*
 * Plays rounds of voting through the screens and checks both ends: what the voter is told and
 * paid, and which likes reach the backend's store. Most tests start a Player, seed duels, note
 * likes and money beforehand, and compare after voting. Connections are cut, delayed or tapped
 * through World.Intercept to show that a vote counts once. The tests near the end cover the
 * cooldown button, voting power and the marking of one-sided voters.
 */
using System.Globalization;
using Vorlique.Backend;
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Protocol;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Competition;

public sealed class VotingTests
{
    private const string Map = SceneNames.COMPETITIONMAP_SCENE_NAME;

    [Theory]
    [InlineData(false, 60, 5)]
    [InlineData(true, 120, 10)]
    public void AFullBatchPaysItsGoalsSendsEveryVoteAndStartsTheCooldown(bool buffed, int coins, int cherries)
    {
        using var player = Player.Start();
        var nodes = player.SeedDuels(12);
        // The seeded duels can already have likes and the player has money, so both are noted
        // first and only the differences are checked. RecordBatches has to subscribe before the
        // batch is finished.
        var (likesBefore, purse, batches) = (Likes(player, nodes), Money(player), RecordBatches(player));
        // The case without doubling gets a buff as well, but one for travel, which must leave the
        // vote rewards at 60 and 5.
        player.Do(() => PlayerBuffsSystem.AddBuff(buffed ? BuffType.DoubleVoteRewards : BuffType.HalfTravelDuration, 3_600_000));
        player.Tap("Vote");
        player.Tap("Start voting", thenWait: 2);
        // Twelve duels are seeded but a batch stops at ten. The two that are left over must not
        // have been counted as shown.
        for (var vote = 1; vote <= 10; vote++)
        {
            player.Sees($"{vote}/10");
            player.Vote();
        }

        player.Sees($"You earned {coins} coins and {cherries} cherries. A flight gets shorter, now or next time.");
        player.Tap("Continue", thenWait: 1);
        Assert.Equal(Map, player.Scene);
        Assert.Equal(["10 of 10"], batches);
        Assert.Equal(likesBefore + 10, Likes(player, nodes));
        Assert.Equal(10, nodes.Count(node => player.Stored(node + "/sc") == "1"));

        // Killing the game right after the batch proves that the rewards and the cooldown had been
        // saved by then.
        player.Kill();
        player.Open();
        Assert.Equal((purse.Coins + coins, purse.Cherries + cherries), Money(player));
        Assert.InRange(player.Get(() => CompetitionVotingManager.GetNextVoteTimer() - MultiplayerController.ServerTime), 90_000, 120_000);
    }

    [Fact]
    public void ADuelTakesOneVoteAndItReachesTheTappedLookOnWhicheverSideSheStood()
    {
        using var player = Player.Start();
        var nodes = player.SeedDuels(4);
        // All second entrants get the same name, so one label can be tapped whichever side she is
        // shown on. The angle brackets must appear as plain text, or the tap would not find the
        // name.
        foreach (var node in nodes)
        {
            player.StoreValue(node + "/usrs/1/name", "<b>Pick");
        }

        player.Do(() => CompetitionVotingManager.SetVotingPower(3));
        player.StartVoting();
        player.Tap("Let's vote");
        foreach (var _ in nodes)
        {
            // The first tap is the vote. The two quick ones after it hit both sides of the same
            // duel and must have no effect.
            player.Tap("<b>Pick", thenWait: 0.1);
            player.Tap("#LeftLook", thenWait: 0.1);
            player.Tap("#RightLook", thenWait: 2);
        }

        // A vote of power 3 takes the chosen look from 1 to 4, so a further vote would show at
        // once. The other entrants keep different numbers, and a vote that went to the wrong side
        // would add 3 to one of them.
        Assert.Equal(["4", "4", "4", "4"], nodes.Select(node => player.Stored(node + "/usrs/1/lc")));
        Assert.Equal(["0", "1", "2", "0"], nodes.Select(node => player.Stored(node + "/usrs/0/lc")));
    }

    /// <summary>
    /// With two duels both are voted on, so leaving asks nothing. With four, two are still open and
    /// the player has to confirm.
    /// </summary>
    [Theory]
    [InlineData("#Back", 4, "2 of 4", Map)]
    [InlineData("#Back", 2, "2 of 2", Map)]
    [InlineData("#Level", 4, "2 of 4", SceneNames.LEVEL_REWARDS_SCENE_NAME)]
    public void LeavingAnUnfinishedBatchAsksAndStillSendsTheVotesGiven(string way, int duels, string reported, string scene)
    {
        using var player = Player.Start();
        var nodes = player.SeedDuels(duels);
        var (likesBefore, batches) = (Likes(player, nodes), RecordBatches(player));
        player.StartVoting();
        player.Vote();
        // The short wait means that she leaves while the last vote has only just been given.
        player.Vote(thenWait: 0.1);
        player.Tap(way);
        if (duels > 2)
        {
            player.Tap("Leave");
        }

        player.Wait(3);
        Assert.Equal((scene, likesBefore + 2), (player.Scene, Likes(player, nodes)));
        Assert.Equal([reported], batches);
        // The duels she left without a vote are gone from the loaded ones too, not just those she
        // voted on.
        Assert.Equal(0, player.Get(Competitions.HowManyEntriesThereAreToVoteOn));
    }

    [Fact]
    public void RewardsVotesAndTheWayToTheNextGoalOutlastALostConnectionAndARestartInMidBatch()
    {
        using var player = Player.Start();
        var nodes = player.SeedDuels(4);
        var (likesBefore, purse) = (Likes(player, nodes), Money(player));
        player.StartVoting();
        player.GoOffline();
        // The first vote is given without a connection; the second is sent with 2 seconds of lag
        // and cut short by the restart. Both must still arrive, and both have earned their 2
        // coins.
        player.Vote();
        player.GoOnline();
        player.SetLag(2);
        player.Vote(thenWait: 0.1);
        player.Restart();
        Assert.Equal((likesBefore + 2, purse.Coins + 4), (Likes(player, nodes), Money(player).Coins));
        Assert.True(player.Get(() => CompetitionVotingManager.GetNextVoteTimer() > MultiplayerController.ServerTime));

        player.StartVoting();
        // The two earlier votes still count towards the round, so with the four duels that remain
        // the next one is the third of six.
        player.Sees("3/6");
        player.GoOffline();
        for (var vote = 0; vote < 4; vote++)
        {
            player.Vote();
        }

        player.Tap("Continue", thenWait: 1);
        // Two votes brought 4 coins, so six bring 12 at that rate; the other 10 coins and the 2
        // cherries come from goals reached on the way.
        Assert.Equal((Map, (purse.Coins + 22, purse.Cherries + 2)), (player.Scene, Money(player)));
    }

    [Fact]
    public void AVoteThatBreaksTheConnectionEachTimeIsTriedAgainAtLeisure()
    {
        using var player = Player.Start();
        player.SeedDuels(1);
        var tries = 0;
        player.World.Intercept = line => new Wiretap(line, player.World, [], _ => { }, (_, request) =>
        {
            // As a backend does that cannot write.
            if (request is Request.Exchange)
            {
                // Each attempt is counted and the line dropped at once, so no attempt is ever
                // answered. Putting it straight back online lets the game connect again and retry.
                tries++;
                ((EmbeddedTransport)line).IsOnline = false;
                ((EmbeddedTransport)line).IsOnline = true;
            }
        });
        // Reconnecting gives the game a new line, which passes through the wiretap set up above.
        player.GoOffline();
        player.GoOnline();
        player.StartVoting();
        player.Vote();
        player.Wait(60);

        // At least 4 attempts in a minute show that the game does not give up, and at most 30 that
        // it pauses about 2 seconds or more between them on average.
        Assert.InRange(tries, 4, 30);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void AVoteCountsOnceThoughTheConnectionBreaksBeforeItOrItsAnswerArrives(double lag)
    {
        using var player = Player.Start();
        var nodes = player.SeedDuels(1);
        var likesBefore = Likes(player, nodes);
        player.StartVoting();
        var refused = 0;
        player.World.Intercept = line => new Wiretap(line, player.World, [], _ => refused++, (_, _) => { });
        // Without lag, the connection is cut before the vote, which therefore never leaves. With 2
        // seconds of lag it is cut half a second after the vote, which still reaches the backend
        // while its answer is lost.
        if (lag == 0)
        {
            player.GoOffline();
        }

        player.SetLag(lag);
        player.Vote(thenWait: 0.5);
        player.GoOffline();
        player.Tap("Continue", thenWait: 10);
        // At this point the store has the vote only in the lagging case. After reconnecting both
        // cases must stand at one more like, and sending again must not have led to a refusal.
        Assert.Equal(likesBefore + (lag == 0 ? 0 : 1), Likes(player, nodes));

        player.GoOnline();
        player.SetLag(0);
        player.Wait(10);
        Assert.Equal((likesBefore + 1, 0), (Likes(player, nodes), refused));
    }

    [Fact]
    public void AVoteThatWaitsForAConnectionCountsThoughTheGameIsClosed()
    {
        using var player = Player.Start();
        var nodes = player.SeedDuels(1);
        var likesBefore = Likes(player, nodes);
        player.StartVoting();
        player.GoOffline();
        // The vote exists only in the game when it is closed. It can reach the backend after the
        // next launch only if it was saved.
        player.Vote();
        player.Close();
        player.GoOnline();
        player.Open();
        player.Wait(5);

        Assert.Equal(likesBefore + 1, Likes(player, nodes));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABatchVotedOnATripBringsTheArrivalForward(bool crashes)
    {
        using var player = Player.Start();
        player.SeedDuels(1);
        // Three votes of a round of ten are already given, which is why the button on the trip
        // says 7 Votes.
        player.Do(() => CompetitionVotingManager.VotesInRound = 3);
        player.StandIn("Montreal", openUpTo: "Paris");
        player.FlyTo("Paris");
        var arrival = player.Get(() => TravelController.GetSaveData().arrivalTime);
        player.Tap("7 Votes");
        player.Tap("Start voting", thenWait: 2);
        player.Vote();
        if (crashes)
        {
            // In this case she never taps Continue, yet the earlier arrival must be there after
            // the relaunch.
            player.Kill();
            player.Open();
        }
        else
        {
            player.Tap("Continue", thenWait: 1);
        }

        Assert.True(player.Get(() => TravelController.GetSaveData().arrivalTime) < arrival);
    }

    [Fact]
    public void ASecondRoundPromisesNoSecondShorterFlight()
    {
        using var player = Player.Start();
        player.SeedDuels(2);
        foreach (var promise in new[] { "A flight gets shorter, now or next time.", "A shorter flight is already yours." })
        {
            // Starting at nine makes her one vote the tenth, which completes the round. No flight
            // takes place in between, so the second round finds the first reward unused and has to
            // say so.
            player.Do(() => CompetitionVotingManager.VotesInRound = 9);
            player.StartVoting();
            player.Vote();
            player.Sees(promise);
            player.Tap("Continue", thenWait: 1);
        }
    }

    [Fact]
    public void VotingStartsSoonThoughFewCompetitionsHaveDuelsAndTheServerIsFarAway()
    {
        using var player = Player.Start();
        player.SeedDuels(3);
        player.SetLag(0.15);
        player.Tap("Vote");
        player.Tap("Start voting", thenWait: 0);

        // At 0.15 seconds of lag no more than 13 requests fit into 2 seconds if each waits for the
        // one before, so the competitions cannot all be asked in a long chain.
        player.Sees("1/3", seconds: 2);
    }

    [Fact]
    public void EachRoundIsOnOtherCompetitions()
    {
        using var world = World.WithHousePlayers();
        var player = world.Join();
        var themes = new List<string>();
        for (var round = 0; round < 4; round++)
        {
            player.Await(Competitions.LoadCompetitionsEntriesToVoteOn);
            // The name is taken from the first duel of the batch, which is then submitted without
            // a vote so that the next round can load another.
            themes.Add(player.Get(() => new VotingBatch().Current!.Value.Competition.Name));
            player.Do(() => new VotingBatch().Submit());
        }

        // One repeat in four rounds is allowed; the message lists the names when there are more.
        Assert.True(themes.Distinct().Count() > 2, string.Join(", ", themes));
    }

    [Fact]
    public void WithNothingToVoteOnThePlayerIsToldSo()
    {
        using var player = Player.Start();
        player.Tap("Vote");
        player.Tap("Start voting");
        player.Sees("It appears there are no active competitions to vote on. Check back later!");
    }

    [Fact]
    public void ALostConnectionIsNotMistakenForHavingNothingToVoteOn()
    {
        using var player = Player.Start();
        player.Tap("Vote");
        // The connection is cut after the popup has opened, so the loss is met by the loading
        // itself. The long limit leaves time for the game to notice it.
        player.GoOffline();
        player.Tap("Start voting");
        player.Sees("No connection", seconds: 30);
    }

    [Fact]
    public void TheVoteButtonCountsTheCooldownDownSellsASkipAndIsAlwaysReadyOnATrip()
    {
        using var player = Player.Start();
        // The second argument tells the button whether the player is on a trip. Here it reads a
        // preference, which the test can switch on and off.
        player.Do(() => Stage.Add(Kit.Layers(
            VoteButton.Build(Kit.MainButton("Judge").Sized(400, 120), () => Preferences.Has("travelling"))), 1));
        // From an hour on the label shows hours and minutes, below that minutes and seconds, and
        // in the last minute seconds only. The hours start again after a day, so 25 hours read
        // 01:00. The short cases expect one second less because time has already run on by the
        // time the label is read.
        foreach (var (minutes, seconds, shown) in new[] { (61, 30, "01:01"), (25 * 60, 30, "01:00"), (0, 9, "08"), (59, 5, "59:04") })
        {
            var left = (minutes * 60 + seconds) * 1000L;
            player.Do(() => CompetitionVotingManager.SetNextVoteTimer(MultiplayerController.ServerTime + left));
            player.Sees(shown, seconds: 0.5);
        }

        // Almost an hour of cooldown is left from the last row, but on a trip the button must open
        // voting all the same.
        player.Do(() => Preferences.SetInt("travelling", 1));
        player.Wait(0.1);
        player.Tap("#Judge");
        player.Sees("Start voting");
        player.Tap("#Close");

        player.Do(() => Preferences.Delete("travelling"));
        player.Wait(0.5);
        // The purse is read before the skip is bought, which costs 1 buck and leads straight on to
        // voting.
        var bucks = player.Bucks;
        player.Tap("#Judge");
        player.Sees("SKIP TIMER");
        player.Tap("#Button");
        player.Sees("Start voting");
        player.DoesNotSee("SKIP TIMER");
        Assert.Equal(bucks - 1, player.Bucks);
    }

    [Fact]
    public void VotingPowerGrowsByLevelRewardsUpToFiveAndNeverFalls()
    {
        using var player = Player.Start();
        // Each round adds one by a level reward and then tries to set the power back to 1, which
        // must be ignored. From 1 this gives 2, 3, 4 and 5, and the fifth reward changes nothing.
        var powers = player.Get(() => Enumerable.Range(0, 5).Select(_ =>
        {
            new LevelReward { Type = RewardType.VotingPower }.GiveRewardToPlayer();
            CompetitionVotingManager.SetVotingPower(1);
            return CompetitionVotingManager.GetVotingPower();
        }).ToArray());
        Assert.Equal([2, 3, 4, 5, 5], powers);
    }

    /// <summary>
    /// Mixed batches come first. With 5 + 6 = 11 the one-sided ones are in the majority; of twelve,
    /// the first eleven hold only 5 of them; and ten batches are too few to judge.
    /// </summary>
    [Theory]
    [InlineData(5, 6, 1)]
    [InlineData(6, 6, 0)]
    [InlineData(4, 6, 0)]
    public void APlayerIsMarkedOnceMostOfElevenBatchesWentToOneSide(int mixed, int oneSided, int marked)
    {
        using var player = Player.Start();
        Assert.Equal(marked, player.Get(() =>
        {
            for (var batch = 0; batch < mixed + oneSided; batch++)
            {
                OneSidedVoting.BeginBatch();
                // This call comes before any vote in the batch and must not count as a batch, or
                // eleven would be reached too early.
                OneSidedVoting.UpdateAbusiveVotingPlayerPref();
                OneSidedVoting.CountVote(0);
                OneSidedVoting.CountVote(batch < mixed ? 1 : 0);
                OneSidedVoting.UpdateAbusiveVotingPlayerPref();
            }

            return Preferences.GetInt(OneSidedVoting.VotingAbusive);
        }));
    }

    /// <summary>
    /// The list is returned while still empty and fills as batches finish, so a test can take it
    /// first and compare it later.
    /// </summary>
    private static List<string> RecordBatches(Player player)
    {
        List<string> batches = [];
        player.Do(() => EventManager.OnFinishedVoting.Subscribe(batch => batches.Add($"{batch.VotedVotes} of {batch.TotalVotes}")));
        return batches;
    }

    /// <summary>
    /// Adds up both sides of every duel from the store, so the total does not depend on which look
    /// was tapped. A leaf that is missing makes the parse throw instead of counting as 0.
    /// </summary>
    private static int Likes(Player player, List<string> nodes) => nodes
        .SelectMany(node => new[] { node + "/usrs/0/lc", node + "/usrs/1/lc" })
        .Sum(path => int.Parse(player.Stored(path), CultureInfo.InvariantCulture));

    private static (int Coins, int Cherries) Money(Player player) => (player.Coins, player.Cherries);
}

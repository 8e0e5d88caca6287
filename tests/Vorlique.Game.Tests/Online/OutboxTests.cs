/*
 * Checks how the outbox sends, holds back and gives up what waits in it, lane by lane, and what it
 * reports when there is no connection. Errand takes the place of a real message: its fields decide
 * its lane and whether Send fails, and it writes its end into Heard. The last test sends a real
 * vote instead.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Tests.Competition;
using Vorlique.Protocol;
using Vorlique.Services;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Online;

public sealed class OutboxTests
{
    [Theory]
    [InlineData(BackendError.Throttled)]
    [InlineData(BackendError.Internal)]
    public void WhatTheBackendTurnsAwayHoldsUpNoOtherLaneAndItsOwnNotForEver(BackendError error)
    {
        using var player = Player.Start(new PlayerOptions { BeforeStart = SaveRecords.Allow<Errand> });
        List<string> heard = [];
        player.Do(() =>
        {
            Errand.Heard = heard;
            Outbox.Add(new Errand { name = "first", error = error }, new Errand { name = "second" }, new Errand { name = "other", lane = "b" });
        });

        player.Wait(1);
        // "first" fails and holds up "second" in lane a, while "other" goes out through lane b.
        // Later "first" is given up, and only then does "second" get its turn.
        Assert.Equal(["other done"], heard);
        player.Wait(360);
        Assert.Equal(["other done", "first refused", "second done"], heard);
    }

    [Fact]
    public void AFailureOfAMomentAgoIsNotTakenForAMissingConnection()
    {
        using var player = Player.Start(new PlayerOptions { BeforeStart = SaveRecords.Allow<Errand> });
        player.Do(() => Outbox.Add(new Errand { error = BackendError.Unreachable }));
        player.Wait(1);
        // Single also checks that the failed errand is still waiting. With its error cleared it
        // can go out, and so can the one queued behind it in the same lane.
        player.Do(() => Outbox.All<Errand>().Single().error = null);

        Assert.True(player.Await(() =>
        {
            var next = new Errand();
            Outbox.Add(next);
            return Outbox.TrySettle(next);
        }));
    }

    [Fact]
    public void SheHearsThatThereIsNoConnectionHoweverMuchWaitsForOne()
    {
        using var player = Player.Start(new PlayerOptions { BeforeStart = SaveRecords.Allow<Errand> });
        player.GoOffline();
        player.Do(() => Outbox.Add(Enumerable.Range(0, 40).Select(_ => new Errand { lane = "b" })));

        // None of these errands fails by itself, so false can only come from the missing
        // connection.
        Assert.False(player.Await(() =>
        {
            var next = new Errand();
            Outbox.Add(next);
            return Outbox.TrySettle(next);
        }));
    }

    [Fact]
    public void WhatWaitsAsSheSignsOutIsSentForHerAndForNobodyElse()
    {
        using var player = Player.Start();
        var duel = player.SeedDuels(1).Single();
        player.Register();
        player.StartVoting();
        // No wait after the vote, so it is still unsent when she signs out.
        player.Vote(thenWait: 0);
        player.Relaunching(() => player.Do(() => MultiplayerController.SignOut().Forget()));
        player.Wait(60);
        Assert.Equal("0", player.Stored($"{duel}/sc"));

        player.SwitchToRegistered();
        player.Wait(60);
        Assert.Equal("1", player.Stored($"{duel}/sc"));
    }

    /// <summary>Succeeds or fails as it says.</summary>
    public sealed class Errand : Outgoing
    {
        public string name = "";
        public string lane = "a";
        public BackendError? error;

        public static List<string> Heard { get; set; } = [];

        public override string Lane => lane;

        /// <summary>
        /// Reads `error` at each attempt, so clearing it lets a later one succeed. The failure
        /// comes as a faulted task, not as a throw.
        /// </summary>
        public override Task Send() => error is { } failure ? Task.FromException(new DatabaseException(failure, "No.")) : Task.CompletedTask;

        public override void OnDone() => Heard.Add($"{name} done");

        public override void OnRefused() => Heard.Add($"{name} refused");
    }
}

/*
 * Takes the daily bonus through midnights, wrong clocks, advertisements and crashes, and checks
 * the streak, the day cards and what the envelopes pay. The usual round is to claim the box, tap
 * an envelope once to pick it and again to open it, and close the box, after which the streak is
 * shown. ClaimAndSee plays that round, and ComeBackAfter passes time and returns to the room,
 * where the next box may be waiting. Tests of interruptions stop the round partway and reopen the
 * game.
 */
using Vorlique.Engine;
using Vorlique.Game.Ads;
using Vorlique.Game.Economy;
using Vorlique.Services;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Economy;

public sealed class DailyBonusTests
{
    [Theory]
    [InlineData(9)]
    [InlineData(-7)]
    public void AStreakIsKeptMissedRepairedAndGivenUpAtLocalMidnights(int utcOffset)
    {
        var offset = TimeSpan.FromHours(utcOffset);
        // Half past eleven at night, local time. That is 14:30 UTC at +9 and 06:30 UTC of the next
        // day at -7, so a streak reckoned by UTC days would fail here.
        using var world = new World(start: new DateTimeOffset(2026, 3, 4, 23, 30, 0, offset).ToUniversalTime());
        var player = Unlock(world.Join(new PlayerOptions { TimeZone = TimeZoneInfo.CreateCustomTimeZone("Here", offset, null, null) }));
        player.Sees("Wed");
        ClaimAndSee(player, "1 day streak!");

        // Twenty minutes lead to 23:50, still the same day and without a new box; the next twenty
        // cross midnight to 00:10.
        ComeBackAfter(player, TimeSpan.FromMinutes(20));
        Assert.Empty(player.Popups);
        ComeBackAfter(player, TimeSpan.FromMinutes(20));
        player.Sees("Thu");
        ClaimAndSee(player, "2 day streak!");

        // From Thursday to Saturday, so Friday is missed. The repaired day counts: 2, then Friday,
        // then today make 4.
        ComeBackAfter(player, TimeSpan.FromDays(2));
        player.Tap("Repair streak");
        player.WatchAd();
        ClaimAndSee(player, "4 day streak!");

        // Another day is missed, but this time the box is closed without a repair, which gives the
        // streak up.
        ComeBackAfter(player, TimeSpan.FromDays(2));
        player.Tap("#Close");
        Assert.Empty(player.InRoom().Popups);
        ComeBackAfter(player, TimeSpan.FromDays(1));
        player.Sees("0/28");
        player.Sees("A new streak begins");
    }

    [Theory]
    [InlineData(-4)]
    [InlineData(2)]
    [InlineData(5)]
    public void AStreakOutlastsAClockThatIsBrieflyDaysWrong(int days)
    {
        using var player = Unlock(Player.Start());
        ClaimAndSee(player, "1 day streak!");
        ComeBackAfter(player, TimeSpan.FromDays(1));
        // She visits the room while the clock is wrong. Once it is right again, the second day
        // must still be there to claim and the streak unbroken.
        player.World.MoveWallClock(TimeSpan.FromDays(days));
        player.InRoom();
        player.World.MoveWallClock(TimeSpan.FromDays(-days));

        ClaimAndSee(player.InRoom(), "2 day streak!");
    }

    [Fact]
    public void AStreakGivenUpAfterTheClockWasSetBackStartsWithItsFirstDay()
    {
        using var player = Unlock(Player.Start());
        ClaimAndSee(player, "1 day streak!");
        ComeBackAfter(player, TimeSpan.FromDays(2));
        // Traced in days: claimed on day 0, back on day 2, clock set to day 1, streak given up. A
        // day later it is day 2 once more and no box comes; day 3 brings the first box of a new
        // streak.
        player.World.MoveWallClock(TimeSpan.FromDays(-1));
        player.Tap("#Close");

        ComeBackAfter(player, TimeSpan.FromDays(1));
        Assert.Empty(player.Popups);
        ComeBackAfter(player, TimeSpan.FromDays(1));
        ClaimAndSee(player, "1 day streak!");
    }

    [Fact]
    public void AtMidnightABoxThatSheIsOpeningStaysHersAndAnUntouchedOneGivesWayToTheNextWithoutASceneChange()
    {
        using var world = new World(start: new DateTimeOffset(2026, 3, 4, 23, 50, 0, TimeSpan.Zero));
        var player = Unlock(world.Join());
        player.Tap("Claim");
        player.Sees("Wed");
        // Crosses midnight with the claimed box still open. Its envelope counts for Wednesday, and
        // Thursday's box follows by itself.
        player.Skip(TimeSpan.FromMinutes(20));
        OpenAnEnvelope(player);
        player.Tap("#Close");
        player.Sees("1 day streak!");
        player.Sees("Thu", seconds: 8);

        player.Skip(TimeSpan.FromDays(1));
        player.Sees("Fri");
        Assert.Equal("Taken None", Week());
        player.Skip(TimeSpan.FromDays(2));
        player.Sees("Sun");
        // Thursday's and Friday's boxes were shown but left untouched, which gives None; Saturday
        // passed without one and is Missed.
        Assert.Equal("Taken None None Missed", Week());

        player.Tap("Repair streak", thenWait: 1);
        // Midnight passes during the advertisement. The repair still goes to Saturday, and the
        // untouched Sunday becomes None.
        player.Skip(TimeSpan.FromDays(1));
        player.WatchAd();
        player.Sees("Mon");
        Assert.Equal("Taken None None Taken None", Week());
        // Wednesday to Monday is six days: those marked None don't break the streak and are
        // counted in it.
        ClaimAndSee(player, "6 day streak!");

        // Lists the card states in order and stops before the current day's card.
        string Week() => player.Get(() => string.Join(' ', Stage.FindAll<DayCardSimplified>()
            .Select(card => card.DayCardState)
            .TakeWhile(state => state != DayCardState.Current)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatAnAdvertisementHasPaidForOutlastsTheGame(bool byCrash)
    {
        using var player = Unlock(Player.Start());
        ClaimAndSee(player, "1 day streak!");
        ComeBackAfter(player, TimeSpan.FromDays(2));
        player.Tap("Repair streak");
        // The game is closed or killed right after the advertisement, before the repair is used.
        // "Claim" must be on offer after reopening, without a second advertisement.
        player.WatchToTheEnd();
        Reopen();
        player.Tap("Claim");
        OpenAnEnvelope(player);
        player.Tap("Pick another");
        player.WatchToTheEnd();
        Reopen();

        player.Sees("Pick an envelope", seconds: 8);
        Assert.Equal(3, player.Get(() => Stage.FindAll<EnvelopeView>().Count()));
        var before = player.Balances().Sum();
        OpenAnEnvelope(player);
        Assert.True(player.Balances().Sum() > before);
        // The extra pick is used up by now, so this start must not offer it again.
        Reopen();
        Assert.Empty(player.Popups);

        // With byCrash the game is killed outright; otherwise it is closed in the ordinary way
        // first.
        void Reopen()
        {
            if (!byCrash)
            {
                player.Close();
            }

            player.Kill();
            player.Open();
            player.InRoom();
        }
    }

    [Fact]
    public void OnlyTheEnvelopeThatWasPickedCanBeOpened()
    {
        using var player = Unlock(Player.Start());
        player.Tap("Claim");
        player.Sees("Pick an envelope", seconds: 8);
        player.Tap("#Envelope", thenWait: 0);
        player.Until(() => Stage.FindAll<Label>().Any(label => label.Text == "Tap to open it!"));
        var before = player.Balances();
        // The picked envelope is expected to come last in FindAll, so SkipLast leaves the others.
        // Their buttons are clicked directly, wherever they are on the screen.
        player.Do(() => Stage.FindAll<EnvelopeView>().SkipLast(1).ToList().ForEach(other => other.Node.Find<Button>()!.Click()));

        Assert.Equal(before, player.Balances());
    }

    [Fact]
    public void AnEnvelopePaysOnceAndCountsEvenIfTheGameClosesAsItOpens()
    {
        using var player = Unlock(Player.Start());
        var before = player.Balances();
        player.Tap("Claim");
        PickAnEnvelope(player);
        var envelope = player.Locate("#Envelope");
        // Two quick taps on one spot, then a restart while the envelope is opening. Exactly one
        // balance may have risen, and the start after that shows the prize as already hers.
        player.Tap(envelope.X, envelope.Y, thenWait: 0.05);
        player.Tap(envelope.X, envelope.Y, thenWait: 0.05);
        player.Restart();
        player.Sees("It is yours already!");
        player.Tap("Lovely!");

        Assert.Single(before.Zip(player.Balances()), pair => pair.Second > pair.First);
        Assert.Empty(player.InRoom().Popups);
    }

    [Fact]
    public void OnlyAFinishedAdvertisementBuysTheOneExtraPick()
    {
        using var player = Unlock(Player.Start());
        player.Tap("Claim");
        OpenAnEnvelope(player);
        var afterFirst = player.Balances().Sum();
        // Leaves the advertisement after a second, which must not bring the envelopes back.
        player.Tap("Pick another", thenWait: 1);
        player.Tap("#Close", thenWait: 3);
        player.DoesNotSee("Pick an envelope");

        player.Tap("Pick another");
        player.WatchAd();
        OpenAnEnvelope(player);
        player.DoesNotSee("Pick another");
        Assert.True(player.Balances().Sum() > afterFirst);
    }

    [Theory]
    [InlineData(1, "Claim")]
    [InlineData(2, "Repair streak")]
    public void AnEnvelopeThatSheIsStillOwedLeavesTheNextBoxAlone(int days, string offered)
    {
        using var player = Unlock(Player.Start());
        player.Tap("Claim");
        OpenAnEnvelope(player);
        player.Tap("Pick another");
        player.WatchToTheEnd();
        player.Kill();
        // The game is dead while the days pass. After one day the next box can be claimed; after
        // two a day is missed and a repair is offered.
        player.World.Skip(TimeSpan.FromDays(days));
        player.Open();
        player.InRoom();
        OpenAnEnvelope(player);
        player.Tap("#Close", thenWait: 9);

        Assert.True(player.CanTap(offered));
        // Opening the owed envelope is not a claim for the new day, so no streak may be announced,
        // even after the long wait.
        Assert.False(player.CanSee("day streak!"));
    }

    [Fact]
    public void WithoutAdvertisementsARepairIsFreeButAnExtraPickIsNot()
    {
        using var player = Unlock(Player.Start());
        ClaimAndSee(player, "1 day streak!");
        ComeBackAfter(player, TimeSpan.FromDays(2));
        // Leaves no advertisement to show. The repair then goes through without one and the streak
        // reaches 3, while the extra pick is refused with a message.
        player.Do(() => AdServices.ad_locations.Clear());
        player.Tap("Repair streak");
        player.Tap("Claim");
        OpenAnEnvelope(player);
        player.Tap("Pick another");
        player.Sees("No ads available. Check your internet connection.");
        player.Tap("OK");

        player.Sees("3 day streak!");
    }

    [Fact]
    public void LeavingAfterTheClaimSetsAReminderForTomorrowEvening()
    {
        using var player = Unlock(Player.Start());
        ClaimAndSee(player, "1 day streak!");
        player.Restart();
        player.SetPaused(true);

        var reminder = player.Get(() => LocalReminders.Scheduled.Single(each => each.Title == "Daily Bonus").FireTime);
        // Date cuts the time off, so this is 19:00 on the day after, whatever the hour of the
        // claim.
        Assert.Equal(player.World.Time.GetUtcNow().Date.AddDays(1).AddHours(19), reminder);
    }

    [Fact]
    public void NoBoxIsPoorerThanTheOneBefore()
    {
        using var player = Player.Start();
        // Envelopes are grouped by type and by whether their box allows an extra pick, in the
        // order of the boxes. Within a group, the highest amount one can give must not exceed the
        // lowest of the next. A group with a single envelope has no pairs and passes.
        player.Do(() => Assert.All(
            DailyRewardSettings.Rewards
                .SelectMany(box => box.Rewards.Select(envelope => (Kind: (box.CanUnlockAdditionalRewards, envelope.Type), Envelope: envelope)))
                .GroupBy(each => each.Kind, each => each.Envelope),
            kind => Assert.All(kind.Zip(kind.Skip(1)), pair => Assert.InRange(
                Maths.RoundToInt(pair.First.Amount * pair.First.MinMaxRewardMultiplier.Max),
                0,
                Maths.RoundToInt(pair.Second.Amount * pair.Second.MinMaxRewardMultiplier.Min)))));
    }

    private static Player Unlock(Player player)
    {
        player.InRoom().Do(() => DailyRewardSettings.Unlocked = true);
        return player;
    }

    private static void ComeBackAfter(Player player, TimeSpan absence)
    {
        player.Skip(absence);
        player.Wait(1);
        player.InRoom();
    }

    private static void PickAnEnvelope(Player player)
    {
        player.Sees("Pick an envelope", seconds: 8);
        player.Tap("#Envelope", thenWait: 1.5);
    }

    /// <summary>
    /// The first tap, in PickAnEnvelope, only picks; this second one opens. The waits leave time
    /// for each step to play out.
    /// </summary>
    private static void OpenAnEnvelope(Player player)
    {
        PickAnEnvelope(player);
        player.Tap("#Envelope", thenWait: 2.5);
    }

    private static void ClaimAndSee(Player player, string streak)
    {
        player.Tap("Claim");
        OpenAnEnvelope(player);
        player.Tap("#Close");
        player.Sees(streak);
        Assert.False(player.CanSee("Claim"));
        // Waits until the announcement is gone, so that a later check for a streak can't be met by
        // this one.
        player.Until(() => !Stage.FindAll<Label>().Any(label => label.Text.EndsWith("streak!", StringComparison.Ordinal)));
    }
}

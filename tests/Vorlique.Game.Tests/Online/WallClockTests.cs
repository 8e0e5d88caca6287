/*
 * Checks that waits, buffs, notices and chat times stay right when the computer sleeps, its clock
 * is corrected or the game's clock stands still. The tests usually start something timed, move
 * time with Skip or World.MoveWallClock, and check what is left against a range. Now reads the
 * game's ServerTime, and Until measures from it to a given moment. xUnit creates the class anew
 * for each case, so no clock that was moved carries over.
 */
using System.Globalization;
using Vorlique.Engine;
using Vorlique.Game.Clubs;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Tests.Competition;
using Vorlique.Game.Ui;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Online;

public sealed class WallClockTests : IDisposable
{
    private const long Minute = TimeSpan.MillisecondsPerMinute;
    private const long Day = TimeSpan.MillisecondsPerDay;

    private static readonly TimeSpan Year = TimeSpan.FromDays(365);

    private readonly Player player = Player.Start();

    /// <summary>
    /// Needs an entry to have been given first, as LocalEntry is taken to be present. It is read
    /// afresh at each use, so values from before and after a clock change can be compared.
    /// </summary>
    private long EntryTimeLeft => player.Get(() => CompetitionObjectList.Initial.TimeLeft(CompetitionObjectList.Initial.LocalEntry!));

    private long Now => player.Get(() => MultiplayerController.ServerTime);

    public void Dispose() => player.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnEntryEndsWhileTheComputerSleeps(bool wakesOffline)
    {
        player.Do(() => StagedDuels.GiveEntry(0, 0, 0));
        (wakesOffline ? player.GoOffline : (Action)player.GoOnline)();
        // When she wakes offline the connection returns only after the sleep, and the entry must
        // still be over once the time is known again.
        player.World.MoveWallClock(TimeSpan.FromHours(8));
        player.GoOnline();
        player.Wait(2);
        Assert.Equal(0, EntryTimeLeft);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NoWaitOutlastsItsDurationWhenTheClockIsCorrected(bool whileClosed)
    {
        // Moves a year ahead before the waits begin, so that the correction by minus a year leads
        // back to about where the world started.
        player.Skip(Year);
        player.Do(() =>
        {
            var now = MultiplayerController.ServerTime;
            StagedDuels.GiveEntry(0, 0, 0);
            PlayerBuffsSystem.AddBuff(BuffType.DoubleCompetitionRewards, 30 * Minute);
            CompetitionVotingManager.SetNextVoteTimer();
            EventManager.ConfirmTravelLine(new(CityObjectList.All.ElementAt(1), CityObjectList.All.Start, now + 8 * Minute, 8 * Minute));
            var sale = (ItemDiscountSystemSaveData)FileDatabase.GetEntry(nameof(ItemDiscountSystemSaveData))!;
            sale.lastAdWatchedAtMilliseconds = now;
        });
        // Taken before the clock changes, as the upper limits for the checks below.
        var (entryDuration, cooldown) = (EntryTimeLeft, player.Get(() => MultiplayerSettings.VoteCooldownInMiliseconds));

        if (whileClosed)
        {
            player.Close();
            player.World.MoveWallClock(-Year);
            player.Open();
        }
        else
        {
            player.World.MoveWallClock(-Year);
        }

        // An end time left as it was saved would now be a year away. Each wait must still be
        // running, hence the lower limit of 1, but may not be longer than its full duration.
        Assert.InRange(EntryTimeLeft, 1, entryDuration);
        Assert.InRange(player.Get(() => TravelController.TimeLeft), 1, 8 * Minute);
        Assert.InRange(player.Get(() => PlayerBuffsSystem.GetRemainingBuffDuration(BuffType.DoubleCompetitionRewards)), 1, 30 * Minute);
        Assert.InRange(Until(CompetitionVotingManager.GetNextVoteTimer), 1, cooldown);
        Assert.InRange(Until(() => ItemDiscountSystem.NextNaturalItemRefreshAt), 1, Day);
        Assert.InRange(Until(() => ItemDiscountSystem.NextAdRefreshAt), 1, Day / 4);
        player.Skip(TimeSpan.FromMinutes(1));
        // The challenge ends seven days after its timer. A timer left on the wrong clock would
        // give about 372 days here instead of at most seven.
        Assert.InRange(Until(() => GuildCompetitionAndChallegeInfo.lastChallengeTimer + 7 * Day), 6 * Day, 7 * Day);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void JustAfterASleepNoBuffIsUsedUpAndNoSkipIsSold(bool wakesOffline)
    {
        player.EnterDirectly();
        player.OpenMap();
        player.SetLag(1.5);
        (wakesOffline ? player.GoOffline : (Action)player.GoOnline)();
        player.World.MoveWallClock(TimeSpan.FromHours(8));
        player.Do(() => PlayerBuffsSystem.AddBuff(BuffType.DoubleCompetitionRewards, 30 * Minute));
        // Half a second after the tap the answer, delayed by 1.5, cannot have arrived. The price
        // may not be offered on an unconfirmed clock, and only the offline case says that there is
        // no connection.
        player.Tap("Skip", thenWait: 0.5);
        Assert.Equal(wakesOffline, player.CanSee("No connection"));
        Assert.False(player.CanSee("Pay 1 Buck"));

        player.SetLag(0);
        player.GoOnline();
        player.Wait(6);
        // The buff was added when the game might not yet have known about the sleep. Counted from
        // the old time, its 30 minutes would be long gone once the clock catches up; at most one
        // may be missing.
        Assert.InRange(
            player.Get(() => PlayerBuffsSystem.GetRemainingBuffDuration(BuffType.DoubleCompetitionRewards)), 29 * Minute, 30 * Minute);
    }

    [Fact]
    public void OnASlowLineASkipIsSoldAsSoonAsTheClockIsKnown()
    {
        player.EnterDirectly();
        player.OpenMap();
        player.SetLag(1.5);
        player.World.MoveWallClock(TimeSpan.FromSeconds(30));
        // The same lag as above, but this time the offer has to follow without a second tap:
        // loading first, then the price once the clock has been confirmed.
        player.Tap("Skip", thenWait: 0.5);
        player.Sees("Loading");

        player.Sees("Pay 1 Buck", seconds: 10);
    }

    [Fact]
    public void TheClockThatStandsStillBehindAnAdvertisementDoesNotPassForFresh()
    {
        player.StartAd();
        // The game's clock does not move during the advertisement while the world goes on for
        // eight hours. Judged by the game's clock alone, the last server time would still seem
        // recent.
        player.Skip(TimeSpan.FromHours(8));
        Assert.False(player.Get(() => MultiplayerController.ServerTimeIsFresh));

        player.WatchAd();
        Assert.True(player.Get(() => MultiplayerController.ServerTimeIsFresh));
        Assert.InRange(player.World.Time.GetUtcNow().ToUnixTimeMilliseconds() - Now, -1000, 1000);
    }

    [Fact]
    public void NoticesFollowTheWallClockBothWays()
    {
        player.Do(() => Notifications.ScheduleActionableNotification("Tea is ready", "", Clock.Now.AddHours(1), null, "tea"));
        player.World.MoveWallClock(-Year);
        player.GoTo(SceneNames.COMPETITIONMAP_SCENE_NAME);
        Assert.False(player.Get(HasTea));

        // An hour after the correction is enough for the notice to appear; a due time kept from
        // the earlier clock would still be a year away.
        player.World.MoveWallClock(TimeSpan.FromHours(1));
        Assert.True(player.Get(HasTea));

        static bool HasTea() => Stage.FindAll<Label>().Any(label => label.Text == "Tea is ready");
    }

    [Fact]
    public void AMessageFromAClockThatRanAheadDoesNotStayTheNewest()
    {
        const string Message = "Chat/live/Cities/1/Chats/EN/Messages/first";
        player.Store(Message, $$"""{"message": "Hello", "ts": {{Now + 365 * Day}}}""");
        // The timestamp is read back from the server, so it must have been corrected there and not
        // just on display. Left a year ahead, it would outrank every new message until then.
        player.Skip(TimeSpan.FromHours(1));
        Assert.InRange(long.Parse(player.Stored($"{Message}/ts"), CultureInfo.InvariantCulture), Now - Day, Now);
    }

    [Theory]
    [InlineData(365 * 24 * 60)]
    [InlineData(5)]
    public void AMistypedPasswordUnderAWrongClockDoesNotLockHerOut(int minutesAhead)
    {
        player.Skip(TimeSpan.FromMinutes(minutesAhead));
        player.Register();
        var second = player.World.Join();
        second.EnterPassword("mistyped");
        second.Press(Key.Enter);
        second.Sees("don't match");
        second.Restart();

        // The failed attempt was made on the clock that ran ahead. A lockout kept as a moment on
        // that clock would now last up to a year longer, 525,600 minutes in the first case, and
        // the right password would be refused.
        player.World.MoveWallClock(-TimeSpan.FromMinutes(minutesAhead));
        second.SwitchToRegistered();
    }

    /// <summary>
    /// Negative once the moment has passed, which is why the ranges above start at 1 or more.
    /// </summary>
    private long Until(Func<long> time) => player.Get(time) - Now;
}

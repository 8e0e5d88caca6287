/*
 * Follows trips from take-off to landing and checks what shortens them, what they survive and what
 * the player is told. Many tests call TakeOff, act, and then read City, Arrival and TimeLeft,
 * which ask the running game afresh at every use. City is null in the air. A skip shows as an
 * arrival time that has moved earlier, so comparing Arrival before and after measures it exactly,
 * however much time the test itself has used up.
 */
using System.Numerics;
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Tests.Online;
using Vorlique.Game.Ui;
using Vorlique.Services;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Map;

public sealed class TravelTests : IDisposable
{
    /// <summary>
    /// Milliseconds: 600,000 / 60,000 = 10 minutes, the amount on the button "Skip 10m".
    /// </summary>
    private const long OneSkip = 600_000;

    private readonly Player player = Player.Start();

    private string? City => player.Get(() => CityObject.CurrentlyAt?.Name);
    /// <summary>
    /// Read from the save data, so it can be compared across a restart. Only shortening the trip
    /// should move it.
    /// </summary>
    private long Arrival => player.Get(() => TravelController.GetSaveData().arrivalTime);
    /// <summary>
    /// Milliseconds, hence the division by 1000 where it is handed to Wait, which takes seconds.
    /// </summary>
    private long TimeLeft => player.Get(() => TravelController.TimeLeft);

    public void Dispose() => player.Dispose();

    [Fact]
    public void AFlightGoesOnAcrossARestartAndLandsOnTime()
    {
        TakeOff();
        var arrival = Arrival;
        player.Restart();

        player.Sees("Travelling to Cape Town");
        // Stops two seconds short of the landing, to show that she is still in the air and that
        // the restart has not moved the arrival. The 2.5 seconds below then cover the rest with
        // half a second to spare.
        player.Skip(TimeSpan.FromMilliseconds(TimeLeft - 2000));
        Assert.Equal((null, arrival), (City, Arrival));

        player.Wait(2.5);
        Assert.Equal("Cape Town", City);
        player.Sees("Competitions in Cape Town");
        player.DoesNotSee("Travelling to Cape Town");
        // The landing has to be saved too; otherwise this restart would put her back on the way.
        player.Restart();
        Assert.Equal("Cape Town", City);
    }

    [Fact]
    public void ABuckShortensTheTripAndNoneIsTakenOnceItIsOver()
    {
        TakeOff();
        var (arrival, bucks) = (Arrival, player.Bucks);
        player.Sees("Skip 10m");
        player.TapQuickly("#SkipWithBucks");
        Assert.Equal((arrival - OneSkip, bucks - 1), (Arrival, player.Bucks));

        // One skip is left of a trip that takes two, so the button now offers to end it.
        player.Sees("Finish Trip");
        // Both clicks happen within one step, the second before the game could redraw the bar. The
        // second must cost nothing: one buck for the skip above and one here make bucks - 2.
        player.Do(() =>
        {
            Stage.Find<MapBottomBar>()!.OnReduceTimeByBucksButtonClicked();
            Stage.Find<MapBottomBar>()!.OnReduceTimeByBucksButtonClicked();
        });
        player.Wait(2);
        Assert.Equal(("Cape Town", bucks - 2), (City, player.Bucks));
    }

    [Fact]
    public void WithoutABuckOrAConnectionTheTripStaysAsItIs()
    {
        TakeOff();
        var arrival = Arrival;
        player.Do(() => BucksSystem.SpendBucks(BucksSystem.Wallet.Balance));
        player.Tap("#SkipWithBucks");
        Assert.Equal(["NotEnoughBucksPopup"], player.Popups);

        player.ClosePopups();
        // With one buck in the wallet only the missing connection can stop the skip. That buck
        // must still be there at the end.
        player.Do(() => BucksSystem.BuyBucks(1));
        player.GoOffline();
        player.Tap("#SkipWithBucks");
        Assert.Equal(["NoInternetPopup"], player.Popups);
        Assert.Equal((arrival, 1), (Arrival, player.Bucks));
    }

    [Fact]
    public void WithoutTheServerTimeTheBarNeitherCountsNorSellsUntilItIsBack()
    {
        TakeOff();
        player.LoseServerTime();
        player.Sees("No Connection");
        player.DoesNotSee("#SkipWithBucks");

        player.GoOnline();
        // The label has to return by itself, within thirty seconds of the connection coming back.
        player.Sees("Skip 10m", seconds: 30);
        player.DoesNotSee("No Connection");
    }

    [Fact]
    public void OnlyAnAdWatchedToItsEndShortensTheTripAndThatIsSaved()
    {
        TakeOff();
        var arrival = Arrival;
        player.Tap("#SkipWithAd");
        player.Tap("#Close");
        player.Sees("You did not complete watching the ad.");
        // The five seconds give a reward that was granted by mistake the time to show up in the
        // arrival.
        player.Tap("OK", thenWait: 5);
        Assert.Equal(arrival, Arrival);

        player.Tap("#SkipWithAd");
        player.WatchToTheEnd();
        // Reading the arrival after a restart proves that the shortened trip was written to the
        // save.
        player.Restart();
        Assert.Equal(arrival - OneSkip, Arrival);
    }

    [Theory]
    [InlineData("#SkipWithAd")]
    [InlineData("#SkipWithBucks")]
    public void OnASlowLineASkipTappedAfterAPauseCountsAsSoonAsTheClockIsKnown(string skip)
    {
        TakeOff();
        var arrival = Arrival;
        player.SetLag(1.5);
        // The jump makes the game ask for the server's time again. With a lag of 1.5 seconds the
        // answer is still out half a second after the tap, so "Loading" shows and the skip has to
        // wait for it.
        player.World.MoveWallClock(TimeSpan.FromSeconds(30));
        player.Tap(skip, thenWait: 0.5);
        player.Sees("Loading");
        player.Wait(5);
        if (skip == "#SkipWithAd")
        {
            player.WatchToTheEnd();
        }

        Assert.Equal(arrival - OneSkip, Arrival);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NoAdIsShownForATripThatEndedWhileTheComputerSlept(bool wakesOffline)
    {
        TakeOff();
        player.SetLag(1.5);
        (wakesOffline ? player.GoOffline : (Action)player.GoOnline)();
        // Eight hours are far longer than any trip here, but the lag keeps the game from knowing
        // at once that this one is over. The tap falls into that gap and must not start an ad.
        player.World.MoveWallClock(TimeSpan.FromHours(8));
        player.Tap("#SkipWithAd", thenWait: 0.5);
        Assert.False(player.CanSee("Watch to the end"));
        Assert.Equal(wakesOffline, player.CanSee("No connection"));

        player.SetLag(0);
        player.GoOnline();
        player.Wait(5);
        Assert.Equal("Cape Town", City);
    }

    [Fact]
    public void VotingOnAWholeSetFromTheBarShortensTheTrip()
    {
        player.SeedDuels(10);
        TakeOff();
        var arrival = Arrival;
        player.Tap("#SkipWithVoting");
        player.Tap("Start voting", thenWait: 2);
        for (var vote = 0; vote < 10; vote++)
        {
            player.Vote();
        }

        player.Tap("Continue", thenWait: 1);
        Assert.Equal(arrival - OneSkip, Arrival);
    }

    [Theory]
    [InlineData(10, OneSkip)]
    [InlineData(9, 0)]
    public void AFullVotingSetIsBankedForOneSkip(int votesCast, long skipped)
    {
        // The set is finished before take-off, so the skip is banked and used up when the trip
        // begins. Ten votes of ten give 600,000 ms, nine give nothing.
        player.Do(() => EventManager.FinishedVoting(new FinishedVotingEventArgs(10, votesCast, 0, 0, 0)));
        TakeOff();
        var (arrival, duration) = (Arrival, player.Get(() => TravelController.GetSaveData().travelDurationInMilliseconds));
        // The saved duration stays that of the whole trip. For ten votes the time left lies
        // between duration - 630,000 and duration - 600,000; the 30,000 allow for time spent since
        // take-off.
        Assert.InRange(TimeLeft, duration - skipped - 30_000, duration - skipped);

        // Opening the map again must not apply the banked skip a second time.
        player.OpenMap();
        Assert.Equal(arrival, Arrival);
    }

    [Fact]
    public void TheCardOfACompetitionEndsAboveTheTripsBar()
    {
        TakeOff();
        player.TapCity("Cape Town");
        player.Tap("#Table Mountain Hike", thenWait: 1);

        Assert.True(player.Get(() =>
        {
            var (card, bar) = (Stage.Find<CompetitionInfoPopup>()!.Node, Stage.Find<MapBottomBar>()!.Node);
            // Both edges are converted to world coordinates, because each rectangle is given in
            // its own node's. Y grows upwards there, so the greater value is the higher edge.
            return card.LocalToWorld(new Vector2(0, card.Rect.Bottom)).Y > bar.LocalToWorld(new Vector2(0, bar.Rect.Top)).Y;
        }));
    }

    [Fact]
    public void AwayFromTheMapANoticeTellsOfTheArrivalAndLeadsBack()
    {
        player.StandIn("Montreal", openUpTo: "Ottawa");
        player.FlyTo("Ottawa");
        player.Do(() => Transition.LoadScene(SceneNames.LEVEL_REWARDS_SCENE_NAME));
        player.Wait(2);
        // The notice must not come before the landing, which happens during the next wait, away
        // from the map.
        player.DoesNotSee("Arrived in:");

        player.Wait(TimeLeft / 1000.0 + 1);
        player.Tap("#Notifications");
        player.Tap("Arrived in:", thenWait: 2);

        Assert.Equal((SceneNames.COMPETITIONMAP_SCENE_NAME, "Ottawa"), (player.Scene, City));
        Assert.False(player.Get(() => TravelController.InTransit));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APauseLeavesAnArrivalReminderIfThePlayerWantsOne(bool wanted)
    {
        player.Do(() => Settings.SetSettingState(Setting.TravelNotification, wanted));
        TakeOff();
        player.SetPaused(true);

        Assert.Equal(wanted, player.Get(() => LocalReminders.Scheduled.Any(reminder => reminder.Text.Contains("arrived in Cape Town."))));
    }

    [Fact]
    public void TripsAreTimedByTheCurveAndHalvedByTheBuff()
    {
        // A function rather than a value, so that the same three distances can be timed again
        // under the buff. Distance 0 still takes 12 seconds, and 500 takes 24 minutes.
        long[] Times() => player.Get(() => new[] { 0f, 10, 500 }.Select(TravelTimeAndPriceSettings.GetTravelTime).ToArray());

        Assert.Equal([12_000, 180_000, 1_440_000], Times());
        player.Do(() => PlayerBuffsSystem.AddBuff(BuffType.HalfTravelDuration, 60_000));
        Assert.Equal([6_000, 90_000, 720_000], Times());
    }

    [Fact]
    public void ATripOfNoTimeSetsThePlaneDownAtItsDestination()
    {
        player.Do(() =>
            EventManager.ConfirmTravelLine(new(CityObjectList.All[2], CityObjectList.All[0], MultiplayerController.ServerTime, 0)));
        // With a duration of zero there is nothing to divide by, and the trip has to count as
        // complete at once.
        Assert.Equal(1, player.Get(TravelController.GetPercentageTravelDistanceCompleted));
        player.Wait(0.1);

        Assert.Equal("Vancouver", City);
        Assert.True(player.Get(() => Stage.Find<TravelPlane>()!.Node.Position == CityObjectList.All[2].Position));
    }

    [Theory]
    [InlineData("Montreal", "Ottawa", TutorialStatus.BeginTravelToSecondCity, 2, "", TutorialStatus.SecondCityReached)]
    [InlineData("Ottawa", "Vancouver", TutorialStatus.BeginTravelToThirdCity, 30, "#SkipWithBucks", TutorialStatus.ThirdCityReached)]
    [InlineData("Vancouver", "Chicago", TutorialStatus.BeginTravelToFourthCity, 60, "#SkipWithVoting", TutorialStatus.Finish)]
    public void EachTutorialFlightHasItsOwnTimeAndItsOneSkip(
        string from, string to, TutorialStatus before, int seconds, string skip, TutorialStatus after)
    {
        string[] skips = ["#SkipWithAd", "#SkipWithBucks", "#SkipWithVoting"];
        player.StandIn(from, openUpTo: to);
        // Set before the flight begins, because the status decides the flight's duration and which
        // skip it offers.
        player.Do(() => TutorialState.TutorialStatus = before);
        player.FlyTo(to);

        Assert.Equal(seconds * 1000, player.Get(() => TravelController.GetSaveData().travelDurationInMilliseconds));
        // Joins the names of the skips in sight, so a second button would give a text that none of
        // the cases expects.
        Assert.Equal(skip, string.Concat(skips.Where(player.CanSee)));
        player.Skip(TimeSpan.FromSeconds(seconds));
        player.Wait(0.5);
        Assert.Equal(after, player.Get(() => TutorialState.TutorialStatus));
    }

    [Fact]
    public void AnotherAccountStandsInItsOwnCity()
    {
        player.StandIn("Paris");
        player.Register();
        var other = player.World.Join();
        // The new device still plays as its own guest in Montreal. Only signing in brings the city
        // from the account's save.
        Assert.Equal("Montreal", other.Get(() => CityObject.CurrentlyAt?.Name));

        other.SwitchToRegistered();

        Assert.Equal("Paris", other.Get(() => CityObject.CurrentlyAt?.Name));
    }

    /// <summary>A trip that takes two skips.</summary>
    private void TakeOff()
    {
        player.StandIn("Tokyo", openUpTo: "Tokyo");
        player.FlyTo("Cape Town");
    }
}

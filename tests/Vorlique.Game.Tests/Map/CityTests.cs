/*
 * Follows the player around the city map: unlocking, hints, popups, city lists, gifts and the
 * suggested destination. Tests set the stage with StandIn or by recording results directly, then
 * tap the map and look at what is shown. Many of them turn on several things competing for the
 * same screen or the same tap, so their waits and the order of their steps are part of what is
 * tested.
 */
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Map;

public sealed class CityTests : IDisposable
{
    private readonly Player player = Player.Start();

    public void Dispose() => player.Dispose();

    [Fact]
    public void AResultUnlocksTheNextCityWhosePopupLeadsToTheTrip()
    {
        player.Sees("Win any Montreal competition to unlock Ottawa");
        // One star in the first competition is enough to open Ottawa.
        player.Do(() => Score(CompetitionObjectList.Initial, stars: 1));
        player.OpenMap();
        player.Sees("Ottawa is waiting for you");
        player.Tap("Let's go!");
        player.Tap("#Travel");
        player.Sees("Travelling to Ottawa");

        // The popup has been answered, so a second visit to the map must not bring it back.
        player.OpenMap();
        player.Wait(4);
        Assert.Empty(player.Popups);
    }

    [Fact]
    public void TheNextCityHintCountsItsTenSecondsOnlyWhileNoNoticeHangsOverIt()
    {
        const string Hint = "Win any Montreal competition to unlock Ottawa";
        player.OpenMap();
        player.Do(() => Notifications.ScheduleActionableNotification("Hello", "there", Clock.Now, null, "greeting"));
        // Twelve seconds would use up the hint's ten if time under the notice counted. After
        // hiding, the hint is still there at 5 seconds and gone at 11.
        player.Wait(12);
        player.Do(() => Notifications.Instance!.Hide());
        player.Wait(5);
        player.Sees(Hint);

        player.Wait(6);
        player.DoesNotSee(Hint);
    }

    [Fact]
    public void TheNextCityHintWaitsWhileTheListLiesOverIt()
    {
        player.StandIn("Chicago");
        // Longer than the hint's ten seconds, so seeing it after the list closes means that its
        // time had not been running.
        player.Wait(12);
        Assert.False(player.CanSee("to unlock Mexico City"));

        player.Tap("#Close");

        player.Sees("to unlock Mexico City");
    }

    [Fact]
    public void ExploringClosesTheCitysList()
    {
        player.Tap("#Shortcuts");
        player.Tap("Explore");

        Assert.False(player.Get(() => CityObject.CurrentlyAt!.MapButton!.Active));
    }

    [Fact]
    public void OfTwoNewCitiesBothAreAnnouncedAndTheLaterGetsThePopup()
    {
        var announced = new List<string>();
        player.Do(() =>
        {
            EventManager.OnNewCityUnlocked.Subscribe(city => announced.Add(city.Name));
            // Both cities are unlocked before the map opens, so two announcements compete for one
            // popup.
            CityObjectList.All[1].Reward();
            CityObjectList.All[2].Reward();
        });
        player.OpenMap();
        player.Sees("Vancouver is waiting for you");
        player.Wait(2);
        player.Tap("#NewCity");

        Assert.Equal(["Ottawa", "Vancouver"], announced);
        Assert.Empty(player.Popups);
        player.Sees("Competitions in Vancouver");
    }

    [Fact]
    public void ALevelADailyBonusAndACityOnOneVisitCanEachBeDealtWith()
    {
        player.Do(() =>
        {
            Progress.EarnStars(8);
            DailyRewardSettings.Unlocked = true;
        });
        player.OpenMap();
        player.Wait(5);
        // Sorted, because the order in which the two popups open is not part of the test.
        Assert.Equal(["DailyRewardSimplifiedPopup", "LevelUpPopup"], player.Popups.Order());

        string[] ways = ["#CLAIM", "#Claim", "#Close", "#Envelope"];
        // Taps whichever known way onward is reachable, until the city popup can be answered. The
        // limit of 20 rounds of 1.5 seconds turns a blocked popup into a failed assertion below
        // instead of an endless loop.
        for (var step = 0; step < 20 && !player.CanTap("Let's go!"); step++)
        {
            if (ways.FirstOrDefault(player.CanTap) is { } way)
            {
                player.Tap(way);
            }

            player.Wait(1.5);
        }

        Assert.Equal(["NewCityUnlockedPopup"], player.Popups);
        player.Tap("Let's go!");
        player.Sees("#Travel");
    }

    [Theory]
    [InlineData(10)]
    [InlineData(40)]
    public void MontrealAndOttawaEachTakeTheirOwnTapAtAnyZoom(float distance)
    {
        player.StandIn("Montreal", openUpTo: "Chicago");
        foreach (var city in new[] { "Montreal", "Ottawa" })
        {
            // The view is reset before each tap, so both cities are tried from the same position
            // and distance.
            player.LookAt("Montreal", distance);
            player.Tap("#" + city);
            player.Sees("Competitions in " + city);
            // She stands in Montreal, so only Ottawa can offer a trip.
            Assert.Equal(city == "Ottawa", player.CanSee("#Travel"));
        }
    }

    [Fact]
    public void EveryTapOnTheOwnCityTogglesItAndLockedCitiesOfferNoTrip()
    {
        player.Do(() => Notifications.Instance!.Hide());
        // The list is open at the start, so the first tap closes it.
        foreach (var open in new[] { false, true, false, true })
        {
            // Turns the landmark's rectangle into tap coordinates by halving it and flipping Y,
            // then aims 5 below its top edge. A centre X of 300 and a top of 1000 give (150, 465).
            // It is measured anew each round, in case the landmark has moved.
            var top = player.Get(() => CityObject.CurrentlyAt!.MapButton!.Head.Children[0].WorldRect is var landmark
                ? (landmark.Center.X / 2, 960 - landmark.Top / 2 + 5)
                : default);
            player.Tap(top.Item1, top.Item2, thenWait: 1);
            Assert.Equal(open, player.CanSee("Competitions in Montreal"));
        }

        player.TapCity("Ottawa");
        player.Sees("Competitions in Ottawa");
        player.DoesNotSee("#Travel");
        player.LookAt("Chicago");
        // Ottawa, the next city, can be tapped while locked, but Chicago further on cannot.
        Assert.False(player.CanTap("#Chicago"));
    }

    [Fact]
    public void AGiftIsPaidOnceAndOnlyInItsCity()
    {
        var coins = player.Coins;
        player.StandIn("Montreal", openUpTo: "Vancouver");
        player.LookAt("Vancouver");
        player.Tap("#Vancouver gift");
        player.Sees("Travel to Vancouver to collect this gift!");

        player.StandIn("Vancouver");
        player.Tap("#Vancouver gift");
        player.Tap("#Collect", thenWait: 3);
        player.Restart();
        player.DoesNotSee("#Vancouver gift");
        // Asks for the reward again in code, since the button is gone. The total may still rise by
        // only one payment of 400.
        player.Do(() => CityObjectList.All.Named("Vancouver").Gift!.Reward());

        Assert.Equal(coins + 400, player.Coins);
    }

    [Fact]
    public void TheSuggestionIsTheFurthestCityAndAtLastTheNearestWithTheFewestStars()
    {
        string? Suggested() => player.Get(() => CityDestinationSuggestionController.Suggest(CityObjectList.All.Named("Paris"))?.Name);

        player.StandIn("Paris", openUpTo: "Mumbai");
        Assert.Equal("Mumbai", Suggested());

        player.StandIn("Paris", openUpTo: "Sydney");
        Assert.Equal("Sydney", Suggested());

        // Entering all of Sydney's competitions, even without a result, ends its turn as the
        // furthest city. The choice then falls to the nearest city with the fewest stars, which is
        // Marrakesh until it has stars of its own.
        player.Do(() => CityObjectList.All.Named("Sydney").Competitions.ForEach(each => Statistics.RecordEntered(each.Id)));
        Assert.Equal("Marrakesh", Suggested());

        player.Do(() => CityObjectList.All.Named("Marrakesh").Competitions.ForEach(each => Score(each, stars: 1)));
        Assert.Equal("Montreal", Suggested());
    }

    /// <summary>
    /// Records a win straight in the statistics, without playing the competition.
    /// </summary>
    private static void Score(CompetitionObject competition, float stars) =>
        Statistics.RecordCompleted(competition.Id, won: true, 0, stars);
}

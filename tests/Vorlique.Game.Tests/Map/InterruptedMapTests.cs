/*
 * Plays the competition map through a simulated player and checks what the map does by itself, and
 * what it leaves alone, when cities unlock, flights land or results come in. xUnit builds the
 * class anew for each case, so the player field is fresh and Dispose ends her. Tests about a newly
 * unlocked city put their interruption between two helpers: UnlockOttawa rewards the city before
 * it opens the map, and SeesNewsOnce expects the announcement, accepts it and looks for a
 * repetition.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Map;

/// <summary>The map moves by itself only while the player leaves it alone, and what it had to show her waits.</summary>
public sealed class InterruptedMapTests : IDisposable
{
    private const string News = "Ottawa is waiting for you";

    private readonly Player player = Player.Start().WithEntries(10);

    public void Dispose() => player.Dispose();

    [Theory]
    [InlineData("#City Chat")]
    [InlineData("#Shop")]
    [InlineData("#Menu")]
    [InlineData("#Brunch with Girlies")]
    public void ANewCityWaitsUntilThePlayerHasClosedWhatSheOpened(string opened)
    {
        UnlockOttawa();
        // The eight seconds give the news ample time to break in, so its absence afterwards means
        // that the opened thing held it back.
        player.Tap(opened, thenWait: 8);
        Assert.False(player.CanSee(News));

        // The cases open different things, so popups, the contextual menu and the selected city
        // are all cleared. Nobody reopens the map after this: the news has to come by itself.
        player.Do(() =>
        {
            BaseScene.Instance!.CloseAllPopups();
            ContextualMenu.Instance!.Close();
            CityObject.CurrentlySelected = null;
        });
        SeesNewsOnce();
    }

    [Theory]
    [InlineData("a scene change")]
    [InlineData("a restart")]
    [InlineData("an overlay")]
    [InlineData("a drag")]
    public void ANewCityOutlives(string interruption)
    {
        UnlockOttawa();
        player.Wait(1);
        switch (interruption)
        {
            case "an overlay":
                player.Do(() => MultiplayerController.LoadingContent = true);
                player.Wait(6);
                player.Do(() => MultiplayerController.LoadingContent = false);
                break;
            case "a drag":
                player.Drag(270, 300, 300, 340, seconds: 4);
                break;
            default:
                // Both remaining cases leave the map through the chat and differ only in the way
                // back, by a restart or by opening the map again.
                player.Tap("#City Chat", thenWait: 6);
                if (interruption == "a restart")
                {
                    player.Restart();
                }
                else
                {
                    player.OpenMap();
                }

                break;
        }

        SeesNewsOnce();
    }

    [Fact]
    public void ANewCityIsNoNewsToAPlayerWhoHasOpenedIt()
    {
        UnlockOttawa();
        player.Tap("#Ottawa", thenWait: 1);
        player.Tap("#Ottawa", thenWait: 8);
        Assert.Empty(player.Popups);
    }

    [Fact]
    public void ALandingLeavesTheNewCityAndWhatThePlayerLooksAt()
    {
        player.StandIn("Ottawa", openUpTo: "Chicago");
        player.FlyTo("Chicago");
        player.Do(() => CityObjectList.All.Named("Mexico City").Reward());
        player.OpenMap();
        player.Sees("Mexico City is waiting for you");
        // The flight ends during these twenty minutes, while the news is still on screen. She has
        // to be in Chicago afterwards with the popup untouched.
        player.Skip(TimeSpan.FromMinutes(20));
        player.Wait(2);
        Assert.Equal("Chicago", player.Get(() => CityObject.CurrentlyAt?.Name));
        player.Sees("Mexico City is waiting for you");

        player.Tap("Let's go!", thenWait: 1);
        player.FlyTo("Vancouver");
        // She looks at Ottawa while flying to Vancouver, so a landing that turned the map to its
        // destination would replace this list.
        player.TapCity("Ottawa");
        player.Skip(TimeSpan.FromMinutes(20));
        player.Wait(2);
        player.Sees("Competitions in Ottawa");
        player.Sees("#Travel");

        player.FlyTo("Chicago");
        player.TapCity("Chicago");
        // Here the open card belongs to the destination. It has to stay open and change with the
        // landing, from asking her to travel to offering "Dress up".
        player.Tap("#Windy City Commute");
        player.Sees("Travel to this city to enter");
        player.Skip(TimeSpan.FromMinutes(20));
        player.Tap("Dress up");

        player.OpenMap();
        player.FlyTo("Ottawa");
        player.Tap("#Menu");
        player.Skip(TimeSpan.FromMinutes(20));
        player.Wait(2);
        player.Tap("Settings");
        player.Sees("Music");
    }

    [Theory]
    [InlineData(null, "Competitions in Vancouver")]
    [InlineData("#Brunch with Girlies", "Travel to this city to enter")]
    [InlineData("#Ottawa", "Competitions in Ottawa")]
    public void AfterAResultFromElsewhereTheMapTurnsHomeUnlessThePlayerActs(string? act, string sight)
    {
        player.StandIn("Vancouver");
        player.TakeResult(stars: 1);
        // Without an act the map turns to Vancouver, where she stands. With one, the five seconds
        // below must not take away what she tapped.
        if (act is not null)
        {
            player.Tap(act);
        }

        player.Wait(5);
        player.Sees(sight);
    }

    [Fact]
    public void AResultFromElsewhereEndsAtTheCityThatItUnlocked()
    {
        player.StandIn("Ottawa", openUpTo: "Ottawa");
        player.Do(() => CityObjectList.All.Named("Vancouver").Reward());
        player.TakeResult(stars: 1);
        player.Sees("Vancouver is waiting for you");
        player.Wait(2);
        player.DoesNotSee("Competitions in Ottawa");
        Assert.True(player.CanSee("#Vancouver"));
    }

    [Fact]
    public void ACityThatIsOpenStaysOpenWhenSomethingLeadsToIt()
    {
        player.Tap("#Montreal");
        player.Tap("#Montreal");
        // Selects a city from code instead of by a tap. The list opened above has to survive that.
        player.Do(() => CityObject.CurrentlySelected = CityObjectList.All.Start);
        player.Wait(1);
        player.Sees("Competitions in Montreal");
    }

    [Fact]
    public void OnlyWhatTheCitysListShowsPutsABadgeOnIt()
    {
        player.StandIn("Ottawa");
        // Marks the city's own competitions as entered, which leaves the entries added below as
        // the only difference between the two checks.
        player.Do(() => CityObjectList.All.Start.Competitions.ForEach(each => Statistics.RecordEntered(each.Id)));
        // The friend duel has to come first. Its entry stays in the save, but so would her own,
        // and a badge from that one would spoil this check.
        Assert.False(ShowsBadgeWith("friend", isFriendDuel: true));
        Assert.True(ShowsBadgeWith(player.Get(() => MultiplayerController.LocalUserUID), isFriendDuel: false));

        bool ShowsBadgeWith(string entryId, bool isFriendDuel)
        {
            player.Do(() => CompetitionObjectList.Initial.GetEntrySaveData(entryId, isFriendDuel).entryTimestamp = 0);
            player.OpenMap();
            return player.Get(() => CityObjectList.All.Start.MapButton!.Head.Find<NotificationIndicator>() is not null);
        }
    }

    [Fact]
    public void TheMenusTrendsSayWhyTheyWaitForTheLanding()
    {
        player.StandIn("Ottawa", openUpTo: "Chicago");
        player.FlyTo("Chicago");
        player.Tap("#Menu");
        player.Tap("#Trends");
        player.Sees("once you land");

        // She leaves the map before the trip is over, so the trends have to open up even when the
        // landing happens elsewhere.
        player.InRoom();
        player.Skip(TimeSpan.FromMinutes(20));
        player.Tap("#Menu");
        player.Tap("#Trends");
        player.Sees("SEE TRENDS FOR:");
    }

    private void UnlockOttawa()
    {
        player.Do(() => CityObjectList.All.Named("Ottawa").Reward());
        player.OpenMap();
    }

    private void SeesNewsOnce()
    {
        player.Sees(News, seconds: 10);
        player.Tap("Let's go!", thenWait: 1);
        player.Sees("Competitions in Ottawa");
        // Opening the map again is what tests the "once": news that was not remembered as seen
        // would return within the eight seconds.
        player.OpenMap();
        player.Wait(8);
        Assert.Empty(player.Popups);
    }
}

/*
 * Checks two things that meet the player on arrival: the coin top-up in the second and third city,
 * and the popup for a newly released batch of clothes. The tests share the Boutique fixture but
 * start a player of their own from it. Top-up tests set the city and tutorial status directly and
 * then compare Money, whose second amount must stay at 10. Batch tests change the batch's status
 * through Publish and read the result from popups and filter tags.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Dressup.Boutique;

namespace Vorlique.Game.Tests.Dressup;

public sealed class ArrivalTests(Boutique boutique) : IClassFixture<Boutique>
{
    /// <summary>
    /// The rows mark the border: 2800 is 200 short of 3000 and is topped up, while 2801 is 199
    /// short and stays as it is.
    /// </summary>
    [Theory]
    [InlineData(2800, 3000)]
    [InlineData(2801, 2801)]
    public void TheSecondCityTopsUpTheCoinsUnlessLittleIsMissing(int before, int after)
    {
        using var player = boutique.Start(coins: before);
        player.Do(() =>
        {
            CityObject.CurrentlyAt = CityObjectList.All.Single(city => city.Name == TutorialState.SecondCityName);
            TutorialState.TutorialStatus = TutorialStatus.SecondCityReached;
        });
        Assert.Equal(before != after, player.Popups.Contains("RewardsPopup"));

        // No popup is open in the 2801 case, hence the null check. The tutorial status must move
        // on in both cases.
        player.Do(() => BaseScene.Instance!.GetActivePopupOfType<RewardsPopup>()?.NextButtonClicked());
        player.Wait(2);
        Assert.Equal((after, 10), player.Get(Money));
        Assert.Equal(TutorialStatus.AdditionalOttawaRewardClaimed, player.Get(() => TutorialState.TutorialStatus));
    }

    [Theory]
    [InlineData(TutorialState.SecondCityName, TutorialStatus.SecondCityReached, "collect")]
    [InlineData(TutorialState.SecondCityName, TutorialStatus.SecondCityReached, "restart")]
    [InlineData(TutorialState.ThirdCityName, TutorialStatus.ThirdCityReached, "kill")]
    public void TheTopUpComesOnceEvenIfSheShopsFirstOrClosesTheGameWhileItIsOffered(string city, TutorialStatus reached, string ending)
    {
        using var player = boutique.Start(coins: 2200);
        player.InRoom().Do(() =>
        {
            CityObject.CurrentlyAt = CityObjectList.All.Single(each => each.Name == city);
            TutorialState.TutorialStatus = reached;
            // The purchase falls between reaching the city and being offered the reward; the total
            // must still come out at 3000.
            Item(RedTop).Buy();
        });
        Enter(player);
        player.Sees("Additional Reward");
        // Collecting, restarting and being killed with the offer open must all pay the reward, and
        // pay it once.
        switch (ending)
        {
            case "collect":
                player.Tap("Collect", thenWait: 2);
                break;
            case "restart":
                player.Restart();
                break;
            default:
                player.Kill();
                player.Open();
                break;
        }

        Assert.Equal((3000, 10), player.Get(Money));
        // With no coins left, the amount alone would justify another top-up, so the offer stays
        // away only if the claim was remembered.
        player.Do(() => CoinsSystem.Wallet.TrySpend(3000));
        Enter(player);
        player.DoesNotSee("Additional Reward");
    }

    [Fact]
    public void ABatchIsHiddenUntilReleasedAnnouncedOnceAndThenOrdinary()
    {
        using var player = boutique.Start();
        Assert.Equal([Filter.ExclusiveUnreleased], player.Get(ReleaseTags));

        Publish(player, status: 1);
        player.Tap("Take a look", thenWait: 1);
        player.Sees(Tile(BatchTop));
        player.Sees("#Remove New Arrival");

        // The new-arrival tag outlives the restart, but the popup that announced the batch must
        // not come back.
        player.Restart();
        player.Wait(1);
        Assert.DoesNotContain("NewArrivalsPopup", player.Popups);
        Assert.Equal([Filter.ExclusiveNewArrival], player.Get(ReleaseTags));

        Publish(player, status: 2);
        Assert.Empty(player.Get(ReleaseTags));
    }

    [Fact]
    public void ABatchReleasedWhileSheIsElsewhereWaitsForTheMap()
    {
        using var player = boutique.Start();
        // Outside the map the release shows no popup; loading the map scene afterwards must bring
        // it up.
        player.Do(() => Scenes.Load(SceneNames.LEVEL_REWARDS_SCENE_NAME));
        Publish(player, status: 1);
        Assert.Empty(player.Popups);

        player.Do(() => Scenes.Load(SceneNames.COMPETITIONMAP_SCENE_NAME));
        Assert.Contains("NewArrivalsPopup", player.Popups);
    }

    private static Filter[] ReleaseTags() =>
        [.. Item(BatchTop).AllFilters.Where(tag => tag is Filter.ExclusiveUnreleased or Filter.ExclusiveNewArrival)];

    /// <summary>
    /// Status 1 turns the batch into a new arrival, and 2 removes both release tags. The write is
    /// not awaited; the one-second wait gives the change time to reach the game.
    /// </summary>
    private static void Publish(Player player, int status)
    {
        // With two dollar signs only doubled braces insert values, so the single ones stay as
        // JSON.
        var statuses = $$"""[{ "batchID": {{Batch}}, "status": {{status}} }]""";
        _ = player.World.Backend.SetAsync("Default/live/Info/settings/NABatchInfo", statuses);
        player.Wait(1);
    }
}

/*
 * Follows the special offers, which place a daily item on a competition as its temporary reward:
 * when one appears, how long it lasts, how its notice leads to it and what ends it. Most tests
 * first call WinEverythingButDailyItems, because competitions with clothes of their own left carry
 * no offer, and then enter the room or open the map. Offers reads the current pairs of competition
 * and item, and Skip moves the days on.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Map;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Economy;

public sealed class SpecialOfferTests(TestCatalogue catalogue) : IClassFixture<TestCatalogue>
{
    [Fact]
    public void AnOfferCanLeadToACompetitionThatSheHasNotWon()
    {
        using var player = Player.Start();
        player.Do(() => CityObjectList.All.ToList().ForEach(city => city.Reward()));
        // This is the only win recorded here, and still exactly one offer has to appear.
        player.Do(() => Statistics.RecordCompleted(109, won: true, likesGathered: 0, 4));

        Assert.Single(Offers(player.InRoom()));
    }

    [Fact]
    public void AnEntryOfAnOlderSaveStillWinsThePrizeThatHasBecomeAnOffer()
    {
        using var player = Player.Start();
        // A full duration of zero makes this look like an entry of an older save. The restart
        // loads it, and competition 112 must then carry item 40125 as its offer.
        player.Do(() => CompetitionObjectList.All.WithId(112)!.GetEntrySaveData(MultiplayerController.LocalUserUID).fullDuration = 0);
        player.Restart();

        Assert.Contains((112, 40125), Offers(player.InRoom()));
    }

    [Fact]
    public void OneOfferADaySurvivesARestartAndLapsesAfterTwoDays()
    {
        using var player = catalogue.Start();
        player.Do(WinEverythingButDailyItems);
        var offer = Assert.Single(Offers(player.InRoom()));
        player.Restart();
        Assert.Equal([offer], Offers(player.InRoom()));

        player.Skip(TimeSpan.FromDays(1));
        // Contains is used because a second day may have added an offer of its own. The first one
        // is gone only after another day.
        Assert.Contains(offer, Offers(player.InRoom()));
        player.Skip(TimeSpan.FromDays(1));
        Assert.DoesNotContain(offer, Offers(player.InRoom()));
    }

    [Fact]
    public void TheNoticeOfTodaysOfferLeadsToItsCityAndStaysUntilSheFollowsIt()
    {
        using var player = Player.Start();
        player.Do(WinEverythingButDailyItems);
        player.OpenMap();
        var yesterdays = player.Get(Notices)[0];
        player.Sees(yesterdays);
        player.Skip(TimeSpan.FromDays(1));
        player.OpenMap();
        player.Restart();
        // Two offers run side by side by now, so the notice that differs from the first one is
        // that of today.
        var todays = Assert.Single(player.Get(Notices), notice => notice != yesterdays);
        player.ClosePopups();
        player.Sees(todays);
        Assert.False(player.CanSee(yesterdays));

        player.Tap(todays, thenWait: 1);
        Assert.True(player.Get(() => CityObject.CurrentlySelected!.Competitions.Exists(competition => todays.Contains(competition.Name))));
        player.Sees("Enter by Friday: 4 stars win the");
        player.Tap("Special offer", thenWait: 4);
        player.Sees("Enter by Friday: 4 stars win the");
        player.Restart();
        player.Wait(2);
        // She has followed the notice, so it does not return after the restart, whereas the
        // restart before she followed it left it in place.
        Assert.False(player.CanSee(todays));

        // Builds the notice text from the competition names, so the tests can look for it on the
        // screen without fixed names.
        static string[] Notices() => CompetitionObjectList.All
            .Where(competition => competition.TemporaryReward is not null)
            .Select(competition => "Special offer - Win " + competition.Name)
            .ToArray();
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(4, false)]
    public void AnOfferEndsOnceItsPrizeIsWon(int stars, bool remains)
    {
        using var player = Player.Start();
        player.Do(WinEverythingButDailyItems);
        player.OpenMap();
        // Moves the offer onto the initial competition by changing the save entry, and the restart
        // then applies it. This way the result taken below belongs to the competition with the
        // offer.
        player.Do(() => ((DailyRewardSettingsSaveData)FileDatabase.GetEntry("DailyRewardSettings")!)
            .currentlyAssignedCompetitionRewards[0].competitionID = CompetitionObjectList.Initial.Id);
        player.Restart();
        player.TakeResult(stars);
        player.Wait(1);

        Assert.Equal(remains, Offers(player).Length == 1);
        // Both assertions hang on the same flag: with 3 stars the offer stays and no daily item is
        // owned, with 4 stars the item is hers and the offer is gone.
        Assert.Equal(remains, !player.Get(() => Catalogue.Clothes
            .Any(item => item.Price.ContentLock == ContentLockType.DailyCompetitionReward && item.IsOwned())));
    }

    [Fact]
    public void AResultThatCameOvernightLiesAboveTheNewOffer()
    {
        using var player = Player.Start();
        player.Do(WinEverythingButDailyItems);
        player.Do(() => StagedDuels.GiveEntry(1, 0, 1));
        player.OpenMap();
        player.Wait(1);
        player.ClosePopups();
        player.Skip(TimeSpan.FromDays(1));
        player.Wait(3);
        player.ClosePopups();
        player.Tap("#Notifications", thenWait: 1);

        // Y grows downwards, so the smaller value is the higher place in the list.
        Assert.True(player.Locate("Tap to check results").Y < player.Locate("Special offer").Y);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnOfferWaitsForTheLookThatSheDressesForItAndForAFriendsAnswer(bool hasChallenged)
    {
        using var world = new World();
        var player = world.Join().WithEntries(10);
        player.Do(WinEverythingButDailyItems);
        var offer = Assert.Single(Offers(player.InRoom()));
        // The position in the list is kept rather than the Id, because it is used below both for
        // the challenge and to pick the competition.
        var place = player.Get(() => CompetitionObjectList.All.ToList().FindIndex(competition => competition.TemporaryReward is not null));
        if (hasChallenged)
        {
            var friend = world.Join("Bea").WithEntries(10);
            player.Befriend(friend);
            player.Challenge(friend, place);
        }
        else
        {
            player.Do(() => CompetitionObjectList.All.ElementAt(place).BeginEnteringCompetition());
            player.Wait(2);
        }

        // Two days are enough for an unused offer to lapse, so it is still there only because she
        // is dressing for it or a friend has yet to answer.
        player.Skip(TimeSpan.FromDays(2));
        player.Wait(1);
        Assert.Contains(offer, Offers(player));

        // Opening the map leaves the dressing behind, so without a challenge nothing holds the
        // offer any longer and the next day removes it.
        player.OpenMap();
        player.Skip(TimeSpan.FromDays(1));
        player.Wait(1);
        Assert.Equal(hasChallenged, Offers(player).Contains(offer));
    }

    private static bool IsCompetitionPrize(ClothingObject item) => item.Price.ContentLock == ContentLockType.Competitions;

    // A competition that still has clothes of its own to give carries no offer.
    private static void WinEverythingButDailyItems()
    {
        CityObjectList.All.ToList().ForEach(city => city.Reward());
        // Gives her each item that is locked behind competitions, which leaves the daily items as
        // the only clothes to offer.
        Catalogue.Clothes.Where(IsCompetitionPrize).ToList().ForEach(item => item.Reward());
    }

    /// <summary>
    /// Lists the offers in the order of the competitions. The cast expects each temporary reward to
    /// be a piece of clothing and throws for any other kind.
    /// </summary>
    private static (int Competition, int Item)[] Offers(Player player) => player.Get(() => CompetitionObjectList.All
        .Where(competition => competition.TemporaryReward is not null)
        .Select(competition => (competition.Id, ((ClothingObject)competition.TemporaryReward!.RewardedObject!).Id))
        .ToArray());
}

using Vorlique.Game.Competition;
using Vorlique.Game.Map;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Economy;

public sealed class SpecialOfferTests(TestCatalogue catalogue) : IClassFixture<TestCatalogue>
{
    [Fact]
    public void OneOfferADaySurvivesARestartAndLapsesAfterTwoDays()
    {
        using var player = catalogue.Start();
        player.Do(WinEverythingButDailyItems);
        var offer = Assert.Single(Offers(player.InRoom()));
        player.Restart();
        Assert.Equal([offer], Offers(player.InRoom()));

        player.Skip(TimeSpan.FromDays(1));
        Assert.Contains(offer, Offers(player.InRoom()));
        player.Skip(TimeSpan.FromDays(1));
        Assert.DoesNotContain(offer, Offers(player.InRoom()));
    }

    [Fact]
    public void TheNoticeOfAnOfferLeadsToItsCity()
    {
        using var player = Player.Start();
        player.Do(() => Catalogue.Clothes.Where(IsCompetitionPrize).ToList().ForEach(item => item.Reward()));
        player.OpenMap();
        var name = player.Get(() => CompetitionObjectList.All.Single(competition => competition.TemporaryReward is not null).Name);
        player.Do(() => CityObject.CurrentlySelected = null);
        player.Tap("Special offer - Win " + name, thenWait: 1);

        Assert.Equal("Montreal", player.Get(() => CityObject.CurrentlySelected?.Name));
    }

    private static bool IsCompetitionPrize(ClothingObject item) => item.Price.ContentLock == ContentLockType.Competitions;

    // A competition that still has clothes of its own to give carries no offer.
    private static void WinEverythingButDailyItems()
    {
        CityObjectList.All.ToList().ForEach(city => city.Reward());
        Catalogue.Clothes.Where(IsCompetitionPrize).ToList().ForEach(item => item.Reward());
    }

    private static (int Competition, int Item)[] Offers(Player player) => player.Get(() => CompetitionObjectList.All
        .Where(competition => competition.TemporaryReward is not null)
        .Select(competition => (competition.Id, ((ClothingObject)competition.TemporaryReward!.RewardedObject!).Id))
        .ToArray());
}

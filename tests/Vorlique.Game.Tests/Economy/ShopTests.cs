/*
 * Tests how currency is earned and spent and how the sale of discounted items is drawn, priced and
 * renewed. Some tests tap through the shop in a running game, and others call the draw, the
 * rounding and the midnight calculation directly. Time is moved with Skip, which lets the daily
 * change and the six-hour wait be tested without waiting.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Economy;

public sealed class ShopTests
{
    private static IReadOnlyList<DiscountedIBuyable> Offers => ItemDiscountSystem.CurrentDiscountedItems;

    [Fact]
    public void ABuckTakesFiveAdvertisementsAcrossRestartsAndIsPaidEvenIfNeverCollected()
    {
        using var player = Player.Start();
        // Counts down from 5 to 1 with a restart after each advertisement, so progress has to come
        // from the save. The balance stays at 10 until the last one.
        foreach (var left in Enumerable.Range(1, 5).Reverse())
        {
            player.InRoom().Do(() => NotEnoughCurrencyPopup.Open(RewardType.Bucks));
            player.Tap("Get more", thenWait: 1);
            Assert.Equal(10, player.Bucks);
            player.Tap($"Watch {left} Ads");
            player.WatchAd();
            Assert.Equal(left == 1, player.CanSee("Collect Your Reward!"));
            player.Restart();
        }

        // The reward was shown but not collected before the last restart, and still 10 + 1 = 11 is
        // there.
        Assert.Equal(11, player.Bucks);
    }

    [Fact]
    public void BucksAreTradedOnlyWhileTheyLast()
    {
        using var player = Player.Start().InRoom();
        player.Tap("#Tokens counter", thenWait: 1);
        player.TapQuickly("#Buy 1 Token");
        Assert.Equal([3000, 4, 20, 2], player.Balances());
        Assert.False(player.CanSee("You don't have enough cash for this!"));

        player.Tap("#Buy 1 Token");
        player.Sees("You don't have enough cash for this!");
        // The refused purchase leaves every balance as it was.
        Assert.Equal([3000, 4, 20, 2], player.Balances());
    }

    [Fact]
    public void TheSaleGivesItsGiftsAndChargesTheDiscountedPriceOnce()
    {
        using var player = Player.Start().InRoom();
        player.Do(() => BucksSystem.BuyBucks(50));
        // The sum over all currencies is compared, so the test need not know which one the premium
        // offer is priced in.
        var money = player.Balances().Sum();
        List<string> reported = [];
        player.Do(() =>
        {
            EventManager.OnBoughtItem.Subscribe(_ => reported.Add("bought"));
            EventManager.OnWatchedAd.Subscribe(_ => reported.Add("watched"));
        });
        player.Tap("Shop");
        player.Tap("Free");
        player.Sees("Item claimed!");
        player.Scroll(270, 600, -1);
        Assert.False(player.CanSee("Item claimed!"));
        player.Tap("Watch Ad");
        player.WatchAd();
        Assert.Equal(["bought", "watched", "bought"], reported);
        var tile = player.Locate("#Premium offer");
        // A tap 80 above the button must buy nothing, which the unchanged sum shows.
        player.Tap(tile.X, tile.Y - 80);
        Assert.Equal(money, player.Balances().Sum());
        player.Tap(tile.X, tile.Y);
        // The second tap on the same offer must not charge again.
        player.Tap(tile.X, tile.Y);

        var prices = player.Get(() => Offers.Where(offer => offer.IBuyable!.IsOwned()).Select(offer => offer.DiscountedPrice).ToArray());
        Assert.Equal(3, prices.Length);
        // The first two owned offers are the gifts, which left the sum unchanged, so only the
        // price of the third may be missing.
        Assert.Equal(money - prices[2], player.Balances().Sum());
    }

    [Fact]
    public void TheSaleChangesDailyOrForAnAdvertisementEverySixHoursButNotByRestarting()
    {
        using var player = Player.Start();
        var first = OfferedIds(player);
        player.Restart();
        Assert.Equal(first, OfferedIds(player));

        player.InRoom().Tap("Shop");
        player.Tap("#Refresh sale");
        player.WatchAd();
        var refreshed = OfferedIds(player);
        Assert.Empty(first.Intersect(refreshed));
        Assert.False(player.CanTap("#Refresh sale"));

        // Seven hours are enough for another refresh by advertisement but do not reach the daily
        // change. Six more hours do.
        player.Skip(TimeSpan.FromHours(7));
        Assert.Equal(refreshed, OfferedIds(player));
        Assert.True(player.CanTap("#Refresh sale"));
        player.Skip(TimeSpan.FromHours(6));
        Assert.Empty(refreshed.Intersect(OfferedIds(player)));
    }

    [Fact]
    public void ADrawNeedsSixItemsAndKeepsItsOffersFromTheWheel()
    {
        using var player = Player.Start();
        player.Do(() =>
        {
            var stock = ClothesFilter.GetBaseRewardableClothesList();
            // Five items are too few and give no offers at all, while exactly six all become
            // offers without a repeat.
            Assert.Empty(DiscountDraw.From(stock.Take(5), []));
            Assert.Equal(6, DiscountDraw.From(stock.Take(6), []).DistinctBy(offer => offer.itemID).Count());
            Assert.Equal([0, 0, 0.3f, 0.5f, 0.3f, 0.7f], Offers.Select(offer => offer.discountPercent));
            // All six offers are missing from the wheel, so no item can be bought and won at the
            // same time.
            Assert.Equal(stock.Count - 6, ClothesFilter.GetListOfAvailableClothesForWheelOfFortune([.. Enumerable.Range(1, 10)]).Count);
        });
    }

    [Theory]
    [InlineData(25, 0.5f, 12, 52)]
    [InlineData(25, 0.3f, 18, 28)]
    [InlineData(200, 0.3f, 140, 30)]
    public void DiscountsRoundHalvesToEvenAndShowWhatTheyReallyGive(int price, float fraction, int discounted, int percent)
    {
        // Half of 25 is 12.5, which rounds to the even 12; 70 percent of it is 17.5, which rounds
        // to 18. The percentage shown comes from the rounded price, so 12 of 25 reads 52, not 50.
        Assert.Equal(discounted, IBuyableObjectHelper.GetDiscountedPrice(price, fraction));
        Assert.Equal(percent, IBuyableObjectHelper.GetDiscountPercentage(price, discounted));
    }

    [Theory]
    [InlineData(2, 21.5, 22)]
    [InlineData(2, 22.5, 24 + 22)]
    [InlineData(-5, 23, 24 + 5)]
    [InlineData(-5, 1, 5)]
    public void TheDailyDrawIsAtALocalMidnight(int utcOffset, double utcHour, int expectedUtcHour)
    {
        const long hour = TimeSpan.MillisecondsPerHour;

        // The 240 hours are ten whole days, so they end at midnight in UTC. At an offset of 2,
        // hour 21.5 is 23:30 local time and midnight comes at 22, but hour 22.5 is already past it
        // and waits until 46.
        var next = ItemDiscountSystem.GetNextNaturalRefreshTimestamp((long)((240 + utcHour) * hour), TimeSpan.FromHours(utcOffset));

        Assert.Equal((240 + expectedUtcHour) * hour, next);
    }

    [Theory]
    [InlineData(-8, 1, true)]
    [InlineData(13, -8, false)]
    public void AfterAJourneyTheSaleIsNewIfTheDayIs(int from, int to, bool isNewDay)
    {
        using var world = new World(start: new DateTimeOffset(2026, 3, 5, 4, 0, 0, TimeSpan.Zero));
        Player? player = null;
        player = Arrive(from);
        var offers = OfferedIds(player);
        player.Close();
        // It is now 07:30 UTC on 5 March. From offset -8 to 1 the local date goes from the 4th to
        // the 5th, which is a new day. From 13 to -8 it goes from the 5th back to the 4th, which
        // is not.
        world.Skip(TimeSpan.FromHours(3.5));

        Assert.Equal(isNewDay, !offers.SequenceEqual(OfferedIds(Arrive(to))));

        // The first arrival has no data folder to pass on. The second one takes over the folder of
        // the first player, so it is the same save in another time zone.
        Player Arrive(int utcOffset) => world.Join(new PlayerOptions
        {
            DataFolder = player?.DataFolder,
            TimeZone = TimeZoneInfo.CreateCustomTimeZone("Here", TimeSpan.FromHours(utcOffset), null, null),
        });
    }

    private static int[] OfferedIds(Player player)
    {
        // The short wait gives the sale time to appear before it is read.
        player.Wait(0.5);
        return player.Get(() => Offers.Select(offer => offer.itemID).ToArray());
    }
}

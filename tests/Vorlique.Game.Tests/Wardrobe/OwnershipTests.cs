/*
 * Covers how garments, packs, tattoos and hair come to be owned, what is announced and which
 * filters change with it. Each test starts a player of its own from the shared catalogue and runs
 * its game calls inside Do or Get. The last test turns to the pool of possible rewards, which
 * depends on ownership too.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Dressup;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Tests.TestCatalogue;

namespace Vorlique.Game.Tests.Wardrobe;

public sealed class OwnershipTests(TestCatalogue catalogue) : IClassFixture<TestCatalogue>
{
    [Fact]
    public void BuyingAndWinningAnnounceAnItemOnceAndMoveItsTags()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            var announced = new List<object>();
            EventManager.OnBoughtItem.Subscribe(announced.Add);
            EventManager.OnRewardClaimed.Subscribe(announced.Add);
            var (bought, won) = (Item(RedWinterTop), Item(BlueWinterTop));
            // Shows that the tag is there before the purchase, so that its absence further down
            // means it was taken away.
            Assert.True(bought.HasFilter(Filter.ExclusiveUnowned));

            bought.Buy();
            won.Reward();
            // Both items are owned by now and the free top needs no purchase, so none of these
            // three calls may add to the two announcements.
            bought.Reward();
            won.Reward();
            Item(FreeTop).Buy();

            Assert.Equal([bought, won], announced);
            Assert.True(won.HasAllFilters([Filter.ExclusiveOwned, Filter.OtherNewUnworn]));
            Assert.False(bought.HasAtLeastOneFilter([Filter.ExclusiveUnowned, Filter.OtherNewUnworn]));

            bought.Lock();
            // Locking takes back what was bought, but a free item stays owned.
            Item(FreeTop).Lock();
            Assert.False(bought.IsOwned());
            Assert.True(Item(FreeTop).HasFilter(Filter.ExclusiveOwned));
        });
    }

    [Fact]
    public void APackBringsItsItemsAndARestartKeepsTheirWornAndFavouriteMarks()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            Catalogue.FindPack(ClothesPack)!.Buy();
            Item(PackSkirt).Worn = true;
            Item(PackSkirt).SetAsFavorite(true);
        });

        player.Restart();

        // These reads come after the restart, so the marks must have been stored. The spring skirt
        // was not in the pack and shows that nothing else was given.
        Assert.True(player.Get(() => Item(PackSkirt).HasAllFilters([Filter.ExclusiveOwned, Filter.ExclusiveFavorite])));
        Assert.True(player.Get(() => Item(PackSkirt).Worn));
        Assert.False(player.Get(() => Item(RedSpringSkirt).IsOwned()));
    }

    [Fact]
    public void WinningOneTattooGivesItsWholePackEvenAfterTheHubWasReset()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            // The list subscribes after the reset, which would otherwise remove it. Giving the
            // whole pack must therefore not hang on a subscription made earlier.
            EventManager.ResetAllEvents();
            var claimed = new List<IRewardable>();
            EventManager.OnRewardClaimed.Subscribe(claimed.Add);
            Item(RoseTattoo).Reward();
            Assert.True(Item(FernTattoo).IsOwned());
            // The pack is announced before the tattoo that was won, and the fern that came along
            // is not announced by itself.
            Assert.Equal([Catalogue.FindPack(TattooPack)!, Item(RoseTattoo)], claimed);
        });
    }

    [Fact]
    public void HairColoursNeedTheHairAndTheLevelRewardWhileAMouthComesWithItsVariants()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            Item(Hair).Buy();
            Assert.False(Item(DyedHair).IsOwned());
            // Owning the hair was not enough. The colour is checked again once the haircut state
            // is set and the hair has worked out its alternatives anew.
            ClothingAlternativesController.SetUnlockedState(ClothingType.Haircut, true);
            Item(Hair).DetermineAlternativesUnlockedState();
            Assert.True(Item(DyedHair).IsOwned());
            Item(Hair).Lock();
            Assert.False(Item(DyedHair).IsOwned());

            Item(MouthOnDeepSkin).Buy();
            Assert.All(Items(Mouth, MouthOnDeepSkin), mouth => Assert.True(mouth.IsOwned()));
        });
    }

    [Fact]
    public void TheRewardPoolHoldsOnlyReleasedGarmentsThatAreStillForSale()
    {
        using var player = catalogue.Start();
        var pool = player.Get(() =>
        {
            // A purchase keeps the first top out of the pool and the new arrival tag the second.
            // The comparison below also fixes the order.
            Item(RedWinterTop).Buy();
            Item(BlueSummerTop).AddRuntimeFilter(Filter.ExclusiveNewArrival);
            return TestIds(ClothesFilter.GetBaseRewardableClothesList());
        });
        Assert.Equal([BlueWinterTop, RedSpringSkirt, Hair], pool);
    }
}

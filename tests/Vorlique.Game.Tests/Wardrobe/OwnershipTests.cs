using Vorlique.Game.Core;
using Vorlique.Game.Dressup;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Tests.Wardrobe.TestCatalogue;

namespace Vorlique.Game.Tests.Wardrobe;

public sealed class OwnershipTests(TestCatalogue catalogue) : IClassFixture<TestCatalogue>
{
    [Fact]
    public void Buying_and_winning_announce_an_item_once_and_move_its_tags()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            var announced = new List<object>();
            EventManager.OnBoughtItem.Subscribe(announced.Add);
            EventManager.OnRewardClaimed.Subscribe(announced.Add);
            var (bought, won) = (Item(RedWinterTop), Item(BlueWinterTop));
            Assert.True(bought.HasFilter(Filter.ExclusiveUnowned));

            bought.Buy();
            won.Reward();
            bought.Reward();
            won.Reward();
            Item(FreeTop).Buy();

            Assert.Equal([bought, won], announced);
            Assert.True(won.HasAllFilters([Filter.ExclusiveOwned, Filter.OtherNewUnworn]));
            Assert.False(bought.HasAtLeastOneFilter([Filter.ExclusiveUnowned, Filter.OtherNewUnworn]));

            bought.Lock();
            Item(FreeTop).Lock();
            Assert.False(bought.IsOwned());
            Assert.True(Item(FreeTop).HasFilter(Filter.ExclusiveOwned));
        });
    }

    [Fact]
    public void A_pack_brings_its_items_and_a_restart_keeps_their_worn_and_favourite_marks()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            Catalogue.FindPack(ClothesPack)!.Buy();
            Item(PackSkirt).Worn = true;
            Item(PackSkirt).SetAsFavorite(true);
        });

        player.Restart();

        Assert.True(player.Get(() => Item(PackSkirt).HasAllFilters([Filter.ExclusiveOwned, Filter.ExclusiveFavorite])));
        Assert.True(player.Get(() => Item(PackSkirt).Worn));
        Assert.False(player.Get(() => Item(RedSpringSkirt).IsOwned()));
    }

    [Fact]
    public void Winning_one_tattoo_gives_its_whole_pack_even_after_the_hub_was_reset()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            EventManager.ResetAllEvents();
            var claimed = new List<IRewardable>();
            EventManager.OnRewardClaimed.Subscribe(claimed.Add);
            Item(RoseTattoo).Reward();
            Assert.True(Item(FernTattoo).IsOwned());
            Assert.Equal([Catalogue.FindPack(TattooPack)!, Item(RoseTattoo)], claimed);
        });
    }

    [Fact]
    public void Hair_colours_need_the_hair_and_the_level_reward_while_a_mouth_comes_with_its_variants()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            Item(Hair).Buy();
            Assert.False(Item(DyedHair).IsOwned());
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
    public void The_reward_pool_holds_only_released_garments_that_are_still_for_sale()
    {
        using var player = catalogue.Start();
        var pool = player.Get(() =>
        {
            Item(RedWinterTop).Buy();
            Item(BlueSummerTop).AddRuntimeFilter(Filter.ExclusiveNewArrival);
            return TestIds(ClothesFilter.GetBaseRewardableClothesList());
        });
        Assert.Equal([BlueWinterTop, RedSpringSkirt, Hair], pool);
    }
}

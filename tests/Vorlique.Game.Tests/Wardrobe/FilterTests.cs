using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Tests.Wardrobe.TestCatalogue;
using static Vorlique.Game.Wardrobe.ClothingObjectFilterHelper;
using static Vorlique.Game.Wardrobe.Filter;

namespace Vorlique.Game.Tests.Wardrobe;

public sealed class FilterTests(TestCatalogue catalogue) : IClassFixture<TestCatalogue>
{
    private static int[] Shown => TestIds(CurrentFilteredClothes);

    [Fact]
    public void The_picker_hides_what_is_out_of_reach_and_sorts_new_then_owned_then_by_price()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            int[] source =
                [BlueWinterTop, RedWinterTop, BlueSummerTop, FreeTop, RetiredTop, LevelTop, DailyTop, Beanie, DyedHair, RedSpringSkirt];
            Open(source);
            Assert.Equal([FreeTop, BlueSummerTop, RedSpringSkirt, RedWinterTop, BlueWinterTop], Shown);

            Item(FreeTop).Worn = true;
            Item(Beanie).Reward();
            Item(RedSpringSkirt).AddRuntimeFilter(ExclusiveUnreleased);
            Open(source);
            Assert.Equal([Beanie, FreeTop, BlueSummerTop, RedWinterTop, BlueWinterTop], Shown);
        });
    }

    [Fact]
    public void Filters_widen_within_a_group_and_narrow_across_groups()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            Open(RedWinterTop, BlueWinterTop, BlueSummerTop, RedSpringSkirt, FreeTop);
            AddFilters([ColorRed, SeasonWinter]);
            Assert.Equal([RedWinterTop], Shown);
            Assert.Equal([ExclusiveUnowned, ColorBlue, ColorRed, SeasonSpring, SeasonWinter], GetAllFilters().Where(IsFilterClickable));

            AddFilter(ColorBlue);
            Assert.Equal([RedWinterTop, BlueWinterTop], Shown);
            Assert.Equal([1, 2, 0], new[] { ColorBlue, SeasonWinter, SeasonSummer }.Select(GetClothesCountByFilter));
            Assert.Equal(5, GroupedClothesCount);

            ClearFilters();
            Assert.True(IsFilterClickable(ColorWhite));
        });
    }

    [Fact]
    public void Exclusive_filters_all_apply_and_follow_purchases()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            Open(RedWinterTop, RedSpringSkirt, FreeTop);
            AddFilter(ExclusiveUnowned);
            AddFilter(ExclusiveOwned);
            Assert.Equal([ExclusiveOwned], CurrentActiveFilters);

            Item(RedSpringSkirt).Buy();
            Assert.True(ReupdateFilters);
            FullFiltersReupdate();
            Assert.Equal([FreeTop, RedSpringSkirt], Shown);

            AddFilter(ExclusiveFavorite);
            Item(RedWinterTop).SetAsFavorite(true);
            Item(RedSpringSkirt).SetAsFavorite(true);
            Assert.Equal([RedSpringSkirt], Shown);
        });
    }

    [Fact]
    public void A_tab_of_one_type_leads_with_its_empty_item_and_drops_the_requirement_filters()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            Open(RedWinterTop, RedSpringSkirt);
            Assert.DoesNotContain(CurrentFilteredClothes, item => item.IsEmpty);
            ClothingObject.Current = Item(RedWinterTop);
            AddFilters([Requirement1, ColorRed]);

            SetActiveGroupedClothingType(Catalogue.Tabs.Last(tab => tab.HasClothingType(ClothingType.Skirt)));

            Assert.Equal([Catalogue.EmptyItemOf(ClothingType.Skirt)!, Item(RedSpringSkirt)], CurrentFilteredClothes);
            Assert.Equal([ColorRed], CurrentActiveFilters);
            Assert.Equal([ColorRed, SeasonSpring, ExclusiveUnowned], CurrentAvailableFilters);
            Assert.Null(ClothingObject.Current);

            SetActiveSpecificClothingType(Catalogue.TypeOf(ClothingType.Pants));
            Assert.Empty(CurrentFilteredClothes);
        });
    }

    [Theory]
    [InlineData(OtherLevelupReward, "LevelUp")]
    [InlineData(StyleHaircutBangs, "Bangs")]
    [InlineData(StyleColorful, "Colorful")]
    [InlineData(OccasionNightOut, "NightOut")]
    public void Display_names_go_both_ways(Filter filter, string name)
    {
        Assert.Equal(name, GetFilterName(filter));
        Assert.Equal(filter, GetFilterByName(name));
        Assert.Equal(None, GetFilterByName(name.ToLowerInvariant()));
    }

    private static void Open(params int[] ids)
    {
        SetActiveGroupedClothingType(null);
        SetAvailableClothes(Items(ids));
        SetActiveGroupedClothingType(Catalogue.Tabs[0]);
    }
}

/*
 * Checks the clothes picker's filtering: which items are shown and in what order, how filters
 * combine, and how tabs and purchases affect them. The filter helper keeps the available clothes,
 * the active tab and the active filters in static state, so a test first calls Open with its
 * items, then adds filters and reads Shown. The order of ids is part of the expectation
 * throughout.
 */
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Tests.TestCatalogue;
using static Vorlique.Game.Wardrobe.ClothingObjectFilterHelper;
using static Vorlique.Game.Wardrobe.Filter;

namespace Vorlique.Game.Tests.Wardrobe;

public sealed class FilterTests(TestCatalogue catalogue) : IClassFixture<TestCatalogue>
{
    private static int[] Shown => TestIds(CurrentFilteredClothes);

    [Fact]
    public void ThePickerHidesWhatIsOutOfReachAndSortsNewThenOwnedThenByPrice()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            int[] source =
                [BlueWinterTop, RedWinterTop, BlueSummerTop, FreeTop, RetiredTop, LevelTop, DailyTop, Beanie, DyedHair, RedSpringSkirt];
            Open(source);
            // Ten items go in and five come out; the retired, level, daily, hat and dyed hair
            // items are left out.
            Assert.Equal([FreeTop, BlueSummerTop, RedSpringSkirt, RedWinterTop, BlueWinterTop], Shown);

            Item(FreeTop).Worn = true;
            // The reward brings the Beanie within reach and to the front, ahead of the FreeTop
            // already worn. The skirt, now marked unreleased, drops out.
            Item(Beanie).Reward();
            Item(RedSpringSkirt).AddRuntimeFilter(ExclusiveUnreleased);
            Open(source);
            Assert.Equal([Beanie, FreeTop, BlueSummerTop, RedWinterTop, BlueWinterTop], Shown);
        });
    }

    [Fact]
    public void FiltersWidenWithinAGroupAndNarrowAcrossGroups()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            Open(RedWinterTop, BlueWinterTop, BlueSummerTop, RedSpringSkirt, FreeTop);
            AddFilters([ColorRed, SeasonWinter]);
            Assert.Equal([RedWinterTop], Shown);
            // A filter is clickable if adding it could show something: blue finds the blue winter
            // top and spring the red skirt, but no red item is for summer.
            Assert.Equal([ExclusiveUnowned, ColorBlue, ColorRed, SeasonSpring, SeasonWinter], GetAllFilters().Where(IsFilterClickable));

            AddFilter(ColorBlue);
            Assert.Equal([RedWinterTop, BlueWinterTop], Shown);
            // Counts run over the items now shown, which are one blue and two winter tops, so the
            // blue summer top does not count. GroupedClothesCount still covers all five.
            Assert.Equal([1, 2, 0], new[] { ColorBlue, SeasonWinter, SeasonSummer }.Select(GetClothesCountByFilter));
            Assert.Equal(5, GroupedClothesCount);

            ClearFilters();
            Assert.True(IsFilterClickable(ColorWhite));
        });
    }

    [Fact]
    public void ExclusiveFiltersAllApplyAndFollowPurchases()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            Open(RedWinterTop, RedSpringSkirt, FreeTop);
            AddFilter(ExclusiveUnowned);
            AddFilter(ExclusiveOwned);
            // Owned and unowned exclude each other, so the filter added last takes the other's
            // place.
            Assert.Equal([ExclusiveOwned], CurrentActiveFilters);

            Item(RedSpringSkirt).Buy();
            // Buying marks the filters as out of date; the full update then lets the bought skirt
            // join the owned items.
            Assert.True(ReupdateFilters);
            FullFiltersReupdate();
            Assert.Equal([FreeTop, RedSpringSkirt], Shown);

            AddFilter(ExclusiveFavorite);
            Item(RedWinterTop).SetAsFavorite(true);
            Item(RedSpringSkirt).SetAsFavorite(true);
            // Exclusive filters narrow one another even though they share a group: the red top is
            // a favourite but not owned, so it stays hidden.
            Assert.Equal([RedSpringSkirt], Shown);
        });
    }

    [Fact]
    public void ATabOfOneTypeLeadsWithItsEmptyItemAndDropsTheRequirementFilters()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            Open(RedWinterTop, RedSpringSkirt);
            Assert.DoesNotContain(CurrentFilteredClothes, item => item.IsEmpty);
            ClothingObject.Current = Item(RedWinterTop);
            AddFilters([Requirement1, ColorRed]);

            // Tabs[0] also shows skirts, so Last is used to reach the tab for skirts alone.
            SetActiveGroupedClothingType(Catalogue.Tabs.Last(tab => tab.HasClothingType(ClothingType.Skirt)));

            Assert.Equal([Catalogue.EmptyItemOf(ClothingType.Skirt)!, Item(RedSpringSkirt)], CurrentFilteredClothes);
            // Changing tab keeps the colour but drops the requirement filter, and below also
            // clears the current item.
            Assert.Equal([ColorRed], CurrentActiveFilters);
            Assert.Equal([ColorRed, SeasonSpring, ExclusiveUnowned], CurrentAvailableFilters);
            Assert.Null(ClothingObject.Current);

            SetActiveSpecificClothingType(Catalogue.TypeOf(ClothingType.Pants));
            // With no pants available, the empty item is not shown either.
            Assert.Empty(CurrentFilteredClothes);
        });
    }

    [Theory]
    [InlineData(OtherLevelupReward, "LevelUp")]
    [InlineData(StyleHaircutBangs, "Bangs")]
    [InlineData(StyleColorful, "Colorful")]
    [InlineData(OccasionNightOut, "NightOut")]
    public void DisplayNamesGoBothWays(Filter filter, string name)
    {
        Assert.Equal(name, GetFilterName(filter));
        Assert.Equal(filter, GetFilterByName(name));
        // Name lookup is case-sensitive, and an unknown name gives None instead of an exception.
        Assert.Equal(None, GetFilterByName(name.ToLowerInvariant()));
    }

    private static void Open(params int[] ids)
    {
        // Leaving the tab before changing the clothes makes choosing it again a real change, also
        // when Open is called twice in one test.
        SetActiveGroupedClothingType(null);
        SetAvailableClothes(Items(ids));
        SetActiveGroupedClothingType(Catalogue.Tabs[0]);
    }
}

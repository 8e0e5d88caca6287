/*
 * Checks how requirements are read, written and held against what is worn, and how filters are
 * combined and hand-picked items tagged. Met does the common work: it turns JSON into a
 * requirement and asks RequirementsHelper about a loadout of the given item ids.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Tests.TestCatalogue;
using static Vorlique.Game.Wardrobe.Filter;

namespace Vorlique.Game.Tests.Wardrobe;

public sealed class RequirementTests(TestCatalogue catalogue) : IClassFixture<TestCatalogue>
{
    [Fact]
    public void OneItemMustMeetEveryEntryOfARequirement()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            // Types are alternatives while filters add up, so one top that is both blue and denim
            // is enough. In the next two cases the skirt and the top would have to share the work,
            // which does not count.
            Assert.True(Met("""{ "types": ["Dress", "Top"], "filters": ["ColorBlue", "MaterialDenim"] }""", RedSpringSkirt, BlueWinterTop));
            Assert.False(Met("""{ "filters": ["ColorRed", "MaterialDenim"] }""", RedSpringSkirt, BlueWinterTop));
            Assert.False(Met("""{ "types": ["Top"], "filters": ["ColorRed"] }""", RedSpringSkirt, BlueWinterTop));
            // An empty requirement asks nothing of an item but still needs one to be worn.
            Assert.True(Met("{}", FreeTop));
            Assert.False(Met("{}"));
        });
    }

    [Fact]
    public void AColourIsAskedOfWhatSheWearsAndNotOfHerSkinHairOrMakeUp()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            // Takes the whole catalogue except the types she can take off, so that no colour of
            // skin, hair or make-up escapes the loop.
            var bare = Catalogue.Clothes.Where(item => !Catalogue.RemovableTypes.Contains(item.ExternalType)).Select(item => item.Id).ToArray();
            foreach (var colour in ClothingObjectFilterHelper.ColorFilterList)
            {
                Assert.False(Met($$"""{ "filters": ["{{colour}}"] }""", bare));
            }

            Assert.True(Met("""{ "filters": ["ColorBlue"] }""", BlueWinterTop));
            // The same items do meet a colour once the requirement names their type.
            Assert.True(Met("""{ "types": ["Haircut"], "filters": ["ColorBlack"] }""", bare));
        });
    }

    [Fact]
    public void HandPickedItemsAndTheirColoursCarryTheTagOnlyWhileTheyArePicked()
    {
        const string HandPicked = """{ "filters": ["Requirement1"] }""";
        using var player = catalogue.Start();
        player.Do(() =>
        {
            RequirementRuntimeFiltersSystem.TagHandPicked([new(Requirement1, Items(Hair, FreeTop))]);
            Assert.True(Met(HandPicked, DyedHair));

            // A second call replaces the tags of the first, so even the free top, picked again
            // under another tag, loses the old one.
            RequirementRuntimeFiltersSystem.TagHandPicked([new(Requirement2, Items(FreeTop))]);
            Assert.False(Met(HandPicked, DyedHair, Hair, FreeTop));
            Assert.True(Item(FreeTop).HasFilter(Requirement2));
        });
    }

    [Fact]
    public void RequirementsAreWrittenAsTextAndReadBack()
    {
        var requirement = new RequirementsHolder(new RequirementClothingTypes(ClothingType.Top), new RequirementFilters(OccasionNightOut));
        Assert.Equal("Top, Night Out", requirement.GetBeautifulCsvString());
        // The type in the written text yields no filter, and the result holds night out and red
        // once each.
        Assert.Equal([OccasionNightOut, ColorRed], ClothingDataHelper.PickedFilters($"{requirement.GetCsvString()},colorred, 65"));
    }

    [Fact]
    public void CombinationsTakeAtMostOneFilterFromEachOfUpToFourGroups()
    {
        // Two colours or none, times one season or none, make 3 × 2 = 6 choices; the empty one is
        // left out, which gives five.
        Filter[][] expected = [[ColorRed], [ColorRed, SeasonFall], [ColorBlue], [ColorBlue, SeasonFall], [SeasonFall]];
        var combinations = ClothingDataHelper.FindAllPossibleCombinationsOfFilters([[ColorRed, ColorBlue], [SeasonFall]]);
        Assert.Equal(expected, combinations.Select(filters => filters.ToArray()));
        // Five groups give no combinations at all, not those of the first four.
        Assert.Empty(ClothingDataHelper.FindAllPossibleCombinationsOfFilters(Enumerable.Repeat<Filter[]>([ColorRed], 5)));
    }

    private static bool Met(string json, params int[] worn)
    {
        var options = new JsonSerializerOptions(JsonSerializerDefaults.Web) { Converters = { new JsonStringEnumConverter() } };
        // The converter lets the JSON give types and filters by name.
        var requirement = JsonSerializer.Deserialize<RequirementsHolder>(json, options)!;
        return RequirementsHelper.AllMet([requirement], new Loadout(Catalogue.InitialBackground, Items(worn)));
    }
}

using System.Text.Json;
using System.Text.Json.Serialization;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Tests.Wardrobe.TestCatalogue;
using static Vorlique.Game.Wardrobe.Filter;

namespace Vorlique.Game.Tests.Wardrobe;

public sealed class RequirementTests(TestCatalogue catalogue) : IClassFixture<TestCatalogue>
{
    [Fact]
    public void One_item_must_meet_every_entry_of_a_requirement()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            Assert.True(Met("""{ "types": ["Dress", "Top"], "filters": ["ColorBlue", "MaterialDenim"] }""", RedSpringSkirt, BlueWinterTop));
            Assert.False(Met("""{ "filters": ["ColorRed", "MaterialDenim"] }""", RedSpringSkirt, BlueWinterTop));
            Assert.False(Met("""{ "types": ["Top"], "filters": ["ColorRed"] }""", RedSpringSkirt, BlueWinterTop));
            Assert.True(Met("{}", FreeTop));
            Assert.False(Met("{}"));
        });
    }

    [Fact]
    public void Hand_picked_items_and_their_colours_carry_the_tag_only_while_they_are_picked()
    {
        const string HandPicked = """{ "filters": ["Requirement1"] }""";
        using var player = catalogue.Start();
        player.Do(() =>
        {
            RequirementRuntimeFiltersSystem.TagHandPicked([new(Requirement1, Items(Hair, FreeTop))]);
            Assert.True(Met(HandPicked, DyedHair));

            RequirementRuntimeFiltersSystem.TagHandPicked([new(Requirement2, Items(FreeTop))]);
            Assert.False(Met(HandPicked, DyedHair, Hair, FreeTop));
            Assert.True(Item(FreeTop).HasFilter(Requirement2));
        });
    }

    [Fact]
    public void Requirements_are_written_as_text_and_read_back()
    {
        var requirement = new RequirementsHolder(new RequirementClothingTypes(ClothingType.Top), new RequirementFilters(OccasionNightOut));
        Assert.Equal("Top, Night Out", requirement.GetBeautifulCsvString());
        Assert.Equal([OccasionNightOut, ColorRed], ClothingDataHelper.PickedFilters($"{requirement.GetCsvString()},colorred, 65"));
    }

    [Fact]
    public void Combinations_take_at_most_one_filter_from_each_of_up_to_four_groups()
    {
        Filter[][] expected = [[ColorRed], [ColorRed, SeasonFall], [ColorBlue], [ColorBlue, SeasonFall], [SeasonFall]];
        var combinations = ClothingDataHelper.FindAllPossibleCombinationsOfFilters([[ColorRed, ColorBlue], [SeasonFall]]);
        Assert.Equal(expected, combinations.Select(filters => filters.ToArray()));
        Assert.Empty(ClothingDataHelper.FindAllPossibleCombinationsOfFilters(Enumerable.Repeat<Filter[]>([ColorRed], 5)));
    }

    private static bool Met(string json, params int[] worn)
    {
        var options = new JsonSerializerOptions(JsonSerializerDefaults.Web) { Converters = { new JsonStringEnumConverter() } };
        var requirement = JsonSerializer.Deserialize<RequirementsHolder>(json, options)!;
        return RequirementsHelper.AllMet([requirement], new Loadout(Catalogue.InitialBackground, Items(worn)));
    }
}

/*
 * Makes a copy of the game's content with one more catalogue file, in which 1,000 designs come in
 * 10 colours each. Types alternate between the drawings, while tags and prices are drawn from a
 * seeded random generator.
 */
using System.Text.Json;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

/// <summary>The game's content with ten thousand more garments, tagged at random.</summary>
internal static class LargeCatalogue
{
    private const int Designs = 1000;
    private const int ColourwaysEach = 10;
    /// <summary>
    /// Ids run on from here without gaps: design 12 in colourway 3 gets 100,123, and the last is
    /// 109,999.
    /// </summary>
    private const int FirstId = 100_000;

    private static readonly string[] Colours = ["white", "black", "navy", "sage", "camel", "rose", "violet", "cherry", "lemon", "teal"];
    private static readonly (string Type, string Template)[] Drawings = [("Top", "ringer-tee"), ("Skirt", "pleated-midi")];

    public static ContentCopy Create()
    {
        // The fixed seed repeats the same draws in each run. The queries below are lazy and draw
        // as they are read, so designs should be read just once, as the serializer does.
        var random = new Random(1);
        var tags = Enum.GetValues<Filter>().Where(tag => tag is >= Filter.SeasonFall and <= Filter.MaterialDenim).Select(tag => $"{tag}");
        var choices = tags.Where(tag => !tag.StartsWith("Other", StringComparison.Ordinal)).ToArray();
        var designs = Enumerable.Range(0, Designs).Select(design => new
        {
            name = $"Garment {design}",
            type = Drawings[design % Drawings.Length].Type,
            template = Drawings[design % Drawings.Length].Template,
            tags = random.GetItems(choices, 8),
            colourways = Enumerable.Range(0, ColourwaysEach).Select(way => new
            {
                id = FirstId + design * ColourwaysEach + way,
                colour = Colours[way],
                level = way + 1,
                @lock = "Coins",
                price = random.Next(200, 3500),
            }),
        });
        return new ContentCopy().With("catalogue/clothes/multiplied.json", JsonSerializer.Serialize(designs));
    }
}

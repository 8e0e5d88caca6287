namespace Vorlique.Backend;

/// <summary>One colourway of the catalogue, as the house players see it. Types and tags are the catalogue's own words.</summary>
internal sealed class Piece(int id, string type, string? colour, IReadOnlySet<string> tags)
{
    private static readonly HashSet<string> NeutralHues = ["ColorWhite", "ColorBlack", "ColorGray", "ColorNude", "ColorBrown"];
    private static readonly HashSet<string?> NeutralColours = ["gold", "navy", "denim"];

    public int Id => id;

    public string Type => type;

    /// <summary>The named colour, such as "cherry".</summary>
    public string? Colour => colour;

    public IReadOnlySet<string> Tags => tags;

    /// <summary>The colour's tag, such as "ColorRed".</summary>
    public string? Hue { get; } = tags.Of("Color").FirstOrDefault();

    public string[] Seasons { get; } = tags.Of("Season");

    /// <summary>Hardly any accessory is made for sport, so casual ones count for it too.</summary>
    public string[] Occasions { get; } = type != Slots.Jacket && Slots.Extras.Contains(type) && tags.Contains("OccasionCasual")
        ? [.. tags.Of("Occasion"), "OccasionAthleisure"]
        : tags.Of("Occasion");

    /// <summary>The drawing that it shares with its other colourways.</summary>
    public string? Template { get; init; }

    /// <summary>The ids of a hairstyle's other colours.</summary>
    public IReadOnlyList<int> Alternatives { get; init; } = [];

    /// <summary>Its colour goes with any other.</summary>
    public bool IsNeutral => Hue is null || NeutralHues.Contains(Hue) || NeutralColours.Contains(colour);

    public bool IsPrinted => tags.Contains("StylePatterned");

    /// <summary>Both could be worn on the same day to the same place.</summary>
    public bool GoesWith(Piece other) => Seasons.Agrees(other.Seasons) && Occasions.Agrees(other.Occasions);
}

internal static class TagGroups
{
    public static string[] Of(this IEnumerable<string> tags, string group) =>
        [.. tags.Where(tag => tag.StartsWith(group, StringComparison.Ordinal))];

    /// <summary>They share a tag, or one of them has none and so does not mind.</summary>
    public static bool Agrees(this string[] tags, string[] others) => tags is [] || others is [] || tags.ContainsAny(others);
}

namespace Vorlique.Protocol;

/// <summary>What a design is made for, or what a competition calls for. The game checks it, and the house players judge by it.</summary>
/// <param name="Formality">From and to, where 1 is sport or the beach and 5 a gala.</param>
/// <param name="Weather">From and to, where 1 is hot and 5 is snow.</param>
/// <param name="Styles">The most telling one first.</param>
/// <param name="Daytime">Of a design, that it is for the sun. Of a competition, that the sun is out.</param>
public sealed record Taste(int[] Formality, int[] Weather, DressStyle[] Styles, Costume? Costume = null, bool Daytime = false)
{
    /// <summary>The field that is wrong, if one is, and what it must hold.</summary>
    public (string Field, string Problem)? FindMistake() =>
        !IsRange(Formality) ? ("formality", "give [from, to] within 1 to 5")
        : !IsRange(Weather) ? ("weather", "give [from, to] within 1 to 5")
        : Styles is not { Length: >= 1 and <= 4 } ? ("styles", "give one to four styles")
        : null;

    /// <summary>Whether a design made for this is in its place there, whatever its style.</summary>
    public bool Suits(Taste occasion) =>
        Overlap(Formality, occasion.Formality) && Overlap(Weather, occasion.Weather)
        && (Costume is null || Costume == occasion.Costume) && (occasion.Daytime || !Daytime);

    /// <summary>Whether it is people's dress there, or squarely made for it, with one of its styles among its own first two.</summary>
    public bool IsLovedAt(Taste occasion) => Suits(occasion)
        && (Costume is not null
            || (Covers(Formality, occasion.Formality) && Covers(Weather, occasion.Weather) && Styles.Take(2).Intersect(occasion.Styles).Any()));

    private static bool Covers(int[] range, int[] other) => range[0] <= other.Average() && other.Average() <= range[1];

    private static bool Overlap(int[] one, int[] other) => one[0] <= other[1] && other[0] <= one[1];

    private static bool IsRange(int[] range) => range is [>= 1 and var from, <= 5 and var to] && from <= to;
}

/// <summary>Those from <see cref="Street"/> on are casual in themselves.</summary>
public enum DressStyle
{
    Classic,
    Business,
    Romantic,
    Cute,
    Glam,
    Edgy,
    Street,
    Sporty,
    Outdoor,
    Cosy,
    Beach,
    Boho,
}

/// <summary>Dress that belongs to one place or feast, and looks out of place at any other.</summary>
public enum Costume
{
    Mexican,
    Carnival,
    Moroccan,
    Indian,
    Japanese,
}

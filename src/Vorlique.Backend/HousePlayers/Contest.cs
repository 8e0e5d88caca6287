namespace Vorlique.Backend;

/// <summary>What a competition asks for.</summary>
/// <param name="Backgrounds">The ids of the places in which its looks may be shown.</param>
internal sealed record Contest(int ServerId, Requirement[] Requirements, string[] Theme, int[] Backgrounds)
{
    public string[] Hues { get; } = Theme.Of("Color");

    public string[] Seasons { get; } = Theme.Of("Season");

    public string[] Occasions { get; } = Theme.Of("Occasion");

    public int ThemeTagsOn(Piece piece) => Theme.Count(piece.Tags.Contains);

    /// <summary>The piece belongs to the theme's season and occasion.</summary>
    public bool Admits(Piece piece) => Seasons.Agrees(piece.Seasons) && Occasions.Agrees(piece.Occasions);
}

/// <summary>Met by one piece of any of the types that passes every filter.</summary>
/// <param name="HandPicked">The filters that stand for lists of ids instead of tags.</param>
internal sealed record Requirement(string[] Types, string[] Filters, IReadOnlyDictionary<string, int[]> HandPicked)
{
    public bool IsMetBy(Piece piece) =>
        (Types is [] || Types.Contains(piece.Type))
        && Filters.All(filter => HandPicked.TryGetValue(filter, out var ids) ? ids.Contains(piece.Id) : piece.Tags.Contains(filter));
}

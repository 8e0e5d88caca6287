namespace Vorlique.Backend;

/// <summary>One weekly challenge: its season, and its number in that season from 0.</summary>
internal readonly record struct Week(long Season, long Number)
{
    public const int PerSeason = 5;

    public static Week First { get; } = new(1, 0);

    /// <summary>How many challenges came before it.</summary>
    public long Ordinal => (Season - First.Season) * PerSeason + Number;

    /// <summary>The name of its node under "Challenges".</summary>
    public string Key => FormattableString.Invariant($"challenge{Season}{Number}");

    public Week Previous => Number > 0 ? new(Season, Number - 1) : new(Season - 1, PerSeason - 1);

    public Week Next => Number + 1 < PerSeason ? new(Season, Number + 1) : new(Season + 1, 0);

    public static IEnumerable<Week> AllOf(long season) => Enumerable.Range(0, PerSeason).Select(number => new Week(season, number));

    /// <summary>Where every club's progress in it lies.</summary>
    public NodePath Progress(string mode) => Club.Root(mode).Child("Challenges").Child(Key);
}

using System.Globalization;

namespace Vorlique.Game.Clubs;

/// <summary>How many tiers of its season a club had passed when she joined it. Those are not hers to collect.</summary>
/// <param name="Club">Empty in the record of an earlier version, which kept only her first club's.</param>
internal sealed record Joining(int Season, int Passed, string Club)
{
    /// <summary>Those of this season and the last, such as "3-1-Velvet,3-0-Silk". The club that she was in last comes first.</summary>
    private static List<Joining> Known
    {
        get => [.. (GuildsLoader.LoadPlayerJoinedData().value ?? "").Split(',').Select(Parse).OfType<Joining>()];
        set => GuildsLoader.SavePlayerJoinedData(new() { value = string.Join(',', value) });
    }

    public static int PassedBefore(string club, int season) =>
        Known.Find(joining => joining.Club == club && joining.Season == season)?.Passed ?? 0;

    /// <param name="passed">The tiers that the club has passed by now.</param>
    public static void Record(string club, int season, int passed)
    {
        var known = Known;
        if (known is [{ Club: "" } first])
        {
            // Her first club may have been another one, but this one cannot have passed more when she joined than it has now.
            Known = [new(first.Season, first.Season == season ? Math.Min(first.Passed, passed) : first.Passed, club)];
        }
        else if (known.FirstOrDefault()?.Club != club)
        {
            var joining = known.Find(earlier => earlier.Club == club && earlier.Season == season) ?? new(season, passed, club);
            Known = [joining, .. known.Where(other => other != joining && other.Season >= season - 1)];
        }
    }

    public override string ToString() => FormattableString.Invariant($"{Season}-{Passed}-{Club}");

    private static Joining? Parse(string text) => text.Split('-') is [var season, var passed, .. var club]
        && int.TryParse(season, CultureInfo.InvariantCulture, out var seasonId)
        && int.TryParse(passed, CultureInfo.InvariantCulture, out var tiers)
            ? new(seasonId, tiers, string.Concat(club))
            : null;
}

using System.Globalization;

namespace Vorlique.Game.Clubs;

/// <summary>How many tiers of its season a club had passed when she joined it. Those are not hers to collect.</summary>
/// <param name="Club">Empty in the record of an earlier version, which kept only her first club's.</param>
internal sealed record Joining(int Season, int Passed, string Club)
{
    /// <summary>Those of this season and the last, such as "3-1-Velvet,3-0-Silk". The club that she was in last comes first.</summary>
    private static List<Joining> Known =>
        [.. (GuildsLoader.LoadPlayerJoinedData().value ?? "").Split(',').Select(Parse).OfType<Joining>()];

    /// <summary>All tiers of a season that had ended before she joined, so that nobody is paid for walking in.</summary>
    public static int PassedBefore(string club, int season) => Known.Find(joining => joining.Club == club) switch
    {
        { } joining when joining.Season > season => SeasonPrize.Tiers,
        { } joining when joining.Season == season => joining.Passed,
        _ => 0,
    };

    /// <summary>Notes the club that she is in.</summary>
    /// <param name="passed">The tiers that it has passed by now.</param>
    public static void Record(string club, int season, int passed)
    {
        // A season that lies ahead was another database's, which this save has outlived.
        var known = Known.FindAll(earlier => earlier.Season <= season);
        var joining = known.Find(earlier => earlier.Club == club || earlier.Club == "") ?? new(season, passed, club);
        known.Remove(joining);

        // That may have been another club, even one of the same name. This one had passed no more than it has now.
        var most = joining.Season == season ? passed : joining.Passed;
        joining = new(joining.Season, Math.Min(joining.Passed, most), club);
        var record = string.Join(',', known.Where(other => other.Season >= season - 1).Prepend(joining));
        if (record != GuildsLoader.LoadPlayerJoinedData().value)
        {
            GuildsLoader.SavePlayerJoinedData(new() { value = record });
        }
    }

    public override string ToString() => FormattableString.Invariant($"{Season}-{Passed}-{Club}");

    private static Joining? Parse(string text) => text.Split('-') is [var season, var passed, .. var club]
        && int.TryParse(season, CultureInfo.InvariantCulture, out var seasonId)
        && int.TryParse(passed, CultureInfo.InvariantCulture, out var tiers)
            ? new(seasonId, tiers, string.Concat(club))
            : null;
}

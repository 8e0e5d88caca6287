namespace Vorlique.Backend;

/// <summary>One of the two things that a challenge counts, by the names of its leaves.</summary>
/// <param name="Command">What a member writes to add to it.</param>
/// <param name="Collected">The member's own count.</param>
/// <param name="Total">The club's count.</param>
/// <param name="Needed">What the club's challenge asks of each member.</param>
/// <param name="Maximum">How much of it counts for one member.</param>
internal sealed record Tally(
    string Command, string Collected, string Total, string Needed, Func<ChallengeSettings, Difficulty, long> Maximum)
{
    public static Tally Stars { get; } =
        new("AddStars", "starsCollected", "GotStars", "neededStars", (settings, difficulty) => settings.MaximumStars(difficulty));

    public static Tally Cities { get; } =
        new("AddCity", "cityCompetitions", "GotCities", "neededCities", (settings, _) => settings.MaximumCities);

    public long In(DataValue memberRow) => memberRow[Collected].Integer ?? 0;
}

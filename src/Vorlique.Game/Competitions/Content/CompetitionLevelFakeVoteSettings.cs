namespace Vorlique.Game.Competition;

public static class CompetitionLevelFakeVoteSettings
{
    /// <summary>For each competition level, from the first, the total of likes that a result is scaled to.</summary>
    public static IReadOnlyList<int> FakeVotes { get; internal set; } = [];
}

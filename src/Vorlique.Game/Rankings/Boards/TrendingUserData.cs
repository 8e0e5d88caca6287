/*
 * Holds one player's likes and wins for a period, and turns a finished competition into such a
 * row. `Of` makes a row worth one result, `AddedTo` puts it on top of an earlier row, and
 * `GetComparisonMetric` picks the count that a board is ordered by and displays.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Online;

namespace Vorlique.Game.Rankings;

/// <summary>What a leaderboard is ordered by.</summary>
public enum LeaderboardType
{
    AccruedLikes = 0,
    CompetitionsWon = 1,
}

/// <summary>One row of a leaderboard, with the player's latest look of the period.</summary>
public sealed class TrendingUserData : UserData
{
    /// <summary>Likes accrued.</summary>
    public int AC;

    /// <summary>Competitions won.</summary>
    public int CW;

    public TrendingUserData()
    {
    }

    public TrendingUserData(string uid, string username, IEnumerable<int> loadoutIDS, int competitionWins, int accruedLikes) =>
        (UID, name, ids, CW, AC) = (uid, username, [.. loadoutIDS], competitionWins, accruedLikes);

    /// <summary>The key of the row's node.</summary>
    public string UID { get; set; } = "";

    public bool IsLocalPlayer => UID == MultiplayerController.LocalUserUID;

    public static TrendingUserData Of(CompetitionCompletedEventArgs result) => new(
        result.Competitor.UID,
        result.Competitor.name,
        result.Competitor.ids,
        result.Outcome == CompetitionOutcome.Win ? 1 : 0,
        result.ReceivedVotes);

    public int GetComparisonMetric(LeaderboardType type) => type switch
    {
        LeaderboardType.AccruedLikes => AC,
        LeaderboardType.CompetitionsWon => CW,
        _ => 0,
    };

    /// <summary>
    /// Name and look are taken from this newer row and just the counts are summed; without an
    /// earlier row they stay as they are.
    /// </summary>
    public TrendingUserData AddedTo(TrendingUserData? earlier) => new(UID, name, ids, Sum(CW, earlier?.CW), Sum(AC, earlier?.AC));

    /// <summary>
    /// The sum is made in long and then cut to the range of int, so 2147483647 + 1 stays 2147483647
    /// and does not wrap to a negative count.
    /// </summary>
    private static int Sum(long count, int? earlier) => int.CreateSaturating(count + (earlier ?? 0));
}

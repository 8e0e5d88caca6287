using Vorlique.Game.Online;

namespace Vorlique.Game.Rankings;

/// <summary>A row and its place, counted from 1.</summary>
public sealed record Standing(TrendingUserData Row, int Position);

/// <summary>Puts a board's top rows in order, and finds the player's place among or below them.</summary>
public static class Standings
{
    private const int TopRows = MultiplayerSettings.MaximumTrendingUsersInLikesTrendingList;

    /// <summary>The top ten, and then a player below them, at a place that is estimated if she is not among the rows.</summary>
    /// <param name="top">As many rows as were read, which may end above her.</param>
    /// <param name="own">The player's row, if it was read by itself.</param>
    public static List<Standing> Of(IEnumerable<TrendingUserData> top, TrendingUserData? own, LeaderboardType type)
    {
        List<TrendingUserData> rows = [.. top.OrderByDescending(row => row.GetComparisonMetric(type))];
        List<Standing> below = [];
        if (own is not null && !DoesLocalUserAppearInTop10(rows, own.UID))
        {
            if (DoesLocalUserHaveMoreOrEqualLikesThanSomeoneInTop10(rows, own))
            {
                PlaceLocalUserInAppropriatePlaceInList(rows, own);
            }
            else if (rows.Count >= TopRows)
            {
                below.Add(new Standing(own, CalculateUserPositionInLeaderboard(rows, own)));
            }
        }

        var ranked = rows.Select((row, index) => new Standing(row, index + 1));
        return [.. ranked.Where(standing => standing.Position <= TopRows || standing.Row.UID == own?.UID), .. below];
    }

    /// <summary>Carries the slope from the upper to the lower half of the list on, and adds a place for every two likes missing.</summary>
    private static int CalculateUserPositionInLeaderboard(List<TrendingUserData> rows, TrendingUserData own)
    {
        var half = rows.Count / 2;
        var (topSum, bottomSum) = (rows.Take(half).Sum(row => (float)row.AC), rows.Skip(half).Sum(row => (float)row.AC));
        var (topAverage, bottomAverage) = ((topSum == bottomSum ? topSum + 0.1f : topSum) / half, bottomSum / half);
        var estimate = MathF.Ceiling((own.AC - topAverage) / (bottomAverage - topAverage) * half + 3);
        var position = float.IsFinite(estimate) ? Math.Max(estimate, rows.Count + 1.0) : rows.Count + 1;
        return int.CreateSaturating(position + (rows[^1].AC - own.AC) / 2);
    }

    private static bool DoesLocalUserAppearInTop10(List<TrendingUserData> rows, string uid) => rows.Exists(row => row.UID == uid);

    private static bool DoesLocalUserHaveMoreOrEqualLikesThanSomeoneInTop10(List<TrendingUserData> rows, TrendingUserData own) =>
        rows.Exists(row => row.AC <= own.AC);

    private static void PlaceLocalUserInAppropriatePlaceInList(List<TrendingUserData> rows, TrendingUserData own)
    {
        rows.Insert(rows.FindIndex(row => row.AC <= own.AC), own);
        rows.RemoveAt(rows.Count - 1);
    }
}

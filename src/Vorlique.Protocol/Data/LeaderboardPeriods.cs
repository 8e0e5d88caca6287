using static System.FormattableString;

namespace Vorlique.Protocol;

/// <summary>The leaderboards' node names, and the keys under which the rows of a UTC date lie.</summary>
public static class LeaderboardPeriods
{
    public const string Daily = "Daily";
    public const string Weekly = "Weekly";
    public const string Monthly = "Monthly";

    public static IReadOnlyList<string> Boards { get; } = [Daily, Weekly, Monthly];

    /// <summary>The day, the Monday of its week or its month, without leading zeros.</summary>
    public static string KeyOf(string board, DateOnly date) => board switch
    {
        Daily => Invariant($"{date.Year}-{date.Month}-{date.Day}"),
        Weekly => KeyOf(Daily, date.AddDays(-(((int)date.DayOfWeek + 6) % 7))),
        Monthly => Invariant($"{date.Year}-{date.Month}"),
        _ => throw new ArgumentOutOfRangeException(nameof(board), board, "There is no such leaderboard."),
    };

    /// <summary>The UTC date of a time in milliseconds since 1970.</summary>
    public static DateOnly DateOf(long time) => DateOnly.FromDateTime(DateTimeOffset.FromUnixTimeMilliseconds(time).UtcDateTime);
}

/*
 * Keeps the score boards of each mode, with one row per player under a board and a period key. A
 * write to a daily row passes IsOpen and IsRow, then sets off AddToWeekAndMonth, which carries the
 * change into the week and month of that day. A daily job drops periods once they are no longer
 * open, by the same IsOpen test that admits writes.
 */
using System.Globalization;
using static Vorlique.Protocol.LeaderboardPeriods;

namespace Vorlique.Backend;

/// <summary>Likes ("AC") and wins ("CW") by period. A player writes her running total of the day; weeks and months follow.</summary>
internal sealed class LeaderboardsFeature : Feature
{
    private const string Period = "Leaderboards/{mode}/{board}/{period}";
    /// <summary>
    /// Fixes the board to the daily one, so clients get no write rule for weeks and months, and the
    /// trigger's own writes there do not set it off again.
    /// </summary>
    private const string DailyRow = $"Leaderboards/{{mode}}/{Daily}/{{day}}/{{uid}}";

    public override IEnumerable<Rule> Rules =>
    [
        new(Period, Read: client => client.IsSignedIn)
        {
            Selections = [new("AC", Limit: Limits.LeaderboardRowsRead, FromEnd: true), new("CW", Limit: Limits.LeaderboardRowsRead, FromEnd: true)],
        },
        new($"{Period}/{{uid}}", Read: client => client.IsSignedIn),
        new(DailyRow, Write: client => client.IsOwner && IsOpen(Daily, client["day"], client.Database.Now) && IsRow(client.After))
        {
            End = End.WhenOld,
        },
    ];

    public override IEnumerable<ChildIndex> Indexes => [new(Period, "AC"), new(Period, "CW")];

    public override IEnumerable<Trigger> Triggers => [new(DailyRow, AddToWeekAndMonth)];

    public override IEnumerable<TimedJob> Jobs => [new("past leaderboards", TimeSpan.FromDays(1), DropPastPeriods)];

    public static NodePath PeriodOf(string mode, string board, DateOnly date) => BoardOf(mode, board).Child(KeyOf(board, date));

    /// <summary>
    /// Rows lie under their period, not under the player, so each period of each board has to be
    /// visited.
    /// </summary>
    public override void Forget(IDatabase database, string mode, string userId)
    {
        foreach (var board in Boards.Select(name => BoardOf(mode, name)))
        {
            foreach (var period in database.Keys(board))
            {
                database.Write(board.Child(period).Child(userId), DataValue.Missing);
            }
        }
    }

    private static NodePath BoardOf(string mode, string board) => NodePath.Root(DatabaseShard.Leaderboards).Child(mode).Child(board);

    /// <summary>Around midnight a game's clock and the server's may disagree on the date, so the days beside today take rows too.</summary>
    private static bool IsOpen(string board, string key, long now) =>
        Enumerable.Range(-1, 3).Any(offset => KeyOf(board, DateOf(now).AddDays(offset)) == key);

    private static bool IsRow(DataValue row) =>
        row.HasOnly("name", "ids", "AC", "CW")
        && CompetitionsFeature.IsLook(row)
        && PlayersFeature.IsOwnName(row["name"])
        && row["AC"].IsCount()
        && row["CW"].IsCount();

    /// <summary>
    /// Adds only the difference to the old daily row: if AC goes from 5 to 8, a week at 20 becomes
    /// 23, and writing 8 again adds nothing. Name and ids come from the newest row.
    /// </summary>
    private static void AddToWeekAndMonth(Change daily, IDatabase database)
    {
        // A removed daily row leaves the sums alone; otherwise Forget would bring back rows it
        // deletes.
        if (!daily.After.Exists || !DateOnly.TryParseExact(daily["day"], "yyyy-M-d", CultureInfo.InvariantCulture, 0, out var day))
        {
            return;
        }

        foreach (var board in new[] { Weekly, Monthly })
        {
            var row = PeriodOf(daily["mode"], board, day).Child(daily["uid"]);
            var sum = database.Read(row);
            database.Write(row, daily.After.With(["AC"], Raised(sum, "AC")).With(["CW"], Raised(sum, "CW")));
        }

        long Raised(DataValue sum, string field) =>
            Math.Clamp((sum[field].Integer ?? 0) + (daily.After[field].Integer ?? 0) - (daily.Before[field].Integer ?? 0), 0, int.MaxValue);
    }

    /// <summary>
    /// On the 1st, yesterday still keeps last month open; from the 2nd it can go.
    /// </summary>
    private static IEnumerable<Action<IDatabase>> DropPastPeriods(JobRun run) => Boards
        .SelectMany(board => run.Nodes($"{BoardOf(run.Mode, board)}/{{period}}"))
        .Where(period => !IsOpen(period.Parent.Key, period.Key, run.Database.Now))
        .SelectMany(run.Drop);
}

namespace Vorlique.Backend;

/// <summary>The house players' daily leaderboard rows. They are too few to fill the top ten, so a person's place in it is true.</summary>
internal sealed class HouseBoards(HouseContent content)
{
    /// <summary>Taking every seventh of the roster gives them different skins and hair.</summary>
    private const int RosterStep = 7;

    /// <summary>Writes today's rows as they stand this hour, and completes yesterday's, if the backend was off when that day ended.</summary>
    public void Fill(IDatabase database)
    {
        var today = LeaderboardPeriods.DateOf(database.Now);
        if (database.Exists(BoardOf(today.AddDays(-1))))
        {
            Fill(database, today.AddDays(-1), 1);
        }

        // Likes come fastest in the first hours, so whoever plays early has rivals too.
        Fill(database, today, Math.Sqrt((1 + DateTimeOffset.FromUnixTimeMilliseconds(database.Now).Hour) / 24.0));
    }

    private static NodePath BoardOf(DateOnly day) => LeaderboardsFeature.PeriodOf(NodeNames.Live, LeaderboardPeriods.Daily, day);

    // The date decides all but the share, so doing it again changes nothing.
    private void Fill(IDatabase database, DateOnly day, double share)
    {
        var (numbers, random) = (content.Rankings, new Random(day.DayNumber));
        var stylist = new Stylist(content, random);
        Contest[] contests = [.. content.Contests.Values];
        int[] totals = [.. numbers.DailyLikes];
        random.Shuffle(contests);
        random.Shuffle(totals);
        foreach (var (place, total) in totals.Index())
        {
            var player = content.Players[place * RosterStep % content.Players.Count];
            var likes = (int)(share * total * (1 + numbers.DailySpread * (2 * random.NextDouble() - 1)));
            database.Write(BoardOf(day).Child(player.UserId), DataValue.Record(
                ("name", player.Name),
                ("ids", HouseDuels.Ids(stylist.Compose(player, contests[place % contests.Length]))),
                ("AC", likes),
                ("CW", 1 + likes / numbers.LikesPerWin)));
        }
    }
}

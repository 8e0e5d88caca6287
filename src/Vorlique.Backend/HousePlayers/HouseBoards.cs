namespace Vorlique.Backend;

/// <summary>The house players' daily leaderboard rows. They are too few to fill the top ten, so a person's place in it is true.</summary>
internal sealed class HouseBoards(HouseContent content)
{
    /// <summary>Taking every seventh of the roster gives them different skins and hair.</summary>
    private const int RosterStep = 7;

    /// <summary>Writes today's rows. The date decides all of them, so doing it again changes nothing.</summary>
    public void Fill(IDatabase database)
    {
        var today = LeaderboardPeriods.DateOf(database.Now);
        var board = LeaderboardsFeature.PeriodOf(NodeNames.Live, LeaderboardPeriods.Daily, today);
        var (numbers, random) = (content.Rankings, new Random(today.DayNumber));
        var stylist = new Stylist(content, random);
        Contest[] contests = [.. content.Contests.Values];
        int[] totals = [.. numbers.DailyLikes];
        random.Shuffle(contests);
        random.Shuffle(totals);
        foreach (var (place, total) in totals.Index())
        {
            var player = content.Players[place * RosterStep % content.Players.Count];
            var likes = (int)(total * (1 + numbers.DailySpread * (2 * random.NextDouble() - 1)));
            database.Write(board.Child(player.UserId), DataValue.Record(
                ("name", player.Name),
                ("ids", HouseDuels.Ids(stylist.Compose(player, contests[place % contests.Length]))),
                ("AC", likes),
                ("CW", 1 + likes / numbers.LikesPerWin)));
        }
    }
}

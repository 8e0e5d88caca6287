namespace Vorlique.Backend;

/// <summary>
/// The house members' part in a club's challenge. They work evenly until a day before its end, try as hard as the keenest person there, and
/// leave to people what a few good looks bring. So a club finishes when a player has done her part, and reaches no chest without anybody's.
/// </summary>
internal sealed class HouseEffort(IDatabase database, Club club)
{
    private const long MostLeft = 25;
    private const int MostLeftPercent = 15;

    /// <summary>What they do without people: enough to look alive, and too little for a season's first chest.</summary>
    private const int LeastPercent = 25;

    private readonly ChallengeSettings settings = ChallengeSettings.Read(database, club.Mode);

    private long PercentByNow =>
        Math.Clamp((database.Now - settings.BeganAt) * 100 / Math.Max(1, (settings.EndsAt - settings.BeganAt) * 6 / 7), 0, 100);

    /// <summary>Adds what they are behind with, and tells whether that was anything.</summary>
    public bool CatchUp() => CatchUp(Tally.Stars) | CatchUp(Tally.Cities);

    /// <summary>The backend may have been off when the last challenge ended.</summary>
    private bool CatchUp(Tally tally) =>
        Add(tally, settings.Running.Previous, 100, settings.BeganAt) | Add(tally, settings.Running, PercentByNow, long.MaxValue);

    private bool Add(Tally tally, Week week, long percent, long joinedBefore)
    {
        var record = database.Read(club.Record(week));
        var needed = record[tally.Needed].Integer ?? 0;
        var goal = needed * (record["memberCount"].Integer ?? 0);
        var due = (goal - Math.Min(Math.Min(needed, MostLeft), goal * MostLeftPercent / 100)) * percent / 100;

        var progress = club.Progress(week);
        var rows = database.Read(progress);
        var collected = rows.Children.Where(row => HousePlayer.Owns(row.Key)).Sum(row => tally.In(row.Value));
        var people = rows.Children.Where(row => !HousePlayer.Owns(row.Key)).Select(row => Tally.Stars.In(row.Value));
        var part = Math.Clamp(record[Tally.Stars.Needed].Integer ?? 0, 1, MostLeft);
        due = due * (LeastPercent + (100 - LeastPercent) * Math.Min(people.DefaultIfEmpty().Max(), part) / part) / 100;

        var maximum = tally.Maximum(settings, (Difficulty)(record["difficulty"].Integer ?? 0));
        var soFar = club.Members.Where(member => HousePlayer.Owns(member) && club.JoinedAt(member) < joinedBefore)
            .ToDictionary(member => member, member => tally.In(rows[member]));
        var shares = Share(due - collected, soFar, maximum);
        foreach (var (member, amount) in shares)
        {
            database.Write(progress.Child(member).Child(tally.Command), amount);
            HouseProfiles.MarkAsSeen(database, member);
        }

        return shares.Count > 0;
    }

    /// <summary>Deals an amount out one by one. Each has a zeal of her own, so that their rows do not all look alike.</summary>
    private static Dictionary<string, long> Share(long amount, Dictionary<string, long> collected, long maximum)
    {
        Dictionary<string, long> shares = [];
        for (; amount > 0 && collected.Where(member => member.Value < maximum).ToList() is [_, ..] able; amount--)
        {
            var next = able.MinBy(member => (member.Value + 1.0) / Zeal(member.Key)).Key;
            collected[next]++;
            shares[next] = shares.GetValueOrDefault(next) + 1;
        }

        return shares;
    }

    private static int Zeal(string userId) => 10 + userId[^1] * 7 % 10;
}

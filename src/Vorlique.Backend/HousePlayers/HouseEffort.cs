namespace Vorlique.Backend;

/// <summary>
/// The house members' part in a club's challenge. They do as much of it as the people who play have done of theirs, so a club finishes
/// when a player has done her part and never without her. Otherwise she could go from club to club and take every chest. They also make
/// up for people who have not played since the challenge began, or a member who never returns would keep the club from every chest.
/// </summary>
internal sealed class HouseEffort(IDatabase database, Club club)
{
    /// <summary>What they do in a week without anybody: enough to look alive, and too little for a season's first chest.</summary>
    private const int LeastPercent = 30;

    /// <summary>The part of that which they do at once. The rest comes evenly over the week.</summary>
    private const int FirstPercent = 10;

    private readonly ChallengeSettings settings = ChallengeSettings.Read(database, club.Mode);

    private long PercentByNow
    {
        get
        {
            var week = Math.Max(1, settings.EndsAt - settings.BeganAt);
            return FirstPercent + (LeastPercent - FirstPercent) * Math.Clamp(database.Now - settings.BeganAt, 0, week) / week;
        }
    }

    /// <summary>Adds what they are behind with, and tells whether that was anything.</summary>
    public bool Match() => Match(Tally.Stars) | Match(Tally.Cities);

    private bool Match(Tally tally)
    {
        var record = database.Read(club.Record(settings.Running));
        var members = club.Members.ToLookup(HousePlayer.Owns);
        if (record[tally.Needed].Integer is not (> 0 and var needed) || !members[true].Any())
        {
            return false;
        }

        var progress = club.Progress(settings.Running);
        var rows = database.Read(progress);
        var collected = rows.Children.ToLookup(row => HousePlayer.Owns(row.Key), row => tally.In(row.Value));
        var playing = members[false].Count(member => Tally.Stars.In(rows[member]) + Tally.Cities.In(rows[member]) > 0);
        var peoplesPart = Math.Max(1, playing) * needed;
        var housePart = needed * (record["memberCount"].Integer ?? 0) - peoplesPart;
        var due = Math.Max(housePart * PercentByNow / 100, housePart * Math.Min(collected[false].Sum(), peoplesPart) / peoplesPart);

        var maximum = tally.Maximum(settings, (Difficulty)(record["difficulty"].Integer ?? 0));
        var soFar = members[true].ToDictionary(member => member, member => tally.In(rows[member]));
        var shares = Share(due - collected[true].Sum(), soFar, maximum);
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

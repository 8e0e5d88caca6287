namespace Vorlique.Backend;

/// <summary>
/// Ended duels for a competition's recent winning looks, which leave out whoever is in more than one duel. The cast meets itself again
/// and again, so these are fixed pairs from outside it.
/// </summary>
internal sealed class HouseWinners(HouseContent content)
{
    /// <summary>Shown often enough to count, and more often than people's duels, which voters should get first.</summary>
    private const int ShowCount = 5;

    private const int LikesPerDuel = 200;

    /// <summary>Dated before all others, they are the first to make room for people's duels.</summary>
    private const long Time = 0;

    /// <summary>Stores the pairs that the competition lacks, or has under another name.</summary>
    public void Stock(IDatabase database, NodePath competition)
    {
        var (contest, numbers) = (content.Contests[competition.Key], content.Rankings);
        var random = new Random(contest.ServerId);
        var stylist = new Stylist(content, random);
        foreach (var pair in HouseDuels.RosterFor(content, contest).Skip(HouseDuels.CastSize).Chunk(2).Take(numbers.FixedPairs))
        {
            var duel = competition.Child("S").Child(pair[^1].UserId);
            if (database.Read(duel.Child("usrs/1/name")).Text == pair[^1].Name)
            {
                continue;
            }

            var looks = pair.Select(player => (Player: player, Ids: stylist.Compose(player, contest))).ToList();
            var winner = looks.MaxBy(look => Jury.Merit(content.ClothesOf(look.Ids), contest)).Player;
            var likes = (int)(LikesPerDuel * double.Lerp(numbers.NarrowestWin, numbers.WidestWin, random.NextDouble()));
            var competitors = looks.Select(look =>
                HouseDuels.Competitor(look.Player, look.Ids, look.Player == winner ? likes : LikesPerDuel - likes));
            database.Write(duel, DataValue.Record(("usrs", HouseDuels.List(competitors)), ("sc", ShowCount), ("ts", Time)));
        }
    }
}

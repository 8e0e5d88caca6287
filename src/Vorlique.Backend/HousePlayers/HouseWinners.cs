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
    private const double LeastMerit = 0.65; // A pair's better look lies between this and 1.

    /// <summary>Dated before all others, they are the first to make room for people's duels. A new date renews them.</summary>
    private const long Time = 2;

    /// <summary>Stores the pairs that the competition lacks, or has under another name or date.</summary>
    public void Stock(IDatabase database, NodePath competition)
    {
        var (contest, numbers) = (content.Contests[competition.Key], content.Rankings);
        var stylist = new Stylist(content, new Random(contest.ServerId));
        foreach (var (place, pair) in HouseDuels.RosterFor(content, contest).Skip(HouseDuels.CastSize).Chunk(2).Take(numbers.FixedPairs).Index())
        {
            var duel = competition.Child("S").Child(pair[^1].UserId);
            if (database.Read(duel.Child("usrs/1/name")).Text == pair[^1].Name && database.Read(duel.Child("ts")).Integer == Time)
            {
                continue;
            }

            var looks = Array.ConvertAll(pair, player => stylist.Compose(player, contest));
            var merits = Array.ConvertAll(looks, ids => Jury.Merit(content.ClothesOf(ids), contest));
            var lead = (merits.Max() - LeastMerit) / (1 - LeastMerit);
            // A like less for each further pair, so that equally good winners differ.
            var likes = (int)(LikesPerDuel * double.Lerp(numbers.NarrowestWin, numbers.WidestWin, lead)) - place;
            var winner = Array.IndexOf(merits, merits.Max());
            var competitors = pair.Select((player, side) =>
                HouseDuels.Competitor(player, looks[side], side == winner ? likes : LikesPerDuel - likes));
            database.Write(duel, DataValue.Record(("usrs", HouseDuels.List(competitors)), ("sc", ShowCount), ("ts", Time)));
        }
    }
}

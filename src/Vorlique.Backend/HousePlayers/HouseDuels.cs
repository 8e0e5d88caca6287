using Vorlique.Protocol;

namespace Vorlique.Backend;

/// <summary>What the house players write under a competition's node. All of it is keyed by their user ids, so it cannot grow.</summary>
internal sealed class HouseDuels(HouseContent content, Random random)
{
    /// <summary>How many house players take part in one competition.</summary>
    public const int CastSize = 12;

    private const int RunningDuels = 4;

    /// <summary>What the jury leaves a person's duel at: a look shown less often is not listed among the winning ones.</summary>
    private const int ShowsByJury = 2;

    /// <summary>Voters get the least shown duels, so people's come before the house's own.</summary>
    private const int HeadStartOfPeople = 3;

    private readonly Stylist stylist = new(content, random);
    private readonly Jury jury = new(random);

    public IEnumerable<string> CompetitionKeys => content.Contests.Keys;

    /// <summary>Whether the show count of a house duel says that a person has voted on it.</summary>
    public static bool WasSeen(DataValue showCount) => showCount.Integer > HeadStartOfPeople;

    public static DataValue List(IEnumerable<DataValue> items) => DataValue.Branch(
        items.Select((item, index) => KeyValuePair.Create(FormattableString.Invariant($"{index}"), item)), isArray: true);

    public static DataValue Ids(IEnumerable<int> look) => List(look.Select(id => (DataValue)id));

    public static DataValue Competitor(HousePlayer player, IEnumerable<int> look, int likes) =>
        DataValue.Record(("name", player.Name), ("ids", Ids(look)), ("UID", player.UserId), ("lc", likes));

    /// <summary>The whole roster, starting elsewhere for each competition. The first of them are its cast.</summary>
    public static IEnumerable<HousePlayer> RosterFor(HouseContent content, Contest contest) =>
        Enumerable.Range(contest.ServerId * (CastSize + 1), content.Players.Count)
            .Select(place => content.Players[place % content.Players.Count]);

    /// <summary>Votes on the entries that nobody has seen, such as one made in the moment before the backend stopped.</summary>
    public void VoteOnWaitingEntries(IDatabase database, NodePath competition)
    {
        var running = competition.Child("A");
        for (var voted = true; voted;)
        {
            var leastShown = database.Read(running, new Selection("sc", Limit: 1)).Children;
            voted = leastShown.Keys.FirstOrDefault() is { } key && VoteOn(database, running.Child(key));
        }
    }

    /// <summary>Adds the jury's likes to an entry that has not had as many yet, and tells whether it did.</summary>
    public bool VoteOn(IDatabase database, NodePath entry)
    {
        var duel = database.Read(entry);
        if (!content.Contests.TryGetValue(entry.Parent.Parent.Key, out var contest)
            || duel["usrs"].Children.Values.ToList() is not [var rival, var entrant]
            || Likes(rival) + Likes(entrant) >= Jury.Size)
        {
            return false;
        }

        var ofFriends = FriendDuel.IsJoinedId(entry.Key);
        var isAgainstChance = !ofFriends && !HousePlayer.Owns(entry.Key);
        var look = ClothesOf(entrant);
        var likes = jury.LikesForEntrant(Jury.Merit(look, contest), Jury.Merit(ClothesOf(rival), contest), isAgainstChance);
        database.Write(entry.Child("usrs/0/lc"), Likes(rival) + Jury.Size - likes);
        database.Write(entry.Child("usrs/1/lc"), Likes(entrant) + likes);
        database.Write(entry.Child("sc"), Math.Max((duel["sc"].Integer ?? 0) + 1, ofFriends ? FriendDuel.ShowsThatDecide : ShowsByJury));
        if (!HousePlayer.Owns(entry.Key))
        {
            database.Write(entry.Child("remark"), Remark.Write(new Critique(look, contest, content.Wardrobe).Write(ofFriends)));
        }

        if (ofFriends)
        {
            database.Write(entry.Child("opponentRemark"), Remark.Write(new Critique(ClothesOf(rival), contest, content.Wardrobe).Write(ofFriends)));
        }

        return true;
    }

    /// <summary>
    /// Starts a house duel where one is lacking or in place of one that a person has seen, and tells whether it did. No client is served
    /// while they dress, so it is one at a time. Entering also puts their looks into the pool.
    /// </summary>
    public bool Restock(IDatabase database, NodePath competition)
    {
        if (!content.Contests.TryGetValue(competition.Key, out var contest))
        {
            return false;
        }

        var running = database.Read(competition.Child("A"), new Selection(StartAt: NodeNames.HousePlayer, Limit: RunningDuels)).Children
            .Where(duel => HousePlayer.Owns(duel.Key))
            .ToList();
        var seen = running.Find(duel => WasSeen(duel.Value["sc"])).Key;
        if (seen is null && running.Count == RunningDuels)
        {
            return false;
        }

        var busy = running.SelectMany(duel => duel.Value["usrs"].Children.Values).Select(user => user["UID"].Text).ToHashSet();
        var next = new Queue<HousePlayer>(CastOf(contest).OrderBy(player => (busy.Contains(player.UserId), random.Next())));
        if (seen is not null || running is [])
        {
            // A new competition starts with one ended duel too.
            End(database, competition, seen ?? Enter(database, competition, contest, next.Dequeue(), next.Dequeue()));
        }

        Enter(database, competition, contest, next.Dequeue(), next.Dequeue());
        return true;
    }

    private static long Likes(DataValue competitor) => competitor["lc"].Integer ?? 0;

    private static void End(IDatabase database, NodePath competition, string key)
    {
        var running = competition.Child("A").Child(key);
        database.Write(competition.Child("S").Child(key), database.Read(running));
        database.Write(running, DataValue.Missing);
    }

    private string Enter(IDatabase database, NodePath competition, Contest contest, HousePlayer rival, HousePlayer entrant)
    {
        var entry = competition.Child("A").Child(entrant.UserId);
        var competitors = List([Competitor(rival, contest), Competitor(entrant, contest)]);
        database.Write(entry, DataValue.Record(("usrs", competitors), ("sc", HeadStartOfPeople - 1), ("ts", database.Now)));
        VoteOn(database, entry);
        return entry.Key;
    }

    private DataValue Competitor(HousePlayer player, Contest contest) => Competitor(player, stylist.Compose(player, contest), likes: 0);

    private IEnumerable<HousePlayer> CastOf(Contest contest) => RosterFor(content, contest).Take(CastSize);

    private List<Piece> ClothesOf(DataValue competitor) =>
        content.ClothesOf(competitor["ids"].Children.Values.Select(id => (int)(id.Integer ?? 0)));
}

namespace Vorlique.Backend;

/// <summary>Each competition's running duels ("A"), ended duels ("S") and pool of opponents ("I").</summary>
internal sealed class CompetitionsFeature : Feature
{
    private const string Active = "Default/{mode}/Comps/{competition}/A";
    private const string Stored = "Default/{mode}/Comps/{competition}/S";
    private const string Pool = "Default/{mode}/Comps/{competition}/I";
    private const int ListDepth = 4;

    /// <summary>What the jury says of the entrant's look, and of a friend's.</summary>
    private static readonly string[] Remarks = ["remark", "opponentRemark"];

    /// <summary>Lists grow with the number of players, so they are read by key or through a limit.</summary>
    private const int MaxEntriesPerRead = 200;
    private const int MaxItemsPerLook = 40;

    /// <summary>A game's clock drifts ahead of the server's, but a duel dated far ahead would long stay the newest.</summary>
    private const long MaxClockLead = TimeSpan.MillisecondsPerMinute;

    /// <summary>How far behind the pool's last member a pick may move someone; enough for players who pick at the same moment.</summary>
    private const int MaxPoolStep = 100;

    /// <summary>After an outage a round of votes arrives at once, and nobody judges more than a duel every two seconds for long.</summary>
    private static readonly Rate VotingPace = new(Burst: 60, PerSecond: 0.5);

    /// <summary>
    /// Voters get the newest duels first, so whoever entered all the time would keep them from everybody else's. A player may come back to
    /// results in every competition, and enter each again.
    /// </summary>
    private static readonly Rate EnteringPace = new(Burst: 60, PerSecond: 0.05);

    public override IEnumerable<Rule> Rules =>
    [
        new(Active, Read: IsSignedIn) { Selections = [new("sc", Limit: MaxEntriesPerRead)] },
        Entry(Active, EnteringPace, client => client.IsRemoval ? Withdraws(client) : Enters(client)),
        Vote($"{Active}/{{id}}/usrs/{{side}}/lc", Likes),
        Vote($"{Active}/{{id}}/sc", Shows),
        new(Stored, Read: IsSignedIn)
        {
            Selections = [new("sc", Limit: MaxEntriesPerRead), new("ts", Limit: MaxEntriesPerRead, FromEnd: true)],
        },
        Entry(Stored, VotingPace, client => client.IsRemoval ? Withdraws(client) : Stores(client)),
        Vote($"{Stored}/{{id}}/sc", Shows),
        new(Pool, Read: IsSignedIn) { Selections = [new("sc", Limit: MaxEntriesPerRead), new("sc", Limit: 1, FromEnd: true)] },
        Vote($"{Pool}/{{id}}/sc", Picks),
    ];

    public override IEnumerable<ChildIndex> Indexes => [new(Active, "sc"), new(Stored, "sc"), new(Stored, "ts"), new(Pool, "sc")];

    public override IEnumerable<Trigger> Triggers => [new($"{Active}/{{id}}", JoinPool)];

    public static bool IsLook(DataValue look) =>
        look["name"].IsText(PlayersFeature.MaxNameLength)
        && look["ids"].Exists
        && look["ids"].IsList(MaxItemsPerLook, id => id.IsInt());

    private static Rule Entry(string list, Rate pace, Func<WriteAccess, bool> write) =>
        new($"{list}/{{id}}", Read: IsSignedIn, Write: write) { Pace = pace, End = End.WithAccount };

    private static Rule Vote(string count, Func<WriteAccess, bool> write) =>
        new(count, Read: IsSignedIn, Write: write) { Pace = VotingPace };

    private static bool IsSignedIn(Access client) => client.IsSignedIn;

    private static bool Enters(WriteAccess client) =>
        IsOwnEntry(client)
        && KnownPlaces.HaveCompetition(client)
        && UserIds(client.After)[1] == client.UserId
        && PlayersFeature.IsOwnName(client.After["usrs"]["1"]["name"])
        && MayNameOpponent(client, client.After["usrs"]["0"])
        && DuelOf(client)?.Answers(client.Database, client.After) != false
        && client.After["ts"].Integer <= client.Database.Now + MaxClockLead
        && client.After["sc"].Integer == 0
        && Array.TrueForAll(Remarks, remark => !client.After[remark].Exists)
        && Competitors(client.After).All(competitor => competitor["lc"].Integer == 0);

    /// <summary>All voters see the name. One that is no longer allowed may still be in the pool.</summary>
    private static bool MayNameOpponent(WriteAccess client, DataValue opponent) =>
        PlayersFeature.IsOwnName(opponent["name"])
        || (opponent["UID"].Text is { Length: > 0 } userId
            && client.Database.Read(client.Path.Ancestor(ListDepth - 1).Child("I").Child(userId).Child("name")).Equals(opponent["name"]));

    private static bool Stores(WriteAccess client) =>
        IsOwnEntry(client)
        && (DuelOf(client) is null
            ? IsCopyOf(Record(client, "A"), client.After) || IsCopyOf(client.Before, client.After)
            : (IsCopyOf(Record(client, "A"), client.After) && IsOver(client)) || client.After.Equals(client.Before));

    /// <summary>Whoever leads must not end a duel between friends early. At most a buff halves its time.</summary>
    private static bool IsOver(WriteAccess client)
    {
        var (age, duration) = (client.Database.Now - client.After["ts"].Integer, KnownPlaces.DurationOf(client));

        // A duel that lies ahead was there before the server's clock was set back.
        return age < -MaxClockLead || age >= duration / 2 - Math.Min(MaxClockLead, duration / 4);
    }

    private static bool Withdraws(WriteAccess client) =>
        client["id"] == client.UserId
        || (DuelOf(client) is { } duel && !(client.Before.Exists && duel.FriendAwaitsResult(client.Database)));

    private static bool Likes(WriteAccess client) =>
        IsVoter(client) && client["side"] is "0" or "1" && client.Increase >= 1 && client.Increase <= Limits.LikesPerVote;

    private static bool Shows(WriteAccess client) => IsVoter(client) && client.Increase == 1 && client.After.IsCount();

    /// <summary>Nobody comes forward in the pool, or she could be the next opponent each time.</summary>
    private static bool Picks(WriteAccess client)
    {
        if (!client.IsSignedIn || !Record(client).Exists)
        {
            return false;
        }

        var last = client.Database.Read(client.Path.Ancestor(ListDepth), new Selection("sc", Limit: 1, FromEnd: true));
        var highest = last.Children.Values.First()["sc"].Integer ?? 0;
        return client.Increase >= 0 && client.After.Integer - MaxPoolStep <= highest;
    }

    /// <summary>The entry must still be there: a late vote would leave a fragment that sorts first and hides real entries.</summary>
    private static bool IsVoter(WriteAccess client) =>
        client.UserId is { } userId && Record(client) is { Exists: true } entry && !UserIds(entry).Contains(userId);

    /// <summary>A well-formed duel that names the writer, under the writer's own id or the joined ids of both competitors.</summary>
    private static bool IsOwnEntry(WriteAccess client) =>
        client.UserId is { } userId
        && client.After.HasOnly(["usrs", "sc", "ts", .. Remarks])
        && client.After["sc"].IsCount()
        && client.After["ts"].Integer is not null
        && client.After["usrs"].IsList(2, IsCompetitor)
        && UserIds(client.After) is [var first, var second]
        && first != second
        && (first == userId || second == userId)
        && (client["id"] == userId || DuelOf(client) is not null);

    private static FriendDuel? DuelOf(Access client) => FriendDuel.At(client.Path, client.UserId);

    private static bool IsCompetitor(DataValue competitor) =>
        competitor.HasOnly("name", "ids", "UID", "lc")
        && IsLook(competitor)
        && competitor["UID"].Text is { } userId && (userId == "" || AccountService.IsUserId(userId))
        && competitor["lc"].IsCount();

    /// <summary>
    /// The same duel between the same looks, with no more likes than the original has. Older games leave out what the jury says.
    /// </summary>
    private static bool IsCopyOf(DataValue original, DataValue copy) =>
        original["ts"].Equals(copy["ts"])
        && Array.TrueForAll(Remarks, remark => !copy[remark].Exists || copy[remark].Equals(original[remark]))
        && Competitors(original).Select(WithoutLikes).SequenceEqual(Competitors(copy).Select(WithoutLikes))
        && Competitors(copy).Zip(Competitors(original)).All(pair => pair.First["lc"].Integer <= (pair.Second["lc"].Integer ?? 0));

    private static DataValue WithoutLikes(DataValue competitor) => competitor.With(["lc"], DataValue.Missing);

    /// <summary>
    /// A person speaks only for herself: what her entry says of her opponent may be stale or forged, and he joined the pool with his
    /// own entry. The duels of house players are the backend's own, so both sides count.
    /// </summary>
    private static void JoinPool(Change entry, IDatabase database)
    {
        var trusted = Competitors(entry.After).TakeLast(UserIds(entry.After).All(HousePlayer.Owns) ? 2 : 1);
        foreach (var competitor in trusted.Where(competitor => NodeKey.IsLegal(competitor["UID"].Text)))
        {
            var member = entry.Path.Ancestor(ListDepth - 1).Child("I").Child(competitor["UID"].Text!);
            var picks = database.Read(member.Child("sc")).Integer ?? 0;
            database.Write(
                member, DataValue.Record(("name", competitor["name"]), ("ids", competitor["ids"]), ("sc", picks), ("ts", database.Now)));
        }
    }

    /// <summary>The record that a write is in or, with a list given, the one under the same key there.</summary>
    private static DataValue Record(Access client, string? list = null) =>
        client.Database.Read(client.Path.Ancestor(ListDepth - 1).Child(list ?? client.Path.Keys[ListDepth - 1]).Child(client["id"]));

    private static IEnumerable<DataValue> Competitors(DataValue entry) => entry["usrs"].Children.Values;

    private static string[] UserIds(DataValue entry) => [.. Competitors(entry).Select(competitor => competitor["UID"].Text ?? "")];
}

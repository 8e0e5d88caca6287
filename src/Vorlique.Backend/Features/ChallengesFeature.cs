namespace Vorlique.Backend;

/// <summary>Relays a challenge between two friends, and keeps the duel that comes of it fair to both.</summary>
internal sealed class ChallengesFeature : Feature
{
    private const string Challenges = "Default/{mode}/Players/{uid}/challenges";
    private const string Received = $"{Challenges}/received/{{friend}}/{{competition}}";
    private const int MaxOpenChallengesOfAFriend = 50;

    /// <summary>The game listens to all of a player's challenges at once, so together they must not exceed what may be read.</summary>
    private const int MaxOpenChallenges = 140;
    private const int MaxUnreadAnswers = 1000;

    private static readonly PathPattern Challenge = Received;

    public override IEnumerable<Rule> Rules =>
    [
        new(Challenges, Listen: client => client.IsOwner),
        new($"{Challenges}/received/{{friend}}", Listen: HearsFriend),
        new(Received, Write: Sends) { Pace = new(20, 0.02), MaxSiblings = MaxOpenChallengesOfAFriend },
        new($"{Received}/action", Write: Answers),
        new($"{Challenges}/awaited/{{friend}}/{{competition}}", Write: Awaits) { End = End.AtOnce },
        new($"{Challenges}/accepted", Listen: client => client.IsOwner),
        new($"{Challenges}/accepted/{{answer}}", Write: Clears) { End = End.WithRecord },
        new($"{Challenges}/declined", Listen: client => client.IsOwner),

        // The game pays a refund when this removal succeeds, so it succeeds once.
        new($"{Challenges}/declined/{{answer}}", Write: client => Clears(client) && client.Before.Exists) { End = End.WithRecord },
        new($"{Challenges}/inProgress/{{friend}}", Read: client => client.IsOwner),
        new($"{Challenges}/inProgress/{{friend}}/{{competition}}", Write: Clears) { End = End.WithRecord },
    ];

    public override IEnumerable<Trigger> Triggers =>
    [
        new(Received, ForgetAcceptance),
        Trigger.Command($"{Received}/action", Relay),
        Trigger.Command($"{Challenges}/awaited/{{friend}}/{{competition}}", AnswerAgain),
        new(Friendships.Confirmed, DropWithFriendship),
        new("Default/{mode}/Comps/{competition}/S/{id}", SealResult),
    ];

    private static bool HearsFriend(Access client) =>
        client.IsOwner && Friendships.AreFriends(client.Database, client["mode"], client["uid"], client["friend"]);

    private static bool Clears(WriteAccess client) => client.IsOwner && client.IsRemoval;

    private static bool Sends(WriteAccess client) =>
        client["friend"] == client.UserId
        && KnownPlaces.HaveCompetition(client)
        && IsChallenge(client.After, client["friend"])
        && Friendships.AreFriends(client.Database, client["mode"], client["uid"], client["friend"])
        && !DuelOf(client.Path).FriendAwaitsResult(client.Database)
        && (client.Before.Exists || OpenChallenges(DuelOf(client.Path).Challenges, client.Database) < MaxOpenChallenges)
        && UnreadAnswers(DuelOf(client.Path).Reversed.Challenges, client.Database) < MaxUnreadAnswers;

    private static long OpenChallenges(NodePath challenges, IDatabaseReader database) =>
        database.Keys(challenges.Child("received")).Sum(friend => database.Count(challenges.Child($"received/{friend}")));

    private static long UnreadAnswers(NodePath challenges, IDatabaseReader database) =>
        database.Count(challenges.Child("accepted")) + database.Count(challenges.Child("declined"));

    private static bool Awaits(WriteAccess client) =>
        client.IsOwner
        && client.After.Kind == DataKind.Bool
        && KnownPlaces.HaveCompetition(client)
        && UnreadAnswers(client.Path.Ancestor(4), client.Database) < MaxUnreadAnswers;

    private static bool IsChallenge(DataValue challenge, string sender) =>
        challenge.HasOnly("name", "ids", "UID", "settings")
        && CompetitionsFeature.IsLook(challenge)
        && PlayersFeature.IsOwnName(challenge["name"])
        && challenge["UID"].Text == sender
        && challenge["settings"].HasOnly("halfDurationExpiration", "doubleRewardsExpiration")
        && challenge["settings"].Children.Values.All(time => time.Integer >= 0);

    /// <summary>Accepting needs the entry in place, or the challenger would have paid for a duel that does not exist.</summary>
    private static bool Answers(WriteAccess client) => client.IsOwner && DuelOf(client.Path) is var duel && client.After.Integer switch
    {
        FriendAnswers.Accept => duel.Answers(client.Database, client.Database.Read(duel.Running)),
        FriendAnswers.Refuse => client.Database.Exists(duel.Challenge),
        _ => false,
    };

    private static void Relay(Change action, IDatabase database)
    {
        var duel = DuelOf(action.Path);
        if (action.After.Integer == FriendAnswers.Accept)
        {
            database.Write(duel.Challenge, DataValue.Missing);
            Start(duel, database);
            TellOfStart(duel, database.Now, database);
        }
        else
        {
            Conclude(duel, AnswerTo(duel), database);
        }
    }

    /// <summary>
    /// The challenger still waits for an answer. If a backup was restored, here or in her game, it may have been given already, or be one
    /// that can no longer come.
    /// </summary>
    private static void AnswerAgain(Change question, IDatabase database)
    {
        var duel = new FriendDuel(question.Path.Ancestor(1), question["competition"], Player: question["friend"], Friend: question["uid"]);
        if (database.Exists(duel.Challenge) || database.Exists(Acceptance(duel)))
        {
            return;
        }

        if (database.Read(duel.Reversed.Marker).Integer is { } start)
        {
            TellOfStart(duel, start, database);
        }
        else if (!IsDeclined(duel, database))
        {
            Conclude(duel, AnswerTo(duel).With(["reason"], FriendAnswers.Lost), database);
        }
    }

    private static DataValue AnswerTo(FriendDuel duel) =>
        DataValue.Record(("UID", duel.Player), ("competitionID", DataJson.Parse(duel.Competition)));

    private static bool IsDeclined(FriendDuel duel, IDatabaseReader database) =>
        database.Read(duel.Reversed.Challenges.Child("declined")).Children.Values.Any(record =>
            AnswerTo(duel).Children.All(field => field.Value.Equals(record[field.Key])));

    private static void TellOfStart(FriendDuel duel, long time, IDatabase database) =>
        database.Write(Acceptance(duel), AnswerTo(duel).With(["ts"], time));

    /// <summary>Ends a challenge without a duel, and tells the challenger.</summary>
    private static void Conclude(FriendDuel duel, DataValue answer, IDatabase database)
    {
        var declined = duel.Reversed.Challenges.Child("declined");
        var places = Enumerable.InfiniteSequence(database.Now, 1).Select(time => declined.Child(NodeKey.Of(time)));
        database.Write(duel.Challenge, DataValue.Missing);
        database.Write(places.First(place => !database.Exists(place)), answer);
        if (!duel.FriendAwaitsResult(database) && !duel.Reversed.FriendAwaitsResult(database))
        {
            database.Write(duel.Running, DataValue.Missing);
        }
    }

    /// <summary>Votes count from here on, so that entering again and again before accepting gains nothing.</summary>
    private static void Start(FriendDuel duel, IDatabase database)
    {
        database.Write(duel.Running, WithLikes(database.Read(duel.Running), 0).With(["sc"], 0).With(["ts"], database.Now));
        database.Write(duel.Ended, DataValue.Missing);
        database.Write(duel.Marker, database.Now);
        database.Write(duel.Reversed.Marker, database.Now);
    }

    /// <summary>A new challenge must not be taken for accepted by an old record.</summary>
    private static void ForgetAcceptance(Change challenge, IDatabase database)
    {
        if (challenge.After.Exists)
        {
            database.Write(Acceptance(DuelOf(challenge.Path)), DataValue.Missing);
        }
    }

    /// <summary>A friend has at most fifty open.</summary>
    private static void DropWithFriendship(Change friendship, IDatabase database)
    {
        var received = friendship.Path.Ancestor(2).Child($"{friendship["uid"]}/challenges/received/{friendship["other"]}");
        foreach (var competition in friendship.After.Exists ? [] : database.Keys(received).ToList())
        {
            var duel = DuelOf(received.Child(competition));
            Conclude(duel, AnswerTo(duel).With(["reason"], FriendAnswers.EndedWithFriendship), database);
        }
    }

    /// <summary>
    /// Both friends must find one result, so it is the duel as it stands now. Whoever stores it may have read it a few votes ago.
    /// </summary>
    private void SealResult(Change entry, IDatabase database)
    {
        if (FriendDuel.At(entry.Path, entry.After["usrs"]["0"]["UID"].Text) is { } duel
            && database.Read(duel.Running) is { Exists: true } result)
        {
            database.Write(duel.Running, DataValue.Missing);
            database.Write(entry.Path, Tossed(result["sc"].Integer < FriendDuel.ShowsThatDecide ? WithLikes(result, 1) : result));
        }
    }

    /// <summary>The games toss a coin over a tie by the duel's time, which whoever accepted has chosen.</summary>
    private DataValue Tossed(DataValue result) => result["usrs"]["0"]["lc"].Equals(result["usrs"]["1"]["lc"])
        ? result.With(["ts"], (result["ts"].Integer ?? 0) - Dice.NextInt64(1, TimeSpan.MillisecondsPerHour))
        : result;

    private static DataValue WithLikes(DataValue entry, int each) => entry.With(["usrs", "0", "lc"], each).With(["usrs", "1", "lc"], each);

    private static NodePath Acceptance(FriendDuel duel) => duel.Reversed.Challenges.Child($"accepted/{duel.Player}-{duel.Competition}");

    /// <summary>The duel of a received challenge's node, as its receiver sees it.</summary>
    private static FriendDuel DuelOf(NodePath received) => new(
        received.Ancestor(1),
        Competition: Challenge.KeyOf("competition", received),
        Player: Challenge.KeyOf("uid", received),
        Friend: Challenge.KeyOf("friend", received));
}

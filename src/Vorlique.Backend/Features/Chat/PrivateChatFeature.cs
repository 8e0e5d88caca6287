namespace Vorlique.Backend;

/// <summary>The room of each pair of players, under their joined ids, and the markers of what they have not read.</summary>
internal sealed class PrivateChatFeature : Feature
{
    /// <summary>Deleting an account goes through all its partners in one step.</summary>
    private const int MaxPartners = 500;

    private const string Markers = "Default/{mode}/Players/{uid}/UnreadMessages";

    private static readonly RoomKind Rooms = new("Chat/{mode}/Chats/{pair}", IsOneOfTheTwo, RoomKind.Messages);

    public override IEnumerable<Rule> Rules =>
    [
        .. Rooms.Rules,
        new(Markers, Listen: client => client.IsOwner),
        new($"{Markers}/{{sender}}", Write: client => client.IsOwner && client.IsRemoval) { End = End.WithRecord },
    ];

    public override IEnumerable<ChildIndex> Indexes => [Rooms.Index];

    public override IEnumerable<TimedJob> Jobs => [Rooms.Pruning, new("Drop abandoned rooms", TimeSpan.FromHours(1), DropAbandoned)];

    public override IEnumerable<Trigger> Triggers =>
    [
        .. Rooms.Triggers,
        new($"{Rooms.Room}/{RoomKind.Messages}/{{message}}", Deliver),
        new(Friendships.Confirmed, DropMarker),
        new("Guilds/{mode}/Guilds/{club}/members/{uid}", DropClubMarkers),
    ];

    /// <summary>Her rooms are shut from now on, and go in pieces later.</summary>
    public override void Forget(IDatabase database, string userId)
    {
        foreach (var mode in NodeNames.Modes)
        {
            foreach (var partner in database.Keys(RoomsOf(mode, userId)))
            {
                database.Write(RoomsOf(mode, partner).Child(userId), DataValue.Missing);
                database.Write(Marker(mode, partner, userId), DataValue.Missing);
            }

            database.Write(RoomsOf(mode, userId), DataValue.Missing);
        }
    }

    /// <summary>The two ids that a room's key is made of, lower first; none when it is not such a key.</summary>
    private static string[] PlayersOf(string pair) =>
        pair.Length == 2 * Limits.UserIdLength
        && (pair[..Limits.UserIdLength], pair[Limits.UserIdLength..]) is var (first, second)
        && AccountService.IsUserId(first) && AccountService.IsUserId(second) && string.CompareOrdinal(first, second) < 0
            ? [first, second]
            : [];

    private static bool IsOneOfTheTwo(Access client) =>
        PlayersOf(client["pair"]) is var players
        && players.Contains(client.UserId)
        && players.All(userId => PlayersFeature.Know(client.Database, client["mode"], userId));

    private static IEnumerable<Action<IDatabase>> DropAbandoned(JobRun run) => run.Nodes(Rooms.Room)
        .Where(room => !PlayersOf(room.Key).All(userId => PlayersFeature.Know(run.Database, run.Mode, userId)))
        .SelectMany(room => run.Drop(room.Child(RoomKind.Messages)).Append(database => database.Prune(room)));

    /// <summary>The partners in a player's rooms, so that her traces with them can be found when her account is deleted.</summary>
    private static NodePath RoomsOf(string mode, string userId) => NodePath.Parse($"Chat/{mode}/RoomsOf/{userId}");

    private static NodePath Marker(string mode, string owner, string sender) =>
        NodePath.Parse($"Default/{mode}/Players/{owner}/UnreadMessages/{sender}");

    private static void Deliver(Change message, IDatabase database)
    {
        var (mode, pair) = (message.Path.Keys[0], message.Path.Keys[2]);
        if (message.After["sender"]["UID"].Text is not { } sender || PlayersOf(pair).Except([sender]).ToList() is not [var recipient])
        {
            return;
        }

        var rooms = RoomsOf(mode, sender);
        if (!database.Exists(rooms.Child(recipient)) && database.Count(rooms, MaxPartners) == MaxPartners)
        {
            throw new RefusedException(BackendError.TooLarge, $"A player writes to at most {MaxPartners} others.");
        }

        database.Write(rooms.Child(recipient), pair);
        database.Write(RoomsOf(mode, recipient).Child(sender), pair);
        if (AreAcquainted(database, mode, recipient, sender) && !Friendships.HasBlocked(database, mode, recipient, sender))
        {
            database.Write(Marker(mode, recipient, sender), true);
        }
    }

    /// <summary>A stranger's marker would have no row from which its owner could open the room and so clear it.</summary>
    private static bool AreAcquainted(IDatabase database, string mode, string owner, string sender) =>
        Friendships.AreFriends(database, mode, owner, sender) || Club.AreMates(database, mode, owner, sender);

    private static void DropMarker(Change friend, IDatabase database)
    {
        var (mode, owner, sender) = (friend.Path.Keys[0], friend.Path.Keys[2], friend.Path.Key);
        if (!friend.After.Exists)
        {
            database.Write(Marker(mode, owner, sender), DataValue.Missing);
        }
    }

    private static void DropClubMarkers(Change member, IDatabase database)
    {
        var (mode, userId) = (member.Path.Keys[0], member.Path.Key);
        if (member.After.Exists)
        {
            return;
        }

        foreach (var partner in database.Keys(RoomsOf(mode, userId)).Where(partner => !AreAcquainted(database, mode, userId, partner)))
        {
            database.Write(Marker(mode, userId, partner), DataValue.Missing);
            database.Write(Marker(mode, partner, userId), DataValue.Missing);
        }
    }
}

namespace Vorlique.Backend;

/// <summary>The room of each pair of players, under their joined ids, and the markers of what they have not read.</summary>
internal sealed class PrivateChatFeature : Feature
{
    private const string Markers = "Default/{mode}/Players/{uid}/UnreadMessages";

    private static readonly RoomKind Rooms =
        new("Chat/{mode}/Chats/{pair}", client => PlayersOf(client["pair"]).Contains(client.UserId), RoomKind.Messages);

    public override IEnumerable<Rule> Rules =>
    [
        .. Rooms.Rules,
        new(Markers, Read: client => client.IsOwner),
        new($"{Markers}/{{sender}}", Write: client => client.IsOwner && client.IsRemoval),
    ];

    public override IEnumerable<ChildIndex> Indexes => [Rooms.Index];

    public override IEnumerable<PathPattern> Followed => [Rooms.MessageLists];

    public override IEnumerable<Pace> Paces => [Rooms.Pace];

    public override IEnumerable<TimedJob> Jobs => [Rooms.Pruning];

    public override IEnumerable<Trigger> Triggers =>
    [
        .. Rooms.Triggers,
        new($"{Rooms.Room}/{RoomKind.Messages}/{{key}}", Deliver),
        new(Friendships.Confirmed, DropMarker),
        new("Guilds/{mode}/Guilds/{club}/members/{uid}", DropClubMarkers),
    ];

    public override void Forget(IDatabase database, string userId)
    {
        foreach (var mode in NodeNames.Modes)
        {
            foreach (var (partner, pair) in database.Read(RoomsOf(mode, userId)).Children)
            {
                database.Prune(NodePath.Parse($"Chat/{mode}/Chats/{pair.Text}"));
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

    /// <summary>The keys of a player's rooms by partner, so that they can be found when her account is deleted.</summary>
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

        database.Write(RoomsOf(mode, sender).Child(recipient), pair);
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

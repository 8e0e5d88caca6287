namespace Vorlique.Backend;

/// <summary>The room of each pair of players, under their joined ids, and the markers of what they have not read.</summary>
internal sealed class PrivateChatFeature : Feature
{
    private const string Markers = "Default/{mode}/Players/{uid}/UnreadMessages";

    private static readonly RoomKind Rooms = new("Chat/{mode}/Chats/{pair}", IsOneOfTheTwo, RoomKind.Messages);

    public override IEnumerable<Rule> Rules =>
    [
        .. Rooms.Rules,
        new(Markers, Listen: client => client.IsOwner),
        new($"{Markers}/{{sender}}", Write: client => client.IsOwner && client.IsRemoval) { End = End.WithRecord },
        new($"{Markers}/{{sender}}/{{message}}", Write: client => client.IsOwner && client.IsRemoval) { End = End.WithRecord },
    ];

    public override IEnumerable<ChildIndex> Indexes => [Rooms.Index];

    public override IEnumerable<TimedJob> Jobs => [Rooms.Pruning, new("Drop abandoned rooms", TimeSpan.FromHours(1), DropAbandoned)];

    public override IEnumerable<Trigger> Triggers =>
    [
        .. Rooms.Triggers,
        new($"{Rooms.Room}/{RoomKind.Messages}/{{message}}", Deliver),
        new(Friendships.Confirmed, DropMarker),
        new(Friendships.Blocked, DropMarker),
        new("Guilds/{mode}/Guilds/{club}/members/{uid}", DropClubMarkers),
    ];

    /// <summary>The two ids that a room's key is made of, lower first; none when it is not such a key.</summary>
    private static string[] PlayersOf(string pair) =>
        pair.Length == 2 * Limits.UserIdLength
        && (pair[..Limits.UserIdLength], pair[Limits.UserIdLength..]) is var (first, second)
        && AccountService.IsUserId(first) && AccountService.IsUserId(second) && string.CompareOrdinal(first, second) < 0
            ? [first, second]
            : [];

    private static bool IsOneOfTheTwo(Access client) =>
        PlayersOf(client["pair"]).Contains(client.UserId) && IsOpen(client.Database, client["mode"], client["pair"]);

    /// <summary>The game leads to the room only from a list of friends or of club mates, where a marker shows as well.</summary>
    private static bool IsOpen(IDatabaseReader database, string mode, string pair) =>
        PlayersOf(pair) is [var first, var second] && MayTalk(database, mode, first, second);

    private static bool MayTalk(IDatabaseReader database, string mode, string first, string second) =>
        Friendships.AreFriends(database, mode, first, second) || Club.AreMates(database, mode, first, second);

    /// <summary>
    /// Friends who part find their room again when they make up, so it stays until one deletes her account. Presence goes by itself. A room
    /// that stays is a piece too, so that a walk over many has its pauses. "RoomsOf" is no longer written.
    /// </summary>
    private static IEnumerable<Action<IDatabase>> DropAbandoned(JobRun run) => run.Nodes(Rooms.Room)
        .SelectMany(room => PlayersOf(room.Key).Count(userId => PlayersFeature.Know(run.Database, run.Mode, userId)) == 2
            ? [_ => { }]
            : run.Drop(room.Child(RoomKind.Messages)))
        .Concat(run.Nodes("Chat/{mode}/RoomsOf/{uid}").SelectMany(run.Drop));

    private static NodePath MarkersOf(string mode, string owner) => NodePath.Parse($"Default/{mode}/Players/{owner}/UnreadMessages");

    private static NodePath Marker(string mode, string owner, string sender) => MarkersOf(mode, owner).Child(sender);

    private static void Deliver(Change message, IDatabase database)
    {
        var (mode, pair) = (message["mode"], message["pair"]);
        if (message.After["sender"]["UID"].Text is { } sender
            && PlayersOf(pair).Except([sender]).ToList() is [var recipient]
            && !Friendships.HasBlocked(database, mode, recipient, sender))
        {
            // It names the latest message, so that who has read an earlier one cannot remove it.
            database.Write(Marker(mode, recipient, sender), DataValue.Record((message.Path.Key, true)));
        }
    }

    /// <summary>What a former friend wrote is still unread if the two share a club, but not if she is blocked.</summary>
    private static void DropMarker(Change tie, IDatabase database)
    {
        var (mode, owner, sender) = (tie["mode"], tie["uid"], tie["other"]);
        if (!MayTalk(database, mode, owner, sender) || Friendships.HasBlocked(database, mode, owner, sender))
        {
            database.Write(Marker(mode, owner, sender), DataValue.Missing);
        }
    }

    /// <summary>She keeps only the markers of her friends. When a club is disbanded, this happens to each of its members.</summary>
    private static void DropClubMarkers(Change member, IDatabase database)
    {
        var (mode, userId) = (member["mode"], member["uid"]);
        if (member.After.Exists)
        {
            return;
        }

        var markers = MarkersOf(mode, userId);
        var friends = Friendships.FriendsOf(database, mode, userId).ToHashSet();
        database.Write(markers, DataValue.Branch(database.Read(markers).Children.Where(marker => friends.Contains(marker.Key))));
        foreach (var mate in Club.At(database, member).Members.Except(friends))
        {
            database.Write(Marker(mode, mate, userId), DataValue.Missing);
        }
    }
}

namespace Vorlique.Backend;

/// <summary>The room of each pair of players, under their joined ids, and the markers of what they have not read.</summary>
internal sealed class PrivateChatFeature() : ChatFeature(Room, Messages)
{
    private const string Room = "Chat/{mode}/Chats/{pair}";
    private const string Markers = "Default/{mode}/Players/{uid}/UnreadMessages";

    public override IEnumerable<Rule> Rules =>
    [
        .. base.Rules,
        new(Markers, Listen: client => client.IsOwner),
        new($"{Markers}/{{sender}}", Write: client => client.IsOwner && client.IsRemoval) { End = End.WithRecord },
        new($"{Markers}/{{sender}}/{{message}}", Write: client => client.IsOwner && client.IsRemoval) { End = End.WithRecord },
    ];

    public override IEnumerable<TimedJob> Jobs => [.. base.Jobs, new("Drop abandoned rooms", TimeSpan.FromHours(1), DropAbandoned)];

    public override IEnumerable<Trigger> Triggers =>
    [
        .. base.Triggers,
        new($"{Room}/{Messages}/{{message}}", Deliver),
        new($"{Friendships.Confirmed}/action", DropMarker),
        new(Friendships.Blocked, DropMarker),
    ];

    /// <summary>The two ids that a room's key is made of, lower first; none when it is not such a key.</summary>
    private static string[] PlayersOf(string pair) =>
        pair.Length == 2 * Limits.UserIdLength
        && (pair[..Limits.UserIdLength], pair[Limits.UserIdLength..]) is var (first, second)
        && AccountService.IsUserId(first) && AccountService.IsUserId(second) && string.CompareOrdinal(first, second) < 0
            ? [first, second]
            : [];

    /// <summary>What was written while they were friends or club mates stays readable when they no longer are.</summary>
    protected override bool Shows(Access client) => PlayersOf(client["pair"]).Contains(client.UserId);

    /// <summary>The game leads to the room only from a list of friends or of club mates, where a marker shows as well.</summary>
    protected override bool Admits(Access client) =>
        Shows(client)
        && PlayersOf(client["pair"]) is [var first, var second]
        && (Friendships.AreFriends(client.Database, client["mode"], first, second)
            || Club.AreMates(client.Database, client["mode"], first, second));

    /// <summary>
    /// Friends who part find their room again when they make up, so it stays until one deletes her account. Presence goes by itself. A room
    /// that stays is a piece too, so that a walk over many has its pauses.
    /// </summary>
    private static IEnumerable<Action<IDatabase>> DropAbandoned(JobRun run) => run.Nodes(Room)
        .SelectMany(room => PlayersOf(room.Key).Count(userId => PlayersFeature.Know(run.Database, run.Mode, userId)) == 2
            ? [_ => { }]
            : run.Drop(room.Child(Messages)).Append(database => DropMarkers(run.Mode, PlayersOf(room.Key), database)));

    private static NodePath Marker(string mode, string owner, string sender) =>
        NodePath.Parse($"Default/{mode}/Players/{owner}/UnreadMessages/{sender}");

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

    private static void DropMarkers(string mode, string[] pair, IDatabase database)
    {
        foreach (var owner in pair)
        {
            database.Write(Marker(mode, owner, pair.Single(other => other != owner)), DataValue.Missing);
        }
    }

    /// <summary>What she has not read stays unread, unless she blocks the writer, or ends the friendship and shares no club with her.</summary>
    private static void DropMarker(Change step, IDatabase database)
    {
        var (mode, owner, sender) = (step["mode"], step["uid"], step["other"]);
        if (step.After.Exists
            && (Friendships.HasBlocked(database, mode, owner, sender) || !Club.AreMates(database, mode, owner, sender)))
        {
            database.Write(Marker(mode, owner, sender), DataValue.Missing);
        }
    }
}

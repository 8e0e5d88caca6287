namespace Vorlique.Backend;

/// <summary>One kind of chat room, with the rules and functions that all rooms of that kind have.</summary>
/// <param name="room">The pattern of the room's node.</param>
/// <param name="inbox">The list that players write to: <see cref="Messages"/>, or another from which the backend publishes.</param>
internal abstract class ChatFeature(string room, string inbox) : Feature
{
    protected const string Messages = "Messages";
    protected const string RawMessages = "RawMessages";

    private const int MaxMessagesPerRead = 100;
    private const int MessagesKept = 200;

    /// <summary>Servers that share a database have clocks that differ a little.</summary>
    private const long MaxClockLead = TimeSpan.MillisecondsPerMinute;

    /// <summary>A message may have waited for the connection.</summary>
    private const long MaxClockLag = 10 * TimeSpan.MillisecondsPerMinute;

    private readonly int depth = new PathPattern(room).Depth;

    public override IEnumerable<Rule> Rules =>
    [
        new($"{room}/{Messages}", Follow: client => client.IsSignedIn && Shows(client)) { Selections = [new("ts", Limit: MaxMessagesPerRead, FromEnd: true)] },

        // Well above what the game's own cooldown lets through.
        new($"{room}/{inbox}/{{message}}", Write: Sends) { Pace = new(20, 1), End = End.WhenOld },
        new($"{room}/{Messages}/{{message}}", Write: Removes) { End = End.WithRecord },
        new($"{room}/Subscribers", Listen: IsAdmitted),
        Presence("Subscribers"),
        Presence("Writing"),
        new($"{room}/writingCount", Listen: IsAdmitted),
    ];

    public override IEnumerable<ChildIndex> Indexes => [new($"{room}/{Messages}", "ts")];

    public override IEnumerable<TimedJob> Jobs =>
    [
        new($"Prune {room}", TimeSpan.FromHours(1), run =>
            run.Nodes($"{room}/{Messages}").SelectMany(list => Redate(run, list).Concat(run.Trim(list, MessagesKept, "ts")))),
    ];

    public override IEnumerable<Trigger> Triggers =>
    [
        Counts("Writing", "writingCount"),
        new($"{room}/{Messages}/{{message}}", Receive),
        .. inbox == Messages ? Array.Empty<Trigger>() : [Trigger.Command($"{room}/{inbox}/{{message}}", Publish)],
    ];

    /// <summary>Whether a signed-in client may read and write in the room that her path lies in.</summary>
    protected abstract bool Admits(Access client);

    /// <summary>Whether she may read the messages.</summary>
    protected virtual bool Shows(Access client) => Admits(client);

    /// <summary>Keeps a leaf of the room equal to the number of players in one of its lists; an empty list has none.</summary>
    protected Trigger Counts(string list, string counter) => new($"{room}/{list}/{{uid}}", (entry, database) =>
    {
        var count = database.Count(entry.Path.Parent);
        database.Write(entry.Path.Ancestor(depth).Child(counter), count == 0 ? DataValue.Missing : count);
    });

    /// <summary>Messages from a clock that has since been set back would stay the newest, and hide all that follow.</summary>
    private static IEnumerable<Action<IDatabase>> Redate(JobRun run, NodePath list)
    {
        var newest = run.Database.Keys(list, new Selection("ts", Limit: 1, FromEnd: true));
        return newest is [var key] && LiesAhead(run.Database, list.Child(key)) ? run.ForEach(list, DateNow) : [];

        static bool LiesAhead(IDatabaseReader database, NodePath message) =>
            database.Read(message.Child("ts")).Integer > database.Now + MaxClockLead;

        static void DateNow(IDatabase database, NodePath message)
        {
            if (LiesAhead(database, message))
            {
                database.Write(message.Child("ts"), database.Now);
            }
        }
    }

    private Rule Presence(string list) =>
        new($"{room}/{list}/{{uid}}", Write: MarksHerself) { Pace = new(20, 0.5), End = End.WithConnection };

    private static bool IsOwnMessage(WriteAccess client) =>
        client.After.HasOnly("message", "ts", "sender")
        && client.After["message"] is { Text: not "" } message
        && message.IsShown(Limits.ChatMessageLength)
        && client.After["ts"].Integer >= client.Database.Now - MaxClockLag
        && client.After["sender"] is var sender
        && sender.HasOnly("UID", "username", "role", "iconID")
        && sender["UID"].Text == client.UserId
        && sender["username"].IsShown(UsernameFilter.MaximumNameLength)
        && sender["iconID"].IsInt()
        && sender["role"].Integer == (long)ModerationFeature.RoleOf(client);

    private bool IsAdmitted(Access client) => client.IsSignedIn && Admits(client);

    /// <summary>The key must be new, or the message would take the place of somebody else's.</summary>
    private bool Sends(WriteAccess client) =>
        IsAdmitted(client)
        && IsOwnMessage(client)
        && !ModerationFeature.IsBanned(client)
        && !client.Database.Exists(Published(client.Path));

    private bool Removes(WriteAccess client) =>
        client.IsRemoval && IsAdmitted(client) && ModerationFeature.RoleOf(client) is ModeratorRole.ChatModerator or ModeratorRole.Admin;

    /// <summary>A player who has lost her right to a room can still leave it.</summary>
    private bool MarksHerself(WriteAccess client) =>
        client.IsOwner && (client.IsRemoval || (client.After.Integer == 0 && IsAdmitted(client)));

    /// <summary>In a full room each new message pushes out the oldest, and none stays longer for claiming a later time.</summary>
    private static void Receive(Change message, IDatabase database)
    {
        if (message.After["ts"].Integer > database.Now)
        {
            database.Write(message.Path.Child("ts"), database.Now);
        }

        if (!message.Before.Exists && message.After["sender"]["UID"].Text is { } sender)
        {
            PlayersFeature.NoteVisit(database, message["mode"], sender);
        }

        var list = message.Path.Parent;
        if (message.After.Exists && database.Keys(list, new Selection("ts", Limit: MessagesKept + 1)) is { Count: > MessagesKept } keys)
        {
            database.Prune(list.Child(keys[0]));
        }
    }

    private void Publish(Change raw, IDatabase database) => database.Write(Published(raw.Path), raw.After);

    private NodePath Published(NodePath message) => message.Ancestor(depth).Child(Messages).Child(message.Key);
}

namespace Vorlique.Backend;

/// <summary>Where one club's data lies and what it says. The club need not exist.</summary>
public sealed class Club(IDatabaseReader database, string mode, string name)
{
    public string Mode => mode;

    public string Name => name;

    public NodePath Node { get; } = All(mode).Child(name);

    public NodePath ListRow => Root(mode).Child("GuildList").Child(name);

    /// <summary>The difficulty of the running challenge.</summary>
    public NodePath Choice => Node.Child("challengeDifficulty");

    public bool Exists => Moderator is not null;

    public string? Moderator => database.Read(Node.Child("core/moderator")).Text;

    public IReadOnlyList<string> Members => database.Keys(Node.Child("members"));

    public IReadOnlyList<string> Applicants => database.Keys(Node.Child("memberRequests"));

    public static Club Named(IDatabaseReader database, string mode, string name) => new(database, mode, name);

    public static Club? Of(IDatabaseReader database, string mode, string userId) =>
        database.Read(Profile(mode, userId).Child("guildName")).Text is { } name ? new(database, mode, name) : null;

    public static bool AreMates(IDatabaseReader database, string mode, string userId, string otherId) =>
        Of(database, mode, userId)?.HasMember(otherId) == true;

    public bool HasMember(string? userId) => userId is not null && database.Exists(Member(userId));

    public bool IsLedBy(string? userId) => userId is not null && Moderator == userId;

    /// <summary>Those who joined before this was noted came first.</summary>
    public long JoinedAt(string userId) => database.Read(Member(userId).Child("since")).Integer ?? 0;

    internal static NodePath Root(string mode) => NodePath.Root(DatabaseShard.Guilds).Child(mode);

    internal static NodePath All(string mode) => Root(mode).Child("Guilds");

    internal static NodePath Profile(string mode, string userId) => NodePath.Parse($"Default/{mode}/Players/{userId}/profile/basic");

    /// <summary>The club that a rule's pattern names.</summary>
    internal static Club At(Access client) => new(client.Database, client["mode"], client["club"]);

    /// <summary>The club that a trigger's pattern names.</summary>
    internal static Club At(IDatabaseReader database, Change change) => new(database, change["mode"], change["club"]);

    internal NodePath Member(string userId) => Node.Child("members").Child(userId);

    internal NodePath Request(string userId) => Node.Child("memberRequests").Child(userId);

    /// <summary>What the applicants wrote. It lies outside the club's node, which any player may read.</summary>
    internal NodePath JoinMessages => Root(mode).Child("JoinMessages").Child(name);

    /// <summary>The club's targets and totals in a challenge; they exist from the choice of a difficulty on.</summary>
    internal NodePath Record(Week week) => Node.Child("challenges").Child(NodeKey.Of(week.Season)).Child(NodeKey.Of(week.Number));

    /// <summary>What each player has collected for the club in a challenge. A row outlives her membership, so its cap does too.</summary>
    internal NodePath Progress(Week week) => week.Progress(mode).Child(name);
}

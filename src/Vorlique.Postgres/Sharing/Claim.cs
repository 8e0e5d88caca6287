namespace Vorlique.Postgres;

/// <summary>One of PostgreSQL's advisory locks, held alone or shared.</summary>
internal readonly record struct AdvisoryLock(long Key, bool IsExclusive)
{
    /// <summary>The whole database. It sorts first, and whoever holds any other lock shares it.</summary>
    public static AdvisoryLock Whole { get; } = new(long.MinValue, IsExclusive: true);

    public AdvisoryLock Shared => this with { IsExclusive = false };

    public AdvisoryLock Alone => this with { IsExclusive = true };
}

/// <summary>
/// What using a node or a record has to lock. The trees are cut into units with one lock each, such as a player, a duel, a room or a
/// club. Where the cuts lie decides how much servers can do side by side, never whether the result is right.
/// </summary>
/// <param name="List">The lock of a competition's list that the unit lies in, which its users share; elsewhere the next one.</param>
/// <param name="Around">The lock of what is around that, which they share too: a competition, or else the whole database.</param>
internal readonly record struct Claim(AdvisoryLock Own, AdvisoryLock List, AdvisoryLock Around)
{
    private const int CompetitionDepth = 3;
    private const int DuelDepth = 5;
    private const ulong HashStart = 14695981039346656037;
    private const ulong HashFactor = 1099511628211;

    public static Claim Everything { get; } = new(AdvisoryLock.Whole, AdvisoryLock.Whole, AdvisoryLock.Whole);

    /// <summary>The node lies above the units, so even reading it keeps everyone else from all that is around them.</summary>
    public bool IsWide => Own == List;

    public AdvisoryLock[] Locks => [AdvisoryLock.Whole.Shared, Around.Shared, List.Shared, Own];

    public static Claim On(NodePath path, bool isExclusive)
    {
        var isInCompetition = path is { Shard: DatabaseShard.Default, Keys: [_, "Comps", _, ..] };
        var around = isInCompetition ? LockOf(path, CompetitionDepth) : AdvisoryLock.Whole;
        var depth = UnitDepth(path);
        var list = depth == DuelDepth ? LockOf(path, DuelDepth - 1) : around;
        return new(path.Depth < depth ? list : LockOf(path, depth) with { IsExclusive = isExclusive }, list, around);
    }

    /// <summary>The private records that have this key or this owner.</summary>
    public static Claim On(string name, bool isExclusive) => Everything with { Own = new((long)Hash(0, name), isExclusive) };

    /// <summary>What to fetch ahead for a node. A duel is small, and the rules for a vote look at all of it.</summary>
    public static NodePath Surroundings(NodePath node) => UnitDepth(node) == DuelDepth ? node.Ancestor(DuelDepth) : node;

    private static int UnitDepth(NodePath path) => (path.Shard, path.Keys) switch
    {
        (DatabaseShard.Default, ["Roles", ..]) or (DatabaseShard.Chat, ["Bans", ..]) => 2,
        (DatabaseShard.Progress, _) or (DatabaseShard.Guilds, [_, "GuildSettings" or "Rollover", ..]) => 2,
        (DatabaseShard.Default, [_, "Comps", _, "A" or "S" or "I", ..]) => DuelDepth,
        (DatabaseShard.Default, [_, "Comps" or "Feedback", ..]) => 4,
        (DatabaseShard.Leaderboards, _) or (DatabaseShard.Guilds, [_, "Challenges", ..]) => 4,
        _ => 3,
    };

    private static AdvisoryLock LockOf(NodePath path, int depth) =>
        new((long)path.Keys.Take(depth).Aggregate(HashStart + (ulong)path.Shard, Hash), IsExclusive: true);

    /// <summary>FNV-1a, since every process has to arrive at the same number.</summary>
    private static ulong Hash(ulong hash, string text)
    {
        foreach (var letter in text)
        {
            hash = (hash ^ letter) * HashFactor;
        }

        return (hash ^ '/') * HashFactor;
    }
}

namespace Vorlique.Postgres;

/// <summary>
/// A lock to take. The trees are cut into units, such as a player, a competition, a room or a club, with one lock each; a node above the
/// units needs the whole database. Where the cuts lie decides how much servers can do side by side, never whether the result is right.
/// </summary>
internal readonly record struct Claim(long Key, bool IsExclusive)
{
    /// <summary>The lock of the whole database, which sorts first. Whoever holds any other lock shares this one.</summary>
    private const long Whole = long.MinValue;

    private const ulong HashStart = 14695981039346656037;
    private const ulong HashFactor = 1099511628211;

    public static Claim Entry { get; } = new(Whole, IsExclusive: false);

    public static Claim Everything { get; } = new(Whole, IsExclusive: true);

    public static Claim On(NodePath path, bool isExclusive)
    {
        var depth = UnitDepth(path);
        return path.Depth < depth ? Everything : new((long)path.Keys.Take(depth).Aggregate(HashStart + (ulong)path.Shard, Hash), isExclusive);
    }

    /// <summary>The lock of the private records that have this key or this owner.</summary>
    public static Claim On(string name, bool isExclusive) => new((long)Hash(0, name), isExclusive);

    private static int UnitDepth(NodePath path) => (path.Shard, path.Keys) switch
    {
        (DatabaseShard.Default, ["Roles", ..]) or (DatabaseShard.Chat, ["Bans", ..]) => 2,
        (DatabaseShard.Progress, _) or (DatabaseShard.Guilds, [_, "GuildSettings" or "Rollover", ..]) => 2,
        (DatabaseShard.Leaderboards, _) or (DatabaseShard.Guilds, [_, "Challenges", ..]) or (DatabaseShard.Default, [_, "Feedback", ..]) => 4,
        _ => 3,
    };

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

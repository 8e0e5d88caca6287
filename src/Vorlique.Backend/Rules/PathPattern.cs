namespace Vorlique.Backend;

/// <summary>
/// A family of paths, such as "Default/{mode}/Players/{uid}". A name in braces stands for any one key, or for those of the form that the
/// game gives to keys of that name.
/// </summary>
public sealed class PathPattern
{
    private static readonly Dictionary<string, Func<string, bool>> Forms = new()
    {
        ["{mode}"] = NodeNames.Modes.Contains,
        ["{uid}"] = AccountService.IsUserId,
        ["{friend}"] = AccountService.IsUserId,
        ["{other}"] = AccountService.IsUserId,
        ["{sender}"] = AccountService.IsUserId,
        ["{city}"] = NodeKey.IsIndex,
        ["{competition}"] = NodeKey.IsIndex,
        ["{club}"] = IsClubName,
        ["{week}"] = key => key.Length <= 20 && key.StartsWith("challenge", StringComparison.Ordinal),
        ["{message}"] = NodeKey.IsGenerated,
        ["{report}"] = NodeKey.IsGenerated,
    };

    private readonly string text;
    private readonly string[] keys;

    public PathPattern(string text)
    {
        var parts = text.Split('/');
        this.text = text;
        keys = parts[1..];
        Shard = Enum.Parse<DatabaseShard>(parts[0]);
    }

    public DatabaseShard Shard { get; }

    public int Depth => keys.Length;

    public static implicit operator PathPattern(string text) => new(text);

    public bool Matches(NodePath path) => path.Depth == Depth && Overlaps(path);

    /// <summary>True when the path is a match, lies inside one or has matches below it.</summary>
    public bool Overlaps(NodePath path)
    {
        if (path.Shard != Shard)
        {
            return false;
        }

        for (var i = Math.Min(Depth, path.Depth) - 1; i >= 0; i--)
        {
            if (!Accepts(keys[i], path.Keys[i]))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>The key that stands for a name in a matching path.</summary>
    public string KeyOf(string name, NodePath path) => path.Keys[Array.IndexOf(keys, $"{{{name}}}")];

    /// <summary>The matches at or below <paramref name="from"/> in a tree, which is given by the keys of each node's children.</summary>
    public IEnumerable<NodePath> Expand(NodePath from, Func<NodePath, IEnumerable<string>> childKeys)
    {
        if (from.Depth > Depth || !Overlaps(from))
        {
            return [];
        }

        if (from.Depth == Depth)
        {
            return [from];
        }

        var candidates = keys[from.Depth].StartsWith('{') ? childKeys(from) : [keys[from.Depth]];
        return candidates.SelectMany(key => Expand(from.Child(key), childKeys));
    }

    public override string ToString() => text;

    private static bool Accepts(string pattern, string key) =>
        Forms.TryGetValue(pattern, out var hasForm) ? hasForm(key) : pattern[0] == '{' || pattern == key;

    private static bool IsClubName(string name) =>
        name.Length <= Limits.ClubNameLength
        && !string.IsNullOrWhiteSpace(name)
        && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is ' ' or '\'' or '\u2018');
}

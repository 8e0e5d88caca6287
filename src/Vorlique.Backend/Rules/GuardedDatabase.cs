/*
 * Tests each client call against the features' rules before it reaches the data. Rules are found
 * by shard and depth, then by pattern, and one that says yes is enough; with none, the call is
 * denied. Tests for reading and listening run on a reader that notes what they look at, and
 * ListenerService files listeners under those nodes to know when to test again. A write must also
 * pass its rule's pace and its cap on siblings.
 */
namespace Vorlique.Backend;

/// <summary>The database as clients get at it: every call is held against the access table.</summary>
internal sealed class GuardedDatabase
{
    private readonly TreeDatabase database;
    private readonly IStorage storage;
    private readonly ILookup<(DatabaseShard, int), Rule> rules;
    private readonly Dictionary<Rule, StoredAllowances> paces = new(ReferenceEqualityComparer.Instance);

    public GuardedDatabase(TreeDatabase database, IStorage storage, IReadOnlyList<Feature> features, BackendOptions options)
    {
        (this.database, this.storage) = (database, storage);
        rules = features.SelectMany(feature => feature.Rules).ToLookup(rule => (rule.Nodes.Shard, rule.Nodes.Depth));
        // Without quotas no rule gets an entry here, and Write then skips the pace.
        foreach (var rule in rules.SelectMany(row => row).Where(rule => rule is { Write: not null, Pace: not null } && options.Quotas is not null))
        {
            paces[rule] = new StoredAllowances(storage, rule.Nodes.ToString(), rule.Pace!, options.Time);
        }
    }

    public static RefusedException Denied(string verb, NodePath path) =>
        new(BackendError.PermissionDenied, $"Permission to {verb} {path} is denied.");

    /// <summary>
    /// The first of the three rights that a rule has decides alone: where Read is set and says no,
    /// Listen is not asked.
    /// </summary>
    public DataValue Read(string? userId, NodePath path, Selection selection) =>
        GroundsFor(userId, path, selection, rule => rule.Read ?? rule.Listen ?? rule.Follow, sharesWork: false) is null
            ? throw Denied("read", path)
            : storage.Read(path, selection, Limits.LeavesPerRead);

    /// <summary>The nodes on which the right to hear of a node rests; null when it is denied.</summary>
    public List<NodePath>? GroundsToHear(string? userId, NodePath path, Selection selection, bool asList) =>
        GroundsFor(userId, path, selection, rule => asList ? rule.Follow : rule.Listen, sharesWork: !asList);

    public Rule Write(string? userId, NodePath path, DataValue value)
    {
        var (rule, before) = DemandWrite(userId, path, value);
        // Comes after the permission, so a denied write uses up no allowance, and neither does a
        // removal.
        if (value.Exists && paces.TryGetValue(rule, out var byAccount) && !byAccount.TryTake(userId ?? ""))
        {
            throw new RefusedException(BackendError.Throttled, "That was done too often; wait a moment.");
        }

        database.Apply(new Change(path, before, value.Stamped(database.Now)));
        // Counted after the write, so the new child is included: with a cap of 3, a fourth child
        // gives 4 and is refused. Counting stops at max + 1, which is enough to know. The write is
        // already applied when this throws, so the step around it must be undone as a whole.
        return rule is { MaxSiblings: { } max } && value.Exists && !before.Exists && database.Count(path.Parent, max + 1) > max
            ? throw new RefusedException(BackendError.TooLarge, $"The list holds at most {max} entries.")
            : rule;
    }

    /// <summary>Writes when the leaf holds the expected integer, and either way tells what it held.</summary>
    public long Exchange(string? userId, NodePath path, long expected, long value)
    {
        var current = Read(userId, path, Selection.Whole);
        if (current.Exists && current.Integer is null)
        {
            throw new RefusedException(BackendError.BadRequest, "A transaction needs an integer leaf.");
        }

        // A missing leaf counts as 0, so expecting 0 creates it. If the leaf holds 5, expecting 5
        // writes and expecting 4 does not; both return 5, and the caller compares that with what
        // it expected.
        var found = current.Integer ?? 0;
        if (found == expected)
        {
            Write(userId, path, value);
        }

        return found;
    }

    /// <summary>Throws unless a row allows the write; gives that row and the value that the write would replace.</summary>
    public (Rule Rule, DataValue Before) DemandWrite(string? userId, NodePath path, DataValue value)
    {
        // Read at most once, when a rule asks for it or when the write is allowed, and in either
        // case before the change is applied.
        var before = new Lazy<DataValue>(() => database.Read(path));
        // The first rule that allows the write wins, and its pace and cap are the ones that Write
        // applies.
        var allowing = RulesOf(path)
            .FirstOrDefault(rule => rule.Write?.Invoke(new(database, rule.Nodes, path, userId, before, value)) == true);
        return allowing is null ? throw Denied("write", path) : (allowing, before.Value);
    }

    private IEnumerable<Rule> RulesOf(NodePath path) => rules[(path.Shard, path.Depth)].Where(rule => rule.Nodes.Matches(path));

    private List<NodePath>? GroundsFor(
        string? userId, NodePath path, Selection selection, Func<Rule, Func<Access, bool>?> rightIn, bool sharesWork)
    {
        // One reader serves all the rules tried, so the grounds also hold what was looked at by
        // rules that said no before one said yes.
        var reader = new NotingReader(database, path);
        var isAllowed = RulesOf(path).Any(rule =>
            rule.Offers(selection, sharesWork) && rightIn(rule)?.Invoke(new(reader, rule.Nodes, path, userId)) == true);
        return isAllowed ? reader.Seen : null;
    }
}

namespace Vorlique.Backend;

/// <summary>The database as clients get at it: every call is held against the access rules.</summary>
internal sealed class GuardedDatabase(TreeDatabase database, IStorage storage, IReadOnlyList<Feature> features, BackendOptions options)
{
    private readonly Rule[] readRules = [.. features.SelectMany(feature => feature.Rules).Where(rule => rule.Read is not null)];
    private readonly Rule[] writeRules = [.. features.SelectMany(feature => feature.Rules).Where(rule => rule.Write is not null)];
    private readonly Cap[] caps = [.. features.SelectMany(feature => feature.Caps)];
    private readonly (PathPattern Nodes, StoredAllowances ByAccount)[] paces = options.Quotas is null
        ? []
        : [.. features.SelectMany(feature => feature.Paces)
            .Select(pace => (pace.Nodes, new StoredAllowances(storage, pace.Nodes.ToString(), pace.Rate, options.Time)))];

    public static RefusedException Denied(string verb, NodePath path) =>
        new(BackendError.PermissionDenied, $"Permission to {verb} {path} is denied.");

    /// <summary>The nodes on which the right to a read rests; null when it is denied.</summary>
    public IReadOnlyList<NodePath>? GroundsToRead(string? userId, NodePath path, Selection selection)
    {
        var reader = new NotingReader(database, path);
        var isAllowed = readRules.Any(rule =>
            rule.Nodes.Depth <= path.Depth && rule.Nodes.Overlaps(path) && rule.Read!(new(reader, rule.Nodes, path, userId, selection)));
        return isAllowed ? reader.Seen : null;
    }

    public DataValue Read(string? userId, NodePath path, Selection selection) =>
        GroundsToRead(userId, path, selection) is null ? throw Denied("read", path) : storage.Read(path, selection, Limits.LeavesPerRead);

    public void Write(string? userId, NodePath path, DataValue value)
    {
        var change = new Change(path, DemandWrite(userId, path, value), value.Stamped(database.Now));
        if (value.Exists && paces.Any(pace => pace.Nodes.Matches(path) && !pace.ByAccount.TryTake(userId ?? "")))
        {
            throw new RefusedException(BackendError.Throttled, "That was done too often; wait a moment.");
        }

        database.Apply(change);
        DemandRoom(change);
    }

    /// <summary>Writes when the leaf holds the expected integer, and either way tells what it held.</summary>
    public long Exchange(string? userId, NodePath path, long expected, long value)
    {
        var current = writeRules.Any(rule => rule.Nodes.Matches(path)) ? Read(userId, path, Selection.Whole) : throw Denied("write", path);
        if (current.Exists && current.Integer is null)
        {
            throw new RefusedException(BackendError.BadRequest, "A transaction needs an integer leaf.");
        }

        var found = current.Integer ?? 0;
        if (found == expected)
        {
            Write(userId, path, value);
        }

        return found;
    }

    /// <summary>Throws unless the write is allowed; gives the value that it would replace.</summary>
    public DataValue DemandWrite(string? userId, NodePath path, DataValue value)
    {
        var before = new Lazy<DataValue>(() => database.Read(path));
        return writeRules.Any(rule => rule.Nodes.Matches(path) && rule.Write!(new(database, rule.Nodes, path, userId, before, value)))
            ? before.Value
            : throw Denied("write", path);
    }

    private void DemandRoom(Change made)
    {
        foreach (var (lists, max) in made.After.Exists && !made.Before.Exists ? caps : [])
        {
            if (lists.Depth < made.Path.Depth
                && lists.Overlaps(made.Path)
                && database.Count(made.Path.Ancestor(lists.Depth), max + 1) > max)
            {
                throw new RefusedException(BackendError.TooLarge, $"The list holds at most {max} entries.");
            }
        }
    }
}

namespace Vorlique.Backend;

/// <summary>Notes the children that come and go in followed lists, so that a follower can take up where it left off.</summary>
internal sealed class Journal(IStorage storage, IReadOnlyList<PathPattern> lists)
{
    private const long KeptMilliseconds = TimeSpan.MillisecondsPerDay;
    private const int EntriesPerPiece = 500;

    public TimedJob Upkeep => new("journal", TimeSpan.FromHours(1), ForgetOldEntries);

    /// <summary>Stores a change together with what it means for followers.</summary>
    public void Write(Change change, long now)
    {
        var children = lists.Where(list => !change.IsPruning && list.Overlaps(change.Path))
            .SelectMany(list => ChildrenTouched(list, change))
            .Distinct()
            .Select(child => (Path: child, Existed: storage.Exists(child)))
            .ToList();
        storage.Write(change.Path, change.After);
        foreach (var (child, existed) in children.Where(child => child.Existed != storage.Exists(child.Path)))
        {
            storage.AppendToJournal(child, isAdded: !existed, now);
        }
    }

    private static IEnumerable<NodePath> ChildrenTouched(PathPattern list, Change change) => change.Path.Depth > list.Depth
        ? [change.Path.Ancestor(list.Depth + 1)]
        : list.Expand(change.Path, node => change.At(node).Keys).SelectMany(node => change.At(node).Keys.Select(node.Child));

    private IEnumerable<Action<IDatabase>> ForgetOldEntries(JobRun run)
    {
        for (var more = true; more;)
        {
            yield return database => more = storage.TrimJournal(database.Now - KeptMilliseconds, EntriesPerPiece) == EntriesPerPiece;
        }
    }
}

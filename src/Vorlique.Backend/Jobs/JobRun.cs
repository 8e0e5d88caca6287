namespace Vorlique.Backend;

/// <summary>One run of a <see cref="TimedJob"/>, with the usual ways of cutting work on long lists into pieces.</summary>
/// <param name="Mode">The mode node to work on.</param>
/// <param name="LastRun">When the last complete run began, in milliseconds since 1970; null before the first.</param>
public sealed record JobRun(IDatabaseReader Database, string Mode, long? LastRun)
{
    /// <summary>A child may be a duel of two hundred leaves.</summary>
    private const int ChildrenPerPiece = 10;

    /// <summary>The nodes that match a pattern, found one by one, with {mode} standing for this run's mode only.</summary>
    public IEnumerable<NodePath> Nodes(string pattern)
    {
        var nodes = new PathPattern(pattern.Replace("{mode}", Mode, StringComparison.Ordinal));
        return nodes.Expand(NodePath.Root(nodes.Shard), node => Pages(node).SelectMany(keys => keys));
    }

    /// <summary>Pieces that visit every child of a list.</summary>
    public IEnumerable<Action<IDatabase>> ForEach(NodePath list, Action<IDatabase, NodePath> visit) =>
        Pages(list).Select(keys => new Action<IDatabase>(database =>
        {
            foreach (var key in keys)
            {
                visit(database, list.Child(key));
            }
        }));

    /// <summary>Pieces that prune a whole list.</summary>
    public IEnumerable<Action<IDatabase>> Drop(NodePath list) => ForEach(list, (database, child) => database.Prune(child));

    /// <summary>Pieces that prune all but the last children of a list, in key order or by an indexed field.</summary>
    public IEnumerable<Action<IDatabase>> Trim(NodePath list, int keep, string? orderBy = null)
    {
        for (var more = true; more;)
        {
            yield return database =>
            {
                var first = database.Keys(list, new Selection(orderBy, Limit: keep + ChildrenPerPiece));
                more = first.Count == keep + ChildrenPerPiece;
                foreach (var key in first.SkipLast(keep))
                {
                    database.Prune(list.Child(key));
                }
            };
        }
    }

    /// <summary>A list's keys. There is always one page, so that a walk over many empty lists has its pauses too.</summary>
    private IEnumerable<IReadOnlyList<string>> Pages(NodePath list)
    {
        string? from = null;
        do
        {
            var keys = Database.Keys(list, new Selection(StartAt: from, Limit: ChildrenPerPiece + 1));
            from = keys.ElementAtOrDefault(ChildrenPerPiece);
            yield return [.. keys.Take(ChildrenPerPiece)];
        }
        while (from is not null);
    }
}

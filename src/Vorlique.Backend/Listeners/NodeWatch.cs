namespace Vorlique.Backend;

/// <summary>A query without a limit: its listeners get just the nodes that were written.</summary>
internal sealed class NodeWatch(IStorage storage, NodePath path, Selection selection) : Watch(path, selection)
{
    private readonly Selection selection = selection;

    public override Update? Advance(IReadOnlyList<Touch> touches)
    {
        if (IsReplaced(touches))
        {
            return Whole(IsPruned(touches));
        }

        // Writes to one child may have emptied a branch and filled it again, which no single one of them shows. So the highest branch
        // that holds nothing else is sent whole, and so is the node if it has no other children.
        var children = touches.GroupBy(touch => touch.Path.Keys[Path.Depth]).ToList();
        if (children.Count < touches.Count && storage.Keys(Path, new Selection(Limit: children.Count + 1)).Count <= children.Count)
        {
            return Whole(touches[^1].IsPruning);
        }

        Edit[] edits =
        [
            .. children.Where(child => selection.Admits(child.Key))
                .Select(child => EditOf(BranchOf([.. child]), child.Last().IsPruning)),
        ];
        return edits is [] ? null : new Patch(0, edits);
    }

    private static NodePath CommonOf(NodePath one, NodePath other) => one.Contains(other) ? one : CommonOf(one.Parent, other);

    private NodePath BranchOf(List<Touch> touches)
    {
        var node = touches.Select(touch => touch.Path).Aggregate(CommonOf);
        while (touches.Count > 1 && node.Depth > Path.Depth + 1 && storage.Keys(node.Parent, new Selection(Limit: 2)).Count < 2)
        {
            node = node.Parent;
        }

        return node;
    }

    private View Whole(bool isPruned) => new(0, Json(storage.Read(Path, selection, Limits.LeavesPerRead)), SlidOut: isPruned);

    private Edit EditOf(NodePath node, bool isPruned) =>
        new(string.Join('/', node.Keys.Skip(Path.Depth)), Json(storage.Read(node, Selection.Whole, Limits.LeavesPerRead)), isPruned);
}

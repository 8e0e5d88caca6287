namespace Vorlique.Backend;

/// <summary>A query without a limit: its listeners get just the nodes that were written.</summary>
internal sealed class NodeWatch(IStorage storage, NodePath path, Selection selection) : Watch(path, selection)
{
    private readonly Selection selection = selection;

    public override Update? Advance(IReadOnlyList<Touch> touches, bool isGone)
    {
        if (IsReplaced(touches))
        {
            return isGone ? new View(0, Json(DataValue.Missing), SlidOut: IsPruned(touches)) : Whole(IsPruned(touches));
        }

        // Where each write concerns another child, the writes show all that happened, also which child was deleted and which pruned.
        var children = touches.DistinctBy(touch => touch.Path.Keys[Path.Depth]).Count();
        var branches = children == touches.Count ? touches : BranchesOf(Path, touches);
        if (branches[0].Path.Equals(Path))
        {
            return Whole(branches[0].IsPruning);
        }

        Edit[] edits =
        [
            .. branches.Where(branch => selection.Admits(branch.Path.Keys[Path.Depth]))
                .Select(branch => EditOf(branch.Path, branch.IsPruning)),
        ];
        return edits is [] ? null : new Patch(0, edits);
    }

    /// <summary>
    /// Several writes may have emptied a branch and filled it again, which no single one of them shows. So the highest branches that hold
    /// nothing but what was written are sent whole.
    /// </summary>
    private List<Touch> BranchesOf(NodePath node, IReadOnlyList<Touch> touches)
    {
        var whole = touches[^1] with { Path = node };
        if (touches.Any(touch => touch.Path.Depth == node.Depth))
        {
            return [whole];
        }

        var children = touches.GroupBy(touch => touch.Path.Keys[node.Depth]).ToList();
        var branches = children.SelectMany(child => BranchesOf(node.Child(child.Key), [.. child])).ToList();
        var isAllWritten = branches.TrueForAll(branch => branch.Path.Depth == node.Depth + 1)
            && !storage.Keys(node, new Selection(Limit: children.Count + 1)).Except(children.Select(child => child.Key)).Any();
        return isAllWritten ? [whole] : branches;
    }

    private View Whole(bool isPruned) => new(0, Json(storage.Read(Path, selection, Limits.LeavesPerRead)), SlidOut: isPruned);

    private Edit EditOf(NodePath node, bool isPruned) =>
        new(string.Join('/', node.Keys.Skip(Path.Depth)), Json(storage.Read(node, Selection.Whole, Limits.LeavesPerRead)), isPruned);
}

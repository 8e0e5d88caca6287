namespace Vorlique.Backend;

/// <summary>A query without a limit: its listeners get just the nodes that were written.</summary>
internal sealed class NodeWatch(IStorage storage, NodePath path, Selection selection) : Watch(path, selection)
{
    private readonly Selection selection = selection;

    public override Update? Advance(IReadOnlyList<Touch> touches)
    {
        if (IsReplaced(touches))
        {
            return new View(0, Json(storage.Read(Path, selection, Limits.LeavesPerRead)), SlidOut: IsPruned(touches));
        }

        Edit[] edits = [.. touches.Where(touch => selection.Admits(touch.Path.Keys[Path.Depth])).Distinct().Select(EditOf)];
        return edits is [] ? null : new Patch(0, edits);
    }

    private Edit EditOf(Touch touch) => new(
        string.Join('/', touch.Path.Keys.Skip(Path.Depth)),
        Json(storage.Read(touch.Path, Selection.Whole, Limits.LeavesPerRead)),
        touch.IsPruning);
}

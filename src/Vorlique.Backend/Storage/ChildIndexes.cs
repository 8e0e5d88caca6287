/*
 * Works out which index rows a write makes stale, and has a subclass store the new ones through
 * Put, Remove and RemoveInside. Use comes first: it builds missing indexes from the stored leaves
 * and learns all that are on record. From then on Update has to follow each write, or the rows no
 * longer match the leaves. DemandSupport turns away orders that no learned index covers.
 */
namespace Vorlique.Backend;

/// <summary>Keeps the child indexes: one row per child of an indexed list and field, also for a child that lacks the field.</summary>
internal abstract class ChildIndexes(IStorage storage)
{
    /// <summary>
    /// Keyed by the index's text, which is also its record's key, so learning one twice changes
    /// nothing.
    /// </summary>
    private readonly Dictionary<string, ChildIndex> built = [];

    /// <summary>Builds those that are missing. Those of other versions are kept up too, since these may be serving.</summary>
    public void Use(IReadOnlyList<ChildIndex> indexes)
    {
        foreach (var index in indexes)
        {
            storage.Step(() => BuildIfMissing(index));
        }

        // Comes after the building, so that the new indexes are found here as well.
        foreach (var record in storage.FindAll(RecordKind.Index))
        {
            Learn(record.Key);
        }
    }

    public void Learn(string description)
    {
        if (!built.ContainsKey(description))
        {
            built[description] = ChildIndex.Parse(description);
        }
    }

    public void DemandSupport(NodePath list, Selection selection)
    {
        if (selection is { Limit: < 1 } or { StartAt.Length: > Limits.KeyLength + 1 } or { OrderBy: not null, StartAt: not null })
        {
            throw new RefusedException(BackendError.BadRequest, "A limit is at least 1, and only key order can start at a short text.");
        }

        // Key order needs no index, so a selection without a field passes.
        if (selection.OrderBy is { } field && !built.Values.Any(index => index.Field == field && index.Lists.Matches(list)))
        {
            throw new RefusedException(BackendError.BadRequest, "The list has no index for that order.");
        }
    }

    /// <summary>Follows a write that the leaves already hold.</summary>
    public void Update(NodePath path, DataValue value)
    {
        var touched = built.Values.Where(index => index.Lists.Overlaps(path)).ToList();
        // Take a list at depth 2. A write at depth 1 or 2 replaces whole lists, so their rows are
        // removed and put back from the value. A write at depth 3 or more lies within one child,
        // and only that child is refreshed.
        if (touched.Any(index => path.Depth <= index.Lists.Depth))
        {
            // Done once, before the loop, as it would wipe out rows put there.
            RemoveInside(path);
        }

        foreach (var index in touched)
        {
            if (path.Depth > index.Lists.Depth)
            {
                Refresh(path.Ancestor(index.Lists.Depth + 1), index.Field);
                continue;
            }

            // The keys come from the written value. After a deletion it has none, and the rows
            // stay removed.
            foreach (var list in index.Lists.Expand(path, node => value.At(node.Keys.AsSpan()[path.Depth..]).Children.Keys))
            {
                foreach (var (key, child) in value.At(list.Keys.AsSpan()[path.Depth..]).Children)
                {
                    Put(list.Child(key), index.Field, child[index.Field]);
                }
            }
        }
    }

    /// <summary>
    /// Has to replace a row that is there already, since Refresh calls it for known children too.
    /// </summary>
    protected abstract void Put(NodePath child, string field, DataValue value);

    protected abstract void Remove(NodePath child, string field);

    /// <summary>Removes the rows of the lists at and below a node.</summary>
    protected abstract void RemoveInside(NodePath node);

    private void BuildIfMissing(ChildIndex index)
    {
        if (storage.Find(RecordKind.Index, index.ToString()) is not null)
        {
            return;
        }

        // Shares a step with the rows, so a failed build leaves no record that would pass for a
        // finished index.
        storage.Put(new PrivateRecord(RecordKind.Index, index.ToString()));
        foreach (var list in index.Lists.Expand(NodePath.Root(index.Lists.Shard), node => storage.Keys(node, Selection.Whole)))
        {
            foreach (var child in storage.Keys(list, Selection.Whole).Select(list.Child))
            {
                Put(child, index.Field, storage.Read(child.Child(index.Field), Selection.Whole));
            }
        }
    }

    private void Refresh(NodePath child, string field)
    {
        // A write may have deleted the child's last leaf, and then its row has to go.
        if (storage.Exists(child))
        {
            Put(child, field, storage.Read(child.Child(field), Selection.Whole));
        }
        else
        {
            Remove(child, field);
        }
    }
}

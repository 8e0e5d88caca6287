namespace Vorlique.Backend;

/// <summary>A followed list. Its followers are told what its journal says, which is the same whichever process wrote it.</summary>
internal sealed class ListWatch(IStorage storage, NodePath path) : Watch(path, null)
{
    /// <summary>The last entry that the followers have been told.</summary>
    public long Position { get; private set; } = storage.Journal(path, after: 0, last: 1) is [var latest] ? latest.Position : 0;

    public override Update? Advance(IReadOnlyList<Touch> touches)
    {
        var patch = Since(Position, int.MaxValue);
        Position = patch?.Position ?? Position;
        return patch;
    }

    /// <summary>A child that is gone again by now is not told as added.</summary>
    public Patch? Since(long position, int atMost)
    {
        var entries = storage.Journal(Path, position, atMost);
        var edits =
            from entry in entries
            let child = entry.IsAdded ? storage.Read(Path.Child(entry.Key), Selection.Whole, Limits.LeavesPerRead) : DataValue.Missing
            where child.Exists == entry.IsAdded
            select new Edit(entry.Key, Json(child));
        return entries.Count == 0 ? null : new Patch(0, [.. edits], entries[^1].Position);
    }
}

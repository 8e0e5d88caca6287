namespace Vorlique.Backend;

/// <summary>A followed list. Its followers are told what its journal says, which is the same whichever process wrote it.</summary>
internal sealed class ListWatch(IStorage storage, NodePath path) : Watch(path, null)
{
    /// <summary>More are read together with all the others of the list, which has a cap.</summary>
    private const int ReadOneByOne = 25;

    /// <summary>The last entry that the followers have been told.</summary>
    public long Position { get; private set; } = storage.Journal(path, after: 0, last: 1) is [var latest] ? latest.Position : 0;

    public override Update? Advance(IReadOnlyList<Touch> touches, bool isGone)
    {
        var patch = Since(Position, int.MaxValue);
        Position = patch?.Position ?? Position;
        return patch;
    }

    /// <summary>A child that is gone again by now is not told as added.</summary>
    public Patch? Since(long position, int atMost)
    {
        var entries = storage.Journal(Path, position, atMost);
        var all = entries.Count > ReadOneByOne ? storage.Read(Path, Selection.Whole, Limits.LeavesPerRead) : null;
        var edits =
            from entry in entries
            let child = !entry.IsAdded ? DataValue.Missing
                : all is null ? storage.Read(Path.Child(entry.Key), Selection.Whole, Limits.LeavesPerRead)
                : all[entry.Key]
            where child.Exists == entry.IsAdded
            select new Edit(entry.Key, Json(child));
        return entries.Count == 0 ? null : new Patch(0, [.. edits], entries[^1].Position);
    }
}

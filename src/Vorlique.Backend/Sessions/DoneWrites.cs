namespace Vorlique.Backend;

/// <summary>
/// Remembers each account's latest writes, so that one whose answer was lost can be sent again and is done once. Only those that succeeded
/// count: a refusal has changed nothing, and a repeat gets an answer of its own.
/// </summary>
internal sealed class DoneWrites(IStorage storage)
{
    /// <summary>A hundred ids of the game's. A longer record would not fit into SQLite's page, and cost twice as much.</summary>
    private const int MaxLength = 900;

    /// <summary>Inside the write's own step: runs it unless that was done before, and then gives false.</summary>
    /// <param name="write">Tells whether it has written anything.</param>
    public bool TryOnce(string? userId, string? id, Func<bool> write)
    {
        if (userId is null || id is null)
        {
            write();
            return true;
        }

        if (id.Length > Limits.WriteIdLength)
        {
            throw new ArgumentException($"A write's id has at most {Limits.WriteIdLength} characters.");
        }

        var (latest, mark) = (storage.FindAll(RecordKind.DoneWrites, userId).FirstOrDefault()?.Value ?? "", $"{id};");
        if ($";{latest}".Contains($";{mark}", StringComparison.Ordinal))
        {
            return false;
        }

        if (write())
        {
            var all = mark + latest;
            storage.Put(new PrivateRecord(RecordKind.DoneWrites, userId, userId, all[..Math.Min(all.Length, MaxLength)]));
        }

        return true;
    }
}

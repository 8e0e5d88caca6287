namespace Vorlique.Backend;

/// <summary>A child that came into a followed list or was deleted from it.</summary>
/// <param name="Position">Rises within a list in the order of the commits, and is never given twice.</param>
internal sealed record JournalEntry(long Position, string Key, bool IsAdded);

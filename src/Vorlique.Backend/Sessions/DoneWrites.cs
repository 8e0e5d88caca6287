using System.Globalization;

namespace Vorlique.Backend;

/// <summary>
/// Remembers each account's latest writes, so that one whose answer was lost can be sent again and is done once. Only those that succeeded
/// count: a refusal has changed nothing, and a repeat gets an answer of its own.
/// </summary>
internal sealed class DoneWrites(IStorage storage)
{
    /// <summary>A longer record would not fit into SQLite's page, and cost twice as much.</summary>
    private const int Remembered = 80;
    private const char Separator = ';';

    /// <summary>How many writes with an id the account has had done. A new id begins with that number.</summary>
    public long CountOf(string userId) => Find(userId).Count;

    /// <summary>Inside the write's own step: runs it unless that was done before. Gives the new count, or null without an id.</summary>
    /// <param name="write">Tells whether it has written anything.</param>
    public long? Do(string? userId, string? id, Func<bool> write)
    {
        if (userId is null || id is null)
        {
            write();
            return null;
        }

        if (id.Length > Limits.WriteIdLength || id.Contains(Separator))
        {
            throw new ArgumentException($"A write's id has at most {Limits.WriteIdLength} characters, and no '{Separator}'.");
        }

        // An id from before the latest may have been done and forgotten. Only an old copy of her save still holds such a one.
        var (count, latest) = Find(userId);
        var isOlder = CountIn(id) < count - latest.Length;
        if (!isOlder && !latest.Contains(id) && write())
        {
            count++;
            var record = string.Join(Separator, [NodeKey.Of(count), id, .. latest.Take(Remembered - 1)]);
            storage.Put(new PrivateRecord(RecordKind.DoneWrites, userId, userId, record));
        }

        return count;
    }

    private static long CountIn(string id) =>
        long.TryParse(string.Concat(id.TakeWhile(char.IsAsciiDigit)), CultureInfo.InvariantCulture, out var count) ? count : long.MaxValue;

    private (long Count, string[] Latest) Find(string userId) =>
        storage.FindAll(RecordKind.DoneWrites, userId).FirstOrDefault()?.Value.Split(Separator) is [var count, .. var latest]
            ? (long.Parse(count, CultureInfo.InvariantCulture), latest)
            : (0, []);
}

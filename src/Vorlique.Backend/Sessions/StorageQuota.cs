using System.Text;
using System.Text.Encodings.Web;

namespace Vorlique.Backend;

/// <summary>
/// Counts what each account adds to the database, less what it removes. Much of that is later pruned or removed by somebody else, so
/// the count also drains by itself.
/// </summary>
internal sealed class StorageQuota(IStorage storage, int kilobytes)
{
    private const long DrainMilliseconds = 3 * TimeSpan.MillisecondsPerDay;
    private const int BytesPerLeaf = 32;

    private readonly long quota = kilobytes * 1024L;

    /// <summary>Books a request's changes, those of its functions included.</summary>
    public void Book(string userId, IReadOnlyList<Change> changes, long now)
    {
        var growth = changes.Sum(GrowthOf);
        if (growth == 0)
        {
            return;
        }

        var used = 0L;
        if (storage.Find(RecordKind.StorageUse, userId) is { } found && DataJson.Parse(found.Value) is var use)
        {
            var drained = quota * (Math.Max(0, now - use["time"].Integer!.Value) / (double)DrainMilliseconds);
            used = Math.Max(0, use["bytes"].Integer!.Value - (long)drained);
        }

        if (growth > 0 && used + growth > quota)
        {
            throw new RefusedException(BackendError.TooLarge, "The account has stored too much of late.");
        }

        var booked = DataValue.Record(("bytes", Math.Max(0, used + growth)), ("time", now));
        storage.Put(new PrivateRecord(RecordKind.StorageUse, userId, Value: booked.ToString()));
    }

    private static long GrowthOf(Change change)
    {
        var pathLength = change.Path.ToString().Length;
        return SizeOf(change.After, pathLength) - SizeOf(change.Before, pathLength);
    }

    /// <summary>Every leaf is stored with its whole path, which is indexed as well.</summary>
    private static long SizeOf(DataValue value, int pathLength) => value.Leaf is { } leaf
        ? BytesPerLeaf + 2 * pathLength + (leaf is string text ? SizeOf(text) : 0)
        : value.Children.Sum(child => SizeOf(child.Value, pathLength + 1 + child.Key.Length));

    /// <summary>A text is stored as JSON, where a character can take six bytes. Encoding a whole save would cost too much.</summary>
    private static long SizeOf(ReadOnlySpan<char> text)
    {
        Span<char> piece = stackalloc char[1024];
        var size = 0L;
        while (!text.IsEmpty)
        {
            JavaScriptEncoder.UnsafeRelaxedJsonEscaping.Encode(text, piece, out var read, out var written);
            size += Encoding.UTF8.GetByteCount(piece[..written]);
            text = text[read..];
        }

        return size;
    }
}

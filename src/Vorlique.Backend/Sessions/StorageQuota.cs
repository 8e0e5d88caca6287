using System.Text;

namespace Vorlique.Backend;

/// <summary>
/// Counts what each account adds to the database, less what it removes. Much of that is later pruned or removed by somebody else, so
/// the count also drains by itself.
/// </summary>
internal sealed class StorageQuota(IStorage storage, int kilobytes)
{
    private const long DrainMilliseconds = 3 * TimeSpan.MillisecondsPerDay;
    private const int BytesPerNode = 16;

    private readonly long quota = kilobytes * 1024L;

    /// <summary>Books a request's changes, those of its functions included.</summary>
    public void Book(string userId, IReadOnlyList<Change> changes, long now)
    {
        var growth = changes.Sum(change => SizeOf(change.After) - SizeOf(change.Before));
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

    private static long SizeOf(DataValue value) => value.Exists
        ? BytesPerNode + (value.Text is { } text ? Encoding.UTF8.GetByteCount(text) : 0)
            + value.Children.Sum(child => child.Key.Length + SizeOf(child.Value))
        : 0;
}

using System.Globalization;

namespace Vorlique.Backend;

/// <summary>Like <see cref="Allowances"/>, but stored, so that neither another server nor a restart gives a fresh one.</summary>
internal sealed class StoredAllowances(IStorage storage, string name, Rate rate, TimeProvider time)
{
    private const int RecordsPerPiece = 50;

    /// <summary>By how much the clocks of servers on one database may differ.</summary>
    private const long ClockSkew = 10 * TimeSpan.MillisecondsPerSecond;

    /// <summary>Forgets those that have recovered.</summary>
    public static TimedJob Upkeep(IStorage storage) => new("allowances", TimeSpan.FromHours(1), _ => ForgetFull(storage));

    public bool TryTake(string owner) => storage.Step(() =>
    {
        var record = RecordOf(owner);
        var (now, refill) = (time.GetUtcNow().ToUnixTimeMilliseconds(), (long)Math.Round(1000 / rate.PerSecond));
        var stored = FullAt(storage, record);

        // No use puts the time that far ahead: the clock has been set back since.
        var fullAt = (stored - now > rate.Burst * refill + ClockSkew ? now : Math.Max(now, stored)) + refill;
        if (fullAt - now > rate.Burst * refill)
        {
            return false;
        }

        storage.Put(record with { Value = NodeKey.Of(fullAt) });
        return true;
    });

    public void Reset(string owner) => storage.Delete(RecordOf(owner));

    private static IEnumerable<Action<IDatabase>> ForgetFull(IStorage storage)
    {
        for (var records = PageAfter(null); records.Count > 0; records = PageAfter(records[^1]))
        {
            yield return database =>
            {
                foreach (var record in records.Where(record => FullAt(storage, record) <= database.Now))
                {
                    storage.Delete(record);
                }
            };
        }

        IReadOnlyList<PrivateRecord> PageAfter(PrivateRecord? last) => storage.FindNext(RecordKind.Allowance, last, RecordsPerPiece);
    }

    private static long FullAt(IStorage storage, PrivateRecord record) => long.Parse(
        storage.FindAll(record.Kind, record.Owner).FirstOrDefault(own => own.Key == record.Key)?.Value ?? "0",
        CultureInfo.InvariantCulture);

    private PrivateRecord RecordOf(string owner) => new(RecordKind.Allowance, $"{owner} {name}", owner);
}

using Npgsql;

namespace Vorlique.Postgres;

/// <summary>The private records. One is read under the lock of its key or of its owner, and written under both.</summary>
internal sealed class Records
{
    /// <summary>The sum keeps the planner from looking for one key among all the records of its kind.</summary>
    private const string ByKey = "records WHERE kind + 0 = $1 AND sha256(key) = sha256($2)";

    /// <summary>Most writes need these, so they are fetched ahead. They are found only by owner, and need only that lock.</summary>
    private static readonly RecordKind[] AlwaysOwned =
        [RecordKind.DisconnectRemoval, RecordKind.Allowance, RecordKind.Whereabouts, RecordKind.DoneWrites];

    private readonly Dictionary<string, List<PrivateRecord>> fetchedByOwner = [];
    private readonly Pipeline pipeline;
    private readonly Transaction transaction;
    private readonly Lease lease;

    public Records(Pipeline pipeline, Transaction transaction, Lease lease)
    {
        (this.pipeline, this.transaction, this.lease) = (pipeline, transaction, lease);
        transaction.Forgetting += fetchedByOwner.Clear;
    }

    /// <summary>Queues one read for many locked accounts.</summary>
    public void FetchAhead(IReadOnlyCollection<string> owners)
    {
        foreach (var owner in owners)
        {
            fetchedByOwner[owner] = [];
        }

        pipeline.Ask(
            "SELECT * FROM records WHERE kind = ANY ($1) AND owner = ANY ($2)",
            row => fetchedByOwner[row.Text(2)].Add(Read(row)), Array.ConvertAll(AlwaysOwned, kind => (int)kind), owners);
    }

    public PrivateRecord? Find(RecordKind kind, string key) =>
        transaction.Rows(Claim.On(key, isExclusive: false), $"SELECT * FROM {ByKey}", Read, (int)kind, key).FirstOrDefault();

    public IReadOnlyList<PrivateRecord> FindAll(RecordKind kind, string? owner) => owner switch
    {
        null => transaction.Rows(null, "SELECT * FROM records WHERE kind = $1", Read, (int)kind),
        _ when AlwaysOwned.Contains(kind) && fetchedByOwner.TryGetValue(owner, out var all) => all.FindAll(one => one.Kind == kind),
        _ => transaction.Rows(
            Claim.On(owner, isExclusive: false), "SELECT * FROM records WHERE kind = $1 AND owner = $2", Read, (int)kind, owner),
    };

    public IReadOnlyList<PrivateRecord> FindNext(RecordKind kind, PrivateRecord? after, int atMost) => transaction.Rows(
        null, "SELECT * FROM records WHERE kind = $1 AND owner > $2 ORDER BY owner FETCH FIRST $3 ROWS WITH TIES",
        Read, (int)kind, after?.Owner ?? "", atMost);

    public IReadOnlyList<PrivateRecord> FindAbandoned() => transaction.Rows(
        null, "SELECT * FROM records WHERE kind = $1 AND lease NOT IN (SELECT lease FROM live_leases)",
        Read, (int)RecordKind.DisconnectRemoval);

    public void Put(PrivateRecord record)
    {
        BeforeWriting(record)?.Add(record);
        pipeline.Run(
            """
            INSERT INTO records VALUES ($1, $2, $3, $4, $5)
            ON CONFLICT (sha256(key), kind) DO UPDATE SET owner = $3, value = $4, lease = $5
            """,
            (int)record.Kind, record.Key, record.Owner, record.Value, lease.Number);
    }

    public void Delete(PrivateRecord record)
    {
        BeforeWriting(record);
        pipeline.Run($"DELETE FROM {ByKey}", (int)record.Kind, record.Key);
    }

    private static PrivateRecord Read(NpgsqlDataReader row) => new((RecordKind)row.GetInt32(0), row.Text(1), row.Text(2), row.Text(3));

    /// <summary>Locks a record. If it belongs among fetched ones, takes it out and gives the rest.</summary>
    private List<PrivateRecord>? BeforeWriting(PrivateRecord record)
    {
        var (key, owner) = (Claim.On(record.Key, isExclusive: true), Claim.On(record.Owner, isExclusive: true));
        transaction.BeforeWriting(record switch
        {
            // No server may be writing while an index is built.
            { Kind: RecordKind.Index } => [Claim.Everything],
            _ when AlwaysOwned.Contains(record.Kind) => [owner],
            { Owner: "" } => [key],
            _ => [key, owner],
        });

        var fetched = AlwaysOwned.Contains(record.Kind) ? fetchedByOwner.GetValueOrDefault(record.Owner) : null;
        fetched?.RemoveAll(old => (old.Kind, old.Key) == (record.Kind, record.Key));
        return fetched;
    }
}

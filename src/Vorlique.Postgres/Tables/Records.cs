using Npgsql;

namespace Vorlique.Postgres;

/// <summary>The private records. One is read under the lock of its key or of its owner, and written under both.</summary>
/// <remarks>"kind + 0" keeps the planner from looking for one key among all the records of its kind.</remarks>
internal sealed class Records
{
    /// <summary>Every write of a client looks at her disconnect removals, so they are fetched ahead.</summary>
    private readonly Dictionary<string, List<PrivateRecord>> removalsByOwner = [];
    private readonly Pipeline pipeline;
    private readonly Transaction transaction;
    private readonly Lease lease;

    public Records(Pipeline pipeline, Transaction transaction, Lease lease)
    {
        (this.pipeline, this.transaction, this.lease) = (pipeline, transaction, lease);
        transaction.Forgetting += removalsByOwner.Clear;
    }

    /// <summary>Queues one read for many locked accounts.</summary>
    public void FetchAhead(IReadOnlyCollection<string> owners)
    {
        foreach (var owner in owners)
        {
            removalsByOwner[owner] = [];
        }

        pipeline.Ask(
            "SELECT * FROM records WHERE kind = $1 AND owner = ANY ($2)",
            row => removalsByOwner[row.Text(2)].Add(Read(row)), (int)RecordKind.DisconnectRemoval, owners);
    }

    public PrivateRecord? Find(RecordKind kind, string key) => transaction
        .Rows(Claim.On(key, isExclusive: false), "SELECT * FROM records WHERE sha256(key) = sha256($2) AND kind + 0 = $1", Read, (int)kind, key)
        .FirstOrDefault();

    public IReadOnlyList<PrivateRecord> FindAll(RecordKind kind, string? owner) => owner switch
    {
        null => transaction.Rows(null, "SELECT * FROM records WHERE kind = $1", Read, (int)kind),
        _ when kind == RecordKind.DisconnectRemoval && removalsByOwner.TryGetValue(owner, out var removals) => removals,
        _ => transaction.Rows(
            Claim.On(owner, isExclusive: false), "SELECT * FROM records WHERE kind = $1 AND owner = $2", Read, (int)kind, owner),
    };

    public IReadOnlyList<PrivateRecord> FindAbandoned() => transaction.Rows(
        null, "SELECT * FROM records WHERE kind = $1 AND lease NOT IN (SELECT lease FROM live_leases)",
        Read, (int)RecordKind.DisconnectRemoval);

    public void Put(PrivateRecord record)
    {
        BeforeWriting(record);
        pipeline.Run(
            "INSERT INTO records VALUES ($1, $2, $3, $4, $5) ON CONFLICT (sha256(key), kind) DO UPDATE SET owner = $3, value = $4, lease = $5",
            (int)record.Kind, record.Key, record.Owner, record.Value, lease.Number);
    }

    public void Delete(PrivateRecord record)
    {
        BeforeWriting(record);
        pipeline.Run("DELETE FROM records WHERE sha256(key) = sha256($2) AND kind + 0 = $1", (int)record.Kind, record.Key);
    }

    private static PrivateRecord Read(NpgsqlDataReader row) => new((RecordKind)row.GetInt32(0), row.Text(1), row.Text(2), row.Text(3));

    private void BeforeWriting(PrivateRecord record)
    {
        // No server may be writing while an index is built.
        var key = record.Kind == RecordKind.Index ? Claim.Everything : Claim.On(record.Key, isExclusive: true);
        transaction.BeforeWriting(key, record.Owner == "" ? key : Claim.On(record.Owner, isExclusive: true));
        if (record.Kind == RecordKind.DisconnectRemoval)
        {
            removalsByOwner.Remove(record.Owner);
        }
    }
}

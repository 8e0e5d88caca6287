using Npgsql;

namespace Vorlique.Postgres;

/// <summary>Another server holds a lock that the running step needs.</summary>
internal sealed class LockBusyException : Exception;

/// <summary>
/// The locks of one transaction, and the statements that need them. It waits for locks only at its start and in their order, so servers
/// cannot deadlock; otherwise it tries. Outside a step nothing is locked, and a read sees whatever has been committed.
/// </summary>
internal sealed class Transaction(Pipeline pipeline)
{
    /// <summary>PostgreSQL's table of locks is small, so a transaction that would take more takes the whole database.</summary>
    private const int MaxLocks = 500;

    private const string Wait = """
        SELECT count(CASE WHEN alone THEN pg_advisory_xact_lock(key) ELSE pg_advisory_xact_lock_shared(key) END)
        FROM unnest($1, $2) AS claim(key, alone)
        """;

    private const string TryMany = """
        SELECT key, alone FROM unnest($1, $2) AS claim(key, alone)
        WHERE NOT CASE WHEN alone THEN pg_try_advisory_xact_lock(key) ELSE pg_try_advisory_xact_lock_shared(key) END
        """;

    private const string Try = "SELECT CASE WHEN $2 THEN pg_try_advisory_xact_lock($1) ELSE pg_try_advisory_xact_lock_shared($1) END";

    private readonly HashSet<AdvisoryLock> held = [];
    private readonly List<AdvisoryLock> takenInStep = [];
    private bool isOpen;
    private bool isRefused;

    /// <summary>It shares the whole database's lock now; what is queued here is read before anything is written.</summary>
    public event Action? Entered;

    /// <summary>Locks were given up or writes undone, so what was known of the data may no longer be true.</summary>
    public event Action? Forgetting;

    /// <summary>All that the running step has asked for; null outside a step.</summary>
    public HashSet<Claim>? Wanted { get; private set; }

    public bool Holds(Claim claim) => Holds(claim.Own) || Holds(claim.List) || Holds(claim.Around) || Holds(AdvisoryLock.Whole);

    public void WaitFor(IEnumerable<Claim> claims)
    {
        var locks = claims.SelectMany(claim => claim.Locks).OrderBy(one => (one.Key, !one.IsExclusive)).DistinctBy(one => one.Key).ToList();
        if (locks.Count == 0)
        {
            return;
        }

        locks = locks[0] == AdvisoryLock.Whole || locks.Count > MaxLocks ? [AdvisoryLock.Whole] : locks;
        Open();
        pipeline.Ask(Wait, _ => { }, locks.ConvertAll(one => one.Key), locks.ConvertAll(one => one.IsExclusive));
        held.UnionWith(locks);
        Entered?.Invoke();
    }

    /// <summary>Takes the claims that no other server is in the way of. A unit's lock is worth nothing without the one around it.</summary>
    public void TryFor(IEnumerable<Claim> claims)
    {
        var wanted = claims.Where(claim => !Holds(claim)).Take(MaxLocks).Select(claim => claim.Locks).ToList();
        if (wanted.Count == 0)
        {
            return;
        }

        var locks = wanted.SelectMany(all => all).Distinct().ToList();
        var (refused, isEntering) = (new HashSet<AdvisoryLock>(), held.Count == 0);
        Open();
        pipeline.Ask(
            TryMany, row => refused.Add(new(row.GetInt64(0), row.GetBoolean(1))),
            locks.ConvertAll(one => one.Key), locks.ConvertAll(one => one.IsExclusive));
        pipeline.Flush();
        held.UnionWith(wanted.Where(all => !refused.Overlaps(all)).SelectMany(all => all));
        if (isEntering && held.Count > 0)
        {
            Entered?.Invoke();
        }
    }

    /// <summary>Reads under a lock, which is tried for in the same round trip.</summary>
    public List<T> Rows<T>(Claim? claim, string query, Func<NpgsqlDataReader, T> read, params object[] arguments)
    {
        List<T> rows = [];
        if (claim is { } needed)
        {
            Request(needed);
        }

        pipeline.Ask(query, row => rows.Add(read(row)), arguments);
        Flush();
        return rows;
    }

    /// <summary>Takes the locks for writes that are about to be queued.</summary>
    public void BeforeWriting(params ReadOnlySpan<Claim> claims)
    {
        var before = takenInStep.Count;
        foreach (var claim in claims)
        {
            Request(claim);
        }

        if (takenInStep.Count > before)
        {
            Flush();
        }

        Open();
        pipeline.BeforeWriting();
    }

    /// <exception cref="LockBusyException">The step was undone for want of a lock that is now in <paramref name="wanted"/>.</exception>
    public T Step<T>(Func<T> step, HashSet<Claim> wanted)
    {
        (Wanted, isRefused) = (wanted, false);
        try
        {
            var result = step();
            pipeline.KeepStep();
            return result;
        }
        catch
        {
            if (pipeline.UndoStep())
            {
                // Going back to a savepoint also lets go of the locks that were taken after it.
                held.ExceptWith(takenInStep);
                Forgetting?.Invoke();
            }

            throw;
        }
        finally
        {
            Wanted = null;
            takenInStep.Clear();
        }
    }

    /// <summary>Queues the commit.</summary>
    public void Commit()
    {
        if (isOpen)
        {
            pipeline.Run("COMMIT");
        }

        Forget();
    }

    public void Forget()
    {
        isOpen = false;
        held.Clear();
        Forgetting?.Invoke();
    }

    private bool Holds(AdvisoryLock one) => held.Contains(one) || held.Contains(one.Alone);

    private void Open()
    {
        if (!isOpen)
        {
            pipeline.Run("BEGIN");
            isOpen = true;
        }
    }

    private void Request(Claim claim)
    {
        if (Wanted?.Add(claim) is null || Holds(claim))
        {
            return;
        }

        Open();
        var isEntering = held.Count == 0;
        foreach (var wanted in (held.Count < MaxLocks ? claim : Claim.Everything).Locks.Where(one => !Holds(one)))
        {
            pipeline.Ask(Try, row => isRefused |= !row.GetBoolean(0), wanted.Key, wanted.IsExclusive);
            held.Add(wanted);
            takenInStep.Add(wanted);
        }

        if (isEntering)
        {
            Entered?.Invoke();
        }
    }

    private void Flush()
    {
        pipeline.Flush();
        if (isRefused)
        {
            // It is not known which were refused. Those that were had can be had again.
            held.ExceptWith(takenInStep);
            isRefused = false;
            throw new LockBusyException();
        }
    }
}

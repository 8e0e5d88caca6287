using Npgsql;

namespace Vorlique.Postgres;

/// <summary>
/// One connection on which statements wait until an answer is needed, and then all go in one round trip. Any error closes it, so that
/// nothing more can succeed in a transaction that has lost a statement.
/// </summary>
internal sealed class Pipeline(PostgresDatabase database) : IDisposable
{
    /// <summary>What a round trip costs a client, in rows.</summary>
    private const int RowsPerTrip = 25;

    /// <summary>
    /// Every query is written for an index, and a plan that was made while the tables were small must not say otherwise. The timeout
    /// frees the locks of a server that froze or vanished, for which all the others may be waiting.
    /// </summary>
    private const string Settings = """
        SET default_transaction_isolation = 'read committed'; SET plan_cache_mode = force_generic_plan; SET jit = off;
        SET enable_seqscan = off; SET enable_bitmapscan = off; SET enable_sort = off; SET enable_hashjoin = off; SET enable_mergejoin = off;
        SET idle_in_transaction_session_timeout = '2s'
        """;

    private readonly List<Statement> waiting = [];
    private NpgsqlConnection? connection;

    /// <summary>Where the running step's writes begin among the waiting statements; null while it has made none.</summary>
    private int? stepStart;
    private bool hasSavepoint;

    /// <summary>See <see cref="IStorage.Work"/>.</summary>
    public long Work { get; set; }

    public bool IsOpen => connection is not null;

    public void Open() => Guard(() =>
    {
        connection = database.NewConnection();
        connection.Open();
        connection.Run(Settings);
    });

    /// <summary>Queues a statement that has no result.</summary>
    public void Run(string statement, params object[] arguments) => waiting.Add(new(statement, null, arguments));

    /// <summary>Queues a query, whose rows are read at the next <see cref="Flush"/>.</summary>
    public void Ask(string query, Action<NpgsqlDataReader> readRow, params object[] arguments) =>
        waiting.Add(new(query, readRow, arguments));

    public void Flush() => Guard(() =>
    {
        using var batch = (connection ?? throw new InvalidOperationException("The connection was lost.")).CreateBatch();
        if (stepStart is { } start && !hasSavepoint)
        {
            waiting.Insert(start, new("SAVEPOINT step", null, []));
            hasSavepoint = true;
        }

        if (waiting.Count > 0)
        {
            Send(batch);
        }
    });

    /// <summary>What is queued from now on is the running step's. It needs a savepoint only if sent before the step ends.</summary>
    public void BeforeWriting() => stepStart ??= waiting.Count;

    public void KeepStep()
    {
        if (hasSavepoint)
        {
            Run("RELEASE step");
        }

        (stepStart, hasSavepoint) = (null, false);
    }

    /// <summary>Tells whether the step had written anything.</summary>
    public bool UndoStep()
    {
        if (stepStart is not { } start)
        {
            return false;
        }

        if (hasSavepoint)
        {
            waiting.Clear();
            Run("ROLLBACK TO step");
        }
        else
        {
            waiting.RemoveRange(start, waiting.Count - start);
        }

        KeepStep();
        return true;
    }

    public void Dispose()
    {
        connection?.Dispose();
        (connection, stepStart, hasSavepoint) = (null, null, false);
        waiting.Clear();
    }

    private void Send(NpgsqlBatch batch)
    {
        foreach (var (text, _, arguments) in waiting)
        {
            var command = new NpgsqlBatchCommand(text);
            Array.ForEach(arguments, argument => command.Parameters.Add(new NpgsqlParameter { Value = Driver.Stored(argument) }));
            batch.BatchCommands.Add(command);
        }

        using (var results = batch.ExecuteReader())
        {
            foreach (var readRow in waiting.Select(statement => statement.ReadRow).OfType<Action<NpgsqlDataReader>>())
            {
                for (; results.Read(); Work++)
                {
                    readRow(results);
                }

                results.NextResult();
            }
        }

        Work += RowsPerTrip;
        waiting.Clear();
    }

    private void Guard(Action call)
    {
        try
        {
            call();
        }
        catch (Exception error)
        {
            Dispose();
            throw database.Failure(error);
        }
    }

    private sealed record Statement(string Text, Action<NpgsqlDataReader>? ReadRow, object[] Arguments);
}

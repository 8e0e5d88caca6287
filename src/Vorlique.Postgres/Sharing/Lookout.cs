using System.Diagnostics;
using Microsoft.Extensions.Logging;

namespace Vorlique.Postgres;

/// <summary>Watches the other servers with a thread and a connection of its own, since the commit loop may be waiting for one.</summary>
/// <param name="serversChanged">A lease has begun or ended.</param>
internal sealed partial class Lookout(PostgresDatabase database, Lease own, Action committed, Action serversChanged, ILogger log)
    : IDisposable
{
    /// <summary>
    /// A server speaks several times a second. One that has kept the database waiting this long is frozen or cut off, and ending its
    /// connection frees its locks and its lease. No server is further behind on the feed than that. One that stopped in the middle of
    /// sending holds locks too, and is not idle, so no timeout of its own ends it.
    /// </summary>
    private const string Upkeep = $"""
        SELECT pg_terminate_backend(pid) FROM pg_stat_activity
        WHERE (datname, usename, application_name) = (current_database(), current_user, '{PostgresDatabase.Application}')
            AND wait_event_type = 'Client' AND state_change < now() - CASE
                WHEN (state, wait_event) = ('active', 'ClientRead') THEN interval '2 seconds' ELSE interval '10 seconds' END;
        DELETE FROM feed WHERE ctid = ANY (ARRAY(SELECT ctid FROM feed WHERE time < now() - interval '2 minutes' FOR UPDATE SKIP LOCKED))
        """;

    /// <summary>With the last number given, it also differs after a lease that came and went between two looks.</summary>
    private const string Leases =
        "SELECT concat((SELECT last_value FROM leases), ARRAY(SELECT lease FROM live_leases ORDER BY lease)::text)";

    private static readonly TimeSpan Round = TimeSpan.FromSeconds(1);

    private volatile bool stopped;
    private bool isFailing;

    public void Start() => new Thread(Work) { Name = "Lookout", IsBackground = true }.Start();

    public void Dispose() => stopped = true;

    [LoggerMessage(LogLevel.Warning, "{Reason} Other servers are heard late until it is back.")]
    private static partial void LogFailure(ILogger log, string reason);

    private void Work()
    {
        while (!stopped)
        {
            try
            {
                Watch();
            }
            catch (Exception error)
            {
                if (!isFailing && !stopped)
                {
                    LogFailure(log, database.Failure(error).Message);
                }

                isFailing = true;
                Thread.Sleep(Round);
            }
        }
    }

    private void Watch()
    {
        using var connection = database.NewConnection();
        connection.Notification += (_, notice) =>
        {
            if (notice.Payload != NodeKey.Of(own.Number))
            {
                committed();
            }
        };
        connection.Open();
        connection.Run($"SET default_transaction_isolation = 'read committed'; LISTEN {Feed.Channel}");
        for (object? known = null; !stopped;)
        {
            connection.Run(Upkeep);
            if (connection.Run(Leases) is { } leases && !leases.Equals(known))
            {
                known = leases;
                serversChanged();
            }

            isFailing = false;
            for (var started = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(started) < Round;)
            {
                connection.Wait(Round);
            }
        }
    }
}

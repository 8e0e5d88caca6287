namespace Vorlique.Postgres;

/// <summary>
/// One row of news for each commit. Transactions commit in another order than they are numbered, so a reader remembers the snapshot
/// that it last read in, and asks for those that had not ended in it.
/// </summary>
internal sealed class Feed(Pipeline pipeline, Lease lease)
{
    public const string Channel = "vorlique";

    private const string Unheard = """
        WITH last AS (SELECT convert_from($1, 'UTF8')::pg_snapshot AS seen)
        SELECT pg_current_snapshot()::text, coalesce(string_agg(news, '\x0a' ORDER BY time), '') FROM (
            SELECT feed.* FROM feed WHERE xid >= (SELECT pg_snapshot_xmax(seen) FROM last)
            UNION ALL
            SELECT feed.* FROM feed WHERE xid = ANY (ARRAY(SELECT pg_snapshot_xip(seen) FROM last))) AS commits
        WHERE lease <> $2
        """;

    private string snapshot = "";

    public void StartFromNow() => pipeline.Ask("SELECT pg_current_snapshot()::text", row => snapshot = row.GetString(0));

    /// <summary>Reads what the other servers have committed since the last time, along with all else that is waiting.</summary>
    public News Read()
    {
        var lines = "";
        pipeline.Ask(Unheard, row => (snapshot, lines) = (row.GetString(0), row.Text(1)), snapshot, lease.Number);
        pipeline.Flush();
        return News.Parse(lines);
    }

    public void Append(News news) => pipeline.Run("INSERT INTO feed VALUES ($1, $2)", lease.Number, news.ToString());

    /// <summary>Belongs after the commit: inside it, a notification makes all servers' commits wait for each other.</summary>
    public void WakeOthers() => pipeline.Ask($"SELECT pg_notify('{Channel}', $1::text)", _ => { }, lease.Number);
}

namespace Vorlique.Postgres;

/// <summary>
/// A server's standing among the others. It rests on locks of the very connection that commits, so a server that has lost its lease
/// or the lead cannot commit what it began under them.
/// </summary>
internal sealed class Lease(Pipeline pipeline)
{
    private bool leads;

    public int Number { get; private set; }

    /// <param name="isGuest">An operator's command needs only a number of its own.</param>
    public void Take(bool isGuest)
    {
        leads = false;
        pipeline.Ask(
            isGuest ? "SELECT -pg_backend_pid()" : "SELECT lease, pg_advisory_lock(1, lease) FROM CAST(nextval('leases') AS int) AS lease",
            row => Number = row.GetInt32(0));
    }

    public bool TryLead()
    {
        if (!leads)
        {
            pipeline.Ask("SELECT pg_try_advisory_lock(2, 0)", row => leads = row.GetBoolean(0));
            pipeline.Flush();
        }

        return leads;
    }

    /// <summary>A closed connection keeps its locks for a moment more, in which a successor would find the lead taken.</summary>
    public void GiveUp()
    {
        try
        {
            pipeline.Ask("SELECT pg_advisory_unlock_all()", _ => { });
            pipeline.Flush();
        }
        catch (StorageException)
        {
            // They went with the connection.
        }
    }
}

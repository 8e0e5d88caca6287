namespace Vorlique.Backend;

/// <summary>The nodes that go when a connection ends. They are stored, so that they also go after the backend has crashed.</summary>
internal sealed class DisconnectRemovals(IStorage storage, TreeDatabase database, GuardedDatabase guarded)
{
    public void Add(Session session, NodePath path)
    {
        guarded.DemandWrite(session.UserId, path, DataValue.Missing);
        var removal = new PrivateRecord(RecordKind.DisconnectRemoval, $"{session.Id}/{path}", session.Id, path.ToString());
        var existing = Of(session);
        if (existing.Count >= Limits.DisconnectRemovalsPerConnection && !existing.Contains(removal))
        {
            throw new RefusedException(BackendError.Throttled, "Too many removals are waiting for this connection to end.");
        }

        storage.Put(removal);
    }

    /// <summary>Forgets a session's removals: the right to them went with its sign-in.</summary>
    public void Cancel(Session session) => Of(session).ToList().ForEach(storage.Delete);

    /// <summary>The removals of one session, or with none given those that the last run left behind.</summary>
    public IReadOnlyList<PrivateRecord> Of(Session? session) => storage.FindAll(RecordKind.DisconnectRemoval, session?.Id);

    public void Run(PrivateRecord removal)
    {
        storage.Delete(removal);
        database.Write(NodePath.Parse(removal.Value), DataValue.Missing);
    }
}

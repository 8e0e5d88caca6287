namespace Vorlique.Backend;

/// <summary>
/// The nodes that go when a connection or its sign-in ends, because their rule or the client says so.
/// They are stored, so that they also go after a crash, and stored by account, so that a player's new connection takes them away from
/// her old one, which may not have been found dead yet.
/// </summary>
internal sealed class DisconnectRemovals(IStorage storage, GuardedDatabase guarded)
{
    public void Add(Session session, NodePath path)
    {
        guarded.DemandWrite(session.UserId, path, DataValue.Missing);
        var removal = RecordOf(session, path);
        if (OfAccount(session).Count(other => other.Key != removal.Key) >= Limits.DisconnectRemovalsPerAccount)
        {
            throw new RefusedException(BackendError.Throttled, "Too many removals are waiting for this connection to end.");
        }

        storage.Put(removal);
    }

    /// <summary>Cancels what the client asked for. What goes by its rule still does.</summary>
    public void Keep(Session session, NodePath path)
    {
        if (guarded.DemandWrite(session.UserId, path, DataValue.Missing).Rule.End != End.WithConnection)
        {
            Cancel(session, path);
        }
    }

    /// <summary>
    /// Keeps what a session has written from the removals of its account's other connections, and has it go with this one if its rule
    /// says so.
    /// </summary>
    public void Follow(Rule rule, Session writer, NodePath written, bool exists)
    {
        Forget(OfAccount(writer).Where(removal =>
            removal.Value != writer.Id && PathOf(removal) is var path && (path.Contains(written) || written.Contains(path))));
        if (rule.End == End.WithConnection)
        {
            Action<Session, NodePath> step = exists ? Add : Cancel;
            step(writer, written);
        }
    }

    public List<PrivateRecord> Of(Session session) => [.. OfAccount(session).Where(removal => removal.Value == session.Id)];

    /// <summary>Takes a removal out of storage; false when it has been run, cancelled or taken over since it was found.</summary>
    public bool Take(PrivateRecord removal)
    {
        var isWaiting = storage.FindAll(removal.Kind, removal.Owner).Contains(removal);
        Forget(isWaiting ? [removal] : []);
        return isWaiting;
    }

    /// <exception cref="RefusedException">The player has lost the right since she asked.</exception>
    public void Run(PrivateRecord removal)
    {
        if (Take(removal))
        {
            guarded.Write(AccountService.IsUserId(removal.Owner) ? removal.Owner : null, PathOf(removal), DataValue.Missing);
        }
    }

    private void Cancel(Session session, NodePath path) => Forget(Of(session).Where(removal => PathOf(removal).Equals(path)));

    private static string OwnerOf(Session session) => session.UserId ?? session.Id;

    private static PrivateRecord RecordOf(Session session, NodePath path) =>
        new(RecordKind.DisconnectRemoval, $"{OwnerOf(session)}/{path}", OwnerOf(session), session.Id);

    private static NodePath PathOf(PrivateRecord removal) => NodePath.Parse(removal.Key[(removal.Owner.Length + 1)..]);

    private IReadOnlyList<PrivateRecord> OfAccount(Session session) => storage.FindAll(RecordKind.DisconnectRemoval, OwnerOf(session));

    private void Forget(IEnumerable<PrivateRecord> removals)
    {
        foreach (var removal in removals)
        {
            storage.Delete(removal);
        }
    }
}

/*
 * Serves one-off reads and keeps standing queries supplied with fresh JSON. Listen sends a first
 * view and registers the query; Refresh, given the changed paths, sends later views to the
 * listeners they touch. The right to read is checked again before each later view, and a listener
 * that fails the check is ended and told why. Messages go through Session.Tell, so they leave only
 * after the commit.
 */
namespace Vorlique.Backend;

/// <summary>Keeps each listener's view up to date for as long as its client may read it.</summary>
internal sealed class ListenerService(GuardedDatabase database)
{
    /// <summary>
    /// Spans the sessions, to find listeners by path, while each session holds its own by number.
    /// Listen and Unlisten must change both together.
    /// </summary>
    private readonly Subscriptions subscriptions = new();

    /// <summary>What a query shows a session, as JSON.</summary>
    public string Read(Session session, NodePath path, Selection selection)
    {
        session.DemandAllowance();
        return database.Read(session.UserId, path, selection).ToString();
    }

    public void Listen(Session session, long listener, NodePath path, Selection selection)
    {
        // Goes first so that reusing a number replaces its listener, even for a session already at
        // the limit.
        Unlisten(session, listener);
        if (session.Subscriptions.Count >= Limits.ListenersPerConnection)
        {
            throw new RefusedException(BackendError.Throttled, $"A connection has at most {Limits.ListenersPerConnection} listeners.");
        }

        // Registered only after the read, so a refused query leaves no listener behind.
        session.Tell(new View(listener, Read(session, path, selection)));
        subscriptions.Add(session.Subscriptions[listener] = new Subscription(session, listener, path, selection));
    }

    public void Unlisten(Session session, long listener)
    {
        if (session.Subscriptions.Remove(listener, out var subscription))
        {
            subscriptions.Remove(subscription);
        }
    }

    /// <summary>
    /// Copies the keys, since Unlisten removes from the dictionary being walked.
    /// </summary>
    public void UnlistenAll(Session session) => session.Subscriptions.Keys.ToList().ForEach(listener => Unlisten(session, listener));

    /// <summary>Sends a new view to every listener that the changes may concern, reading each distinct query once.</summary>
    public void Refresh(IEnumerable<NodePath> changed)
    {
        var views = new Dictionary<(NodePath, Selection), string>();
        foreach (var subscription in subscriptions.Touching(changed).Where(KeepsRight))
        {
            var (session, listener, path, selection) = subscription;
            try
            {
                // A view may have been read for another session; KeepsRight has already checked
                // this one's own right to it.
                if (!views.TryGetValue((path, selection), out var json))
                {
                    json = views[(path, selection)] = Read(session, path, selection);
                }

                session.Tell(new View(listener, json));
            }
            catch (RefusedException refusal)
            {
                // Only this listener ends; the loop goes on to the others.
                End(subscription, refusal.Error, refusal.Message);
            }
        }
    }

    /// <summary>Ends the listeners that a session may no longer have after its sign-in changed.</summary>
    public void Recheck(Session session) => session.Subscriptions.Values.ToList().ForEach(subscription => KeepsRight(subscription));

    /// <summary>
    /// Not a mere test: a false result has already ended the listener.
    /// </summary>
    private bool KeepsRight(Subscription subscription)
    {
        var allowed = database.MayRead(subscription.Session.UserId, subscription.Path, subscription.Selection);
        if (!allowed)
        {
            End(subscription, BackendError.PermissionDenied, $"Permission to read {subscription.Path} has ended.");
        }

        return allowed;
    }

    private void End(Subscription subscription, BackendError error, string reason)
    {
        Unlisten(subscription.Session, subscription.Listener);
        subscription.Session.Tell(new ListenerEnded(subscription.Listener, error, reason));
    }
}

/*
 * Carries out the requests of connected clients and keeps what their sessions share: who is
 * connected, who listens, and what is to be removed on disconnect. Handle passes a request to
 * Respond, which runs Perform, charges the session for the storage work and sends the answer or a
 * refusal. Writes go through Commit, and the changes come back through database.Changed to refresh
 * the listeners; commits of other processes arrive through Hear instead. A session leaves through
 * End, or through DropAll when a commit fails. The fields have no locks, so all of this has to
 * stay on the commit loop.
 */
using Microsoft.Extensions.Logging;

namespace Vorlique.Backend;

/// <summary>Answers the requests of all connections, inside the commit loop.</summary>
internal sealed partial class SessionManager
{
    /// <summary>
    /// Holds a session from its first request, when Handle adds it, until Forget. Resume and
    /// SignOutAll look here for the connections of an account.
    /// </summary>
    private readonly HashSet<Session> sessions = [];
    private readonly IReadOnlyList<Feature> features;
    private readonly IStorage storage;
    private readonly CommitLoop loop;
    private readonly TreeDatabase database;
    /// <summary>
    /// Client requests for nodes go through this one, along with the session's user, who is null
    /// when nobody is signed in. The plain database serves for atomic steps and the clock.
    /// </summary>
    private readonly GuardedDatabase guarded;
    private readonly ListenerService listeners;
    private readonly DisconnectRemovals removals;
    private readonly DoneWrites doneWrites;
    /// <summary>
    /// Null when the options set no quotas. Commit then books nothing, and Resume does not limit an
    /// account's connections.
    /// </summary>
    private readonly StorageQuota? quota;
    private readonly AccountService accounts;
    private readonly CredentialIssuer issuer;
    private readonly ILogger log;

    /// <summary>The part of the storage's work that went into telling listeners. Nobody pays for what another does.</summary>
    private long workForListeners;

    public SessionManager(
        IStorage storage, CommitLoop loop, TreeDatabase database, IReadOnlyList<Feature> features, BackendOptions options)
    {
        this.features = features;
        this.storage = storage;
        this.loop = loop;
        this.database = database;
        log = options.Log;
        // The listeners and the removals are handed this object, so it has to be made before them.
        guarded = new GuardedDatabase(database, storage, features, options);
        listeners = new ListenerService(storage, guarded, loop);
        removals = new DisconnectRemovals(storage, guarded);
        doneWrites = new DoneWrites(storage);
        quota = options.Quotas is { } quotas ? new StorageQuota(storage, quotas.KilobytesPerAccount) : null;
        accounts = new AccountService(storage, options);
        issuer = new CredentialIssuer(storage, options);

        database.Changed += TellListeners;
        storage.Heard += Hear;
        loop.CommitFailed += DropAll;
        // The removals run right here, as End would only put them into a job of their own. The
        // loop goes over a copy because End takes sessions out of the set.
        loop.Stopping += () => sessions.ToList().ForEach(session =>
        {
            RunRemovals(removals.Of(session));
            End(session);
        });
    }

    public void Handle(Session session, Request request)
    {
        sessions.Add(session);
        // When the sign-in of a closing session has moved on, the request is neither carried out
        // nor answered. Resume hands the same pair of sign-in and session to accounts.Follow.
        if (session is { IsClosing: true, SignIn: { } signIn } && accounts.HasMovedOn(signIn, session.Id))
        {
            End(session);
            return;
        }

        // Leaves out a write's Json, which ParseValue measures against a limit of its own. A write
        // of 5,000 characters with 4,900 of Json counts as 100 here.
        var isTooLong = request.Length - ((request as Request.Write)?.Json.Length ?? 0) > Limits.RequestLength;
        // Thrown inside Respond, which makes a refusal of it. Thrown out here, it would escape to
        // the caller.
        Respond(session, request, () => isTooLong
            ? throw new RefusedException(BackendError.TooLarge, $"A request holds at most {Limits.RequestLength} characters.")
            : Perform(session, request));
    }

    public void End(Session session)
    {
        // Its listeners go first, so the session is not told of the removals that follow.
        Forget(session);
        RunRemovalsOf(session);
        // Disconnects once the commit is through, whereas DropAll, after a failed one, does it at
        // once.
        loop.AfterCommit(session.Disconnect);
    }

    public void RunRemovals(IEnumerable<PrivateRecord> due)
    {
        // Each removal has an atomic step of its own, so one that fails undoes nothing of the
        // others.
        foreach (var removal in due)
        {
            try
            {
                database.Atomically(() => removals.Run(removal));
            }
            catch (Exception error) when (error is not (StorageException or PutOffException))
            {
                // If she may no longer remove the node, it simply stays.
                storage.Step(() => removals.Take(removal));
                // Either way the removal has been taken off by now, so that it is not tried again.
                // A refusal is an ordinary outcome and stays out of the log.
                if (error is not RefusedException)
                {
                    LogFailure(log, nameof(Request.RemoveOnDisconnect), error);
                }
            }
        }
    }

    [LoggerMessage(LogLevel.Error, "A {Kind} request failed.")]
    private static partial void LogFailure(ILogger log, string kind, Exception error);

    /// <summary>The size is checked first: building a tree of a million nodes would hold up every other client.</summary>
    private static DataValue ParseValue(string json) =>
        json.Length <= Limits.WriteLength && !DataJson.HasMoreNodesThan(Limits.NodesPerWrite, json)
            ? DataJson.Parse(json)
            : throw new RefusedException(
                BackendError.TooLarge, $"A write holds at most {Limits.WriteLength} characters and {Limits.NodesPerWrite} nodes.");

    /// <summary>
    /// Work that goes on later, such as hashing or deleting an account piece by piece, comes
    /// through here again, so its errors and costs are treated alike.
    /// </summary>
    private void Respond(Session session, Request request, Func<Answer?> perform) => WorkFor(session, () =>
    {
        try
        {
            // Null sends nothing: IssueCredential answers once the hash is there, DeleteAccount
            // after its last piece.
            if (perform() is { } answer)
            {
                session.Answer(answer);
            }
        }
        catch (RefusedException refusal)
        {
            session.Answer(new Refusal(request.Id, refusal.Error, refusal.Message));
        }
        catch (ArgumentException malformed)
        {
            // Any ArgumentException from below counts as the client's mistake, and its message
            // goes out word for word.
            session.Answer(new Refusal(request.Id, BackendError.BadRequest, malformed.Message));
        }
        catch (Exception error) when (error is not (StorageException or PutOffException))
        {
            // A put-off job is to come again, so its exception is let through; a refusal would
            // answer it too early. Here the details go to the log, and the client gets only a
            // general text.
            LogFailure(log, request.ToString(), error);
            session.Answer(new Refusal(request.Id, BackendError.Internal, "The backend failed to carry out the request."));
        }
    });

    /// <summary>Does work that the session pays for.</summary>
    private void WorkFor(Session session, Action work)
    {
        // Say Work is 100, with 20 for listeners: 80 is noted. If the job uses 10 rows and its
        // listeners 30, the end is 140 less 50, and the session pays for 10.
        var workBefore = storage.Work - workForListeners;
        try
        {
            work();
        }
        finally
        {
            // In a finally block, so that failed work is paid for too.
            session.Charge(Cost.OfRows(storage.Work - workForListeners - workBefore));
        }
    }

    private void TellListeners(IReadOnlyList<Change> changes)
    {
        var workBefore = storage.Work;
        listeners.Refresh([.. changes.Select(change => change.Touch)]);
        workForListeners += storage.Work - workBefore;
    }

    /// <summary>Gives the answer, or null when that will follow later.</summary>
    private Answer? Perform(Session session, Request request)
    {
        var done = new Answer(request.Id);
        switch (request)
        {
            case Request.Read read:
                return done with { Json = guarded.Read(session.UserId, NodePath.Parse(read.Path), read.Selection).ToString() };
            case Request.Write write:
                // Both are parsed before Commit, so a malformed path or an oversized value is
                // refused before anything is written.
                var (node, value) = (NodePath.Parse(write.Path), ParseValue(write.Json));
                var writes = Commit(session, write, () =>
                {
                    // Belongs to the same atomic step as the write, so that both are kept or
                    // undone together.
                    removals.Follow(guarded.Write(session.UserId, node, value), session, node, value.Exists);
                    return true;
                });
                return done with { Writes = writes };
            case Request.Exchange swap:
                var leaf = NodePath.Parse(swap.Path);
                // Starts as the expected value, so if Do leaves the step out, the answer still
                // reads as a success.
                var found = swap.Expected;
                var exchanges = Commit(session, swap, () =>
                {
                    found = guarded.Exchange(session.UserId, leaf, swap.Expected, swap.Value);
                    // Tells Do whether the exchange took place. If not, the client gets the
                    // differing value back as Json.
                    return found == swap.Expected;
                });
                return done with { Json = NodeKey.Of(found), Writes = exchanges };
            case Request.Listen listen:
                listeners.Listen(session, listen);
                return done;
            case Request.Follow follow:
                listeners.Follow(session, follow);
                return done;
            case Request.Unlisten unlisten:
                listeners.Unlisten(session, unlisten.Listener);
                return done;
            case Request.RemoveOnDisconnect removal:
                storage.Step(() => removals.Add(session, NodePath.Parse(removal.Path)));
                return done;
            case Request.KeepOnDisconnect kept:
                storage.Step(() => removals.Keep(session, NodePath.Parse(kept.Path)));
                return done;
            default:
                // Takes the account requests and any unknown kind, which is refused there.
                return PerformOnAccount(session, request, done);
        }
    }

    /// <summary>Books what the step adds to the database, the work of its functions included, to the client's account.</summary>
    /// <inheritdoc cref="DoneWrites.Do"/>
    private long? Commit(Session session, Request request, Func<bool> write) => database.Atomically(
        () => doneWrites.Do(session.UserId, request.Once, write),
        made => quota?.Book(session.UserId ?? "", made, database.Now));

    private void Hear(News elsewhere)
    {
        listeners.Refresh(elsewhere.Touches);
        if (elsewhere.Revoked.Count > 0)
        {
            // Revoked names users, who can have several sign-ins, so each is checked and the valid
            // ones stay. With no asker, every session signed out is told.
            SignOutAll(null, other => other.SignIn is { } signIn && elsewhere.Revoked.Contains(signIn.UserId) && !accounts.IsValid(signIn));
        }
    }

    /// <summary>In a job of its own. Many may be due at once, and then everybody else gets her turn in between.</summary>
    private void RunRemovalsOf(Session session)
    {
        // The list is fetched now, before Become changes the sign-in, and worked off later at the
        // session's expense.
        if (removals.Of(session) is { Count: > 0 } due)
        {
            session.Continue(() => WorkFor(session, () => RunRemovals(due)));
        }
    }

    /// <summary>
    /// Leaves the removals and the connection to the caller, since End and DropAll treat them
    /// differently.
    /// </summary>
    private void Forget(Session session)
    {
        session.HasEnded = true;
        sessions.Remove(session);
        listeners.UnlistenAll(session);
    }

    /// <summary>Clients reconnect by themselves, and so get back in step with what was really stored.</summary>
    private void DropAll()
    {
        foreach (var session in sessions.ToList())
        {
            Forget(session);
            session.Disconnect();

            // Should this fail too, they are found among the abandoned ones.
            loop.Post(() => RunRemovals(removals.Of(session)), _ => { });
        }
    }
}

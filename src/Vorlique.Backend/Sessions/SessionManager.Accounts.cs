namespace Vorlique.Backend;

internal sealed partial class SessionManager
{
    private const long ProofLifetime = 5 * TimeSpan.MillisecondsPerMinute;
    private const int ConnectionsPerAccount = 4;
    private const int TiesPerPiece = 3;

    private static string UserOf(Session session) =>
        session.UserId ?? throw new RefusedException(BackendError.NotSignedIn, "Sign in first.");

    private Answer? PerformOnAccount(Session session, Request request, Answer done)
    {
        switch (request)
        {
            case Request.IssueCredential issue:
                IssueCredential(session, issue);
                return null;
            case Request.BindCredential bind:
                return done with { Token = database.Atomically(() => issuer.Bind(bind.Credential, bind.NonceHash)) };
            case Request.CheckCredential check:
                return done with { Json = issuer.IsValid(check.Credential) ? "true" : "false" };
            case Request.RevokeCredential revoke:
                issuer.Revoke(revoke.Credential);
                return done;
            case Request.SignIn signIn:
                return DescribeUser(session, done with { Token = SignInWith(session, signIn.Credential) });
            case Request.Resume resume:
                Resume(session, resume.Token);
                return DescribeUser(session, done);
            case Request.Link link:
                storage.Step(() => Link(session, issuer.IdentityOf(link.Credential)));
                return DescribeUser(session, done);
            case Request.Reauthenticate proof:
                session.ProvedAt = UserOf(session) == issuer.IdentityOf(proof.Credential).Owner
                    ? database.Now
                    : throw new RefusedException(BackendError.InvalidCredential, "The credential is not this account's.");
                return done;
            case Request.SignOut:
                SignOut(session);
                return done;
            case Request.DeleteAccount:
                DemandProof(session);
                return DeleteAccount(session, UserOf(session), request);
            case Request.DiscardAccount discard:
                var leftBehind = accounts.Describe(accounts.Resume(discard.Token).UserId);
                return leftBehind.IsAnonymous ? DeleteAccount(session, leftBehind.UserId, request) : done;
            default:
                throw new RefusedException(BackendError.BadRequest, "The request is malformed.");
        }
    }

    private Answer DescribeUser(Session session, Answer done) =>
        done with { User = accounts.Describe(UserOf(session)), Writes = doneWrites.CountOf(UserOf(session)) };

    /// <summary>Hashing is slow on purpose, so it runs beside the loop and holds up only this session.</summary>
    private void IssueCredential(Session session, Request.IssueCredential request) => session.Offload(
        issuer.Begin(request, session.Peer),
        hash => Respond(session, request, () =>
            new Answer(request.Id, Token: database.Atomically(() => issuer.Finish(request, hash, session.Peer)))));

    private void Link(Session session, PrivateRecord identity)
    {
        if (identity.Owner == "")
        {
            DemandProof(session);
        }

        accounts.Link(UserOf(session), identity);
        session.ProvedAt = database.Now;
    }

    /// <summary>A sign-in token can be copied, so it is not enough to take over or delete an account with a password.</summary>
    private void DemandProof(Session session)
    {
        if (!accounts.Describe(UserOf(session)).IsAnonymous && !(database.Now - session.ProvedAt < ProofLifetime))
        {
            throw new RefusedException(BackendError.ReauthenticationNeeded, "Sign in again first.");
        }
    }

    /// <summary>Gives a new token, or null when the session is signed in to that account already and can keep its own.</summary>
    private string? SignInWith(Session session, Credential? credential)
    {
        var token = database.Atomically(() =>
        {
            var userId = accounts.AccountFor(credential is null ? null : issuer.IdentityOf(credential), session.Peer);
            return userId == session.UserId ? null : accounts.IssueToken(userId);
        });
        if (token is not null)
        {
            Resume(session, token);
        }

        session.ProvedAt = credential is null ? null : database.Now;
        return token;
    }

    private void Resume(Session session, string token)
    {
        var signIn = accounts.Resume(token);
        accounts.Follow(signIn, session.Id);
        if (signIn.UserId != session.UserId)
        {
            // Each of them is then looked at as if the client had asked for it again.
            session.Charge(session.Subscriptions.Count);

            // A change of her rights is worked out for all her connections at once. A game has one, and perhaps a few that are dead. They
            // may ask in any order, so none is signed out: a live one comes back.
            var others = sessions.Where(other => other.UserId == signIn.UserId).ToList();
            if (quota is not null && others.Count >= ConnectionsPerAccount)
            {
                others.ForEach(End);
            }
        }

        Become(session, signIn);
    }

    private void SignOut(Session session)
    {
        if (session.SignIn is { } signIn)
        {
            accounts.Revoke(signIn);
            SignOutAll(session, other => other.SignIn == signIn);
        }
    }

    /// <summary>Its ties are undone first, a few at once. The rest and the answer follow, whatever becomes of the session meanwhile.</summary>
    private Answer? DeleteAccount(Session session, string userId, Request request)
    {
        var inEachMode = features.SelectMany(_ => NodeNames.Modes, (feature, mode) => (feature, mode));
        List<Action<IDatabase>> ties = [.. inEachMode.SelectMany(each => each.feature.Ties(database, each.mode, userId)).Take(TiesPerPiece)];
        if (ties.Count > 0)
        {
            database.Atomically(() => ties.ForEach(undo => undo(database)));
            session.Continue(() => Respond(session, request, () => DeleteAccount(session, userId, request)));
            return null;
        }

        database.Atomically(() =>
        {
            accounts.Delete(userId);
            foreach (var (feature, mode) in inEachMode)
            {
                feature.Forget(database, mode, userId);
            }
        });
        SignOutAll(session, other => other.UserId == userId);
        return new Answer(request.Id);
    }

    private void SignOutAll(Session? asker, Func<Session, bool> isAffected)
    {
        foreach (var session in sessions.Where(isAffected))
        {
            if (session != asker)
            {
                session.Tell(new SignInRevoked());
            }

            Become(session, null);
        }
    }

    private void Become(Session session, SignIn? signIn)
    {
        var changesUser = session.UserId != signIn?.UserId;
        if (changesUser)
        {
            RunRemovalsOf(session);
        }

        session.SignIn = signIn;
        if (changesUser)
        {
            session.ProvedAt = null;
            listeners.Recheck(session);
        }
    }
}

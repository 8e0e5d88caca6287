namespace Vorlique.Backend;

internal sealed partial class SessionManager
{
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
                return done with { Token = SignInWith(session, signIn.Credential), User = accounts.Describe(UserOf(session)) };
            case Request.Resume resume:
                Become(session, accounts.Resume(resume.Token));
                return done;
            case Request.Link link:
                accounts.Link(UserOf(session), issuer.IdentityOf(link.Credential));
                return done with { User = accounts.Describe(UserOf(session)) };
            case Request.Reauthenticate proof:
                return UserOf(session) == issuer.IdentityOf(proof.Credential).Owner
                    ? done
                    : throw new RefusedException(BackendError.InvalidCredential, "The credential is not this account's.");
            case Request.SignOut:
                SignOut(session);
                return done;
            case Request.DeleteAccount:
                DeleteAccount(session, UserOf(session));
                return done;
            case Request.DiscardAccount discard:
                if (accounts.Describe(accounts.Resume(discard.Token).UserId) is { IsAnonymous: true } leftBehind)
                {
                    DeleteAccount(session, leftBehind.UserId);
                }

                return done;
            default:
                throw new RefusedException(BackendError.BadRequest, "The request is malformed.");
        }
    }

    /// <summary>Hashing is slow on purpose, so it runs beside the loop and holds up only this session.</summary>
    private void IssueCredential(Session session, Request.IssueCredential request)
    {
        var hashPassword = issuer.Begin(request, session.Peer);
        var waiting = session.Waiting = [];
        loop.Offload(hashPassword, Finish, _ => session.Disconnect());

        void Finish(string? hash)
        {
            session.Waiting = null;
            session.InTurn(() =>
                Respond(session, request, () => new Answer(request.Id, Token: database.Atomically(() => issuer.Finish(request, hash)))));
            waiting.ToList().ForEach(session.InTurn);
        }
    }

    /// <summary>Gives a new token, or null when the session is signed in to that account already and can keep its own.</summary>
    private string? SignInWith(Session session, Credential? credential)
    {
        var token = database.Atomically(() =>
        {
            var userId = accounts.AccountFor(credential is null ? null : issuer.IdentityOf(credential));
            return userId == session.UserId ? null : accounts.IssueToken(userId);
        });
        if (token is not null)
        {
            Become(session, accounts.Resume(token));
        }

        return token;
    }

    private void SignOut(Session session)
    {
        if (session.SignIn is { } signIn)
        {
            accounts.Revoke(signIn);
            SignOutAll(session, other => other.SignIn == signIn);
        }
    }

    private void DeleteAccount(Session session, string userId)
    {
        database.Atomically(() =>
        {
            accounts.Delete(userId);
            foreach (var feature in features)
            {
                feature.Forget(database, userId);
            }
        });
        SignOutAll(session, other => other.UserId == userId);
    }

    private void SignOutAll(Session asker, Func<Session, bool> isAffected)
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
            removals.CancelAll(session);
        }

        session.SignIn = signIn;
        if (changesUser)
        {
            listeners.Recheck(session);
        }
    }
}

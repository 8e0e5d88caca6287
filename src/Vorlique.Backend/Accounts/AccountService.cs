using System.Security.Cryptography;

namespace Vorlique.Backend;

/// <summary>A connection's standing: whose it is, and by which token.</summary>
internal sealed record SignIn(string UserId, string TokenHash);

/// <summary>Accounts, the identities linked to them and the tokens that sign in to them.</summary>
internal sealed class AccountService(IStorage storage, BackendOptions options)
{
    private const string IdCharacters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    private readonly Allowances? newAccounts = options.Quotas is { } quotas ? new(quotas.NewAccounts, options.Time) : null;

    public static bool IsUserId(string text) => text.Length == Limits.UserIdLength && text.All(char.IsAsciiLetterOrDigit);

    public User Describe(string userId) => new(userId, IsAnonymous: storage.FindAll(RecordKind.Identity, userId).Count == 0);

    /// <summary>The account of an identity, made now if it has none; without an identity, a new anonymous one.</summary>
    public string AccountFor(PrivateRecord? identity, string peer)
    {
        if (identity is { Owner: not "" })
        {
            return identity.Owner;
        }

        string userId;
        do
        {
            userId = options.Random?.GetString(IdCharacters, Limits.UserIdLength)
                ?? RandomNumberGenerator.GetString(IdCharacters, Limits.UserIdLength);
        }
        while (storage.Find(RecordKind.Account, userId) is not null);

        // Not before the first look at the storage, which may put the sign-in off and have it come again.
        if (newAccounts?.TryTake(peer) == false)
        {
            throw new RefusedException(BackendError.Throttled, "Too many new accounts have come from this address today.");
        }

        storage.Put(new PrivateRecord(RecordKind.Account, userId));
        if (identity is not null)
        {
            Link(userId, identity);
        }

        return userId;
    }

    public string IssueToken(string userId)
    {
        var token = Tokens.Create();
        Tokens.Keep(storage, new PrivateRecord(RecordKind.SignIn, Tokens.Hash(token), userId));
        return token;
    }

    public SignIn Resume(string token) => storage.Find(RecordKind.SignIn, Tokens.Hash(token)) is { } found
        ? new SignIn(found.Owner, found.Key)
        : throw new RefusedException(BackendError.InvalidCredential, "The sign-in is no longer valid.");

    public bool IsValid(SignIn signIn) => storage.Find(RecordKind.SignIn, signIn.TokenHash) is not null;

    /// <summary>Notes which connection speaks for a sign-in from now on. A single server sees that by itself.</summary>
    public void Follow(SignIn signIn, string connection)
    {
        if (storage.IsShared)
        {
            storage.Put(WhereaboutsOf(signIn) with { Value = connection });
        }
    }

    /// <summary>Whether the player has come back through another server since, so that what she left here would undo newer writes.</summary>
    public bool HasMovedOn(SignIn signIn, string connection) =>
        storage.IsShared
        && storage.FindAll(RecordKind.Whereabouts, signIn.UserId).FirstOrDefault(last => last.Key == signIn.TokenHash) is { } last
        && last.Value != connection;

    public void Revoke(SignIn signIn)
    {
        storage.Delete(WhereaboutsOf(signIn));
        storage.Delete(new PrivateRecord(RecordKind.SignIn, signIn.TokenHash, signIn.UserId));
        storage.Outgoing.Revoked.Add(signIn.UserId);
    }

    public void Link(string userId, PrivateRecord identity)
    {
        if (identity.Owner != "" && identity.Owner != userId)
        {
            throw new RefusedException(BackendError.CredentialAlreadyInUse, "The credential already belongs to another account.");
        }

        storage.Put(identity with { Owner = userId });
    }

    public void Delete(string userId)
    {
        var identities = storage.FindAll(RecordKind.Identity, userId);
        List<PrivateRecord> records =
        [
            new(RecordKind.Account, userId),
            new(RecordKind.StorageUse, userId),
            .. storage.FindAll(RecordKind.SignIn, userId),
            .. storage.FindAll(RecordKind.Whereabouts, userId),
            .. storage.FindAll(RecordKind.Allowance, userId),
            .. storage.FindAll(RecordKind.DoneWrites, userId),
            .. identities,
            .. identities.SelectMany(identity => storage.FindAll(RecordKind.Credential, identity.Key)),
        ];
        records.ForEach(storage.Delete);
        storage.Outgoing.Revoked.Add(userId);
    }

    private static PrivateRecord WhereaboutsOf(SignIn signIn) => new(RecordKind.Whereabouts, signIn.TokenHash, signIn.UserId);
}

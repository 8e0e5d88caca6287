/*
 * Issues and checks the credentials that stand for a name and password. Begin checks the limits
 * and reads the stored hash, the function it returns does the PBKDF2 work, and Finish looks at the
 * storage again before it stores an identity or a token. Bind derives a token with an expiry from
 * a lasting one. Both kinds are records owned by the identity's key and found by a hash over kind,
 * token and nonce, so the same lookup serves validation, binding and revocation.
 */
using System.Globalization;
using System.Security.Cryptography;

namespace Vorlique.Backend;

/// <summary>Plays the three account providers: trades a name and a password for a credential.</summary>
internal sealed class CredentialIssuer(IStorage storage, BackendOptions options)
{
    private static readonly TimeSpan NonceLifetime = TimeSpan.FromMinutes(10);

    /// <summary>
    /// Five guesses at once, then one a minute, for each pair of address and name. Finish resets
    /// the pair after a success, but not the count by name alone.
    /// </summary>
    private readonly StoredAllowances guessesByNameAndPeer =
        new(storage, "guesses here", new Rate(Burst: 5, PerSecond: 1.0 / 60), options.Time);

    /// <summary>Loose enough that a few strangers cannot lock the owner out.</summary>
    private readonly StoredAllowances guessesByName = new(storage, "guesses", new Rate(Burst: 100, PerSecond: 1.0 / 6), options.Time);
    private readonly Allowances? newNames = options.Quotas is { } quotas ? new(quotas.NewAccounts, options.Time) : null;
    /// <summary>
    /// Registrations count here too; as they spend no guess, this is what limits them before the
    /// hashing.
    /// </summary>
    private readonly Allowances attemptsByPeer = new(new Rate(Burst: 30, PerSecond: 0.5), options.Time);

    /// <summary>
    /// Admits a request and returns its slow half, which needs no storage. That yields the hash to keep, or null for a wrong
    /// password; <see cref="Finish"/> takes it from there.
    /// </summary>
    public Func<string?> Begin(Request.IssueCredential request, string peer)
    {
        if (request.Name.Trim().Length is < Limits.MinNameLength or > Limits.MaxNameLength || request.Name.Any(char.IsControl))
        {
            throw new RefusedException(
                BackendError.BadRequest, $"A name has {Limits.MinNameLength} to {Limits.MaxNameLength} characters.");
        }

        // The minimum holds only for registration; at sign-in a shorter password simply fails to
        // match.
        if (request.Password.Length > Limits.MaxPasswordLength || (request.Register && request.Password.Length < Limits.MinPasswordLength))
        {
            throw new RefusedException(
                BackendError.BadRequest, $"A password has {Limits.MinPasswordLength} to {Limits.MaxPasswordLength} characters.");
        }

        var key = IdentityKey(request);
        if (!attemptsByPeer.TryTake(peer) || !(request.Register || TryGuess(key, peer)))
        {
            throw new RefusedException(BackendError.Throttled, "Too many attempts. Wait a minute and try again.");
        }

        // Read now, because the returned function must not touch the storage. It stays null for a
        // registration and for an unknown name.
        var stored = request.Register ? null : storage.Find(RecordKind.Identity, key)?.Value;
        return () =>
        {
            if (stored is not null)
            {
                return PasswordHash.Matches(request.Password, stored) ? stored : null;
            }

            // An unknown name takes as long as a wrong password.
            var fresh = PasswordHash.Create(request.Password, options.PasswordRounds);
            return request.Register ? fresh : null;
        };
    }

    /// <summary>Gives the new credential's token.</summary>
    public string Finish(Request.IssueCredential request, string? passwordHash, string peer)
    {
        var key = IdentityKey(request);
        var identity = storage.Find(RecordKind.Identity, key);
        // Begin does not look for a taken name, and another registration may finish during the
        // hashing, so it is decided here.
        if (request.Register && identity is not null)
        {
            throw new RefusedException(BackendError.NameTaken, "That name is taken.");
        }

        // The identity may have been deleted, or registered anew with another salt, since Begin
        // read it. The hash that matched must still be the stored one.
        if (passwordHash is null || (!request.Register && identity?.Value != passwordHash))
        {
            throw new RefusedException(BackendError.WrongNameOrPassword, "Wrong name or password.");
        }

        // Comes after the other refusals, so a taken name uses up none of the address's allowance.
        if (request.Register && newNames?.TryTake(peer) == false)
        {
            throw new RefusedException(BackendError.Throttled, "Too many new names have come from this address today.");
        }

        guessesByNameAndPeer.Reset(Tokens.Hash($"{peer} {key}"));
        storage.Put(identity ?? new PrivateRecord(RecordKind.Identity, key, Value: passwordHash));
        var token = Tokens.Create();
        Tokens.Keep(storage, new PrivateRecord(RecordKind.Credential, TokenKey(request.Kind, token, null), key));
        return token;
    }

    /// <summary>Gives a short-lived token that is worthless without the text behind <paramref name="nonceHash"/>.</summary>
    public string Bind(Credential credential, string nonceHash)
    {
        // With an empty one, the new token would pass for a lasting credential and could be bound again for ever.
        if (nonceHash.Length != 2 * SHA256.HashSizeInBytes || !nonceHash.All(char.IsAsciiHexDigit))
        {
            throw new RefusedException(BackendError.BadRequest, "A nonce is given by its SHA-256 in hexadecimal.");
        }

        // A bound token is stored under a key that includes its nonce hash, so this lookup without
        // a nonce finds only lasting ones.
        var identity = IdentityOf(credential with { RawNonce = null });
        // Tokens.Keep drops expiring records first when an owner has too many; clearing dead ones
        // beforehand spares those still valid.
        foreach (var expired in storage.FindAll(RecordKind.Credential, identity.Key).Where(IsExpired))
        {
            storage.Delete(expired);
        }

        var token = Tokens.Create();
        var expiry = NodeKey.Of((options.Time.GetUtcNow() + NonceLifetime).ToUnixTimeMilliseconds());
        Tokens.Keep(storage, new PrivateRecord(RecordKind.Credential, TokenKey(credential.Kind, token, nonceHash), identity.Key, expiry));
        return token;
    }

    public bool IsValid(Credential credential) => Find(credential) is not null;

    public PrivateRecord IdentityOf(Credential credential) =>
        (Find(credential) is { } found ? storage.Find(RecordKind.Identity, found.Owner) : null)
        ?? throw new RefusedException(BackendError.InvalidCredential, "The credential is not valid.");

    public void Revoke(Credential credential)
    {
        if (Find(credential) is { } found)
        {
            storage.Delete(found);
        }
    }

    /// <summary>
    /// " Anna " and "ANNA" give the same key, while the kind keeps equal names at different
    /// providers apart.
    /// </summary>
    private static string IdentityKey(Request.IssueCredential request) => $"{request.Kind}:{request.Name.Trim().ToUpperInvariant()}";

    /// <summary>
    /// Lower case matches what Tokens.Hash yields for the raw nonce in Find, since Bind also
    /// accepts upper-case digits.
    /// </summary>
    private static string TokenKey(CredentialKind kind, string token, string? nonceHash) =>
        Tokens.Hash($"{kind}:{Tokens.Hash(token)}:{nonceHash?.ToLowerInvariant()}");

    /// <summary>
    /// The order matters: a sixth quick guess from one address stops at the first check and takes
    /// nothing from the allowance that all addresses share.
    /// </summary>
    private bool TryGuess(string key, string peer) =>
        guessesByNameAndPeer.TryTake(Tokens.Hash($"{peer} {key}")) && guessesByName.TryTake(Tokens.Hash(key));

    private PrivateRecord? Find(Credential credential)
    {
        var key = TokenKey(credential.Kind, credential.Token, credential.RawNonce is { } nonce ? Tokens.Hash(nonce) : null);
        return storage.Find(RecordKind.Credential, key) is { } found && !IsExpired(found) ? found : null;
    }

    /// <summary>
    /// A lasting credential has no number as its value, so parsing fails and it never expires.
    /// </summary>
    private bool IsExpired(PrivateRecord credential) =>
        long.TryParse(credential.Value, CultureInfo.InvariantCulture, out var expiry)
        && expiry <= options.Time.GetUtcNow().ToUnixTimeMilliseconds();
}

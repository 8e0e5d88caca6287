using System.Text.Json.Serialization;

namespace Vorlique.Protocol;

/// <summary>What a client asks. Each request gets one <see cref="Answer"/> or <see cref="Refusal"/> with its id, in order.</summary>
/// <remarks>Paths and values travel as text, and the backend trusts neither.</remarks>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "op")]
[JsonDerivedType(typeof(Read), "read")]
[JsonDerivedType(typeof(Write), "write")]
[JsonDerivedType(typeof(Exchange), "exchange")]
[JsonDerivedType(typeof(Listen), "listen")]
[JsonDerivedType(typeof(Follow), "follow")]
[JsonDerivedType(typeof(Unlisten), "unlisten")]
[JsonDerivedType(typeof(RemoveOnDisconnect), "removeOnDisconnect")]
[JsonDerivedType(typeof(KeepOnDisconnect), "keepOnDisconnect")]
[JsonDerivedType(typeof(IssueCredential), "issueCredential")]
[JsonDerivedType(typeof(BindCredential), "bindCredential")]
[JsonDerivedType(typeof(CheckCredential), "checkCredential")]
[JsonDerivedType(typeof(RevokeCredential), "revokeCredential")]
[JsonDerivedType(typeof(SignIn), "signIn")]
[JsonDerivedType(typeof(Resume), "resume")]
[JsonDerivedType(typeof(Link), "link")]
[JsonDerivedType(typeof(Reauthenticate), "reauthenticate")]
[JsonDerivedType(typeof(SignOut), "signOut")]
[JsonDerivedType(typeof(DeleteAccount), "deleteAccount")]
[JsonDerivedType(typeof(DiscardAccount), "discardAccount")]
public abstract record Request
{
    public long Id { get; init; }

    /// <summary>Names a write for good, so that it can be sent again, on any connection, and is done once.</summary>
    public string? Once { get; init; }

    /// <summary>How many characters the request's texts have together.</summary>
    [JsonIgnore]
    public int Length => (Once?.Length ?? 0) + this switch
    {
        Read read => LengthOf(read.Path, read.Selection),
        Listen listen => LengthOf(listen.Path, listen.Selection),
        Follow follow => LengthOf(follow.Path, follow.Selection),
        Write write => write.Path.Length + write.Json.Length,
        Exchange exchange => exchange.Path.Length,
        RemoveOnDisconnect removal => removal.Path.Length,
        KeepOnDisconnect kept => kept.Path.Length,
        IssueCredential issue => issue.Name.Length + issue.Password.Length,
        BindCredential bind => LengthOf(bind.Credential) + bind.NonceHash.Length,
        CheckCredential check => LengthOf(check.Credential),
        RevokeCredential revoke => LengthOf(revoke.Credential),
        SignIn signIn => LengthOf(signIn.Credential),
        Link link => LengthOf(link.Credential),
        Reauthenticate proof => LengthOf(proof.Credential),
        Resume resume => resume.Token.Length,
        DiscardAccount discard => discard.Token.Length,
        _ => 0,
    };

    /// <summary>Names the kind only, so that no password, token or player data can end up in a log.</summary>
    public sealed override string ToString() => GetType().Name;

    private static int LengthOf(string path, Selection selection) =>
        path.Length + (selection.OrderBy?.Length ?? 0) + (selection.StartAt?.Length ?? 0);

    private static int LengthOf(Credential? credential) => (credential?.Token.Length ?? 0) + (credential?.RawNonce?.Length ?? 0);

    public sealed record Read(string Path, Selection Selection) : Request;

    /// <summary>Replaces a node; "null" removes it.</summary>
    public sealed record Write(string Path, string Json) : Request;

    /// <summary>Writes an integer leaf if it still holds the expected value (0 when missing). The answer is what it held.</summary>
    public sealed record Exchange(string Path, long Expected, long Value) : Request;

    /// <summary>Asks for a <see cref="View"/> now and an <see cref="Update"/> after every change.</summary>
    public sealed record Listen(long Listener, string Path, Selection Selection) : Request;

    /// <summary>
    /// Asks for a <see cref="Patch"/> with every child that is added to a list or deleted from it. It begins with a <see cref="View"/> of
    /// the selection, or with what has happened since a position that an earlier connection reached.
    /// </summary>
    public sealed record Follow(long Listener, string Path, Selection Selection, long? After = null) : Request;

    public sealed record Unlisten(long Listener) : Request;

    public sealed record RemoveOnDisconnect(string Path) : Request;

    /// <summary>Takes a <see cref="RemoveOnDisconnect"/> back.</summary>
    public sealed record KeepOnDisconnect(string Path) : Request;

    /// <summary>Trades a name and password for a credential's token, registering them first when asked to.</summary>
    public sealed record IssueCredential(CredentialKind Kind, string Name, string Password, bool Register) : Request;

    public sealed record BindCredential(Credential Credential, string NonceHash) : Request;

    public sealed record CheckCredential(Credential Credential) : Request;

    public sealed record RevokeCredential(Credential Credential) : Request;

    /// <summary>Signs in to the credential's account, or without one to a new anonymous account.</summary>
    public sealed record SignIn(Credential? Credential) : Request;

    /// <summary>Takes up an earlier sign-in on a new connection.</summary>
    public sealed record Resume(string Token) : Request;

    public sealed record Link(Credential Credential) : Request;

    public sealed record Reauthenticate(Credential Credential) : Request;

    /// <summary>Ends the connection's sign-in and revokes its token.</summary>
    public sealed record SignOut : Request;

    public sealed record DeleteAccount : Request;

    /// <summary>Deletes the account of a sign-in token if it is anonymous. The connection's own sign-in stays.</summary>
    public sealed record DiscardAccount(string Token) : Request;
}

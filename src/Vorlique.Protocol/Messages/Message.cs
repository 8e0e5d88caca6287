using System.Text.Json.Serialization;

namespace Vorlique.Protocol;

/// <summary>What the backend sends to a client.</summary>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "is")]
[JsonDerivedType(typeof(Answer), "answer")]
[JsonDerivedType(typeof(Refusal), "refusal")]
[JsonDerivedType(typeof(View), "view")]
[JsonDerivedType(typeof(Patch), "patch")]
[JsonDerivedType(typeof(ListenerEnded), "listenerEnded")]
[JsonDerivedType(typeof(SignInRevoked), "signInRevoked")]
public abstract record Message
{
    /// <summary>How many characters of database JSON the message carries.</summary>
    [JsonIgnore]
    public int DataLength => this switch
    {
        Answer answer => answer.Json?.Length ?? 0,
        View view => view.Json.Length,
        Patch patch => patch.Edits.Sum(edit => edit.Path.Length + edit.Json.Length),
        _ => 0,
    };

    public sealed override string ToString() => GetType().Name;
}

/// <summary>A request succeeded and, if it changed anything, is on disk. Which fields are set depends on the request.</summary>
/// <param name="Writes">How many writes the account has had done <see cref="Request.Once"/>, which the ids of its next ones begin with.</param>
public sealed record Answer(long Id, string? Json = null, string? Token = null, User? User = null, long? Writes = null) : Message;

/// <summary>A request failed and changed nothing.</summary>
public sealed record Refusal(long Id, BackendError Error, string Reason) : Message;

/// <summary>A listener gets no more updates, usually because its client lost the right to read.</summary>
public sealed record ListenerEnded(long Listener, BackendError Error, string Reason) : Message;

/// <summary>The connection's sign-in was ended from elsewhere, for instance by deleting the account on another device.</summary>
public sealed record SignInRevoked : Message;

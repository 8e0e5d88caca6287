namespace Vorlique.Backend;

/// <summary>What a <see cref="PrivateRecord"/> is about. The numbers are stored.</summary>
internal enum RecordKind
{
    /// <summary>Keyed by user id.</summary>
    Account = 0,

    /// <summary>Keyed by the hash of a sign-in token, owned by a user id.</summary>
    SignIn = 1,

    /// <summary>Keyed by credential kind and name, owned by a user id once linked; holds the password's hash.</summary>
    Identity = 2,

    /// <summary>Keyed by the hash of a credential's token, owned by an identity; holds the expiry of one bound to a nonce.</summary>
    Credential = 3,

    /// <summary>Keyed by its owner, a user id, and the path to remove; holds the id of the connection on whose end that waits.</summary>
    DisconnectRemoval = 4,

    /// <summary>Keyed by the description of an index that has been built.</summary>
    Index = 5,

    /// <summary>Keyed by a mode and a timed job's name; holds when its last complete run began.</summary>
    JobRun = 6,

    /// <summary>Keyed by user id; holds what the account has stored of late.</summary>
    StorageUse = 7,

    /// <summary>Keyed by its owner, a user id or a hash, and what is limited; holds when the allowance will be full again.</summary>
    Allowance = 8,

    /// <summary>Keyed by the hash of a sign-in token, owned by a user id; holds the id of the connection that showed it last.</summary>
    Whereabouts = 9,

    /// <summary>Keyed and owned by a user id; holds the ids of the account's latest writes, newest first.</summary>
    DoneWrites = 10,
}

/// <summary>State outside the five trees, which no path leads to.</summary>
internal sealed record PrivateRecord(RecordKind Kind, string Key, string Owner = "", string Value = "");

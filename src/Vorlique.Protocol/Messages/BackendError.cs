namespace Vorlique.Protocol;

public enum BackendError
{
    /// <summary>The backend did not answer in time, or the connection broke first. A write may still have happened.</summary>
    Unreachable,
    PermissionDenied,
    BadRequest,
    TooLarge,

    /// <summary>Too many requests or wrong passwords; try again later.</summary>
    Throttled,

    /// <summary>The backend itself failed, and changed nothing.</summary>
    Internal,
    NotSignedIn,

    /// <summary>A token or credential is unknown, revoked or someone else's.</summary>
    InvalidCredential,

    CredentialAlreadyInUse,
    WrongNameOrPassword,
    NameTaken,

    /// <summary>A sign-in token is not enough for this: show one of the account's credentials first.</summary>
    ReauthenticationNeeded,
}

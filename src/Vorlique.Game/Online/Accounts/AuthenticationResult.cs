namespace Vorlique.Game.Online;

/// <summary>The outcome of a sign-in step.</summary>
public enum AuthenticationResult
{
    /// <summary>Signed in or linked, and this device has claimed the account.</summary>
    InitialLoginSuccess,

    /// <summary>The switch to the account that owns the credential failed at its sign-in.</summary>
    ReauthenticationFailed,

    /// <summary>That account's saved progress could not be read or written.</summary>
    DataLoadFailed,

    /// <summary>This device could not claim the account, or the method has no sign-in.</summary>
    Failed,

    /// <summary>Switched to the account that owns the credential; the session must be relaunched.</summary>
    ReauthenticationLoginSuccess,

    /// <summary>The provider or the service gave no account: cancelled, refused or no token.</summary>
    InitialLoginFailed,
}

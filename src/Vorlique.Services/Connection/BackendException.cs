namespace Vorlique.Services;

/// <summary>A request that the backend refused or did not answer.</summary>
public abstract class BackendException(BackendError error, string message) : Exception(message)
{
    public BackendError Error { get; } = error;
}

/// <summary>A failed database call.</summary>
public sealed class DatabaseException(BackendError error, string message) : BackendException(error, message);

/// <summary>A failed call to the account service.</summary>
public sealed class AccountException(BackendError error, string message) : BackendException(error, message);

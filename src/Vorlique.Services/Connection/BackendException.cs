namespace Vorlique.Services;

/// <summary>A request that the backend refused or did not answer.</summary>
public abstract class BackendException(BackendError error, string message) : Exception(message)
{
    public BackendError Error { get; } = error;
}

public sealed class DatabaseException(BackendError error, string message) : BackendException(error, message);

public sealed class AccountException(BackendError error, string message) : BackendException(error, message);

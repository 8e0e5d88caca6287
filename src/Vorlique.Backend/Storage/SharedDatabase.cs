namespace Vorlique.Backend;

/// <summary>A database that several servers share. Its driver lies outside this assembly, so that the game does not carry it.</summary>
public abstract class SharedDatabase
{
    /// <exception cref="StorageException">It cannot be reached or used.</exception>
    internal abstract IStorage Open(BackendOptions options);
}

/// <summary>A shared database failed, and with it the transaction. The message is one line for the operator.</summary>
public sealed class StorageException(string message, Exception? cause = null) : Exception(message, cause);

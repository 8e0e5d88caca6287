namespace Vorlique.Backend;

/// <summary>Ends a request with a refusal and undoes what it wrote. The client gets to see the message.</summary>
public sealed class RefusedException(BackendError error, string message) : Exception(message)
{
    public BackendError Error { get; } = error;
}

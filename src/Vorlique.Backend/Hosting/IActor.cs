namespace Vorlique.Backend;

/// <summary>
/// Something that lives inside the backend with an operator's rights. It sets timers on <see cref="BackendHost.Time"/>, hears of
/// <see cref="BackendHost.Committed"/> and acts through <see cref="BackendHost.OperateAsync{T}"/>. The backend disposes it first.
/// </summary>
public interface IActor : IDisposable
{
    void Start(BackendHost backend);
}

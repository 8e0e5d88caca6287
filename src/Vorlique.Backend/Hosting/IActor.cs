namespace Vorlique.Backend;

/// <summary>
/// Something that lives inside the backend with an operator's rights. It sets timers on <see cref="BackendHost.Time"/>, hears of
/// <see cref="BackendHost.Committed"/> and acts through <see cref="BackendHost.OperateAsync{T}"/>. The backend disposes it first.
/// Each of several servers has its own, which hears of that server's commits, so it looks at the data before it acts.
/// </summary>
public interface IActor : IDisposable
{
    void Start(BackendHost backend);
}

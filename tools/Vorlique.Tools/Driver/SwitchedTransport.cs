using Vorlique.Protocol;

namespace Vorlique.Tools;

/// <summary>A connection with a switch in it.</summary>
internal sealed class SwitchedTransport(Func<ITransport> connect, bool startsCut) : ITransport
{
    private ITransportListener? listener;
    private ITransport? inner;

    public void Start(ITransportListener listener)
    {
        this.listener = listener;
        SetCut(startsCut);
    }

    public void SetCut(bool cut)
    {
        if (cut)
        {
            Dispose();
            listener?.Disconnected();
        }
        else if (inner is null && listener is not null)
        {
            inner = connect();
            inner.Start(listener);
        }
    }

    public void Dispose()
    {
        inner?.Dispose();
        inner = null;
    }
}

using Vorlique.Backend;
using Vorlique.Protocol;

namespace Vorlique.Desktop;

/// <summary>The way to a backend that is still opening, so that the game can start beside it.</summary>
internal sealed class SoloTransport : ITransport
{
    private ITransportListener? game;
    private EmbeddedTransport? link;

    public void Start(ITransportListener listener) => game = listener;

    public void Connect(BackendHost backend)
    {
        link = new EmbeddedTransport(backend);
        link.Start(game ?? throw new InvalidOperationException("The game has not been started."));
    }

    public void Dispose() => link?.Dispose();
}

/*
 * Wraps a transport so that a test can silence it from a chosen message on. Guard puts a Line
 * between the transport and its listener; requests through Send and answers through Received draw
 * on one countdown, which the Breaker holds, so a Line made later stays cut too. Once it runs out,
 * messages are dropped without an error or a Disconnected call.
 */
using Vorlique.Protocol;

namespace Vorlique.Game.Tests;

/// <summary>Cuts a player off for good at the nth message after it was armed, be that a request of hers or the backend's answer.</summary>
internal sealed class Breaker(int moment)
{
    private int left = int.MaxValue;

    public bool HasBroken => left < 0;

    public void Arm() => left = moment;

    public ITransport Guard(ITransport line) => new Line(this, line);

    /// <summary>
    /// After Arm with moment 2, left goes 1, 0, -1: two messages pass, the third and later ones are
    /// dropped.
    /// </summary>
    private bool Passes() => --left >= 0;

    private sealed class Line(Breaker breaker, ITransport line) : ITransport, ITransportListener, IConnection
    {
        private ITransportListener listener = null!;
        private IConnection connection = null!;

        public void Start(ITransportListener listener)
        {
            this.listener = listener;
            line.Start(this);
        }

        public void Connected(IConnection opened)
        {
            connection = opened;
            listener.Connected(this);
        }

        public void Send(Request request)
        {
            if (breaker.Passes())
            {
                connection.Send(request);
            }
        }

        public void Received(Message message)
        {
            if (breaker.Passes())
            {
                listener.Received(message);
            }
        }

        public void Close() => connection.Close();

        public void Disconnected() => listener.Disconnected();

        public void Dispose() => line.Dispose();
    }
}

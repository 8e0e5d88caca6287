using System.IO.Pipelines;
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.Http.Features;

namespace Vorlique.Server;

/// <summary>Stands before the hub: turns away an address with too many connections, and reads no client faster than its quota.</summary>
internal sealed class Doorman(Quotas quotas, TimeProvider time)
{
    /// <summary>What a new socket is charged for the work that it makes. A classroom that reconnects at once still waits only a second.</summary>
    private const int BytesPerSocket = 32 * 1024;

    private readonly Seats<Visitor> sockets = SeatsFor(quotas, time);
    private readonly Seats<Visitor> games = SeatsFor(quotas, time);

    /// <summary>What counts as one address. A household with IPv6 has all of a /64 network to choose from.</summary>
    public static string PeerOf(IPAddress? address) => address switch
    {
        null => "unknown",
        { IsIPv4MappedToIPv6: true } => address.MapToIPv4().ToString(),
        { AddressFamily: AddressFamily.InterNetworkV6 } => new IPAddress([.. address.GetAddressBytes()[..8], .. new byte[8]]).ToString(),
        _ => address.ToString(),
    };

    /// <summary>
    /// Hangs up on an address with too many sockets, also if it would never have asked for anything, and reads the others no faster than
    /// their quota, whether they carry a game or not.
    /// </summary>
    public async Task AnswerAsync(ConnectionContext socket, ConnectionDelegate next)
    {
        var peer = PeerOf((socket.RemoteEndPoint as IPEndPoint)?.Address);
        if (sockets.Take(peer) is { } visitor)
        {
            try
            {
                visitor.Bytes.Charge(BytesPerSocket);
                socket.Transport = Pace(socket.Transport, visitor);
                await next(socket);
            }
            finally
            {
                sockets.Leave(peer, visitor);
            }
        }
    }

    /// <summary>Turns a game away before its request becomes a connection, which would cost far more.</summary>
    public async Task AdmitAsync(HttpContext http, RequestDelegate next)
    {
        var peer = PeerOf(http.Connection.RemoteIpAddress);
        if (games.Take(peer) is not { } visitor)
        {
            http.Response.StatusCode = StatusCodes.Status429TooManyRequests;
            return;
        }

        try
        {
            http.Features.Set(visitor);
            await next(http);
        }
        finally
        {
            games.Leave(peer, visitor);
        }
    }

    public Task ServeAsync(ConnectionContext connection, ConnectionDelegate hub)
    {
        connection.Transport = Pace(connection.Transport, connection.GetHttpContext()!.Features.GetRequiredFeature<Visitor>());
        return hub(connection);
    }

    private static Seats<Visitor> SeatsFor(Quotas quotas, TimeProvider time) => new(
        neighbour => new(Allowance.Beside(neighbour?.Bytes, quotas.Bytes, quotas.AddressWeight, time), neighbour?.Turns ?? new()),
        quotas.ConnectionsPerAddress,
        time);

    private Duplex Pace(IDuplexPipe transport, Visitor visitor) =>
        new(new PacedReader(transport.Input, visitor.Bytes, visitor.Turns, time), transport.Output);

    private sealed record Visitor(Allowance Bytes, Turns Turns);

    private sealed record Duplex(PipeReader Input, PipeWriter Output) : IDuplexPipe;
}

using System.IO.Pipelines;
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Connections;

namespace Vorlique.Server;

/// <summary>Stands before the hub: turns away an address with too many connections, and reads no client faster than its quota.</summary>
internal sealed class Doorman(Quotas quotas, TimeProvider time)
{
    private readonly Seats<Allowance> seats = new(
        _ => new Allowance(new Rate(Limits.WriteLength, 1024.0 * quotas.KilobytesPerSecond), time), quotas.ConnectionsPerAddress, time);

    /// <summary>What counts as one address. A household with IPv6 has all of a /64 network to choose from.</summary>
    public static string PeerOf(IPAddress? address) => address switch
    {
        null => "unknown",
        { IsIPv4MappedToIPv6: true } => address.MapToIPv4().ToString(),
        { AddressFamily: AddressFamily.InterNetworkV6 } => new IPAddress([.. address.GetAddressBytes()[..8], .. new byte[8]]).ToString(),
        _ => address.ToString(),
    };

    public async Task ServeAsync(ConnectionContext connection, ConnectionDelegate hub)
    {
        var peer = PeerOf(connection.GetHttpContext()?.Connection.RemoteIpAddress);
        if (seats.Take(peer) is not { } bytes)
        {
            return;
        }

        var transport = connection.Transport;
        try
        {
            connection.Transport = new Duplex(new PacedReader(transport.Input, bytes, time), transport.Output);
            await hub(connection);
        }
        finally
        {
            connection.Transport = transport;
            seats.Leave(peer, bytes);
        }
    }

    private sealed record Duplex(PipeReader Input, PipeWriter Output) : IDuplexPipe;
}

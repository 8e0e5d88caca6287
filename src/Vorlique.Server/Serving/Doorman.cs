using System.IO.Pipelines;
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Connections;

namespace Vorlique.Server;

/// <summary>Stands before the hub: turns away an address that has too many connections, and reads no client faster than its quota.</summary>
internal sealed class Doorman(Quotas quotas, TimeProvider time)
{
    /// <summary>Every connection starts with a full allowance, so connecting again and again must not be free.</summary>
    private readonly Allowances arrivals = new(new Rate(3.0 * quotas.ConnectionsPerAddress, quotas.ConnectionsPerAddress / 50.0), time);
    private readonly Dictionary<string, int> connections = [];
    private readonly Lock gate = new();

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
        if (!TryEnter(peer))
        {
            return;
        }

        var transport = connection.Transport;
        try
        {
            var bytes = new Allowance(new Rate(2 * Limits.WriteLength, 1024.0 * quotas.KilobytesPerSecond), time);
            connection.Transport = new Duplex(new PacedReader(transport.Input, bytes, time), transport.Output);
            await hub(connection);
        }
        finally
        {
            connection.Transport = transport;
            Leave(peer);
        }
    }

    private bool TryEnter(string peer)
    {
        lock (gate)
        {
            var open = connections.GetValueOrDefault(peer);
            var mayEnter = open < quotas.ConnectionsPerAddress && arrivals.TryTake(peer);
            if (mayEnter)
            {
                connections[peer] = open + 1;
            }

            return mayEnter;
        }
    }

    private void Leave(string peer)
    {
        lock (gate)
        {
            if (--connections[peer] == 0)
            {
                connections.Remove(peer);
            }
        }
    }

    private sealed record Duplex(PipeReader Input, PipeWriter Output) : IDuplexPipe;
}

using System.Net;
using System.Net.Sockets;
using LiteNetLib;

namespace Rooms;

/// <summary>The entrance of the service on the network. Its events arrive on other threads.</summary>
/// <param name="address">One of this machine's, or <see cref="IPAddress.Any"/> for all.</param>
/// <param name="port">0 takes one that is free.</param>
public sealed class UdpDoor(IPAddress address, int port) : IDoor
{
    NetManager? manager;

    public int Port => manager?.LocalPort ?? port;
    public string Address => $"{address}:{Port}";

    void IDoor.Open(Func<Link, ILinkOwner> welcome)
    {
        TryOut();
        manager = UdpLink.NewManager(welcome);
        manager.UnsyncedEvents = true;
        manager.IPv6Enabled = address.AddressFamily == AddressFamily.InterNetworkV6;
        if (!manager.Start(address.AddressFamily == AddressFamily.InterNetwork ? address : IPAddress.Any,
            manager.IPv6Enabled ? address : IPAddress.IPv6Any, port))
            throw new IOException($"Port {port} of {address} cannot be opened");
    }

    /// <summary>Tests the port, because the library does not report what is wrong.</summary>
    void TryOut()
    {
        try
        {
            using var socket = new Socket(address.AddressFamily, SocketType.Dgram, ProtocolType.Udp);
            socket.Bind(new IPEndPoint(address, port));
        }
        catch (SocketException e)
        {
            throw new IOException(e.SocketErrorCode switch
            {
                SocketError.AddressAlreadyInUse => $"Port {port} of {address} is taken",
                SocketError.AddressNotAvailable => $"{address} is no address of this machine",
                _ => $"Port {port} of {address} cannot be opened: {e.Message}",
            }, e);
        }
    }

    void IDoor.Poll() { }

    void IDoor.Push() => manager?.TriggerUpdate();

    /// <summary>Tells all players.</summary>
    public void Dispose() => manager?.Stop();
}

#pragma warning disable RS0030 // there is no game here whose Chance could be asked
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace PexloGames.Tests;

/// <summary>A stretch of bad network before a service on this machine: packets come late, overtake each other, or never arrive.</summary>
public sealed class BadNetwork : IDisposable
{
    readonly int servicePort;
    readonly double loss;
    readonly int delay, jitter;
    readonly UdpClient front = new(new IPEndPoint(IPAddress.Loopback, 0));
    readonly ConcurrentDictionary<IPEndPoint, UdpClient> players = new();

    /// <param name="loss">The share of packets that never arrive.</param>
    /// <param name="delay">Milliseconds each way.</param>
    /// <param name="jitter">So many milliseconds more or less.</param>
    public BadNetwork(int servicePort, double loss, int delay, int jitter)
    {
        (this.servicePort, this.loss, this.delay, this.jitter) = (servicePort, loss, delay, jitter);
        _ = Pass(front, async packet =>
        {
            var back = players.GetOrAdd(packet.RemoteEndPoint, player => Connect(player));
            await back.SendAsync(packet.Buffer);
        });
    }

    public int Port => ((IPEndPoint)front.Client.LocalEndPoint!).Port;

    UdpClient Connect(IPEndPoint player)
    {
        var back = new UdpClient();
        back.Connect(IPAddress.Loopback, servicePort);
        _ = Pass(back, async packet => await front.SendAsync(packet.Buffer, player));
        return back;
    }

    async Task Pass(UdpClient from, Func<UdpReceiveResult, Task> on)
    {
        try
        {
            while (true) _ = Late(await from.ReceiveAsync(), on);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The network is gone.
        }
    }

    async Task Late(UdpReceiveResult packet, Func<UdpReceiveResult, Task> on)
    {
        if (Random.Shared.NextDouble() < loss) return;

        await Task.Delay(delay + Random.Shared.Next(-jitter, jitter + 1));
        try
        {
            await on(packet);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // Too late.
        }
    }

    public void Dispose()
    {
        front.Dispose();
        foreach (var back in players.Values) back.Dispose();
    }
}

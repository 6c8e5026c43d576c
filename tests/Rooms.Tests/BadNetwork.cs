#pragma warning disable RS0030 // there is no game here whose Chance could be asked
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace PexloGames.Tests;

/// <summary>A stretch of bad network before a service on this machine: packets come late, overtake each other, or never arrive.</summary>
public sealed class BadNetwork : IDisposable
{
    const int socketBytes = 4 * 1024 * 1024;

    readonly int servicePort;
    readonly double loss;
    readonly int delay, jitter;
    readonly UdpClient front = new(new IPEndPoint(IPAddress.Loopback, 0));
    readonly ConcurrentDictionary<IPEndPoint, UdpClient> players = new();

    /// <summary>What each packet does when it arrives, and at which tick.</summary>
    readonly PriorityQueue<Action, long> underWay = new();
    readonly Timer deliveries;

    /// <param name="loss">The share of packets that never arrive.</param>
    /// <param name="delay">Milliseconds each way.</param>
    /// <param name="jitter">So many milliseconds more or less.</param>
    public BadNetwork(int servicePort, double loss, int delay, int jitter)
    {
        this.servicePort = servicePort;
        this.loss = loss;
        this.delay = delay;
        this.jitter = jitter;
        (front.Client.ReceiveBufferSize, front.Client.SendBufferSize) = (socketBytes, socketBytes);
        deliveries = new Timer(_ => Deliver(), null, 1, Timeout.Infinite);
        _ = Pass(front, packet =>
        {
            var back = players.GetOrAdd(packet.RemoteEndPoint, Connect);
            return () => back.Send(packet.Buffer);
        });
    }

    public int Port => ((IPEndPoint)front.Client.LocalEndPoint!).Port;

    /// <summary>The packets that the service has sent.</summary>
    public int Answers { get; private set; }

    /// <summary>Sends the service a packet as if it came from each of the players.</summary>
    public void Forge(byte[] packet)
    {
        foreach (var back in players.Values) back.Send(packet);
    }

    UdpClient Connect(IPEndPoint player)
    {
        var back = new UdpClient();
        back.Connect(IPAddress.Loopback, servicePort);
        _ = Pass(back, packet =>
        {
            Answers++;
            return () => front.Send(packet.Buffer, player);
        });
        return back;
    }

    async Task Pass(UdpClient from, Func<UdpReceiveResult, Action> on)
    {
        try
        {
            while (true)
            {
                var packet = await from.ReceiveAsync();
                if (Random.Shared.NextDouble() < loss) continue;
                lock (underWay) underWay.Enqueue(on(packet), Environment.TickCount64 + delay + Random.Shared.Next(-jitter, jitter + 1));
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The network is gone.
        }
    }

    void Deliver()
    {
        while (TryTake(out var arrive))
            try
            {
                arrive();
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                // Too late.
            }
        try
        {
            deliveries.Change(1, Timeout.Infinite);
        }
        catch (ObjectDisposedException)
        {
            // That was the last one.
        }
    }

    bool TryTake(out Action arrive)
    {
        lock (underWay) return underWay.TryPeek(out arrive!, out long at) && at <= Environment.TickCount64 && underWay.TryDequeue(out arrive!, out _);
    }

    public void Dispose()
    {
        deliveries.Dispose();
        front.Dispose();
        foreach (var back in players.Values) back.Dispose();
    }
}

using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using LiteNetLib;

namespace Rooms;

/// <summary>A player's way through the network to the service at this address.</summary>
public sealed class UdpLine(string address, int port) : ILine
{
    long workedAt = Environment.TickCount64;

    /// <summary>Whether the next packet gets lost on the way. A good line loses none.</summary>
    internal Func<byte[], bool>? IsLost { get; init; }

    /// <summary>Otherwise everything happens while it is polled, and that has to be often.</summary>
    internal bool HasThreads { get; init; } = true;

    NetManager manager => field ??= UdpLink.NewManager(isLost: IsLost);
    string Address => address;
    int Port => port;

    Link ILine.Open(ILinkOwner owner)
    {
        if (!manager.IsRunning && HasThreads) manager.Start();
        else if (!manager.IsRunning) manager.StartInManualMode(0);
        return new NearEnd(this, owner);
    }

    void Work()
    {
        long now = Environment.TickCount64;
        manager.ManualUpdate(now - workedAt);
        workedAt = now;
    }

    public void Dispose() => manager.Stop();

    sealed class NearEnd : UdpLink
    {
        readonly UdpLine line;

        /// <summary>Finding out what a name stands for can take as long as it likes.</summary>
        readonly Task<IPAddress[]> addresses;

        public NearEnd(UdpLine line, ILinkOwner owner)
        {
            this.line = line;
            Owner = owner;
            addresses = Dns.GetHostAddressesAsync(line.Address);
        }

        public override void Poll()
        {
            if (!HasPeer && addresses.IsCompleted) Connect();
            line.manager.PollEvents();
            if (!line.HasThreads) line.Work();
        }

        void Connect()
        {
            var known = addresses.IsCompletedSuccessfully ? addresses.Result : [];
            var address = known.FirstOrDefault(one => one.AddressFamily == AddressFamily.InterNetwork) ?? known.FirstOrDefault();
            if (address is null || IPAddress.IsLoopback(address) && line.HasThreads && !IsServedHere(line.Port)) Owner?.Closed(LostCause.NoAnswer);
            else Use(line.manager.Connect(new IPEndPoint(address, line.Port), Key));
        }

        /// <summary>Nobody has to wait for a service on his own machine that is not running.</summary>
        static bool IsServedHere(int port)
        {
            try
            {
                return IPGlobalProperties.GetIPGlobalProperties().GetActiveUdpListeners().Any(listener => listener.Port == port);
            }
            catch (Exception e) when (e is NetworkInformationException or PlatformNotSupportedException or IOException or UnauthorizedAccessException)
            {
                return true; // it cannot be told, so it has to be tried
            }
        }
    }
}

using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using LiteNetLib;

namespace Rooms;

/// <summary>A player's connection to the service over the network.</summary>
public sealed class UdpLine(string address, int port) : ILine
{
    long workedAt = Environment.TickCount64;

    /// <summary>Decides whether the next packet is lost, for tests.</summary>
    internal Func<byte[], bool>? IsLost { get; init; }

    /// <summary>The address of this machine from which it is used, for tests.</summary>
    internal IPAddress From { get; init; } = IPAddress.Any;

    /// <summary>If it is false, everything happens during polling, which then has to be frequent.</summary>
    internal bool HasThreads { get; init; } = true;

    NetManager manager => field ??= UdpLink.NewManager(isLost: IsLost);
    string Address => address;
    int Port => port;

    /// <summary>Each attempt gets a fresh socket, because the last one may have failed with the connection, for example while the machine slept.</summary>
    Link ILine.Open(ILinkOwner owner)
    {
        manager.Stop();
        if (HasThreads) manager.Start(From, IPAddress.IPv6Any, 0);
        else manager.StartInManualMode(From, IPAddress.IPv6Any, 0);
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

        /// <summary>A service that was started again in between gives out a second ticket.</summary>
        const int mostTickets = 5;

        int tickets;

        /// <summary>The name is resolved in the background, because that may take long.</summary>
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
            else Use(line.manager.Connect(new IPEndPoint(address, line.Port), Knock()));
        }

        protected override void KnockAgain(IPEndPoint service, ReadOnlySpan<byte> ticket)
        {
            if (++tickets > mostTickets) Owner?.Closed(LostCause.NoAnswer);
            else if (Owner is not null) Use(line.manager.Connect(new IPEndPoint(service.Address, service.Port), Knock(ticket)));
        }

        /// <summary>A quick test, so that nobody waits for a service on his own machine that is not running.</summary>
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

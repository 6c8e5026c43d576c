using System.Buffers.Binary;
using System.Net;
using LiteNetLib;
using LiteNetLib.Layers;
using LiteNetLib.Utils;

namespace Rooms;

/// <summary>One end of a connection over the network.</summary>
class UdpLink : Link
{
    static readonly LibraryComplaints complaints = new();

    /// <summary>Who knocks without this key is ignored.</summary>
    static readonly byte[] key = NetDataWriter.FromString("dinosaurs").CopyData();

    /// <summary>Above this number, packets wait while the connection is busy, and are filled.</summary>
    const int fullerPacketsFrom = 16;

    /// <summary>With a round-trip time of 200 ms, packets leave every 33 ms.</summary>
    const int gatheringPerRoundTrip = 6;

    /// <summary>Lost packets are repeated early, because all later ones wait for them.</summary>
    const float roundTripsUntilResent = 1.3f;

    NetPeer? peer;
    string origin = "";
    long sentAt;

    protected ILinkOwner? Owner { get; set; }
    protected bool HasPeer => peer is not null;

    public override int PacketSize => peer!.GetMaxSinglePacketSize(DeliveryMethod.ReliableOrdered);
    public override bool HasRoom => peer is not null && peer.GetPacketsCountInReliableQueue(true) < fullerPacketsFrom;
    public override bool IsGathering => Environment.TickCount64 - sentAt < RoundTrip / gatheringPerRoundTrip;
    public override string Origin => origin;
    public override int RoundTrip => peer?.RoundTripTime ?? 0;

    /// <param name="welcome">Who takes care of somebody who comes in; without it nobody is let in.</param>
    /// <param name="isLost">Whether the next packet gets lost on the way, for tests.</param>
    public static NetManager NewManager(Func<Link, ILinkOwner>? welcome = null, Func<byte[], bool>? isLost = null)
    {
        NetDebug.Logger = complaints;
        var events = new EventBasedNetListener();
        var tickets = welcome is null ? null : new Tickets();
        events.PeerConnectedEvent += peer =>
        {
            if (peer.Tag is null && welcome is not null) new UdpLink().Use(peer, welcome);
            else OwnerOf(peer)?.Opened();
        };
        events.NetworkReceiveEvent += (peer, reader, _, method) =>
        {
            // The other ways need no number that only the player knows, so anybody could speak in his name.
            if (method == DeliveryMethod.ReliableOrdered) OwnerOf(peer)?.Received(reader.GetRemainingBytesSpan());
        };
        events.PeerDisconnectedEvent += (peer, info) =>
        {
            if (info.Reason == DisconnectReason.ConnectionRejected && info.AdditionalData.AvailableBytes == sizeof(short) + Tickets.Size)
                (peer.Tag as UdpLink)?.KnockAgain(peer, info.AdditionalData.GetRemainingBytes()[sizeof(short)..]);
            else OwnerOf(peer)?.Closed(CauseOf(info));
        };
        events.ConnectionRequestEvent += request =>
        {
            var knock = request.Data.GetRemainingBytesSpan();
            if (tickets is null || !knock.StartsWith(key)) request.RejectForce();
            else if (tickets.IsValid(request.RemoteEndPoint, knock[key.Length..])) request.Accept();
            // Older games know nothing of tickets and read the cause. The answer is shorter than the question, or others could be flooded with it.
            else request.RejectForce([.. BitConverter.GetBytes((short)LostCause.GameIsOld), .. tickets.For(request.RemoteEndPoint)]);
        };
        return new NetManager(events, new Gate(tickets, isLost))
        {
            AutoRecycle = true,
            UseNativeSockets = false, // those end their reading thread for good when the process is paused
            DisconnectTimeout = Wire.SilenceUntilLost * 1000,
            ReconnectDelay = 100, // a busy service may well lose the first knock
            MaxConnectAttempts = 100,
        };
    }

    /// <param name="ticket">As the service has given it out; none at first.</param>
    protected static byte[] Knock(ReadOnlySpan<byte> ticket = default) => [.. key, .. ticket];

    /// <summary>The service wants to see this ticket.</summary>
    protected virtual void KnockAgain(IPEndPoint service, ReadOnlySpan<byte> ticket) { }

    protected void Use(NetPeer peer)
    {
        this.peer = peer;
        peer.Tag = this;
        peer.ResendRttMultiplier = roundTripsUntilResent;
    }

    void Use(NetPeer peer, Func<Link, ILinkOwner> welcome)
    {
        Use(peer);
        origin = PlaceOf(peer.Address);
        Owner = welcome(this);
    }

    /// <summary>Everybody has many addresses of version 6, which begin alike.</summary>
    static string PlaceOf(IPAddress address)
    {
        byte[] bytes = address.GetAddressBytes();
        return address.IsIPv4MappedToIPv6 || bytes.Length == 4 ? address.MapToIPv4().ToString() : Convert.ToHexString(bytes, 0, 8);
    }

    public override void Send(ReadOnlySpan<byte> packet)
    {
        sentAt = Environment.TickCount64;
        peer!.Send(packet, DeliveryMethod.ReliableOrdered);
    }

    public override void Push() => peer?.NetManager.TriggerUpdate();

    public override void Close(LostCause cause)
    {
        Owner = null;
        peer?.Disconnect(BitConverter.GetBytes((short)cause));
    }

    /// <summary>
    /// Drops packets that nobody honest sends, such as those that would end somebody's connection in his name. The library's own fragments are
    /// among them, because unfinished ones could fill the memory: <see cref="Pieces"/> takes their place. Their sender stays, because his address
    /// may be forged.
    /// </summary>
    /// <param name="tickets">The service's; null for a player.</param>
    sealed class Gate(Tickets? tickets, Func<byte[], bool>? isLost) : PacketLayerBase(0)
    {
        const byte fragment = 0x80, kind = 0x1F, message = 1, receipt = 3, knock = 6, several = 13, unknown = 15;

        /// <summary>The shortest of kind "unknown" that asks whether a connection is still there. The shorter ones only answer.</summary>
        const int question = 3;

        public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
        {
            var packet = data.AsSpan(0, length);
            if (length > 0 && ((data[0] & fragment) != 0 || IsStrangeMixture(packet) || IsForged(endPoint, packet)) || isLost?.Invoke(data) == true) length = 0;
        }

        /// <summary>
        /// Only messages and receipts travel together in one packet. Anything else in there would get past this gate, and hundreds of questions
        /// would each be answered.
        /// </summary>
        static bool IsStrangeMixture(ReadOnlySpan<byte> packet)
        {
            if ((packet[0] & kind) != several) return false;

            for (var rest = packet[1..]; !rest.IsEmpty;)
            {
                int size = rest.Length > sizeof(ushort) ? BinaryPrimitives.ReadUInt16LittleEndian(rest) : 0;
                if (size == 0 || size > rest.Length - sizeof(ushort)) return true;

                byte head = rest[sizeof(ushort)];
                if ((head & fragment) != 0 || (head & kind) is < message or > receipt) return true;
                rest = rest[(sizeof(ushort) + size)..];
            }
            return false;
        }

        public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
        {
            if (isLost?.Invoke(data) == true) length = 0;
        }

        bool IsForged(IPEndPoint sender, ReadOnlySpan<byte> packet)
        {
            bool isConnected = sender is NetPeer { ConnectionState: LiteNetLib.ConnectionState.Connected };
            return (packet[0] & kind) switch
            {
                knock => tickets is null || isConnected && !(packet.Length > Tickets.Size && tickets.IsValid(sender, packet[^Tickets.Size..])),
                unknown => tickets is not null && (isConnected || packet.Length < question),
                _ => false,
            };
        }
    }

    /// <summary>The library complains of every bad packet, so anybody could fill the disk with them.</summary>
    sealed class LibraryComplaints : INetLogger
    {
        const int millisecondsOfSilence = 60_000;

        long next;

        public void WriteNet(NetLogLevel level, string text, params object[] arguments)
        {
            long now = Environment.TickCount64, due = Interlocked.Read(ref next);
            if (now >= due && Interlocked.CompareExchange(ref next, now + millisecondsOfSilence, due) == due) Console.WriteLine(text);
        }
    }

    static ILinkOwner? OwnerOf(NetPeer peer) => (peer.Tag as UdpLink)?.Owner;

    static LostCause CauseOf(DisconnectInfo info)
    {
        if (info.AdditionalData is { } data && data.TryGetShort(out short cause)) return (LostCause)cause;

        return info.Reason == DisconnectReason.RemoteConnectionClose ? LostCause.ClosedByService : LostCause.NoAnswer;
    }
}

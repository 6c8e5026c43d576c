using System.Net;
using LiteNetLib;
using LiteNetLib.Layers;

namespace Rooms;

/// <summary>One end of a connection over the network.</summary>
class UdpLink : Link
{
    /// <summary>Packets without this key are ignored.</summary>
    public const string Key = "dinosaurs";

    /// <summary>Above this number, packets wait while the connection is busy, and are filled.</summary>
    const int FullerPacketsFrom = 16;

    /// <summary>With a round-trip time of 200 ms, packets leave every 33 ms.</summary>
    const int GatheringPerRoundTrip = 6;

    /// <summary>Lost packets are repeated early, because all later ones wait for them.</summary>
    const float RoundTripsUntilResent = 1.3f;

    NetPeer? peer;
    long sentAt;

    protected ILinkOwner? Owner { get; set; }
    protected bool HasPeer => peer is not null;

    public override int PacketSize => peer!.GetMaxSinglePacketSize(DeliveryMethod.ReliableOrdered);
    public override bool HasRoom => peer is not null && peer.GetPacketsCountInReliableQueue(true) < FullerPacketsFrom;
    public override bool IsGathering => Environment.TickCount64 - sentAt < RoundTrip / GatheringPerRoundTrip;
    public override string Origin => peer?.Address.ToString() ?? "";
    public override int RoundTrip => peer?.RoundTripTime ?? 0;

    /// <param name="welcome">Who takes care of somebody who comes in; without it nobody is let in.</param>
    /// <param name="isLost">Whether the next packet gets lost on the way, for tests.</param>
    public static NetManager NewManager(Func<Link, ILinkOwner>? welcome = null, Func<byte[], bool>? isLost = null)
    {
        var events = new EventBasedNetListener();
        events.PeerConnectedEvent += peer =>
        {
            if (peer.Tag is null && welcome is not null) new UdpLink().Use(peer, welcome);
            else OwnerOf(peer)?.Opened();
        };
        events.NetworkReceiveEvent += (peer, reader, _, _) => OwnerOf(peer)?.Received(reader.GetRemainingBytesSpan());
        events.PeerDisconnectedEvent += (peer, info) => OwnerOf(peer)?.Closed(CauseOf(info));
        events.ConnectionRequestEvent += request =>
        {
            if (welcome is null) request.Reject();
            else request.AcceptIfKey(Key);
        };
        return new NetManager(events, new WholePackets(isLost))
        {
            AutoRecycle = true,
            UseNativeSockets = false, // those end their reading thread for good when the process is paused
            DisconnectTimeout = Wire.SilenceUntilLost * 1000,
            ReconnectDelay = 100, // a busy service may well lose the first knock
            MaxConnectAttempts = 100,
        };
    }

    protected void Use(NetPeer peer)
    {
        this.peer = peer;
        peer.Tag = this;
        peer.ResendRttMultiplier = RoundTripsUntilResent;
    }

    void Use(NetPeer peer, Func<Link, ILinkOwner> welcome)
    {
        Use(peer);
        Owner = welcome(this);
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
    /// Splits large messages into <see cref="Pieces"/>. The library's own fragments are rejected, because unfinished ones could fill the
    /// memory.
    /// </summary>
    sealed class WholePackets(Func<byte[], bool>? isLost) : PacketLayerBase(0)
    {
        const byte fragment = 0x80;

        public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
        {
            if (length > 0 && (data[0] & fragment) != 0 || isLost?.Invoke(data) == true) length = 0;
        }

        public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
        {
            if (isLost?.Invoke(data) == true) length = 0;
        }
    }

    static ILinkOwner? OwnerOf(NetPeer peer) => (peer.Tag as UdpLink)?.Owner;

    static LostCause CauseOf(DisconnectInfo info)
    {
        if (info.AdditionalData is { } data && data.TryGetShort(out short cause)) return (LostCause)cause;

        return info.Reason == DisconnectReason.RemoteConnectionClose ? LostCause.ClosedByService : LostCause.NoAnswer;
    }
}

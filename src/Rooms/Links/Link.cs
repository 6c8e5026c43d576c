namespace Rooms;

/// <summary>Receives the events of one end of a connection.</summary>
interface ILinkOwner
{
    void Opened();
    void Received(ReadOnlySpan<byte> packet);

    /// <summary>The other end has closed the connection, or it was lost. Nothing follows after this.</summary>
    void Closed(LostCause cause);
}

/// <summary>
/// One end of a connection between a player and the service. Packets arrive complete, once and in order, or the connection is lost.
/// </summary>
abstract class Link
{
    /// <summary>The largest packet in bytes.</summary>
    public virtual int PacketSize => 1000;

    /// <summary>False while so much data is on its way that it is better to wait and send fuller packets.</summary>
    public virtual bool HasRoom => true;

    /// <summary>
    /// True for a moment after a packet, longer for slow connections. Messages should be collected meanwhile, because every lost packet
    /// delays all later ones.
    /// </summary>
    public virtual bool IsGathering => false;

    /// <summary>The address of the other end. Empty if it is unknown.</summary>
    public virtual string Origin => "";

    /// <summary>The round-trip time in milliseconds.</summary>
    public abstract int RoundTrip { get; }

    public abstract void Send(ReadOnlySpan<byte> packet);

    /// <summary>Sends everything at once.</summary>
    public virtual void Push() { }

    /// <summary>Reports events to the owner. The service's ends do this by themselves.</summary>
    public virtual void Poll() { }

    /// <summary>Tells the other end the cause. The owner receives no further events.</summary>
    public abstract void Close(LostCause cause);
}

/// <summary>A player's connection to the service. The client that uses it disposes it.</summary>
public interface ILine : IDisposable
{
    /// <summary>Starts to connect. It can be called again after the last link was closed.</summary>
    internal Link Open(ILinkOwner owner);
}

/// <summary>The entrance of the service for players' connections.</summary>
public interface IDoor : IDisposable
{
    /// <summary>The address that players connect to.</summary>
    string Address { get; }

    internal void Open(Func<Link, ILinkOwner> welcome);

    internal void Poll();

    /// <summary>Sends everything on all connections at once.</summary>
    internal void Push();
}

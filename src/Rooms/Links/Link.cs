namespace Rooms;

/// <summary>Who uses one end of a line.</summary>
interface ILinkOwner
{
    void Opened();
    void Received(ReadOnlySpan<byte> packet);

    /// <summary>The other end closed it, or it broke. Nothing comes after this.</summary>
    void Closed(LostCause cause);
}

/// <summary>One end of a line between a player and the service. Packets arrive whole, once and in order, or the line is lost.</summary>
abstract class Link
{
    /// <summary>So much travels in one piece.</summary>
    public virtual int PacketSize => 1000;

    /// <summary>False while so much is under way that it is better to wait and send fuller packets.</summary>
    public virtual bool HasRoom => true;

    /// <summary>
    /// True for a moment after a packet, the longer the way is: what comes meanwhile had better travel together, because each packet
    /// that is lost holds up all that follow.
    /// </summary>
    public virtual bool IsGathering => false;

    /// <summary>The machine at the other end, or nothing.</summary>
    public virtual string Origin => "";

    /// <summary>Milliseconds there and back.</summary>
    public abstract int RoundTrip { get; }

    public abstract void Send(ReadOnlySpan<byte> packet);

    /// <summary>What was sent goes out at once.</summary>
    public virtual void Push() { }

    /// <summary>Tells the owner what has happened since. The service's ends tell it by themselves.</summary>
    public virtual void Poll() { }

    /// <summary>The other end learns the cause; the owner here hears no more.</summary>
    public abstract void Close(LostCause cause);
}

/// <summary>A player's way to the service. The client that uses it closes it for good in the end.</summary>
public interface ILine : IDisposable
{
    /// <summary>Begins to connect. May be done again after the last link was closed.</summary>
    internal Link Open(ILinkOwner owner);
}

/// <summary>Where the players' lines reach the service.</summary>
public interface IDoor : IDisposable
{
    /// <summary>How players find it.</summary>
    string Address { get; }

    internal void Open(Func<Link, ILinkOwner> welcome);

    internal void Poll();

    /// <summary>What was sent on any line goes out at once.</summary>
    internal void Push();
}

using System.Collections.Concurrent;

namespace Rooms;

/// <summary>The door of a service in the same process. It outlives the service, so that another one may open it again.</summary>
public sealed class MemoryDoor(Func<double> clock) : IDoor
{
    readonly List<MemoryLink> links = [];
    readonly ConcurrentQueue<MemoryLink> knocking = new();
    Func<Link, ILinkOwner>? welcome;

    public string Address => "this process";

    internal double Now => clock();

    public MemoryLine NewLine() => new(this);

    public void Open(Func<Link, ILinkOwner> welcome) => this.welcome = welcome;

    public void Poll()
    {
        if (welcome is null) return;

        while (knocking.TryDequeue(out var link)) links.Add(link);
        foreach (var link in links) link.Greet(welcome);
        foreach (var link in links) link.Poll();
        links.RemoveAll(link => link.IsClosed);
    }

    public void Push() { }

    /// <summary>The service is gone, and its players are told.</summary>
    public void Dispose()
    {
        foreach (var link in links) link.Close(LostCause.ClosedByService);
        links.Clear();
        welcome = null;
    }

    internal void Knock(MemoryLink link) => knocking.Enqueue(link);
}

/// <summary>One player's way to a service in the same process.</summary>
public sealed class MemoryLine : ILine
{
    readonly MemoryDoor door;

    internal MemoryLine(MemoryDoor door) => this.door = door;

    /// <summary>While true nothing gets through, as if somebody had pulled the plug.</summary>
    public bool IsPulled
    {
        get => !double.IsPositiveInfinity(PulledAt);
        set => PulledAt = value ? Math.Min(PulledAt, Now) : double.PositiveInfinity;
    }

    /// <summary>Seconds that a packet takes.</summary>
    public double Delay { get; set; }

    internal double Now => door.Now;

    internal double PulledAt { get; private set; } = double.PositiveInfinity;

    public Link Open(ILinkOwner owner)
    {
        var near = new MemoryLink(this, owner);
        var far = new MemoryLink(this, null) { Other = near };
        near.Other = far;
        door.Knock(far);
        return near;
    }

    public void Dispose() { }
}

sealed class MemoryLink(MemoryLine line, ILinkOwner? owner) : Link
{
    /// <summary>Without data it is the news that the other end is open, or closed for a cause.</summary>
    readonly record struct Arrival(double At, byte[]? Data, LostCause? Closed);

    readonly ConcurrentQueue<Arrival> arrivals = new();
    readonly double openedAt = line.Now;

    public MemoryLink Other { get; set; } = null!;
    public bool IsClosed { get; private set; }

    public override int PacketSize => 60_000;
    public override int RoundTrip => (int)(line.Delay * 2000);

    /// <summary>The service takes the call, unless the line is pulled.</summary>
    public void Greet(Func<Link, ILinkOwner> welcome)
    {
        if (owner is not null || line.IsPulled) return;

        owner = welcome(this);
        if (!IsClosed) Tell(new Arrival(line.Now + line.Delay, null, null));
    }

    public override void Send(ReadOnlySpan<byte> packet) => Tell(new Arrival(line.Now + line.Delay, packet.ToArray(), null));

    public override void Poll()
    {
        if (line.IsPulled)
        {
            if (IsClosed || line.Now < Math.Max(line.PulledAt, openedAt) + Wire.SilenceUntilLost) return;

            Close(LostCause.NoAnswer);
            owner?.Closed(LostCause.NoAnswer);
            return;
        }
        while (!IsClosed && owner is not null && arrivals.TryPeek(out var next) && next.At <= line.Now)
        {
            arrivals.TryDequeue(out _);
            if (next.Data is { } packet) owner.Received(packet);
            else if (next.Closed is { } cause)
            {
                IsClosed = true;
                owner.Closed(cause);
            }
            else owner.Opened();
        }
    }

    public override void Close(LostCause cause)
    {
        if (IsClosed) return;

        IsClosed = true;
        Tell(new Arrival(line.Now + line.Delay, null, cause));
    }

    void Tell(Arrival arrival) => Other.arrivals.Enqueue(arrival);
}

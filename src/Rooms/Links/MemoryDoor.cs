using System.Collections.Concurrent;

namespace Rooms;

/// <summary>The entrance of a service in the same process. It survives the service, so that a new one can open it again.</summary>
public sealed class MemoryDoor(Func<double> clock) : IDoor
{
    readonly List<MemoryLink> links = [];
    readonly ConcurrentQueue<MemoryLink> knocking = new();
    Func<Link, ILinkOwner>? welcome;

    public string Address => "this process";

    internal double Now => clock();

    public MemoryLine NewLine(string origin = "") => new(this) { Origin = origin };

    /// <summary>The time at which a service has used it last.</summary>
    internal double PolledAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Connections to an earlier service that has crashed receive nothing.</summary>
    void IDoor.Open(Func<Link, ILinkOwner> welcome)
    {
        Close(LostCause.NoAnswer);
        this.welcome = welcome;
    }

    void IDoor.Poll()
    {
        if (welcome is null) return;

        PolledAt = Now;
        while (knocking.TryDequeue(out var link)) links.Add(link);
        foreach (var link in links) link.Greet(welcome);
        foreach (var link in links) link.Poll();
        links.RemoveAll(link => link.IsClosed);
    }

    void IDoor.Push() { }

    /// <summary>Closes the service and tells its players.</summary>
    public void Dispose()
    {
        Close(LostCause.ClosedByService);
        welcome = null;
    }

    void Close(LostCause cause)
    {
        foreach (var link in links) link.Close(cause);
        links.Clear();
    }

    internal void Knock(MemoryLink link) => knocking.Enqueue(link);
}

/// <summary>A player's connection to a service in the same process.</summary>
public sealed class MemoryLine : ILine
{
    internal MemoryLine(MemoryDoor door) => Door = door;

    internal MemoryDoor Door { get; }

    /// <summary>True to simulate a broken connection: nothing gets through.</summary>
    public bool IsPulled { get; set; }

    /// <summary>True to simulate a service that does not answer, although the connection stands.</summary>
    public bool IsMuted { get; set; }

    /// <summary>The player's address, as the service sees it.</summary>
    public string Origin { get; init; } = "";

    /// <summary>The delay of a packet in seconds.</summary>
    public double Delay { get; set; }

    internal double Now => Door.Now;

    Link ILine.Open(ILinkOwner owner)
    {
        var near = new MemoryLink(this, owner);
        var far = new MemoryLink(this, null) { Other = near };
        near.Other = far;
        Door.Knock(far);
        return near;
    }

    public void Dispose() { }
}

sealed class MemoryLink(MemoryLine line, ILinkOwner? owner) : Link
{
    /// <summary>Without data it reports that the other end was opened or closed.</summary>
    readonly record struct Arrival(double At, byte[]? Data, LostCause? Closed);

    readonly ConcurrentQueue<Arrival> arrivals = new();
    readonly bool isPlayers = owner is not null;
    double heardAt = line.Now;

    public MemoryLink Other { get; set; } = null!;
    public bool IsClosed { get; private set; }

    public override string Origin => isPlayers ? "" : line.Origin;
    public override int PacketSize => 60_000;
    public override int RoundTrip => (int)(line.Delay * 2000);

    /// <summary>What nobody confirms is not followed by more, so the rest waits at its sender, as on a real line.</summary>
    public override bool HasRoom => !line.IsPulled;

    /// <summary>Connects to the service, unless the connection is broken.</summary>
    public void Greet(Func<Link, ILinkOwner> welcome)
    {
        if (owner is not null || line.IsPulled) return;

        owner = welcome(this);
        if (!IsClosed) Tell(new Arrival(line.Now + line.Delay, null, null));
    }

    public override void Send(ReadOnlySpan<byte> packet) => Tell(new Arrival(line.Now + line.Delay, packet.ToArray(), null));

    public override void Poll()
    {
        if (!line.IsPulled) heardAt = isPlayers ? Math.Max(heardAt, line.Door.PolledAt) : line.Now;
        if (!IsClosed && line.Now >= heardAt + Wire.SilenceUntilLost)
        {
            Close(LostCause.NoAnswer);
            owner?.Closed(LostCause.NoAnswer);
        }
        if (line.IsPulled) return;

        while (!IsClosed && owner is not null && arrivals.TryPeek(out var next) && next.At <= line.Now)
        {
            arrivals.TryDequeue(out _);
            if (next.Data is { } packet)
            {
                if (isPlayers || !line.IsMuted) owner.Received(packet);
            }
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

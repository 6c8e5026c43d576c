namespace Rooms;

/// <summary>
/// The client for playing with others. Its methods never block, and events are raised only during <see cref="Update"/> unless stated
/// otherwise.
/// </summary>
public sealed partial class RoomClient : IDisposable
{
    /// <summary>
    /// Changes with everything that games and the service tell each other. A service lets in only games with its own number, and tells the
    /// others who has to be updated.
    /// </summary>
    public const byte Version = 7;

    readonly ILine line;
    readonly IRoomEvents events;
    readonly Func<double> clock;
    readonly Action streamsDue;
    readonly MessageWriter writer = new();
    readonly Complaints complaints;
    readonly ServiceClock serviceClock = new();

    double now;
    double nextSend, nextStreams;

    /// <param name="line">The way to the service: <see cref="UdpLine"/>, or <see cref="MemoryDoor.NewLine"/> for a service in this process. Closed with the client.</param>
    /// <param name="clock">Seconds of real time, from any beginning.</param>
    public RoomClient(ILine line, IRoomEvents events, Func<double> clock)
    {
        this.line = line;
        this.events = events;
        this.clock = clock;
        streamsDue = events.StreamsDue;
        complaints = new Complaints(clock);
        LocalPlayer = NewPlayer(new PlayerRecord(ViewIds.ProvisionalNumber, "", new Dictionary<string, object?>()), isLocal: true);
        now = clock();
        serviceClock.Restart(now);
    }

    // Options

    /// <summary>True if the client enters the lobby after connecting and after leaving a room.</summary>
    public bool JoinsLobby { get; set; } = true;

    public int SendsPerSecond { get; set; } = 60;

    /// <summary>The number of times per second that views write their state.</summary>
    public int SerialisationsPerSecond { get; set; } = 10;

    /// <summary>What another player is called here who gives himself this name.</summary>
    public Func<string, string> NameOfOther { get; init; } = static name => name;

    /// <summary>True if every step is logged, not only errors.</summary>
    public bool LogsSteps { get; set; }

    /// <summary>While it is true, events of the room are stored in order. The connection and the lobby continue to work.</summary>
    public bool IsPaused { get; set; }

    // Values

    /// <summary>The round-trip time in milliseconds; 0 offline.</summary>
    public int Ping => link?.RoundTrip ?? 0;

    /// <summary>The time in seconds, which is the same for all players. It is constant within a frame and never decreases while connected.</summary>
    public double ServiceTime => serviceClock.Now;

    /// <summary>Receives and sends messages. Call it once per frame, before everything else.</summary>
    public void Update()
    {
        double before = now;
        now = clock();
        frame++;

        link?.Poll();
        serviceClock.Advance(now);
        TellWhatIsDue();
        Deliver();
        FollowConnection(now - before);

        double halfFrame = (now - before) / 2;
        if (IsDue(ref nextStreams, SerialisationsPerSecond, halfFrame) && outbox is not { IsBehind: true }) Tell(streamsDue);
        if (IsDue(ref nextSend, SendsPerSecond, halfFrame)) SendOut(mayGather: true);
    }

    /// <summary>Sends all messages now instead of with the next update.</summary>
    public void SendNow() => SendOut(mayGather: false);

    void SendOut(bool mayGather)
    {
        if (outbox?.Send(mayGather) == true) link?.Push();
    }

    /// <summary>Ends the connection without raising events.</summary>
    public void Dispose()
    {
        Drop();
        line.Dispose();
    }

    /// <summary>Keeps the average rate independent of the frame rate. After a long frame, missed calls are not repeated.</summary>
    bool IsDue(ref double next, int timesPerSecond, double halfFrame)
    {
        if (now + halfFrame < next) return false;

        next += 1.0 / timesPerSecond;
        if (next <= now) next = now + 1.0 / timesPerSecond;
        return true;
    }

    /// <summary>Raises an event. An exception in the game's handler must not stop the client.</summary>
    void Tell(Action news)
    {
        try
        {
            news();
        }
        catch (Exception e)
        {
            events.Log(LogKind.Error, e.ToString());
        }
    }

    void LogStep(string text)
    {
        if (LogsSteps) events.Log(LogKind.Step, text);
    }
}

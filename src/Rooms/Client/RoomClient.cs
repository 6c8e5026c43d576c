namespace Rooms;

/// <summary>
/// The game's way to other players. Nothing here blocks, and nothing happens outside <see cref="Update"/> but what is said to happen at once.
/// </summary>
public sealed partial class RoomClient : IDisposable
{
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
        (this.line, this.events, this.clock) = (line, events, clock);
        streamsDue = events.StreamsDue;
        complaints = new Complaints(clock);
        LocalPlayer = NewPlayer(new PlayerRecord(ViewIds.ProvisionalNumber, "", new Dictionary<string, object?>()), isLocal: true);
        now = clock();
        serviceClock.Restart(now);
    }

    // Options

    /// <summary>Enter the lobby after connecting and after leaving a room.</summary>
    public bool JoinsLobby { get; set; } = true;

    public int SendsPerSecond { get; set; } = 60;

    /// <summary>How often the views write their state.</summary>
    public int SerialisationsPerSecond { get; set; } = 10;

    /// <summary>Tell every step in the log, not only what goes wrong.</summary>
    public bool LogsSteps { get; set; }

    /// <summary>
    /// While true, what happens in the room waits, in order; the connection stays alive, and everything about connection and lobby goes on.
    /// </summary>
    public bool IsPaused { get; set; }

    // Values

    /// <summary>Milliseconds there and back; 0 offline.</summary>
    public int Ping => link?.RoundTrip ?? 0;

    /// <summary>Seconds that are the same for everybody at the service. It stands still within a frame and never runs backwards while connected.</summary>
    public double ServiceTime => serviceClock.Now;

    /// <summary>Takes what has arrived and sends what is due. Once a frame, before anything else of the game.</summary>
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

    /// <summary>Sends everything outgoing now, not with the next update.</summary>
    public void SendNow() => SendOut(mayGather: false);

    void SendOut(bool mayGather)
    {
        if (outbox?.Send(mayGather) == true) link?.Push();
    }

    /// <summary>Ends the connection without a word to the game.</summary>
    public void Dispose()
    {
        Drop();
        line.Dispose();
    }

    /// <summary>Keeps the rate true on average, whatever the frames are like; after a long frame it does not catch up.</summary>
    bool IsDue(ref double next, int timesPerSecond, double halfFrame)
    {
        if (now + halfFrame < next) return false;

        next += 1.0 / timesPerSecond;
        if (next <= now) next = now + 1.0 / timesPerSecond;
        return true;
    }

    /// <summary>What the game does with the news is its own affair: nothing of it may stop the rest.</summary>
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

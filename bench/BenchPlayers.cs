/*
 * Measures how messages between players arrive, over a whole room client or over a bare link. The
 * owner calls Update again and again; it polls the line and then sends whatever is due, each
 * message with a running number and the time at which it was due. What arrives comes back through
 * the callbacks of the client or link into Count, which checks the order and fills the table of
 * delays. Sender and receiver both read RoomsBench.Now, so a delay is the plain difference of the
 * two.
 */
using Rooms;

/// <summary>Sends ten numbered states a second and counts what comes from the others, and how late.</summary>
abstract class BenchPlayer : IDisposable
{
    /// <summary>Delays are counted by tenths of a millisecond up to five seconds.</summary>
    public const int LongestDelay = 50_000;

    /// <summary>
    /// Keyed by sender. An unknown sender reads as 0, so its first message is expected to be number
    /// 1.
    /// </summary>
    readonly Dictionary<int, int> lastFrom = [];
    double next = RoomsBench.Now;

    public bool IsSending { get; set; }
    public int Sent { get; private set; }
    public int Received { get; private set; }
    public int OutOfOrder { get; private set; }
    public int[] Delays { get; } = new int[LongestDelay];

    public void Update()
    {
        Poll();
        // A message carries the time it was due, not the time it left, so a late Update counts as
        // delay. After a long pause the next due time is at most a second back, which limits the
        // catching up to about ten messages.
        for (; IsSending && RoomsBench.Now >= next; next = Math.Max(next + 0.1, RoomsBench.Now - 1)) Send(++Sent, next);
    }

    public abstract bool IsReady(int players);
    public abstract void Dispose();
    protected abstract void Poll();
    protected abstract void Send(int number, double at);

    protected void Count(int sender, int number, double sentAt)
    {
        Received++;
        // A gap counts once, however wide: 5, 8, 9 adds one, because 8 becomes the new last
        // number.
        if (number != lastFrom.GetValueOrDefault(sender) + 1) OutOfOrder++;
        lastFrom[sender] = number;
        // Seconds become tenths of a millisecond: 0.0123 s goes to entry 123. Less than zero lands
        // in the first entry, five seconds and more in the last.
        Delays[Math.Clamp((int)((RoomsBench.Now - sentAt) * 10_000), 0, LongestDelay - 1)]++;
    }
}

/// <summary>A real client in a room; every twentieth message is a call.</summary>
sealed class RoomPlayer : BenchPlayer, IRoomEvents
{
    readonly string room;
    readonly RoomClient client;
    readonly byte[] state = new byte[40];
    readonly int statesAtOnce;
    int view;

    public int Losses { get; private set; }
    public int Number => client.LocalPlayer.Number;

    public RoomPlayer(int port, string room) : this(new UdpLine("127.0.0.1", port), room, 1) { }

    public RoomPlayer(UdpLine line, string room, int statesAtOnce)
    {
        (this.room, this.statesAtOnce) = (room, statesAtOnce);
        client = new RoomClient(line, this, () => RoomsBench.Now) { PlayerName = "Player" };
        // Accepted before Connect, so that no call can come in before its name and types are
        // known.
        client.Calls.Accept("Count", From.Owner, typeof(int), typeof(double));
        client.Connect("2.00");
    }

    public override bool IsReady(int players) => client.Room?.Players.Count == players;
    public override void Dispose() => client.Dispose();
    protected override void Poll() => client.Update();

    protected override void Send(int number, double at)
    {
        // Calls and states share one row of numbers, so a call that is overtaken by a state shows
        // up in OutOfOrder.
        if (number % 20 == 0) client.Call(view, "Count", To.Others, number, at);
        else
        {
            BitConverter.TryWriteBytes(state, number);
            BitConverter.TryWriteBytes(state.AsSpan(4), at);
            for (int part = 0; part < statesAtOnce; part++) client.SendStream(view, part, state);
        }
        client.SendNow();
    }

    public void FailedToConnect(LostCause cause) => client.ReconnectAndRejoin();

    public void Disconnected()
    {
        Losses++;
        client.ReconnectAndRejoin();
    }

    public void JoinFailed(short code, string reason) => LobbyJoined();
    /// <summary>
    /// Creating and joining lead to each other: if the room can't be created, the player joins it,
    /// and if that fails it tries to create it again, until one succeeds.
    /// </summary>
    public void LobbyJoined() => client.CreateRoom(room, new RoomOptions());
    public void CreateFailed(short code, string reason) => client.JoinRoom(room);
    public void RoomJoined() => view = client.NewViewId(_ => false);
    public void Called(RemoteCall call) => Count(call.View, (int)call.Arguments[0], (double)call.Arguments[1]);
    public void StreamReceived(int view, int part, double sentAt, ReadOnlySpan<byte> data)
    {
        // The other parts carry the same bytes and are only load; counting them would make each
        // number a repeat.
        if (part == 0) Count(view, BitConverter.ToInt32(data), BitConverter.ToDouble(data[4..]));
    }
}

/// <summary>Nothing but a line.</summary>
sealed class BarePlayer : BenchPlayer, ILinkOwner
{
    static int players;

    readonly UdpLine line;
    readonly Link link;
    readonly byte[] packet = new byte[60];
    bool isOpen;

    public BarePlayer(int port)
    {
        // The first four bytes tell the receivers who sends. The number and the time follow at 4
        // and 8, and the rest stays zero.
        BitConverter.TryWriteBytes(packet, Interlocked.Increment(ref players));
        line = new UdpLine("127.0.0.1", port);
        link = ((ILine)line).Open(this);
    }

    public override bool IsReady(int players) => isOpen;
    public override void Dispose() => line.Dispose();
    protected override void Poll() => link.Poll();

    protected override void Send(int number, double at)
    {
        BitConverter.TryWriteBytes(packet.AsSpan(4), number);
        BitConverter.TryWriteBytes(packet.AsSpan(8), at);
        link.Send(packet);
        link.Push();
    }

    public void Opened() => isOpen = true;
    public void Closed(LostCause cause) { }
    void ILinkOwner.Received(ReadOnlySpan<byte> packet) =>
        Count(BitConverter.ToInt32(packet), BitConverter.ToInt32(packet[4..]), BitConverter.ToDouble(packet[8..]));
}

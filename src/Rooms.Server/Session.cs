namespace Rooms.Server;

/// <summary>The connection of one player.</summary>
sealed class Session(RoomService service, Link link) : ILinkOwner
{
    /// <summary>
    /// The additional cost of each message in bytes. All but states are work for the games that hear them, and so is a call, unless only one of them
    /// does: a newcomer is told of many things.
    /// </summary>
    const int costOfState = 40, costOfMessage = 400;

    const int secondsOfRequestsAtOnce = 20;

    /// <summary>What a player sends too soon waits, up to so many bytes. Even an empty packet takes some.</summary>
    const int mostWaiting = 128 * 1024;

    /// <summary>What he may tell each newcomer besides, in bytes. That somebody comes is not his doing, and he has to tell him of many things.</summary>
    const int bytesForNewcomer = 4 * 1024;

    readonly Outbox outbox = new(link);
    readonly Allowance bytes = new(service.Settings.BytesPerSecond, service.Settings.BytesPerSecond, service.Time);
    readonly Allowance requests = new(service.Settings.RequestsPerSecond, service.Settings.RequestsPerSecond * secondsOfRequestsAtOnce, service.Time);
    readonly Queue<byte[]> early = [];
    Desk place = service.Lobby;
    int isGone, waiting, bytesForNewcomers;
    double complainedAt = double.NegativeInfinity;
    double heardAt = service.Time;

    public Pieces Pieces { get; } = new(Wire.LargestFromPlayer);

    /// <summary>True if states would be outdated when they arrive.</summary>
    public bool IsBehind => outbox.IsBehind;

    /// <summary>The player's address, if it is known. Those that one customer can choose from count as one.</summary>
    public string Origin => link.Origin;

    // Known since the greeting, and the lobby's business.

    public Guid User { get; set; }
    public string GameVersion { get; set; } = "";
    public string Region { get; set; } = "";
    public bool IsGreeted => GameVersion != "";
    public double Since { get; } = service.Time;

    /// <summary>When he last did something in a room, or left one.</summary>
    public double HeardAt
    {
        get => Volatile.Read(ref heardAt);
        set => Volatile.Write(ref heardAt, value);
    }

    /// <summary>The room that the player has entered.</summary>
    public Listing? Listing { get; set; }

    /// <summary>The rooms that he left because their masters did not do their work.</summary>
    public HashSet<Listing> Avoided { get; } = [];

    /// <summary>What he was looking for when he heard that there is no such room.</summary>
    public RoomOptions? Sought { get; set; }

    /// <summary>The desk that handles the player's messages.</summary>
    public Desk Place
    {
        get => Volatile.Read(ref place);
        set => Volatile.Write(ref place, value);
    }

    public bool IsGone => Volatile.Read(ref isGone) == 1;

    public void Opened() { }

    /// <summary>Who sends too much waits, and not those who would have to hear it: the service sends it on to the whole room.</summary>
    public void Received(ReadOnlySpan<byte> packet)
    {
        byte[] copy = packet.ToArray();
        lock (early)
        {
            if (early.Count == 0 && IsAllowed(copy)) PassOn(copy);
            else if (!IsGreeted || waiting + copy.Length + costOfState > mostWaiting) Refuse("too much at once");
            else
            {
                early.Enqueue(copy);
                Volatile.Write(ref waiting, waiting + copy.Length + costOfState);
            }
        }
    }

    /// <summary>Takes up what had to wait.</summary>
    public void GoOn()
    {
        if (Volatile.Read(ref waiting) == 0) return;

        lock (early)
            while (early.TryPeek(out byte[]? packet) && IsAllowed(packet))
            {
                early.Dequeue();
                Volatile.Write(ref waiting, waiting - packet.Length - costOfState);
                PassOn(packet);
            }
    }

    /// <summary>Called when somebody enters his room.</summary>
    public void MayGreet()
    {
        if (Volatile.Read(ref bytesForNewcomers) < mostWaiting) Interlocked.Add(ref bytesForNewcomers, bytesForNewcomer);
    }

    void PassOn(byte[] packet)
    {
        var desk = Place;
        desk.Do(() => desk.Take(this, packet));
    }

    public void Closed(LostCause cause)
    {
        if (Interlocked.Exchange(ref isGone, 1) == 0) service.Lobby.Do(() => service.Lobby.Lose(this, cause));
    }

    /// <summary>Closes the connection from the service.</summary>
    public void Close(LostCause cause)
    {
        link.Close(cause);
        Closed(cause);
    }

    public void Add(ReadOnlySpan<byte> message)
    {
        if (!IsGone && !outbox.Add(message)) Close(LostCause.NoAnswer);
    }

    public void SendWaiting()
    {
        if (!IsGone) outbox.Send(mayGather: true);
    }

    /// <summary>
    /// Counts what is much work for the lobby or for other games, such as looking for a room or a new name. Returns false if there was too much.
    /// </summary>
    public bool MayAsk() => requests.Take(1, service.Time);

    public bool HasAskedEnough => requests.IsUsedUp(service.Time);

    /// <summary>Logs dropped data, at most once a second. Whoever begins with nonsense is no player, and is sent away.</summary>
    public void Refuse(string what)
    {
        if (!IsGreeted)
        {
            Close(LostCause.ServerLogic);
            return;
        }
        double now = service.Time;
        if (now < complainedAt + 1) return;

        complainedAt = now;
        service.Log($"Dropped {what} from {this}");
    }

    public override string ToString() => $"player {User.GetHashCode():x8}";

    bool IsAllowed(ReadOnlySpan<byte> packet)
    {
        int cost = packet.Length + costOfState, greeting = 0;
        for (var rest = packet; Wire.Next(ref rest, out var message);)
        {
            var kind = (MessageKind)message[1];
            bool isLittle = IsLittleWork(kind, new MessageReader(message[Wire.HeaderSize..]));
            cost += isLittle ? costOfState : costOfMessage;
            if (isLittle && kind == MessageKind.Call) greeting += message.Length + costOfState; // to one player only
        }
        greeting = Math.Min(greeting, Volatile.Read(ref bytesForNewcomers));
        if (!bytes.Take(cost - greeting, service.Time)) return false;

        Interlocked.Add(ref bytesForNewcomers, -greeting);
        return true;
    }

    /// <summary>The last piece of a message stands for all of it.</summary>
    static bool IsLittleWork(MessageKind kind, MessageReader reader) => kind switch
    {
        MessageKind.Stream => true,
        MessageKind.Piece => reader.Byte() == 0,
        MessageKind.Call => reader.Int() != 0,
        _ => false,
    };
}

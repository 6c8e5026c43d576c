namespace Rooms.Server;

/// <summary>The connection of one player.</summary>
sealed class Session(RoomService service, Link link) : ILinkOwner
{
    /// <summary>The additional cost of each message in bytes.</summary>
    const int costOfMessage = 40;

    const int secondsOfRequestsAtOnce = 20;

    readonly Outbox outbox = new(link);
    Desk place = service.Lobby;
    int isGone;
    double allowance = service.Settings.BytesPerSecond * 4;
    double allowanceAt = service.Time;
    double complainedAt = double.NegativeInfinity;
    double requests = service.Settings.RequestsPerSecond * secondsOfRequestsAtOnce, requestsAt = service.Time;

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

    /// <summary>The room that the player has entered.</summary>
    public Listing? Listing { get; set; }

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

    public void Received(ReadOnlySpan<byte> packet)
    {
        if (!IsAllowed(packet))
        {
            Refuse("too much at once");
            return;
        }
        byte[] copy = packet.ToArray();
        var desk = Place;
        desk.Do(() => desk.Take(this, copy));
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
    public bool MayAsk()
    {
        double now = service.Time, rate = service.Settings.RequestsPerSecond;
        requests = Math.Min(requests + (now - requestsAt) * rate, rate * secondsOfRequestsAtOnce);
        requestsAt = now;
        if (requests < 1) return false;

        requests--;
        return true;
    }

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

    /// <summary>Limits the data of a player, because the service would send it on to the whole room.</summary>
    bool IsAllowed(ReadOnlySpan<byte> packet)
    {
        int cost = packet.Length + costOfMessage;
        for (var rest = packet; Wire.Next(ref rest, out _);) cost += costOfMessage;

        double now = service.Time;
        int rate = service.Settings.BytesPerSecond;
        allowance = Math.Min(allowance + (now - allowanceAt) * rate, rate * 4);
        allowanceAt = now;
        if (cost > allowance) return false;

        allowance -= cost;
        return true;
    }
}

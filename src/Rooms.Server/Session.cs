namespace Rooms.Server;

/// <summary>One player's connection.</summary>
sealed class Session(RoomService service, Link link) : ILinkOwner
{
    /// <summary>What every message costs on top of its size.</summary>
    const int CostOfMessage = 40;

    readonly Outbox outbox = new(link);
    Desk place = service.Lobby;
    int isGone;
    double allowance = service.Settings.BytesPerSecond * 4;
    double allowanceAt = service.Time;
    double complainedAt = double.NegativeInfinity;

    public Pieces Pieces { get; } = new(Wire.LargestFromPlayer);

    /// <summary>States would be old when they arrive.</summary>
    public bool IsBehind => outbox.IsBehind;

    /// <summary>Where he comes from, if that can be told.</summary>
    public string Origin => link.Origin;

    // Known since the greeting, and the lobby's business.

    public Guid User { get; set; }
    public string GameVersion { get; set; } = "";
    public string Region { get; set; } = "";
    public bool IsGreeted => GameVersion != "";
    public double Since { get; } = service.Time;

    /// <summary>The room that the lobby has let the player into.</summary>
    public Listing? Listing { get; set; }

    /// <summary>Who handles what the player sends.</summary>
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
            Complain("too much at once");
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

    /// <summary>Ends the connection from here.</summary>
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

    /// <summary>Something was dropped. Told once a second.</summary>
    public void Complain(string what)
    {
        double now = service.Time;
        if (now < complainedAt + 1) return;

        complainedAt = now;
        service.Log($"Dropped {what} from {this}");
    }

    public override string ToString() => $"player {User.GetHashCode():x8}";

    /// <summary>A player who floods the service would flood the whole room through it.</summary>
    bool IsAllowed(ReadOnlySpan<byte> packet)
    {
        int cost = packet.Length + CostOfMessage;
        for (var rest = packet; Wire.Next(ref rest, out _);) cost += CostOfMessage;

        double now = service.Time;
        int rate = service.Settings.BytesPerSecond;
        allowance = Math.Min(allowance + (now - allowanceAt) * rate, rate * 4);
        allowanceAt = now;
        if (cost > allowance) return false;

        allowance -= cost;
        return true;
    }
}

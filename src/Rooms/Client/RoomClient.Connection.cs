namespace Rooms;

/// <summary>Connecting, disconnecting and the offline mode.</summary>
public sealed partial class RoomClient : ILinkOwner
{
    /// <summary>The seconds after which an unanswered attempt to connect has failed.</summary>
    const double longestAttempt = 5;

    /// <summary>Longer frames count as this many seconds, because no answer could be read while a scene was loading.</summary>
    const double longestFrame = 0.25;

    /// <summary>A broken line is noticed after so many seconds. What was sent in them has reached nobody.</summary>
    public static int SecondsUntilLost => Wire.SilenceUntilLost;

    /// <summary>Identifies the player when he returns. Other players do not see it.</summary>
    public Guid UserKey { get; init; } = Guid.NewGuid();

    Link? link;
    Outbox? outbox;
    Pieces pieces = new(ushort.MaxValue);
    LostCause? closedBy;
    bool isOffline;
    long frame;
    double attemptedFor;

    string gameVersion = "";
    string wantedRegion = "";

    /// <summary>The room to return to after a lost connection.</summary>
    string? lastRoom;
    bool returnsToRoom;

    /// <summary>Events that the next update has to raise.</summary>
    bool disconnectedDue, connectedDue, roomEndDue;

    /// <summary>True if the offline mode was switched off without a new connection.</summary>
    bool offlineEndDue;

    /// <summary>The frame in which a connection was requested in offline mode.</summary>
    long askedOfflineIn = -1;

    public ClientState State { get; private set; }

    /// <summary>The region whose players this client can meet. Known while it is connected.</summary>
    public string Region { get; private set; } = "";

    public ConnectionState Connection => State switch
    {
        ClientState.Uninitialized or ClientState.Disconnected => ConnectionState.Disconnected,
        ClientState.PeerCreated or ClientState.Queued or ClientState.Authenticating => ConnectionState.Connecting,
        _ => ConnectionState.Connected,
    };

    public bool IsConnected => Connection == ConnectionState.Connected;

    /// <summary>
    /// Simulates a service for a single player. When it is switched on, "connected to master" follows in the next update. When it is
    /// switched off, "disconnected" follows unless a connection is requested in the same frame.
    /// </summary>
    public bool OfflineMode
    {
        get => isOffline;
        set
        {
            if (value == isOffline) return;

            Drop();
            isOffline = value;
            disconnectedDue = false;
            if (value)
            {
                Use(new OfflineLink(this));
                State = ClientState.Authenticated;
                connectedDue = true;
            }
            else if (askedOfflineIn == frame) Begin();
            else offlineEndDue = true;
        }
    }

    /// <summary>
    /// Starts to connect. It is ignored while there is a connection or an attempt; in offline mode "connected to master" is raised again.
    /// Players meet only others with the same version of the game and region.
    /// </summary>
    /// <param name="region">Empty for the service's own.</param>
    public void Connect(string gameVersion, string region = "")
    {
        if (link is not null && !isOffline)
        {
            LogStep("Already connected or connecting");
            return;
        }
        this.gameVersion = gameVersion;
        wantedRegion = region;
        returnsToRoom = false;
        if (isOffline)
        {
            askedOfflineIn = frame;
            connectedDue = true;
        }
        else Begin();
    }

    /// <summary>Connects again and returns to the last room after a lost connection. Returns false if there is a connection or an attempt.</summary>
    public bool ReconnectAndRejoin()
    {
        if (link is not null || gameVersion == "") return false;

        returnsToRoom = lastRoom is not null;
        Begin();
        return true;
    }

    /// <summary>Ends the connection, the attempt or the offline mode. "Disconnected" follows in the next update.</summary>
    public void Disconnect()
    {
        if (link is null) return;

        Drop();
        isOffline = false;
        lastRoom = null;
        disconnectedDue = true;
    }

    void Begin()
    {
        offlineEndDue = false;
        attemptedFor = 0;
        Use(line.Open(this));
        State = ClientState.PeerCreated;
    }

    void Use(Link link)
    {
        this.link = link;
        outbox = new Outbox(link);
        pieces = new Pieces(ushort.MaxValue);
    }

    /// <summary>
    /// Resets everything about the connection. The caller has to inform the game; the end of the room is reported in the next update.
    /// </summary>
    void Drop()
    {
        link?.Close(LostCause.None);
        (link, outbox, closedBy) = (null, null, null);
        arrived.Clear();
        connectedDue = offlineEndDue = false;
        InLobby = entersLobby = false;
        listings.Clear();
        EndRoom();
        if (State != ClientState.Uninitialized) State = ClientState.Disconnected;
        serviceClock.Restart(now);
    }

    void TellWhatIsDue()
    {
        var (disconnected, connected, roomEnd) = (disconnectedDue || offlineEndDue, connectedDue, roomEndDue && State != ClientState.Leaving);
        disconnectedDue = offlineEndDue = connectedDue = false;
        if (disconnected || roomEnd) roomEndDue = false;

        if (disconnected) Tell(events.Disconnected);
        else if (roomEnd) Tell(events.RoomLeft);
        if (connected && isOffline) Tell(events.ConnectedToMaster);
    }

    void FollowConnection(double elapsed)
    {
        if (closedBy is { } cause) Lose(cause);
        else if (Connection == ConnectionState.Connecting)
        {
            if (State == ClientState.PeerCreated) State = ClientState.Queued;
            attemptedFor += Math.Min(elapsed, longestFrame);
            if (attemptedFor >= longestAttempt) Lose(LostCause.NoAnswer);
        }
        else if (IsConnected && !isOffline && serviceClock.IsQuestionDue(now))
        {
            writer.Begin(MessageKind.AskTime).Double(now);
            Send();
            SendNow();
        }
    }

    void Lose(LostCause cause)
    {
        bool wasConnected = IsConnected;
        Drop();
        if (!wasConnected)
        {
            if (cause == LostCause.UserLimit) Tell(events.PlayerLimitReached);
            Tell(() => events.FailedToConnect(cause));
            return;
        }
        disconnectedDue = true;
        Tell(() => events.ConnectionFailed(cause));
        if (!disconnectedDue) return;

        disconnectedDue = roomEndDue = false;
        Tell(events.Disconnected);
    }

    void Send()
    {
        if (writer.Message.Length > Wire.LargestFromPlayer) events.Log(LogKind.Error, $"Not sent: a message of {writer.Message.Length} bytes is too large");
        else if (outbox?.Add(writer.Message) == false) closedBy = LostCause.NoAnswer;
    }

    void ILinkOwner.Opened()
    {
        State = ClientState.Authenticating;
        writer.Begin(MessageKind.Hello).Text(gameVersion).Text(wantedRegion).Raw(UserKey.ToByteArray());
        Send();
        SendNow();
    }

    void ILinkOwner.Received(ReadOnlySpan<byte> packet)
    {
        while (!packet.IsEmpty)
        {
            if (pieces.Next(ref packet, out var message)) arrived.Add(message);
            else if (!packet.IsEmpty)
            {
                Refuse(0, "a damaged packet");
                return;
            }
        }
    }

    void ILinkOwner.Closed(LostCause cause) => closedBy = cause;
}

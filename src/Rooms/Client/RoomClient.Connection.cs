namespace Rooms;

/// <summary>Coming, going, and playing without a service.</summary>
public sealed partial class RoomClient : ILinkOwner
{
    /// <summary>Seconds after which an attempt without an answer has failed.</summary>
    const double LongestAttempt = 5;

    /// <summary>The rest of a longer frame, as when a scene loads, was no time in which an answer could have been taken.</summary>
    const double LongestFrame = 0.25;

    /// <summary>Tells the service who comes back. No other player gets to see it.</summary>
    readonly Guid userKey = Guid.NewGuid();

    Link? link;
    Outbox? outbox;
    Pieces pieces = new(ushort.MaxValue);
    LostCause? closedBy;
    bool isOffline;
    long frame;
    double attemptedFor;

    string gameVersion = "";
    string wantedRegion = "";

    /// <summary>Where to go back to after a loss.</summary>
    string? lastRoom;
    bool returnsToRoom;

    /// <summary>What the next update tells the game.</summary>
    bool disconnectedDue, connectedDue, roomEndDue;

    /// <summary>The offline mode was switched off and nobody has asked for a connection yet.</summary>
    bool offlineEndDue;

    /// <summary>In which frame somebody asked for a connection although the offline mode was on.</summary>
    long askedOfflineIn = -1;

    public ClientState State { get; private set; }

    /// <summary>Where the players come from whom this client can meet. Known while connected.</summary>
    public string Region { get; private set; } = "";

    public ConnectionState Connection => State switch
    {
        ClientState.Uninitialized or ClientState.Disconnected => ConnectionState.Disconnected,
        ClientState.PeerCreated or ClientState.Queued or ClientState.Authenticating => ConnectionState.Connecting,
        _ => ConnectionState.Connected,
    };

    public bool IsConnected => Connection == ConnectionState.Connected;

    /// <summary>
    /// A service of one's own, for one player, in place of the real one. After switching it on, "connected to master" follows in the next
    /// update; after switching it off, "disconnected" follows unless a connection is asked for in the same frame.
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
    /// Begins to connect. Ignored while a connection or an attempt stands; in offline mode "connected to master" follows again.
    /// Players of other game versions and regions are never met.
    /// </summary>
    /// <param name="region">Empty for the service's own.</param>
    public void Connect(string gameVersion, string region = "")
    {
        if (link is not null && !isOffline)
        {
            LogStep("Already connected or connecting");
            return;
        }
        (this.gameVersion, wantedRegion) = (gameVersion, region);
        returnsToRoom = false;
        if (isOffline)
        {
            askedOfflineIn = frame;
            connectedDue = true;
        }
        else Begin();
    }

    /// <summary>After a loss: connects again and returns to the last room and the place in it. False when a connection or an attempt stands.</summary>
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

    /// <summary>Nothing of the connection is left. The game is told by whoever calls this, or of the room's end in the next update.</summary>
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
            attemptedFor += Math.Min(elapsed, LongestFrame);
            if (attemptedFor >= LongestAttempt) Lose(LostCause.NoAnswer);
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
        writer.Begin(MessageKind.Hello).Text(gameVersion).Text(wantedRegion).Raw(userKey.ToByteArray());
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

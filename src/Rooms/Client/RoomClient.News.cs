/*
 * Turns the messages that the connection has put into the arrived queue into changes of the
 * client's state and events for the game. Deliver empties that queue: messages about the room pass
 * through a second queue while the game pauses or rests, the others go straight to Take, which
 * picks a handler by kind. A handler returns false for a message that is damaged or doesn't fit
 * the state, and Take has it logged. Handlers change the state before they raise an event, and
 * since the game may leave or disconnect in that event, several check the room or the state again
 * afterwards.
 */
namespace Rooms;

/// <summary>Handles messages from the service.</summary>
public sealed partial class RoomClient
{
    /// <summary>The most data that is stored during a pause. Above this the connection is closed.</summary>
    const int mostWaiting = 64 * 1024 * 1024;

    /// <summary>
    /// Filled by Received with whole messages, and cleared by Drop. If the game disconnects in an
    /// event, the loop in Deliver therefore finds nothing more to take.
    /// </summary>
    readonly MessageQueue arrived = new();

    /// <summary>Events of the room that arrived during a pause.</summary>
    readonly MessageQueue waiting = new();

    /// <summary>How many of these events tell that a player goes, and that he is master, by his number.</summary>
    readonly Dictionary<int, int> departures = [], reigns = [];

    /// <summary>Players who had gone again before their arrival had its turn. Nothing is told of them.</summary>
    readonly HashSet<int> overlooked = [];

    bool isResting;

    /// <summary>For a game that has enough to do in this frame: the other events of the room come with the next one.</summary>
    public void Rest() => isResting = true;

    /// <summary>True if he is no longer in the room, and that waits for its turn. Then it is not worth the trouble to build what he shows.</summary>
    public bool HasGone(Player player) => departures.ContainsKey(player.Number);

    /// <summary>
    /// The older messages in the waiting queue have their turn first, so that the room's events
    /// keep their order.
    /// </summary>
    void Deliver()
    {
        // A rest lasts only until the next delivery. The loops ask again before each message,
        // because an event raised by Take may call Rest or pause the client.
        isResting = false;
        while (!(IsPaused || isResting) && waiting.TryTake(out var message))
        {
            // Uncounted before it is taken, so that the counts tell only of what is still to come.
            Count(message, -1);
            Take(message);
        }

        while (arrived.TryTake(out var message))
        {
            // News of the room may overtake nothing: even without a pause it has to queue up while
            // older news waits. Answers such as Joined or TimeIs are taken at once, even during a
            // pause.
            if (!IsRoomNews(message) || Room is null || !(IsPaused || isResting) && waiting.Size == 0) Take(message);
            else if (waiting.Size < mostWaiting)
            {
                waiting.Add(message);
                Count(message, 1);
            }
            else closedBy = LostCause.NoAnswer;
        }
    }

    /// <summary>
    /// Keeps departures and reigns in step with the waiting queue; change is 1 when a message is
    /// added and -1 when it is taken out. If player 3 goes and 1 is master then, departures[3] and
    /// reigns[1] both rise by one, and fall again when that message has its turn.
    /// </summary>
    void Count(ReadOnlySpan<byte> message, int change)
    {
        var kind = (MessageKind)message[1];
        if (kind is not (MessageKind.PlayerWent or MessageKind.MasterIs)) return;

        var reader = new MessageReader(message[Wire.HeaderSize..]);
        if (kind == MessageKind.PlayerWent) Add(departures, reader.Int());
        Add(reigns, reader.Int());

        void Add(Dictionary<int, int> counts, int player)
        {
            int count = counts.GetValueOrDefault(player) + change;
            if (count > 0) counts[player] = count;
            else counts.Remove(player);
        }
    }

    /// <summary>
    /// The counts describe the waiting messages, so all are cleared together. In another room the
    /// same number is another player, and a count left over would hide his arrival.
    /// </summary>
    void ForgetWaiting()
    {
        waiting.Clear();
        departures.Clear();
        reigns.Clear();
        overlooked.Clear();
    }

    /// <summary>
    /// Relies on the order of MessageKind: a kind placed between PlayerCame and NameIs waits during
    /// a pause and is dropped outside a room.
    /// </summary>
    static bool IsRoomNews(ReadOnlySpan<byte> message) => (MessageKind)message[1] is >= MessageKind.PlayerCame and <= MessageKind.NameIs;

    void Take(ReadOnlySpan<byte> message)
    {
        var kind = (MessageKind)message[1];
        // Without a room such news has no meaning any more and is no error, so nothing is logged.
        if (IsRoomNews(message) && Room is null) return;

        var reader = new MessageReader(message[Wire.HeaderSize..]);
        // The version is compared first; a message of another version reaches no handler.
        bool isUnderstood = message[0] == Wire.Version && kind switch
        {
            MessageKind.Welcome => TakeWelcome(reader),
            MessageKind.LobbyEntered => TakeLobbyEntered(),
            MessageKind.Listed => TakeListed(reader),
            MessageKind.Unlisted => TakeUnlisted(reader),
            MessageKind.ListComplete => TakeListComplete(),
            MessageKind.Joined => TakeJoined(reader),
            MessageKind.JoinFailed => TakeJoinFailed(reader),
            MessageKind.Left => TakeLeft(),
            MessageKind.PlayerCame => TakePlayerCame(reader),
            MessageKind.PlayerWent => TakePlayerWent(reader),
            MessageKind.MasterIs => TakeMaster(reader),
            MessageKind.CallFrom => TakeCall(reader),
            MessageKind.StreamFrom => TakeStream(reader),
            MessageKind.PropertiesAre => TakeProperties(reader),
            MessageKind.NameIs => TakeName(reader),
            MessageKind.TimeIs => TakeTime(reader),
            MessageKind.StatesMissed => TakeStatesMissed(),
            _ => false,
        };
        if (!isUnderstood) Refuse(0, $"a message of kind {kind}, version {message[0]}");
    }

    void Refuse(int sender, string what)
    {
        if (complaints.MayTell(sender)) events.Log(LogKind.Dropped, sender == 0 ? $"Dropped {what}" : $"Dropped {what} from player {sender}");
    }

    bool TakeWelcome(MessageReader reader)
    {
        string region = reader.Text();
        double time = reader.Double();
        if (!reader.IsWhole) return false;

        Region = region;
        serviceClock.Restart(now, time);
        State = ClientState.Authenticated;
        Tell(events.ConnectedToMaster);
        // The game may have disconnected or begun to join a room in the event. Its choice takes
        // precedence over the automatic return.
        if (State != ClientState.Authenticated) return true;

        if (returnsToRoom) Enter(MessageKind.Join, lastRoom!, new RoomOptions(), onlyReturn: true);
        else if (JoinsLobby) JoinLobby();
        returnsToRoom = false;
        return true;
    }

    bool TakeLobbyEntered()
    {
        InLobby = true;
        entersLobby = false;
        // A join may already be under way. Then the state stays Joining, and InLobby alone
        // remembers the lobby for TakeJoinFailed.
        if (State == ClientState.Authenticated) State = ClientState.JoinedLobby;
        Tell(events.LobbyJoined);
        return true;
    }

    bool TakeListed(MessageReader reader)
    {
        // The arguments are read from left to right, so their order is that of the message.
        var listing = new RoomListing(reader.Text(), reader.Byte(), reader.Byte(), reader.Bool(), IsVisible: true, new Properties(reader.Table()));
        if (!reader.IsWhole) return false;

        listings[listing.Name] = listing;
        return true;
    }

    bool TakeUnlisted(MessageReader reader)
    {
        listings.Remove(reader.Text());
        return reader.IsWhole;
    }

    bool TakeListComplete()
    {
        if (InLobby) Tell(events.RoomListUpdated);
        return true;
    }

    bool TakeJoined(MessageReader reader)
    {
        if (State != ClientState.Joining || JoinAnswer.Read(reader) is not { } answer) return false;

        // The number has to be set before the list is sorted and the room looks up its master in
        // it.
        LocalPlayer.Number = answer.Number;
        List<Player> players = [LocalPlayer, .. answer.Others.Select(record => NewPlayer(record))];
        players.Sort((a, b) => a.Number.CompareTo(b.Number));

        Room room = null!;
        // The comparison with the current room makes writes to a room that was left fail. The
        // variable is declared beforehand because the function refers to the room that is built
        // with these properties.
        var properties = new Properties(answer.Options.Properties, changes => Room == room && Write(null, changes));
        Room = room = new Room(answer.RoomName, answer.Options, properties, players, answer.Master);
        State = ClientState.Joined;
        lastRoom = room.Name;
        lastViewId = 0;

        // The assignment looks idle but runs the setter again, now in the joined state, for a name
        // that has changed since the request.
        if (nameAtJoining != PlayerName) PlayerName = PlayerName;
        if (lateChanges.Count > 0) LocalPlayer.Properties.Set(lateChanges);

        if (InLobby)
        {
            InLobby = false;
            listings.Clear();
            Tell(events.LobbyLeft);
        }
        if (answer.IsNew && Room == room) Tell(events.RoomCreated);
        if (Room == room) Tell(events.RoomJoined);
        return true;
    }

    bool TakeJoinFailed(MessageReader reader)
    {
        var kind = (MessageKind)reader.Byte();
        var code = reader.Short();
        string reason = reader.Text();
        if (!reader.IsWhole || State != ClientState.Joining) return false;

        // Set before the event, so that the game can ask for another room in it. ReturnToLobby
        // then finds another state and does nothing.
        State = InLobby ? ClientState.JoinedLobby : ClientState.Authenticated;
        Tell(() =>
        {
            if (kind == MessageKind.Create) events.CreateFailed(code, reason);
            else if (kind == MessageKind.JoinRandom) events.RandomJoinFailed(code, reason);
            else events.JoinFailed(code, reason);
        });
        ReturnToLobby();
        return true;
    }

    bool TakeLeft()
    {
        if (State != ClientState.Leaving) return true;

        State = ClientState.Authenticated;
        // RoomLeft is raised right here; otherwise TellWhatIsDue would raise it a second time.
        roomEndDue = false;
        Tell(events.RoomLeft);
        ReturnToLobby();
        return true;
    }

    void ReturnToLobby()
    {
        if (State == ClientState.Authenticated && JoinsLobby && !isOffline) JoinLobby();
    }

    bool TakePlayerCame(MessageReader reader)
    {
        var record = PlayerRecord.Read(ref reader);
        if (!reader.IsWhole || Room!.Find(record.Number) is not null) return false;
        // If 5 comes and goes during one pause, departures holds 5 when his arrival has its turn,
        // and he is skipped. If he was master in between, reigns holds him too, and he has to be
        // added because later messages look him up as master.
        if (departures.ContainsKey(record.Number) && !reigns.ContainsKey(record.Number)) return overlooked.Add(record.Number);

        var player = NewPlayer(record);
        Room.Add(player);
        Tell(() => events.PlayerConnected(player));
        return true;
    }

    bool TakePlayerWent(MessageReader reader)
    {
        var room = Room!;
        int number = reader.Int();
        // He was never added to the list, so there is nobody to remove and nothing to tell.
        if (overlooked.Remove(number)) return true;

        var player = room.Find(number);
        var master = room.Find(reader.Int());
        var departure = (Departure)reader.Byte();
        if (!reader.IsWhole || player is null or { IsLocal: true } || master is null) return false;

        player.Departure = departure;
        room.Remove(player);
        bool isSwitched = room.Master != master;
        // Both changes are made before the first event, so the game already sees the new master
        // when it hears of the departure.
        room.Master = master;
        Tell(() => events.PlayerDisconnected(player));
        if (isSwitched && Room == room) Tell(() => events.MasterSwitched(master));
        return true;
    }

    bool TakeMaster(MessageReader reader)
    {
        if (Room!.Find(reader.Int()) is not { } master || !reader.IsWhole) return false;
        // Assigning the same master again would overwrite FormerMaster, and the game would hear of
        // a switch that did not happen.
        if (Room.Master == master) return true;

        Room.Master = master;
        Tell(() => events.MasterSwitched(master));
        return true;
    }

    bool TakeProperties(MessageReader reader)
    {
        int writerNumber = reader.Int();
        int number = reader.Int();
        var current = reader.Table();
        var player = Room!.Find(number);
        if (overlooked.Contains(number)) return true;
        if (!reader.IsWhole || player is null && number != 0) return false;

        // Number 0 means the room itself. An answer to an own write lowers the count of
        // unconfirmed changes: after two writes to one key the first answer is ignored and the
        // second applied. If nothing is taken over, no event follows.
        var taken = (player?.Properties ?? Room.Properties).Take(current, writerNumber == LocalPlayer.Number);
        if (taken.Count == 0) return true;

        if (player is null) Tell(() => events.RoomPropertiesChanged(taken));
        else Tell(() => events.PlayerPropertiesChanged(player, taken));
        return true;
    }

    bool TakeName(MessageReader reader)
    {
        int number = reader.Int();
        string name = reader.Text(Names.LongestPlayerName);
        if (overlooked.Contains(number)) return true;
        if (!reader.IsWhole || Room!.Find(number) is not { IsLocal: false } player) return false;

        player.Name = NameOfOther(name);
        Tell(() => events.PlayerRenamed(player));
        return true;
    }

    bool TakeStatesMissed()
    {
        Tell(events.StatesMissed);
        return true;
    }

    bool TakeTime(MessageReader reader)
    {
        var (askedAt, time) = (reader.Double(), reader.Double());
        // The service returns the client's own time from the question, so the clock can compare it
        // with now. Ping is divided to turn milliseconds into seconds.
        if (reader.IsWhole) serviceClock.Answer(askedAt, now, time, Ping / 1000.0);
        return reader.IsWhole;
    }
}

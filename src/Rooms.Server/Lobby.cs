namespace Rooms.Server;

/// <summary>The players outside of rooms, and the list of rooms.</summary>
sealed partial class Lobby(RoomService service) : Desk(service)
{
    const int longestVersion = 64;

    /// <summary>Connections that have not said yet who they are, the oldest first.</summary>
    readonly List<Session> strangers = [];
    readonly List<Session> players = [];

    /// <summary>The players who see the list of rooms, with the last change they know.</summary>
    readonly Dictionary<Session, long> visitors = [];

    /// <summary>In the order of their creation.</summary>
    readonly List<Listing> rooms = [];
    readonly List<Listing> closed = [];
    long changes;

    ServiceSettings Settings => Service.Settings;

    public void Welcome(Session session)
    {
        strangers.Add(session);
        if (strangers.Count > Settings.MostStrangers) Dismiss(strangers.GroupBy(stranger => stranger.Origin).MaxBy(some => some.Count())!.First());
    }

    void Dismiss(Session stranger)
    {
        strangers.Remove(stranger);
        stranger.Close(LostCause.ServerLogic);
    }

    public void Lose(Session session, LostCause cause)
    {
        strangers.Remove(session);
        players.Remove(session);
        visitors.Remove(session);
        if (session.Listing is not { } listing) return;

        listing.Room.Do(() => listing.Room.Lose(session, cause == LostCause.NoAnswer ? Departure.Lost : Departure.Ended));
        Vacate(session, cause == LostCause.NoAnswer ? Settings.SecondsPlacesAreKept - Wire.SilenceUntilLost : 0);
    }

    /// <summary>Called when the player has left a room.</summary>
    public void Return(Session session, bool keepPlace)
    {
        if (session.IsGone) return;

        Vacate(session, keepPlace ? Settings.SecondsPlacesAreKept : 0);
        session.Place = this;
        Send(session, Writer.Begin(MessageKind.Left));
    }

    /// <summary>Regular work: frees places of players who did not return, and sends changes to those who see the list.</summary>
    public void LookAround()
    {
        foreach (var stranger in strangers.Where(stranger => Service.Time > stranger.Since + Settings.SecondsToGreet).ToList()) Dismiss(stranger);
        foreach (var listing in rooms.ToList())
            foreach (var seat in listing.Seats.Where(seat => seat.Session is null && Service.Time >= seat.KeptUntil).ToList())
                Free(listing, seat);

        foreach (var (visitor, known) in visitors.ToList())
            if (known < changes) TellNews(visitor, known);
        closed.Clear();
    }

    public void Relist(Listing listing, IReadOnlyDictionary<string, object?> properties)
    {
        listing.Take(properties);
        listing.ChangedAt = ++changes;
    }

    protected override bool Take(Session session, MessageKind kind, MessageReader reader)
    {
        if (session.IsGone) return true;
        if (session.IsGreeted != (kind != MessageKind.Hello)) return false;

        switch (kind)
        {
            case MessageKind.Hello:
                return Greet(session, reader);

            case MessageKind.EnterLobby:
                if (!reader.IsWhole || session.Listing is not null || !session.MayAsk()) return false;

                Send(session, Writer.Begin(MessageKind.LobbyEntered));
                TellNews(session, known: -1);
                return true;

            case MessageKind.Create or MessageKind.Join or MessageKind.JoinRandom:
                if (JoinRequest.Read(kind, reader) is not { } request) return false;

                Admit(session, request);
                return true;

            default:
                return base.Take(session, kind, reader);
        }
    }

    bool Greet(Session session, MessageReader reader)
    {
        var (gameVersion, region) = (reader.Text(longestVersion), Names.Clean(reader.Text(), longestVersion));
        var key = reader.Take(16);
        if (!reader.IsWhole || gameVersion == "") return false;

        strangers.Remove(session);
        session.GameVersion = gameVersion;
        session.Region = region == "" ? Settings.Region : region;
        session.User = new Guid(key);
        players.Find(player => player.User == session.User)?.Close(LostCause.NoAnswer); // his old line, which is dead
        if (!HasPlace(session))
        {
            session.Close(LostCause.UserLimit);
            return true;
        }
        players.Add(session);
        Send(session, Writer.Begin(MessageKind.Welcome).Text(session.Region).Double(Service.Time));
        return true;
    }

    void TellNews(Session visitor, long known)
    {
        bool isAnything = known < 0;
        foreach (var gone in closed.Where(IsNews))
        {
            isAnything = true;
            Send(visitor, Writer.Begin(MessageKind.Unlisted).Text(gone.Name));
        }
        foreach (var room in rooms.Where(IsNews))
        {
            isAnything = true;
            Send(visitor, room.Write(Writer));
        }
        if (isAnything) Send(visitor, Writer.Begin(MessageKind.ListComplete));
        visitors[visitor] = changes;

        bool IsNews(Listing room) => room.ChangedAt > known && room.Options.IsVisible && room.IsFor(visitor);
    }
}

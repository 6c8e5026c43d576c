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

    /// <summary>What each address may still do: ask for something, and enter a room.</summary>
    readonly Dictionary<(string Origin, Listing? Room), Allowance> allowances = [];

    /// <summary>Whoever has to wait until he or his address may ask again, the first one first. Without a request he wants to see the list of rooms.</summary>
    readonly List<(Session Session, JoinRequest? Request)> waiting = [];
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
        waiting.RemoveAll(one => one.Session == session);
        if (session.Listing is not { } listing) return;

        listing.Room.Do(() => listing.Room.Lose(session, cause == LostCause.NoAnswer ? Departure.Lost : Departure.Ended));
        Vacate(session, cause == LostCause.NoAnswer ? Settings.SecondsPlacesAreKept - Wire.SilenceUntilLost : 0);
    }

    /// <summary>Called when the player has left a room.</summary>
    /// <param name="hasDoubted">He had no use for its master, who is still there. He wants another room.</param>
    public void Return(Session session, bool keepPlace, bool hasDoubted)
    {
        if (session.IsGone) return;

        if (hasDoubted && session.Listing is { } left) session.Avoided.Add(left);
        session.HeardAt = Service.Time;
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

        foreach (var one in waiting.ToList())
        {
            if (HasToWait(one.Session, one.Request)) continue;

            waiting.Remove(one);
            Answer(one.Session, one.Request);
        }
        foreach (var (whose, allowance) in allowances)
            if (allowance.IsUnused(Service.Time)) allowances.Remove(whose);

        foreach (var (visitor, known) in visitors.ToList())
            if (known < changes) TellNews(visitor, known);
        closed.Clear();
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
                return reader.IsWhole && session.Listing is null && Ask(session, null);

            case MessageKind.Create or MessageKind.Join or MessageKind.JoinRandom:
                return JoinRequest.Read(kind, reader) is { } request && Ask(session, request);

            default:
                return base.Take(session, kind, reader);
        }
    }

    bool Ask(Session session, JoinRequest? request)
    {
        const int mostAtOnce = 2;

        int before = waiting.Count(one => one.Session == session);
        if (before >= mostAtOnce) return false;
        if (before > 0 || HasToWait(session, request)) waiting.Add((session, request));
        else Answer(session, request);
        return true;
    }

    void Answer(Session session, JoinRequest? request)
    {
        if (request is not null)
        {
            Admit(session, request);
            return;
        }
        Send(session, Writer.Begin(MessageKind.LobbyEntered));
        TellNews(session, known: -1);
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

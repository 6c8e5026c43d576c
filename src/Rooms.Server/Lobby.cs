namespace Rooms.Server;

/// <summary>Greets players, shows them the rooms, and lets them in.</summary>
sealed class Lobby(RoomService service) : Desk(service)
{
    const double SecondsToGreet = 10;
    const int LongestVersion = 64;

    /// <summary>So long others wait for somebody who was told that there is no fitting room, and who will found one.</summary>
    const double SecondsToFound = 1;

    readonly List<Session> sessions = [];

    /// <summary>Who looks at the list, and up to which change they know it.</summary>
    readonly Dictionary<Session, long> visitors = [];

    /// <summary>In the order of their founding.</summary>
    readonly List<Listing> rooms = [];
    readonly List<Listing> closed = [];

    /// <summary>Who found no fitting room, or waits for the one that somebody else is about to found.</summary>
    readonly List<Seeker> seekers = [];
    long changes;

    sealed record Seeker(Session Session, JoinRequest Request, bool IsFounder, double Until)
    {
        public bool SeeksTheSame(Session session, JoinRequest request) =>
            Session.GameVersion == session.GameVersion && Session.Region == session.Region
            && Request.Options.MaxPlayers == request.Options.MaxPlayers
            && Request.Options.Properties.Count == request.Options.Properties.Count
            && request.Options.Properties.All(entry => Equals(Request.Options.Properties.GetValueOrDefault(entry.Key), entry.Value));
    }

    ServiceSettings Settings => Service.Settings;

    public void Welcome(Session session)
    {
        sessions.Add(session);
        if (sessions.Count > Settings.MostPlayers) session.Close(LostCause.UserLimit);
    }

    public void Lose(Session session, LostCause cause)
    {
        sessions.Remove(session);
        visitors.Remove(session);
        if (session.Listing is not { } listing) return;

        Vacate(session, cause == LostCause.NoAnswer ? Settings.SecondsPlacesAreKept - Wire.SilenceUntilLost : 0);
        listing.Room.Do(() => listing.Room.Lose(session));
    }

    /// <summary>The player has left the room and is back here.</summary>
    public void Return(Session session, bool keepPlace)
    {
        if (session.IsGone) return;

        Vacate(session, keepPlace ? Settings.SecondsPlacesAreKept : 0);
        session.Place = this;
        Send(session, Writer.Begin(MessageKind.Left));
    }

    /// <summary>What has to be done now and then: places that nobody came back to, and the news for those who look at the list.</summary>
    public void LookAround()
    {
        foreach (var session in sessions.Where(session => !session.IsGreeted && Service.Time > session.Since + SecondsToGreet).ToList())
            session.Close(LostCause.ServerLogic);
        foreach (var listing in rooms.ToList())
            foreach (var seat in listing.Seats.Where(seat => seat.Session is null && Service.Time >= seat.KeptUntil).ToList())
                Free(listing, seat);

        AskSeekersAgain(seeker => Service.Time >= seeker.Until);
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
        if (session.IsGreeted != (kind != MessageKind.Hello)) return false;

        switch (kind)
        {
            case MessageKind.Hello:
                return Greet(session, reader);

            case MessageKind.EnterLobby:
                if (!reader.IsWhole || session.Listing is not null) return false;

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
        var (gameVersion, region) = (reader.Text(LongestVersion), Names.Clean(reader.Text(), LongestVersion));
        var key = reader.Take(16);
        if (!reader.IsWhole || gameVersion == "") return false;

        session.GameVersion = gameVersion;
        session.Region = region == "" ? Settings.Region : region;
        session.User = new Guid(key);
        Send(session, Writer.Begin(MessageKind.Welcome).Text(session.Region).Double(Service.Time));
        return true;
    }

    void Admit(Session session, JoinRequest request)
    {
        if (Find(session, request, out var listing) is not { } refusal)
        {
            LetIn(session, listing!, request);
            if (request.Kind == MessageKind.Create) AskSeekersAgain(seeker => !seeker.IsFounder || seeker.Session == session);
            return;
        }
        if (refusal.Code == JoinFailure.NothingFits)
        {
            // Players who start in the same moment are to meet, not to found a room each.
            bool isFounder = !seekers.Exists(seeker => seeker.IsFounder && seeker.Session != session && seeker.SeeksTheSame(session, request));
            seekers.Add(new Seeker(session, request, isFounder, Service.Time + SecondsToFound));
            if (!isFounder) return;
        }
        Send(session, Writer.Begin(MessageKind.JoinFailed).Byte((byte)request.Kind).Short(refusal.Code).Text(refusal.Reason));
    }

    void AskSeekersAgain(Predicate<Seeker> which)
    {
        var due = seekers.FindAll(which);
        seekers.RemoveAll(which);
        foreach (var seeker in due)
            if (!seeker.IsFounder && !seeker.Session.IsGone) Admit(seeker.Session, seeker.Request);
    }

    /// <summary>The room that the request is about, a new one included, or why there is none.</summary>
    (short Code, string Reason)? Find(Session session, JoinRequest request, out Listing? listing)
    {
        listing = null;
        if (session.Listing is not null) return (JoinFailure.ActiveJoinerExists, "An active joiner with this user exists");
        if (!Values.Fit(request.PlayerProperties) || !Values.Fit(request.Options.Properties)) return (JoinFailure.Refused, "Too many properties");

        var own = rooms.Where(room => room.IsFor(session));
        if (request.Kind == MessageKind.JoinRandom)
        {
            var fitting = own.Where(room => room.Fits(request.Options)).ToList();
            listing = fitting.Find(room => room.SeatOf(session.User) is not null) ?? fitting.Find(room => !room.IsFull);
            return listing is null ? (JoinFailure.NothingFits, "No open room fits") : null;
        }

        listing = own.FirstOrDefault(room => room.Name == request.RoomName);
        if (request.Kind == MessageKind.Create)
        {
            if (listing is not null) return (JoinFailure.NameTaken, "A room of this name exists");
            if (request.RoomName == "" || request.Options.MaxPlayers == 0) return (JoinFailure.Refused, "A room needs a name and a place");
            if (rooms.Count >= Settings.MostRooms) return (JoinFailure.Refused, "There are too many rooms");

            listing = Found(session, request);
            return null;
        }

        if (listing is null) return (JoinFailure.NoSuchRoom, "The room does not exist");
        if (listing.SeatOf(session.User) is not null) return null;
        if (request.OnlyReturn) return (JoinFailure.NoRejoiner, "No rejoiner found");
        if (!listing.Options.IsOpen) return (JoinFailure.Closed, "The room is closed");
        return listing.IsFull ? (JoinFailure.Full, "The room is full") : null;
    }

    Listing Found(Session session, JoinRequest request)
    {
        var options = request.Options with { MaxPlayers = Math.Min(request.Options.MaxPlayers, Settings.PlayersPerRoom) };
        var room = new ServedRoom(Service, request.RoomName, options);
        var listing = new Listing(session, request.RoomName, options, room);
        room.Listing = listing;
        rooms.Add(listing);
        return listing;
    }

    void LetIn(Session session, Listing listing, JoinRequest request)
    {
        bool isNew = request.Kind == MessageKind.Create;
        var seat = listing.SeatOf(session.User);
        if (seat is null) listing.Seats.Add(seat = new Seat(session.User));
        if (seat.Session is { } lost)
        {
            // The same player on a new line: the old one is dead, only nobody has noticed yet.
            lost.Listing = null;
            lost.Close(LostCause.ServerLogic);
            listing.Room.Do(() => listing.Room.Lose(lost));
        }
        seat.Session = session;
        listing.ChangedAt = ++changes;
        visitors.Remove(session);
        session.Listing = listing;
        session.Place = listing.Room;
        listing.Room.Do(() => listing.Room.Enter(session, request, isNew));
    }

    void Vacate(Session session, double secondsKept)
    {
        var listing = session.Listing;
        session.Listing = null;
        if (listing?.Seats.Find(seat => seat.Session == session) is not { } seat) return;

        (seat.Session, seat.KeptUntil) = (null, Service.Time + secondsKept);
        if (secondsKept <= 0) Free(listing, seat);
    }

    void Free(Listing listing, Seat seat)
    {
        listing.Seats.Remove(seat);
        listing.ChangedAt = ++changes;
        listing.Room.Do(() => listing.Room.Forget(seat.User));
        if (listing.Seats.Count > 0) return;

        rooms.Remove(listing);
        closed.Add(listing);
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

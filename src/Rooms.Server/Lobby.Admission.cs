namespace Rooms.Server;

/// <summary>Decides who may enter which room.</summary>
sealed partial class Lobby
{
    /// <summary>The seconds for which other players wait when somebody was told that no room fits, because he will create one.</summary>
    const double SecondsToFound = 1;

    /// <summary>Players for whom there was no room, and those who wait for the room that somebody else is about to create.</summary>
    readonly List<Seeker> seekers = [];

    sealed record Seeker(Session Session, JoinRequest Request, bool IsFounder, double Until)
    {
        public bool SeeksTheSame(Session session, JoinRequest request) =>
            Session.GameVersion == session.GameVersion && Session.Region == session.Region
            && Request.Options.MaxPlayers == request.Options.MaxPlayers
            && Request.Options.Properties.Count == request.Options.Properties.Count
            && request.Options.Properties.All(entry => Equals(Request.Options.Properties.GetValueOrDefault(entry.Key), entry.Value));
    }

    void Admit(Session session, JoinRequest request)
    {
        seekers.RemoveAll(seeker => seeker.Session == session);
        if (Find(session, request, out var listing) is not { } refusal)
        {
            LetIn(session, listing!, request);
            if (request.Kind == MessageKind.Create) AskSeekersAgain(seeker => !seeker.IsFounder);
            return;
        }
        if (refusal.Code == JoinFailure.NothingFits)
        {
            // Players who start in the same moment are to meet, not to found a room each.
            bool isFounder = !seekers.Exists(seeker => seeker.IsFounder && seeker.SeeksTheSame(session, request));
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

    /// <summary>Finds or creates the requested room. Returns the reason if there is none.</summary>
    (short Code, string Reason)? Find(Session session, JoinRequest request, out Listing? listing)
    {
        listing = null;
        if (session.Listing is not null) return (JoinFailure.ActiveJoinerExists, "An active joiner with this user exists");
        if (!Values.Fit(request.PlayerProperties) || !Values.Fit(request.Options.Properties)) return (JoinFailure.Refused, "Too many properties");

        var candidates = rooms.Where(room => room.IsFor(session));
        if (request.Kind == MessageKind.JoinRandom)
        {
            var fitting = candidates.Where(room => room.Fits(request.Options)).ToList();
            listing = fitting.Find(room => room.SeatOf(session.User) is not null) ?? fitting.Find(room => !room.IsFull);
            return listing is null ? (JoinFailure.NothingFits, "No open room fits") : null;
        }

        listing = candidates.FirstOrDefault(room => room.Name == request.RoomName);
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
        var options = request.Options with { MaxPlayers = Math.Min(request.Options.MaxPlayers, Math.Min(Settings.PlayersPerRoom, Wire.MostPlayersInRoom)) };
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
        GiveUpOtherPlaces(session, listing);
        if (seat.Session is { } lost)
        {
            // The same player on a new line: the old one is dead, only nobody has noticed yet.
            lost.Listing = null;
            lost.Close(LostCause.ServerLogic);
            listing.Room.Do(() => listing.Room.Lose(lost, Departure.Lost));
        }
        seat.Session = session;
        listing.ChangedAt = ++changes;
        visitors.Remove(session);
        session.Listing = listing;
        session.Place = listing.Room;
        listing.Room.Do(() => listing.Room.Enter(session, request, isNew));
    }

    /// <summary>A player can return to one room only.</summary>
    void GiveUpOtherPlaces(Session session, Listing listing)
    {
        foreach (var other in rooms.Where(room => room != listing).ToList())
            if (other.SeatOf(session.User) is { Session: null } kept) Free(other, kept);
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
}

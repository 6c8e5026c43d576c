namespace Rooms.Server;

/// <summary>Decides who may enter which room.</summary>
sealed partial class Lobby
{
    /// <summary>
    /// What an address may ask for at once, for each player that it may have: after a restart a whole school comes in the same moment. As much again
    /// is allowed in the seconds after that.
    /// </summary>
    const double requestsOfPlayer = 4, secondsUntilAllowedAgain = 10;

    /// <summary>
    /// Everybody who comes costs the games of those inside some work. So an address may fill a room a few times at once, and then a few of it may
    /// enter every second.
    /// </summary>
    const double fillingsAtOnce = 4, entriesPerSecond = 2;

    /// <summary>False if he and his address may ask now, which counts.</summary>
    bool HasToWait(Session session, JoinRequest? request)
    {
        if (session.HasAskedEnough) return true;
        if (session.Origin != ""
            && (request is { Kind: MessageKind.Join } && rooms.Find(room => room.IsFor(session) && room.Name == request.RoomName) is { } wanted && HasEnoughOf(session, wanted)
                || !AllowanceOf(session.Origin, null).Take(1, Service.Time)))
            return true;

        session.MayAsk();
        return false;
    }

    /// <summary>True if too many have entered this room from his address.</summary>
    bool HasEnoughOf(Session session, Listing room) => session.Origin != "" && AllowanceOf(session.Origin, room).IsUsedUp(Service.Time);

    Allowance AllowanceOf(string origin, Listing? room)
    {
        if (allowances.TryGetValue((origin, room), out var known)) return known;

        double most = room is null ? Settings.MostPlayersFromOnePlace * requestsOfPlayer : room.Options.MaxPlayers * fillingsAtOnce;
        return allowances[(origin, room)] = new(room is null ? most / secondsUntilAllowedAgain : entriesPerSecond, most, Service.Time);
    }

    /// <summary>Whoever was lost has his place still. Kept places of his address give way to a newcomer, the oldest first.</summary>
    bool HasPlace(Session newcomer)
    {
        if (rooms.Exists(room => room.SeatOf(newcomer.User) is not null)) return true;
        if (players.Count >= Settings.MostPlayers && !HasSentIdlerAway(players) && !HasFreedPlace(newcomer.Origin)) return false;
        if (newcomer.Origin == "") return true;

        var kept = rooms.SelectMany(room => room.Seats, (room, seat) => (Room: room, Seat: seat))
            .Where(one => one.Seat.Session is null && one.Seat.Origin == newcomer.Origin).ToList();
        if (players.Count(player => player.Origin == newcomer.Origin) + kept.Count < Settings.MostPlayersFromOnePlace) return true;
        if (kept.Count == 0) return HasSentIdlerAway(players.Where(player => player.Origin == newcomer.Origin));

        var (listing, oldest) = kept.MinBy(one => one.Seat.KeptUntil);
        Free(listing, oldest);
        return true;
    }

    /// <summary>Whoever stands about for longest, outside of rooms or silent among others, has no use for his place.</summary>
    bool HasSentIdlerAway(IEnumerable<Session> some)
    {
        var idler = some.Where(player => Service.Time > player.HeardAt + Settings.SecondsToIdle && player.Listing is not { Seats.Count: 1 }).MinBy(player => player.HeardAt);
        if (idler is not null) SendAway(idler);
        return idler is not null;
    }

    void SendAway(Session player)
    {
        players.Remove(player);
        player.Close(LostCause.UserLimit);
    }

    /// <summary>
    /// Where all places are taken, the address that has most gives one to an address that has fewer: that of its latest player, and rather of
    /// one outside of rooms.
    /// </summary>
    bool HasFreedPlace(string origin)
    {
        var most = players.GroupBy(player => player.Origin).MaxBy(some => some.Count())!;
        if (most.Count() <= players.Count(player => player.Origin == origin) + 1) return false;

        var last = most.LastOrDefault(player => player.Listing is null) ?? most.Last();
        SendAway(last);
        return true;
    }

    void Admit(Session session, JoinRequest request)
    {
        if (Find(session, request, out var listing) is not { } refusal)
        {
            session.Sought = null;
            LetIn(session, listing!, request);
            return;
        }
        session.Sought = refusal.Code == JoinFailure.NothingFits ? request.Options : null;
        Send(session, Writer.Begin(MessageKind.JoinFailed).Byte((byte)request.Kind).Short(refusal.Code).Text(refusal.Reason));
    }

    /// <summary>Finds or creates the requested room. Returns the reason if there is none.</summary>
    (short Code, string Reason)? Find(Session session, JoinRequest request, out Listing? listing)
    {
        listing = null;
        if (session.Listing is not null) return (JoinFailure.ActiveJoinerExists, "An active joiner with this user exists");
        if (!Values.Fit(request.PlayerProperties) || !Values.Fit(request.Options.Properties)) return (JoinFailure.Refused, "Too many properties");

        if (request.Kind == MessageKind.JoinRandom)
        {
            listing = FindFitting(session, request.Options, request.RoomName);
            return listing is null ? (JoinFailure.NothingFits, "No open room fits") : null;
        }
        // Players who start in the same moment all hear that there is no room. They are to meet in the first new one, not to found one each.
        if (request.Kind == MessageKind.Create && session.Sought is { } sought && IsWhatHeSought(request.Options, sought)
            && (listing = FindFitting(session, sought)) is not null) return null;

        listing = rooms.Find(room => room.IsFor(session) && room.Name == request.RoomName);
        if (request.Kind == MessageKind.Create)
        {
            if (listing is not null) return (JoinFailure.NameTaken, "A room of this name exists");
            if (request.RoomName == "" || request.Options.MaxPlayers == 0) return (JoinFailure.Refused, "A room needs a name and a place");
            if (!HasRoomForAnother(session.Origin)) return (JoinFailure.Refused, "There are too many rooms");

            listing = Found(session, request);
            return null;
        }

        if (listing is null) return (JoinFailure.NoSuchRoom, "The room does not exist");
        if (listing.SeatOf(session.User) is not null) return null;
        if (request.OnlyReturn) return (JoinFailure.NoRejoiner, "No rejoiner found");
        if (!listing.Options.IsOpen) return (JoinFailure.Closed, "The room is closed");
        return listing.IsFull ? (JoinFailure.Full, "The room is full") : null;
    }

    static bool IsWhatHeSought(RoomOptions founded, RoomOptions sought) =>
        founded is { IsVisible: true, IsOpen: true } && founded.MaxPlayers == sought.MaxPlayers
        && sought.Properties.All(entry => Equals(founded.Properties.GetValueOrDefault(entry.Key), entry.Value));

    /// <param name="preferred">The name of the room where he would like to be.</param>
    Listing? FindFitting(Session session, RoomOptions wanted, string preferred = "")
    {
        wanted = wanted with { MaxPlayers = PlacesIn(wanted) };
        var fitting = rooms.FindAll(room => room.IsFor(session) && room.Fits(wanted) && !session.Avoided.Contains(room) && !HasEnoughOf(session, room));
        return fitting.Find(room => room.SeatOf(session.User) is not null)
            ?? fitting.Find(room => !room.IsFull && room.Name == preferred) ?? fitting.Find(static room => !room.IsFull);
    }

    /// <summary>
    /// Rooms that only wait for players who were lost give way: the oldest from the address that has most of them, if those are more than its own,
    /// and otherwise one of its own. So whoever was lost from his only room finds it again, however many others are founded.
    /// </summary>
    bool HasRoomForAnother(string origin)
    {
        var own = rooms.FindAll(room => room.IsAllFrom(origin));
        bool hasMany = own.Count >= Settings.MostRoomsFromOnePlace;
        if (!hasMany && rooms.Count < Settings.MostRooms) return true;

        var deserted = own.Find(room => room.IsDeserted);
        var most = hasMany ? null : rooms.Where(room => room.IsDeserted).GroupBy(room => room.Seats[0].Origin).MaxBy(some => some.Count());
        if (most?.Count() > own.Count + 1) deserted = most.First();
        foreach (var seat in deserted?.Seats.ToList() ?? []) Free(deserted!, seat);
        return deserted is not null;
    }

    int PlacesIn(RoomOptions wanted) => Math.Min(wanted.MaxPlayers, Math.Min(Settings.PlayersPerRoom, Wire.MostPlayersInRoom));

    Listing Found(Session session, JoinRequest request)
    {
        var options = request.Options with { MaxPlayers = PlacesIn(request.Options) };
        var room = new ServedRoom(Service, request.RoomName, options);
        var listing = new Listing(session, request.RoomName, options, room);
        rooms.Add(listing);
        return listing;
    }

    void LetIn(Session session, Listing listing, JoinRequest request)
    {
        if (session.Origin != "") AllowanceOf(session.Origin, listing).Take(1, Service.Time);
        bool isNew = listing.Seats.Count == 0;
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
        seat.Origin = session.Origin;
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

        seat.KeptUntil = Service.Time + secondsKept;
        seat.Session = null;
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
        foreach (var player in players) player.Avoided.Remove(listing);
    }
}

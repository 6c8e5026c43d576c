namespace Rooms.Server;

/// <summary>A running room: its players and properties, and the rules for changing them.</summary>
sealed class ServedRoom(RoomService service, string name, RoomOptions options) : Desk(service)
{
    sealed class Member(Session session, int number, string name, IReadOnlyDictionary<string, object?> properties)
    {
        public Session Session => session;
        public int Number => number;

        public string Name { get; set; } = NameOr(name, number);

        public IReadOnlyDictionary<string, object?> Properties { get; set; } = properties;

        public bool HasMissedStates { get; set; }

        /// <summary>When he last found a master idle and was not heard.</summary>
        public double DoubtedAt { get; set; } = double.NegativeInfinity;

        public PlayerRecord Record => new(Number, Name, Properties);
        public override string ToString() => $"{Name} ({Number})";
    }

    const int longestCallName = 64;

    /// <summary>A game among others says ten times a second where its player is.</summary>
    const double secondsOfSilence = 5;

    /// <summary>Nobody can tell sooner whether a new master does his work.</summary>
    const double secondsToBegin = 5;

    /// <summary>Whoever doubts in vain leaves within this time, whoever is master by then. Who stays longer has friends there, and may come back.</summary>
    const double secondsOfDoubt = 30;

    /// <summary>Sorted by number.</summary>
    readonly List<Member> members = [];

    /// <summary>The numbers of players who may return.</summary>
    readonly Dictionary<Guid, int> away = [];
    IReadOnlyDictionary<string, object?> properties = options.Properties;
    int lastNumber;
    Member? master;
    double chosenAt = double.NegativeInfinity;

    /// <summary>Those who have found this master idle.</summary>
    readonly HashSet<Member> doubters = [];

    public void Enter(Session session, JoinRequest request, bool isNew)
    {
        if (!away.Remove(session.User, out int number)) number = NextNumber();
        var brought = request.PlayerProperties.Where(static one => one.Key != Teams.ScoreKey).ToDictionary();
        var member = new Member(session, number, request.PlayerName, brought);
        master ??= member;

        Send(session, new JoinAnswer(isNew, name, options with { Properties = properties }, number, master.Number, [.. members.Select(other => other.Record)])
            .Write(Writer));
        SendAll(member.Record.Write(Writer.Begin(MessageKind.PlayerCame)));

        foreach (var other in members) other.Session.MayGreet();
        int place = members.FindIndex(other => other.Number > number);
        members.Insert(place < 0 ? members.Count : place, member);
        foreach (var one in members) one.Session.HeardAt = Service.Time; // who was alone had nobody to talk to
        Service.Log($"{member} joined {name}, {members.Count} there");
    }

    /// <summary>After the last number the first ones are free again, or newcomers could show nothing of themselves.</summary>
    int NextNumber()
    {
        do lastNumber = lastNumber % (ViewIds.ProvisionalNumber - 1) + 1;
        while (Find(lastNumber) is not null || away.ContainsValue(lastNumber));
        return lastNumber;
    }

    /// <summary>Called when a connection was lost. The number is kept until the lobby frees the place.</summary>
    public void Lose(Session session, Departure departure)
    {
        if (Find(session) is { } member) Remove(member, departure);
    }

    public void Forget(Guid user) => away.Remove(user);

    protected override bool Take(Session session, MessageKind kind, MessageReader reader)
    {
        if (Find(session) is not { } sender) return base.Take(session, kind, reader);

        return kind switch
        {
            MessageKind.Call => PassCall(sender, reader),
            MessageKind.Stream => PassStream(sender, reader),
            MessageKind.SetProperties => SetProperties(sender, reader),
            MessageKind.SetMaster => SetMaster(sender, reader),
            MessageKind.DoubtMaster => DoubtMaster(sender, reader),
            MessageKind.SetName => SetName(sender, reader),
            MessageKind.Leave => Leave(sender, reader),
            _ => base.Take(session, kind, reader),
        };
    }

    bool PassCall(Member sender, MessageReader reader)
    {
        int receiver = reader.Int();
        var call = reader.PeekRest();
        var (view, _, _, _) = (reader.Int(), reader.Double(), reader.Text(longestCallName), reader.Arguments());
        if (!reader.IsWhole || view <= 0) return false;

        sender.Session.HeardAt = Service.Time;
        Writer.Begin(MessageKind.CallFrom).Int(sender.Number).Raw(call);
        if (receiver == 0) SendAll(Writer, except: sender);
        else if (Find(receiver) is { } only) Send(only.Session, Writer);
        return true;
    }

    bool PassStream(Member sender, MessageReader reader)
    {
        var stream = reader.PeekRest();
        var (view, _, _) = (reader.Int(), reader.Byte(), reader.Double());
        reader.Rest();
        if (!reader.IsWhole || view <= 0 || !Owns(sender, view)) return false;

        sender.Session.HeardAt = Service.Time;
        Writer.Begin(MessageKind.StreamFrom).Int(sender.Number).Raw(stream);
        bool isMissed = false;
        foreach (var member in members)
        {
            if (member == sender) continue;

            bool isBehind = member.Session.IsBehind;
            if (!isBehind) Send(member.Session, Writer);
            isMissed |= member.HasMissedStates && !isBehind;
            member.HasMissedStates = isBehind;
        }
        if (isMissed) SendAll(Writer.Begin(MessageKind.StatesMissed));
        return true;
    }

    bool Owns(Member sender, int view)
    {
        int owner = ViewIds.OwnerOf(view);
        return owner == 0 ? sender == master : owner == sender.Number;
    }

    bool SetProperties(Member sender, MessageReader reader)
    {
        int number = reader.Int();
        var changes = reader.Table();
        var target = Find(number);
        if (!reader.IsWhole) return false;
        if (target is null && number != 0) return true; // he has left, and the sender has not heard it yet

        var held = target?.Properties ?? properties;
        // By its listed properties others have found the room, and they stay what they were.
        bool isAllowed = sender == master ? target is not null || !options.ListedKeys.Any(changes.ContainsKey)
            : sender == target && !changes.ContainsKey(Teams.ScoreKey);
        if (!isAllowed || Values.Merge(held, changes) is not { } merged || target is not null && target != sender && !Values.LeaveSpace(held, merged))
        {
            // The sender already goes by the new values: tell what really holds. That everybody writes down what one has decided is no offence.
            var holding = changes.Keys.ToDictionary(key => key, key => held.GetValueOrDefault(key));
            Send(sender.Session, Writer.Begin(MessageKind.PropertiesAre).Int(sender.Number).Int(number).Table(holding));
            return changes.All(change => Equals(change.Value, holding[change.Key]));
        }

        if (target is not null) target.Properties = merged;
        else properties = merged;
        SendAll(Writer.Begin(MessageKind.PropertiesAre).Int(sender.Number).Int(number).Table(changes));
        return true;
    }

    bool SetMaster(Member sender, MessageReader reader)
    {
        int number = reader.Int();
        if (!reader.IsWhole || !sender.Session.MayAsk()) return false;

        // Before he hears that somebody else is master, he may choose again; and the one whom he has chosen may have left.
        if (sender == master && Find(number) is { } next) MakeMaster(next);
        return true;
    }

    bool DoubtMaster(Member sender, MessageReader reader)
    {
        if (!reader.IsWhole) return false;
        if (sender == master || Service.Time < chosenAt + secondsToBegin) return true;

        sender.DoubtedAt = Service.Time;
        doubters.Add(sender);
        int voters = IsHeard(master!) ? members.Count : members.Count(member => IsHeard(member) || doubters.Contains(member));
        if (doubters.Count * 2 < voters) return true;

        foreach (var doubter in doubters) doubter.DoubtedAt = double.NegativeInfinity;
        MakeMaster(doubters.MinBy(member => member.Number)!);
        return true;
    }

    /// <summary>Lines on which nobody plays keep no master in his place who does not play either.</summary>
    bool IsHeard(Member member) => Service.Time < member.Session.HeardAt + secondsOfSilence;

    void MakeMaster(Member next)
    {
        master = next;
        chosenAt = Service.Time;
        doubters.Clear();
        SendAll(Writer.Begin(MessageKind.MasterIs).Int(next.Number));
    }

    bool SetName(Member sender, MessageReader reader)
    {
        string text = reader.Text();
        if (!reader.IsWhole || !sender.Session.MayAsk()) return false;

        sender.Name = NameOr(Names.Clean(text, Names.LongestPlayerName), sender.Number);
        SendAll(Writer.Begin(MessageKind.NameIs).Int(sender.Number).Text(sender.Name), except: sender);
        return true;
    }

    bool Leave(Member sender, MessageReader reader)
    {
        bool keepsPlace = reader.Bool();
        if (!reader.IsWhole) return false;

        bool hasDoubted = sender != master && Service.Time < sender.DoubtedAt + secondsOfDoubt;
        Remove(sender, Departure.Elsewhere);
        Service.Lobby.Do(() => Service.Lobby.Return(sender.Session, keepsPlace, hasDoubted));
        return true;
    }

    void Remove(Member member, Departure departure)
    {
        members.Remove(member);
        doubters.Remove(member);
        away[member.Session.User] = member.Number;
        if (master == member)
        {
            master = members.Find(other => other.Number > member.Number) ?? members.FirstOrDefault();
            doubters.Clear();
        }
        if (master is not null) SendAll(Writer.Begin(MessageKind.PlayerWent).Int(member.Number).Int(master.Number).Byte((byte)departure));
        Service.Log($"{member} {(departure == Departure.Lost ? "was lost from" : "left")} {name}, {members.Count} there");
    }

    /// <summary>Nobody is without a name, whatever his game sends.</summary>
    static string NameOr(string name, int number) => name == "" ? $"Player {number}" : name;

    Member? Find(Session session) => members.Find(member => member.Session == session);
    Member? Find(int number) => members.Find(member => member.Number == number);

    void SendAll(MessageWriter message, Member? except = null)
    {
        foreach (var member in members)
            if (member != except) Send(member.Session, message);
    }
}

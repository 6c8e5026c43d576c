namespace Rooms;

/// <summary>Remote calls and states of views.</summary>
public sealed partial class RoomClient
{
    int lastViewId;

    /// <summary>The remote calls that are allowed.</summary>
    public CallTable Calls { get; } = new();

    /// <summary>A free number for a view of the local player.</summary>
    public int NewViewId(Predicate<int> isTaken)
    {
        for (int tries = 1; tries < ViewIds.PerPlayer; tries++)
        {
            lastViewId = lastViewId % (ViewIds.PerPlayer - 1) + 1;
            int id = LocalPlayer.Number * ViewIds.PerPlayer + lastViewId;
            if (!isTaken(id)) return id;
        }
        throw new InvalidOperationException($"One player cannot have more than {ViewIds.PerPlayer - 1} views");
    }

    /// <summary>
    /// Makes a remote call on a view, in order with all other messages. For everybody, it runs here before this method returns. Outside a
    /// room, it only runs here.
    /// </summary>
    public void Call(int view, string name, To to, params object[] arguments)
    {
        if (!PrepareCall(0, view, name, arguments)) return;

        if (Room is { Players.Count: > 1 }) Send();
        if (to == To.All) RunOwn(view, name, arguments);
    }

    /// <summary>Makes a remote call on a view in the game of a single player.</summary>
    public void Call(int view, string name, Player to, params object[] arguments)
    {
        if (!PrepareCall(to.Number, view, name, arguments)) return;

        if (to.IsLocal) RunOwn(view, name, arguments);
        else if (IsHere(to)) Send();
    }

    /// <summary>
    /// Sends a part of a view's state to everybody else, reliably and in order. The view has to belong to the player, or to nobody if he is
    /// the master.
    /// </summary>
    public void SendStream(int view, int part, ReadOnlySpan<byte> data)
    {
        if (Room is not { Players.Count: > 1 }) return;

        writer.Begin(MessageKind.Stream).Int(view).Byte((byte)part).Double(ServiceTime).Raw(data);
        Send();
    }

    /// <summary>Writes the message but does not send it. Calls that nobody would accept are refused here.</summary>
    bool PrepareCall(int receiver, int view, string name, object[] arguments)
    {
        for (int i = 0; i < arguments.Length; i++) arguments[i] = Values.Plain(arguments[i])!;
        writer.Begin(MessageKind.Call).Int(receiver).Int(view).Double(ServiceTime).Text(name).Arguments(arguments);
        if (arguments.All(Values.IsFinite) && IsTaken(LocalPlayer, view, name, arguments)) return true;

        events.Log(LogKind.Dropped, $"Not sent: nobody takes {Describe(view, name, arguments)} from here");
        return false;
    }

    bool TakeCall(MessageReader reader)
    {
        int number = reader.Int();
        int view = reader.Int();
        double sentAt = reader.Double();
        string name = reader.Text();
        var arguments = reader.Arguments();
        if (!reader.IsWhole) return false;
        if (Room!.Find(number) is not { } sender) return true;

        if (IsTaken(sender, view, name, arguments)) Run(new RemoteCall(sender, view, name, arguments, sentAt));
        else if (sender != Room.FormerMaster) Refuse(number, Describe(view, name, arguments));
        return true;
    }

    bool IsTaken(Player sender, int view, string name, object[] arguments)
    {
        bool isMaster = Room is null || Room.Master == sender;
        int owner = ViewIds.OwnerOf(view);
        return Calls.Find(name, arguments) switch
        {
            From.Anyone => true,
            From.Owner => owner == sender.Number || owner == 0 && isMaster,
            From.Master => isMaster,
            _ => false,
        };
    }

    void RunOwn(int view, string name, object[] arguments) => Run(new RemoteCall(LocalPlayer, view, name, arguments, ServiceTime));
    void Run(RemoteCall call) => Tell(() => events.Called(call));

    bool TakeStream(MessageReader reader)
    {
        var (number, view, part, sentAt) = (reader.Int(), reader.Int(), reader.Byte(), reader.Double());
        var data = reader.Rest();
        if (!reader.IsWhole) return false;

        try
        {
            events.StreamReceived(view, part, sentAt, data);
        }
        catch (Exception e)
        {
            events.Log(LogKind.Error, $"State of view {view} from player {number}: {e}");
        }
        return true;
    }

    static string Describe(int view, string name, object[] arguments) =>
        $"{name}({string.Join(", ", arguments.Select(argument => argument?.GetType().Name))}) on view {view}";
}

using System.Diagnostics;
using Rooms;

namespace PexloGames;

/// <summary>Connects the rooms client with the game's objects: it passes on events, remote calls and streamed states.</summary>
sealed class NetSession : NetBehaviour.News, IRoomEvents
{
    const string thisMachine = "127.0.0.1";
    const int usualPort = 5055;

    readonly Dictionary<int, NetView> views = [];
    readonly List<NetView> writing = [];
    readonly string[] stateNames = Enum.GetNames<ClientState>();
    readonly string region;
    readonly Complaints complaints;
    readonly NetScout scout;
    FairPlay fairPlay = new();
    double? sentAt;

    public NetSession(Settings settings) : this(LineTo(settings.Rooms), RealTime(), settings.Region, LineTo(settings.Rooms)) { }

    /// <param name="clock">Seconds of real time, from any beginning.</param>
    /// <param name="region">Where to look for others unless told otherwise.</param>
    /// <param name="secondLine">For lines that carry only one connection.</param>
    public NetSession(ILine line, Func<double> clock, string region = "", ILine? secondLine = null)
    {
        this.region = region;
        complaints = new Complaints(clock);
        Client = new RoomClient(line, this, clock) { NameOfOther = NameRules.Seen };
        scout = new NetScout(secondLine ?? line, clock, Client);
        Alone = [Client.LocalPlayer];
        foreach (var assembly in RunningGame.Current.Setup.Code)
            foreach (var method in RemoteMethods.In[assembly]) Client.Calls.Accept(method.Name, method.From, method.Types);
        GameLoop.MessagesDue.Add(Client.Update);
        GameLoop.MessagesDue.Add(scout.Update);
        App.Ended.Add(Client.Dispose);
    }

    public RoomClient Client { get; }
    public NetPlayer[] Alone { get; }
    public NetPlayer? Sender { get; private set; }
    public double SentAt => sentAt ?? Client.ServiceTime;
    public string StateName => stateNames[(int)Client.State];

    public void Connect(string gameVersion, string region) => Client.Connect(gameVersion, region != "" ? region : this.region);

    public void LookForService(string gameVersion, Action found) => scout.Look(gameVersion, region, found);

    /// <summary>Without a port the usual one is used.</summary>
    static UdpLine LineTo(string address)
    {
        string[] parts = address.Split(':');
        return new UdpLine(parts[0] != "" ? parts[0] : thisMachine, parts.Length == 2 && ushort.TryParse(parts[1], out ushort port) ? port : usualPort);
    }

    static Func<double> RealTime()
    {
        var watch = Stopwatch.StartNew();
        return () => watch.Elapsed.TotalSeconds;
    }

    // Views

    public int NewViewId() => Client.NewViewId(views.ContainsKey);

    public NetView? Find(int view) => views.GetValueOrDefault(view).Alive();

    public void Enter(NetView view)
    {
        if (Find(view.ViewId) is { } other && other != view)
            Engine.Log.Error($"{view.Object.Path} and {other.Object.Path} both have the network view {view.ViewId}", view);
        views[view.ViewId] = view;
    }

    public void Leave(NetView view)
    {
        if (views.GetValueOrDefault(view.ViewId) == view) views.Remove(view.ViewId);
    }

    public void Called(RemoteCall call)
    {
        if (!call.Sender.IsLocal) call = call with { SentAt = fairPlay.Hear(call.Sender.Number, call.SentAt) };
        var view = Find(call.View);
        bool isBody = call.Name == nameof(NetInstantiateManager.NetworkInstantiateRPC), hasGone = Client.HasGone(call.Sender);
        if ((isBody || view is null) && hasGone) return; // it would go with him at once
        if (view is null && NetView.BelongsTo(call.View, call.Sender.Number)) return; // his body is not here yet, and comes as it is by then

        string? reason = view is null ? $"there is no network view {call.View}" : fairPlay.WhyNot(call, view);
        if (reason is null)
        {
            Run(call, view!);
            if (!call.Sender.IsLocal && isBody) Client.Rest(); // a body takes as long as many other things
        }
        else if (reason != FairPlay.NobodysFault && !hasGone && complaints.MayTell(call.Sender.Number))
            Engine.Log.Warning($"Dropped {call.Name} from {call.Sender.Name}: {reason}");
    }

    public void Run(RemoteCall call, NetView view)
    {
        var outer = (Sender, sentAt);
        (Sender, sentAt) = (call.Sender, call.SentAt);
        try
        {
            RemoteMethods.Call(view, call.Name, call.Arguments);
        }
        finally
        {
            (Sender, sentAt) = outer;
        }
    }

    /// <summary>A copy of the list, because writing a state can create and destroy views.</summary>
    public void StreamsDue()
    {
        fairPlay.Remember();
        writing.Clear();
        writing.AddRange(views.Values);
        foreach (var view in writing)
            if (view.IsAlive && view.IsMine) view.WriteState(Client);
    }

    public void StreamReceived(int view, int part, double sentAt, ReadOnlySpan<byte> data)
    {
        if (Find(view) is not { IsMine: false } here) return;

        this.sentAt = fairPlay.See(here.OwnerNumber, sentAt);
        try
        {
            here.ReadState(part, data, sentAt);
        }
        finally
        {
            this.sentAt = null;
        }
    }

    /// <summary>Why the last attempt to connect failed; none after a success.</summary>
    public LostCause LastFailure { get; private set; }

    public override void ConnectedToMaster()
    {
        if (!Client.OfflineMode) LastFailure = LostCause.None;
        base.ConnectedToMaster();
    }

    public override void FailedToConnect(LostCause cause)
    {
        LastFailure = cause;
        base.FailedToConnect(cause);
    }

    public bool MayDie(NetPlayer player) => fairPlay.MayDie(player);
    public bool MayChangeTeam(NetPlayer player, double pause) => fairPlay.MayChangeTeam(player, pause);

    public int CountViews(int owner, bool ofFood) =>
        views.Values.Count(view => view.IsAlive && view.OwnerNumber == owner && view.Object.Get<Pickup>() is not null == ofFood);

    /// <summary>Players have new numbers in a new room, so nothing known about the old ones applies.</summary>
    public override void RoomJoined()
    {
        fairPlay = new();
        base.RoomJoined();
    }

    /// <summary>The newcomer has received nothing yet, so all own views send their whole state next time.</summary>
    public override void PlayerConnected(NetPlayer player)
    {
        StatesMissed();
        base.PlayerConnected(player);
        Client.Rest();
    }

    public override void MasterSwitched(NetPlayer master)
    {
        fairPlay.ExpectFood();
        base.MasterSwitched(master);
    }

    public void StatesMissed()
    {
        foreach (var view in views.Values) view.ForgetSentData();
    }

    /// <summary>Also destroys the objects of the player who left.</summary>
    public override void PlayerDisconnected(NetPlayer player)
    {
        foreach (var view in views.Values.ToArray())
            if (view.IsAlive && !view.IsMine && view.OwnerNumber == player.Number) Objects.Destroy(view.Object);
        base.PlayerDisconnected(player);
        Client.Rest();
    }

    public void Log(LogKind kind, string text)
    {
        if (kind == LogKind.Error) Engine.Log.Error(text);
        else if (kind == LogKind.Dropped) Engine.Log.Warning(text);
        else Engine.Log.Info(text);
    }
}

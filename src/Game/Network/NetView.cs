using Rooms;

namespace PexloGames;

/// <summary>Makes an object the same one for all players: calls and states reach it wherever it stands.</summary>
[Order(Created = -1000)]
public sealed class NetView : Component
{
    /// <summary>For objects that stand in a scene: 1 to 4095, and the same for everybody. They are the master's.</summary>
    public int fixedId;

    IObserved[]? observed;
    int viewId;
    bool isLocal;

    /// <summary>0 for none. The number tells whose it is.</summary>
    public int ViewId
    {
        get => viewId;
        set
        {
            Net.Session.Leave(this);
            viewId = value;
            SentData = false;
            if (value != 0) Net.Session.Enter(this);
        }
    }

    /// <summary>0 for nobody: then the master decides.</summary>
    public int OwnerNumber
    {
        get;
        set
        {
            field = value;
            isLocal = value == Net.LocalPlayer.Number;
        }
    }

    public NetPlayer? Owner => isLocal ? Net.LocalPlayer : Net.FindPlayer(OwnerNumber);

    /// <summary>This game decides about the object.</summary>
    public bool IsMine => isLocal || OwnerNumber == 0 && Net.IsMaster;

    /// <summary>Others know the object's whole state, so that changes are enough.</summary>
    public bool SentData { get; private set; }

    public void ForgetSentData() => SentData = false;

    /// <summary>Also finds views of inactive objects.</summary>
    public static NetView? Find(int viewId) => Net.Session.Find(viewId);

    /// <summary>Whether only that player can have given this number to a view.</summary>
    public static bool BelongsTo(int viewId, int player) => viewId > 0 && ViewIds.OwnerOf(viewId) == player;

    /// <summary>A new number of the local player's, and the ownership that goes with it.</summary>
    public int TakeNewId()
    {
        OwnerNumber = Net.LocalPlayer.Number;
        return ViewId = Net.Session.NewViewId();
    }

    /// <summary>
    /// Calls a <see cref="RemoteAttribute">remote</see> method of the components beside this view, wherever the object is seen.
    /// For everybody, it runs here before this returns.
    /// </summary>
    public void Call(string method, To to, params object[] arguments)
    {
        if (viewId != 0) Net.Session.Client.Call(viewId, method, to, arguments);
        else if (to == To.All) Net.Session.Run(new RemoteCall(Net.LocalPlayer, 0, method, arguments), this);
    }

    /// <summary>Calls it where one player sees the object.</summary>
    public void Call(string method, NetPlayer to, params object[] arguments)
    {
        if (viewId != 0) Net.Session.Client.Call(viewId, method, to, arguments);
    }

    internal void WriteState(RoomClient client)
    {
        observed ??= [.. Object.GetAll<IObserved>()];
        for (int i = 0; i < observed.Length; i++)
            if (observed[i].IsAlive) client.SendStream(viewId, i, observed[i].WriteState());
        SentData = true;
    }

    internal void ReadState(int part, ReadOnlySpan<byte> state, double sentAt)
    {
        observed ??= [.. Object.GetAll<IObserved>()];
        if (part < observed.Length && observed[part].IsAlive) observed[part].ReadState(state, sentAt);
    }

    protected override void OnCreated()
    {
        if (fixedId != 0) ViewId = fixedId;
    }

    protected override void OnDestroyed() => Net.Session.Leave(this);
}

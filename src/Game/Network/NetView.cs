using Rooms;

namespace PexloGames;

/// <summary>Gives an object the same ID in every game, so that remote calls and streamed states find it.</summary>
[Order(Created = -1000)]
public sealed class NetView : Component
{
    /// <summary>For objects of a scene: a number from 1 to 4095, the same in every game. They belong to the master.</summary>
    public int fixedId;

    IObserved[]? observed;
    int viewId;
    bool isLocal;

    /// <summary>0 if the object is not shared. The ID also contains its owner's number.</summary>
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

    /// <summary>0 if it belongs to nobody; then the master controls it.</summary>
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

    /// <summary>True if this game controls the object.</summary>
    public bool IsMine => isLocal || OwnerNumber == 0 && Net.IsMaster;

    /// <summary>True if the other players know the object's whole state, so that sending changes is enough.</summary>
    public bool SentData { get; private set; }

    public void ForgetSentData() => SentData = false;

    /// <summary>Finds views of inactive objects too.</summary>
    public static NetView? Find(int viewId) => Net.Session.Find(viewId);

    /// <summary>The player who gave out the ID, also if the object is gone. Null for objects of a scene, and after he has left.</summary>
    public static NetPlayer? OwnerOf(int viewId) => Net.FindPlayer(ViewIds.OwnerOf(viewId));

    /// <summary>True if the ID was given out by this player.</summary>
    public static bool BelongsTo(int viewId, int player) => viewId > 0 && ViewIds.OwnerOf(viewId) == player;

    /// <summary>Makes the local player the owner and gives the object a new ID.</summary>
    public int TakeNewId()
    {
        OwnerNumber = Net.LocalPlayer.Number;
        return ViewId = Net.Session.NewViewId();
    }

    /// <summary>
    /// Calls a <see cref="RemoteAttribute">remote</see> method on the components beside this view in other games. With <see
    /// cref="To.All"/> it also runs here, before this method returns.
    /// </summary>
    public void Call(string method, To to, params object[] arguments)
    {
        if (viewId != 0) Net.Session.Client.Call(viewId, method, to, arguments);
        else if (to == To.All) Net.Session.Run(new RemoteCall(Net.LocalPlayer, 0, method, arguments, Net.ServiceTime), this);
    }

    /// <summary>Calls the method in the game of one player.</summary>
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

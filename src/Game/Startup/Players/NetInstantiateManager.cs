namespace PexloGames;

/// <summary>
/// Creates the objects that all players see: riders, their dinosaurs and the master's pickups. On entering a room it announces them to
/// everybody, and every game creates its own copies.
/// </summary>
[Order(Created = -60)]
public sealed partial class NetInstantiateManager : PexloNetBehaviour
{
    /// <summary>A newcomer waits this many seconds for the objects of all others before he asks for their state.</summary>
    const float baseTime = 0.5f;

    static readonly PerGame<NetInstantiateManager?> live = new(() => null);
    static readonly PerGame<Signal> sentInstantiate = new(() => new());

    /// <summary>The templates that other players may create here. Dinosaurs are allowed as well.</summary>
    public List<Template> knownTemplates = [];

    readonly OrderedDictionary<NetView, InstantiateData> instantiateData = [];
    readonly List<SceneObject> otherPeopleObjects = [];

    /// <summary>Those who have not said yet that they are ready, by their numbers.</summary>
    readonly Dictionary<int, Signal<NetPlayer>> newcomers = [];
    bool settingUp = true, hasSpawned;
    float timer = baseTime;

    public static NetInstantiateManager? instance => live.Value.Alive();

    /// <summary>Raised when another player has created all our objects and wants to know their state.</summary>
    public Signal<NetPlayer> onPlayerReady { get; } = new();

    /// <summary>Tells a newcomer something as soon as he has created our objects. Nothing is sent if he or the component has gone by then.</summary>
    public void WhenReady(NetPlayer newcomer, Component teller, Action<NetPlayer> tell)
    {
        if (!newcomers.TryGetValue(newcomer.Number, out var isReady)) newcomers[newcomer.Number] = isReady = new();
        teller.Hear(isReady, tell);
    }

    /// <summary>Creates an object that all players see. Its template needs a network view on its root.</summary>
    public SceneObject NetworkInstantiateObject(string prefabName, Vector3 position, Quaternion rotation)
    {
        var made = Make(prefabName, position, rotation);
        var views = ViewsOf(made);
        var data = new InstantiateData(prefabName, [.. views.Select(view => view.TakeNewId())], Net.LocalPlayer.Number) { actualObject = made };
        instantiateData[views[0]] = data;
        Announce(data, made);
        return made;
    }

    /// <summary>Destroys one of our own objects in all games.</summary>
    public void DestroyObject(NetView view)
    {
        netView!.Call(nameof(DestroyRPC), To.All, view.ViewId);
        Forget(view);
    }

    /// <summary>Stops announcing the object to new rooms.</summary>
    public void Forget(NetView view) => instantiateData.Remove(view);

    [Remote(From.Anyone, Rule.Place)]
    public void NetworkInstantiateRPC(string prefabName, Vector3 position, Quaternion rotation, int[] viewIDs, int ownerID)
    {
        if (viewIDs.Length > 0 && NetView.Find(viewIDs[0]) is not null) return;

        var place = Vector3.Clamp(position, -CompressionExtentions.FarthestPlace, CompressionExtentions.FarthestPlace);
        var made = Make(prefabName, place, rotation.LengthSquared() is > 0 and < float.PositiveInfinity ? Quaternion.Normalize(rotation) : Quaternion.Identity);
        foreach (var (view, id) in ViewsOf(made).Zip(viewIDs)) (view.OwnerNumber, view.ViewId) = (ownerID, id);
        if (KindOf(prefabName) is { } kind) made.Get<Dino>()?.characterData = kind;
        otherPeopleObjects.RemoveAll(static gone => !gone.IsAlive);
        otherPeopleObjects.Add(made);
        hasSpawned = true;
    }

    [Remote(From.Anyone, Rule.Remove)]
    public void DestroyRPC(int viewID)
    {
        if (NetView.Find(viewID) is { } view) Objects.Destroy(view.Object);
    }

    [Remote(From.Anyone, Rule.Self)]
    public void PlayerReady(int playerID)
    {
        if (Net.FindPlayer(playerID) is not { } player) return;

        onPlayerReady.Raise(player);
        if (newcomers.Remove(playerID, out var isReady)) isReady.Raise(player);
    }

    /// <summary>Shared objects belong to the main scene, because areas are unloaded while players stay.</summary>
    SceneObject Make(string prefabName, Vector3 position, Quaternion rotation)
    {
        var template = Assets.Template(prefabName) ?? throw new ArgumentException($"There is no template '{prefabName}'");
        var made = Objects.Copy(template, position, rotation, under: Object);
        made.SetParent(null);
        return made;
    }

    /// <summary>True if other players may create this template.</summary>
    public bool IsKnown(string prefabName) =>
        knownTemplates.Exists(template => template.Path == prefabName) || KindOf(prefabName) is not null;

    static CharacterData? KindOf(string prefabName) => CharacterDataContainer.allDinosList.Find(kind => kind.prefab.Path == prefabName);

    /// <summary>In the template's order, which is the same in every game.</summary>
    static List<NetView> ViewsOf(SceneObject made) => [.. made.GetAllBelow<NetView>(alsoInactive: true)];

    void Announce(InstantiateData data, SceneObject made) =>
        netView!.Call(nameof(NetworkInstantiateRPC), To.Others, data.prefabName, made.Position, made.Rotation, data.viewIDs, data.ownerID);

    protected override void OnCreated()
    {
        base.OnCreated();
        live.Value = this;
    }

    /// <summary>In a new room the player has another number, so his objects get new IDs.</summary>
    protected override void OnJoinedRoom()
    {
        foreach (var (view, data) in instantiateData.ToArray())
            if (data.actualObject is null) Forget(view);
        if (instantiateData.Count == 0) return;

        foreach (var data in instantiateData.Values)
        {
            for (int i = 0; i < data.viewIDs.Length; i++) // not by their place: while a rider gets off, his figure does not hang on him
                if (NetView.Find(data.viewIDs[i]) is { } view) data.viewIDs[i] = view.TakeNewId();
            data.ownerID = Net.LocalPlayer.Number;
        }
        foreach (var data in instantiateData.Values) Announce(data, data.actualObject!);
        sentInstantiate.Value.Raise();
    }

    protected override void OnNetPlayerConnected(NetPlayer player)
    {
        foreach (var data in instantiateData.Values)
            if (data.actualObject is { } made)
                netView!.Call(nameof(NetworkInstantiateRPC), player, data.prefabName, made.Position, made.Rotation, data.viewIDs, data.ownerID);
    }

    protected override void OnNetPlayerDisconnected(NetPlayer player) => newcomers.Remove(player.Number);

    protected override void OnLeftRoom()
    {
        newcomers.Clear();
        settingUp = true;
        hasSpawned = false;
        timer = baseTime;
        foreach (var other in otherPeopleObjects) Objects.Destroy(other);
        otherPeopleObjects.Clear();
    }

    protected override void OnDisconnected() => OnLeftRoom();

    protected override void Tick()
    {
        if (!settingUp || !hasSpawned) return;

        timer -= Time.Delta;
        if (timer > 0) return;

        netView!.Call(nameof(PlayerReady), To.Others, Net.LocalPlayer.Number);
        settingUp = false;
    }
}

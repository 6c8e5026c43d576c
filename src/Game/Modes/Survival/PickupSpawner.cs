namespace PexloGames;

/// <summary>
/// Creates the pickups in a survival room. Only the master does so, but every game knows which places are used, so that each can take
/// over as master.
/// </summary>
public sealed class PickupSpawner : PexloNetBehaviour
{
    static readonly PerGame<PickupSpawner?> instance = new(() => null);

    public List<SceneObject> spawnPoints = [];
    public int maxPickups = 10;

    /// <summary>Seconds until a taken pickup is replaced, with one player in the room. With more players it takes less time.</summary>
    public float baseRespawnTime = 720;
    public Template pickupPrefab = null!;

    readonly List<int> unusedSpawnpointIndiceCache = [], usedSpawnpointIndiceCache = [];

    public static PickupSpawner? Instance => instance.Value.Alive();

    public float respawnTime { get; private set; }
    public int GetNumCurrentlySpawnedFood() => usedSpawnpointIndiceCache.Count;

    public void SpawnFood()
    {
        RecalculateSpawnTime();
        for (int left = Math.Min(spawnPoints.Count, maxPickups) - GetNumCurrentlySpawnedFood(); left > 0; left--) SpawnFoodAtRandomUnusedSpawnpoint();
    }

    public void Pickup_OnConsumed(Pickup pickup)
    {
        if (!Net.IsMaster) return;

        RecalculateSpawnTime();
        Start(RespawnLater());
        netView!.Call(nameof(SetSpawnPointAsUnused), To.All, pickup.SpawnPointIndex);
    }

    public void AskFor(Pickup pickup)
    {
        netView!.Call(nameof(TakePickupRPC), Net.Master, pickup.netView!.ViewId);
        DoubtMasterUnless(() => !pickup.IsAlive);
    }

    /// <summary>A master who neither lays out food nor hands it over does not do his work.</summary>
    void DoubtMasterUnless(Func<bool> isDone)
    {
        if (!Net.IsMaster) After(Wait.RealSeconds(Net.SecondsOfPatience), () =>
        {
            if (NetworkRoomInfo.IsSurvivalRoom && !isDone()) Net.DoubtMaster();
        });
    }

    /// <summary>Runs in the master's game. The first player who asks gets the pickup, and all others remove it.</summary>
    [Remote(From.Anyone, Rule.TakeFood)]
    public void TakePickupRPC(int pickupViewId)
    {
        if (!Net.IsMaster || Find(pickupViewId) is not { } pickup) return; // another player was faster, or the next master lays out everything anew

        Pickup_OnConsumed(pickup);
        netView!.Call(nameof(PickupTakenRPC), To.All, pickupViewId, Net.Sender!.Number);
    }

    [Remote(From.Master, Rule.Free)]
    public void PickupTakenRPC(int pickupViewId, int taker) => Find(pickupViewId)?.Take(taker == Net.LocalPlayer.Number);

    static Pickup? Find(int viewId) => NetView.Find(viewId)?.Object.Get<Pickup>().Alive();

    [Remote(From.Master, Rule.Free)]
    public void SetSpawnPointAsUsed(int index)
    {
        if (unusedSpawnpointIndiceCache.Remove(index)) usedSpawnpointIndiceCache.Add(index);
    }

    [Remote(From.Master, Rule.Free)]
    public void SetSpawnPointAsUnused(int index)
    {
        if (usedSpawnpointIndiceCache.Remove(index)) unusedSpawnpointIndiceCache.Add(index);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        instance.Value = this;
        unusedSpawnpointIndiceCache.AddRange(Enumerable.Range(0, spawnPoints.Count));
    }

    protected override void OnJoinedRoom()
    {
        if (!NetworkRoomInfo.IsSurvivalRoom) return;

        if (Net.IsMaster) SpawnFood();
        else DoubtMasterUnless(static () => Pickup.IsAny);
    }

    protected override void OnNetPlayerConnected(NetPlayer player)
    {
        if (Net.IsMaster && NetworkRoomInfo.IsSurvivalRoom)
            foreach (int index in usedSpawnpointIndiceCache) netView!.Call(nameof(SetSpawnPointAsUsed), player, index);
        RecalculateSpawnTime();
    }

    /// <summary>The pickups of the old master disappear with him, so the new one creates others.</summary>
    protected override void OnMasterSwitched(NetPlayer master)
    {
        if (!NetworkRoomInfo.IsSurvivalRoom) return;

        StopAll();
        Pickup.DestroyAll();
        DoubtMasterUnless(static () => Pickup.IsAny);
        if (!master.IsLocal) return;

        Debug.Log("YOU BECAME THE MASTER");
        TakeOverSpawningAsNewMasterClient();
    }

    protected override void OnLeftRoom()
    {
        StopAll();
        Pickup.DestroyAll();
        unusedSpawnpointIndiceCache.AddRange(usedSpawnpointIndiceCache);
        usedSpawnpointIndiceCache.Clear();
    }

    protected override void OnDisconnected() => OnLeftRoom();

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Pickup.DestroyAll();
    }

    void TakeOverSpawningAsNewMasterClient()
    {
        RecalculateSpawnTime();
        int[] used = [.. usedSpawnpointIndiceCache];
        foreach (int index in used) SpawnPickupAtSpawnpoint(index);
        for (int left = maxPickups - used.Length; left > 0; left--) SpawnFoodAtRandomUnusedSpawnpoint();
    }

    void SpawnFoodAtRandomUnusedSpawnpoint()
    {
        if (unusedSpawnpointIndiceCache is { Count: > 0 and var free }) SpawnPickupAtSpawnpoint(unusedSpawnpointIndiceCache[Chance.Range(0, free)]);
    }

    void SpawnPickupAtSpawnpoint(int index)
    {
        var made = NetInstantiateManager.instance!.NetworkInstantiateObject(pickupPrefab.Path, spawnPoints[index].Position, Quaternion.Identity);
        made.Get<Pickup>()!.SetSpawnPointIndex(index);
        netView!.Call(nameof(SetSpawnPointAsUsed), To.All, index);
    }

    void RecalculateSpawnTime() => respawnTime = baseRespawnTime / Math.Max(1, Net.Players.Count);

    IEnumerator<Wait> RespawnLater()
    {
        for (float waited = 0; waited < respawnTime; waited += Time.Delta) yield return Wait.NextFrame;
        if (Net.IsMaster && NetworkRoomInfo.IsSurvivalRoom) SpawnFoodAtRandomUnusedSpawnpoint();
    }
}

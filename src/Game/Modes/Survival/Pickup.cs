namespace PexloGames;

/// <summary>Something that lies about for whoever touches it first.</summary>
public abstract class Pickup : PexloNetBehaviour
{
    static readonly PerGame<List<Pickup>> allPickups = new(() => []);

    /// <summary>Known to the game that put it there.</summary>
    public int SpawnPointIndex { get; private set; } = -1;

    public static void DestroyAll()
    {
        foreach (var pickup in allPickups.Value) Remove(pickup);
        allPickups.Value.Clear();
    }

    public void SetSpawnPointIndex(int index) => SpawnPointIndex = index;

    protected abstract bool ColliderCanPickup(Collider collider);

    /// <summary>Only for whoever steers the one that touched it.</summary>
    protected abstract void PerformEffect(Collider collider);

    protected override void OnCreated() => allPickups.Value.Add(this);
    protected override void OnDestroyed() => allPickups.Value.Remove(this);

    /// <summary>Everybody sees the touch and takes their own copy away.</summary>
    protected override void OnTriggerEnter(Collider other)
    {
        if (PickupSpawner.Instance is not { } spawner || !ColliderCanPickup(other)) return;

        if (other.Object.GetAbove<NetView>() is { IsMine: true }) PerformEffect(other);
        spawner.Pickup_OnConsumed(this);
        Remove(this);
    }

    /// <summary>Later rooms and newcomers do not hear of it.</summary>
    static void Remove(Pickup pickup)
    {
        if (!pickup.IsAlive) return;

        if (pickup.netView is { } view) NetInstantiateManager.instance?.Forget(view);
        Objects.Destroy(pickup.Object);
    }
}

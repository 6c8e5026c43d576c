namespace PexloGames;

/// <summary>Something that lies about for whoever touches it first.</summary>
public abstract class Pickup : PexloNetBehaviour
{
    static readonly PerGame<List<Pickup>> allPickups = new(() => []);

    Collider? taker;

    /// <summary>Known to the game that put it there.</summary>
    public int SpawnPointIndex { get; private set; } = -1;

    public static void DestroyAll()
    {
        foreach (var pickup in allPickups.Value) Remove(pickup);
        allPickups.Value.Clear();
    }

    public void SetSpawnPointIndex(int index) => SpawnPointIndex = index;

    /// <summary>The master has decided whose it is.</summary>
    /// <param name="isOurs">The local player's, who touched it.</param>
    public void Take(bool isOurs)
    {
        if (isOurs && taker.Alive() is { } eater) PerformEffect(eater);
        Remove(this);
    }

    protected abstract bool ColliderCanPickup(Collider collider);

    /// <summary>Only for whoever steers the one that touched it.</summary>
    protected abstract void PerformEffect(Collider collider);

    protected override void OnCreated() => allPickups.Value.Add(this);
    protected override void OnDestroyed() => allPickups.Value.Remove(this);

    /// <summary>Whoever steers the one that touches it asks for it.</summary>
    protected override void OnTriggerEnter(Collider other)
    {
        if (PickupSpawner.Instance is not { } spawner || !ColliderCanPickup(other) || other.Object.GetAbove<NetView>() is not { IsMine: true }) return;

        taker = other;
        spawner.AskFor(this);
    }

    /// <summary>Later rooms and newcomers do not hear of it.</summary>
    static void Remove(Pickup pickup)
    {
        if (!pickup.IsAlive) return;

        if (pickup.netView is { } view) NetInstantiateManager.instance?.Forget(view);
        Objects.Destroy(pickup.Object);
    }
}

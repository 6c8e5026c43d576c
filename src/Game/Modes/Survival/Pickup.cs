namespace PexloGames;

/// <summary>An object that belongs to the first player who touches it.</summary>
public abstract class Pickup : PexloNetBehaviour
{
    static readonly PerGame<List<Pickup>> allPickups = new(() => []);

    Collider? taker;

    /// <summary>The index of its spawn point. Only the game that created the object knows it.</summary>
    public int SpawnPointIndex { get; private set; } = -1;

    public static bool IsAny => allPickups.Value.Count > 0;

    public static void DestroyAll()
    {
        foreach (var pickup in allPickups.Value) Remove(pickup);
        allPickups.Value.Clear();
    }

    public void SetSpawnPointIndex(int index) => SpawnPointIndex = index;

    /// <summary>Called when the master has decided who gets it.</summary>
    /// <param name="isOurs">The local player's, who touched it.</param>
    public void Take(bool isOurs)
    {
        if (isOurs && taker.Alive() is { } eater) PerformEffect(eater);
        Remove(this);
    }

    protected abstract bool ColliderCanPickup(Collider collider);

    /// <summary>Only called in the game of the player who took it.</summary>
    protected abstract void PerformEffect(Collider collider);

    protected override void OnCreated() => allPickups.Value.Add(this);
    protected override void OnDestroyed() => allPickups.Value.Remove(this);

    /// <summary>The game that controls the touching object asks the master for the pickup.</summary>
    protected override void OnTriggerEnter(Collider other)
    {
        if (!ColliderCanPickup(other) || other.Object.GetAbove<NetView>() is not { IsMine: true }) return;

        var touchedAt = other.Object.Position;
        if (SceneLoader.loadingScene) After(Wait.Until(static () => !SceneLoader.loadingScene), () => AskIfStillThere(other, touchedAt));
        else AskFor(other);
    }

    /// <summary>The others do not see yet where he arrives, and he may be put elsewhere until he does.</summary>
    void AskIfStillThere(Collider other, Vector3 touchedAt)
    {
        const float leastStep = 2;

        if (other.IsAlive && Vector3.Distance(other.Object.Position, touchedAt) < leastStep) AskFor(other);
    }

    void AskFor(Collider other)
    {
        taker = other;
        PickupSpawner.Instance?.AskFor(this);
    }

    /// <summary>Destroys the pickup and stops announcing it to new players.</summary>
    static void Remove(Pickup pickup)
    {
        if (!pickup.IsAlive) return;

        if (pickup.netView is { } view) NetInstantiateManager.instance?.Forget(view);
        Objects.Destroy(pickup.Object);
    }
}

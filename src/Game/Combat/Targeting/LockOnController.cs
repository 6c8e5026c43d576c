namespace PexloGames;

/// <summary>
/// A tap on an enemy locks on him: the player keeps facing him, and the camera watches both. Another tap on him or on anything else
/// ends it, and so does too much distance.
/// </summary>
public sealed class LockOnController : Component
{
    static readonly PerGame<LockOnController?> instance = new(() => null);

    public CameraClickRaycaster rayCaster = null!;
    public float loseTargetDistance = 20;

    Rider? rider;
    PlayerSpawner? spawner;

    /// <summary>With nobody when it ends.</summary>
    public event Action<SceneObject?>? OnTargetChanged;

    public static LockOnController? Instance => instance.Value.Alive();

    public SceneObject? Target { get => field.Alive(); private set; }

    public void LockOffTarget()
    {
        Target = null;
        OnTargetChanged?.Invoke(null);
        rider.Alive()?.LockOff();
    }

    public void LockOffIfMatchesTarget(SceneObject deadTarget)
    {
        if (Target == deadTarget) LockOffTarget();
    }

    protected override void OnCreated()
    {
        if (Instance is not null)
        {
            Debug.LogError("New LockonController instance trying to be assigned, this shouldn't happen.c");
            return;
        }
        instance.Value = this;
        rayCaster.OnRaycastHit += Tap;
        rayCaster.OnRaycastMiss += LockOffTarget;
        spawner = PlayerSpawner.instance;
        spawner.Alive()?.PlayerSpawned += FollowPlayer;
        spawner.Alive()?.OnPlayerSentToSpawnPoint += LockOffTarget;
    }

    protected override void Tick()
    {
        if (Target is { } enemy && rider.Alive() is { } player && !IsInReach(player, enemy)) LockOffTarget();
    }

    protected override void OnDestroyed()
    {
        if (instance.Value != this) return;

        instance.Value = null;
        rayCaster.OnRaycastHit -= Tap;
        rayCaster.OnRaycastMiss -= LockOffTarget;
        spawner.Alive()?.PlayerSpawned -= FollowPlayer;
        spawner.Alive()?.OnPlayerSentToSpawnPoint -= LockOffTarget;
        LeavePlayer();
    }

    void FollowPlayer()
    {
        LeavePlayer();
        rider = spawner.Alive()?.localPlayerRiderScript;
        rider.Alive()?.OnStartActionOnTarget += FollowAction;
        rider.Alive()?.OnPlayerDinoKilled += EndWithDino;
    }

    void LeavePlayer()
    {
        rider.Alive()?.OnStartActionOnTarget -= FollowAction;
        rider.Alive()?.OnPlayerDinoKilled -= EndWithDino;
    }

    void EndWithDino(Dino dead) => LockOffTarget();

    void Tap(RayHit hit)
    {
        if (rider.Alive() is not { } player) return;

        var tapped = hit.Object.GetAbove<ITargettable>();
        if (tapped?.Object.Get<Dino>() is { IsCaptured: true } && tapped.CanTarget(player.Object)) return;

        if (tapped is null || tapped.Object == Target || !IsInReach(player, tapped.Object) || !tapped.CanTarget(player.Object)) LockOffTarget();
        else if (player.MountedDino is null) Target = tapped.Object;
        else LockOn(player, tapped);
    }

    /// <summary>Whoever sets out to strike an enemy keeps an eye on him.</summary>
    void FollowAction(ITargettable target)
    {
        if (rider.Alive() is { } player && NetworkRoomInfo.IsStoryRoom && target.Transform.Get<Dino>() is not null && target.Transform != Target) LockOn(player, target);
    }

    void LockOn(Rider player, ITargettable target)
    {
        Target = target.Transform;
        player.LockOnTarget(target);
        OnTargetChanged?.Invoke(target.Transform);
    }

    bool IsInReach(Rider player, SceneObject thing) => Vector3.DistanceSquared(player.Object.Position, thing.Position) <= loseTargetDistance * loseTargetDistance;
}

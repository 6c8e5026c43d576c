namespace PexloGames;

/// <summary>
/// Locks on to an enemy that the player clicks. The player then keeps facing it, and the camera shows both. Another click, too much
/// distance, or steering away ends it. If the enemy is far away, the player walks there first.
/// </summary>
public sealed class LockOnController : Component
{
    static readonly PerGame<LockOnController?> instance = new(() => null);

    const float nearEnough = 10, besideDistance = 3;

    /// <summary>Seconds of steering away that end the lock. In a fight the player can step back for longer, and can circle the enemy without limit.</summary>
    const float secondsToSteerAway = 0.15f, secondsToSteerOutOfFight = 0.7f;

    public CameraClickRaycaster rayCaster = null!;
    public float loseTargetDistance = 20;

    Rider? rider;
    float steeredAway;

    /// <summary>Raised with null when the lock ends.</summary>
    public Signal<SceneObject?> OnTargetChanged { get; } = new();

    public static LockOnController? Instance => instance.Value.Alive();

    public SceneObject? Target { get => field.Alive(); private set; }

    public void LockOffTarget()
    {
        Target = null;
        OnTargetChanged.Raise(null);
        rider.Alive()?.LockOff();
    }

    public void LockOffIfMatchesTarget(SceneObject deadTarget)
    {
        if (Target == deadTarget) LockOffTarget();
    }

    protected override void OnCreated()
    {
        if (!instance.Claim(this))
        {
            Debug.LogError("New LockonController instance trying to be assigned, this shouldn't happen.c");
            return;
        }
        Hear(rayCaster.OnRaycastHit, Tap);
        Hear(rayCaster.OnRaycastMiss, LockOffTarget);
        Hear(PlayerSpawner.instance?.PlayerSpawned, FollowPlayer);
        Hear(PlayerSpawner.instance?.OnPlayerSentToSpawnPoint, LockOffTarget);
    }

    protected override void Tick()
    {
        // A lock on a destroyed enemy, or of somebody who has got off, has to end, because it blocks all other targets.
        if (rider.Alive() is not { } player) return;
        if (player.lockedOn && (player.isInTransition || player.MountedDino is null)
            || (Target is { } enemy ? !IsInReach(player, enemy) || SteersAway(player, enemy) : player.lockedOn)) LockOffTarget();
    }

    void FollowPlayer()
    {
        Unhear(rider.Alive()?.OnStartActionOnTarget, FollowAction);
        Unhear(rider.Alive()?.OnPlayerDinoKilled, EndWithDino);
        Unhear(rider.Alive()?.OnMountedDinoChanged, BeginInSaddle);
        rider = Game.LocalRider;
        Hear(rider.Alive()?.OnStartActionOnTarget, FollowAction);
        Hear(rider.Alive()?.OnPlayerDinoKilled, EndWithDino);
        Hear(rider.Alive()?.OnMountedDinoChanged, BeginInSaddle);
    }

    void EndWithDino(Dino dead) => LockOffTarget();

    /// <summary>What he has clicked on foot is not locked, and his next click on it would only let it go.</summary>
    void BeginInSaddle()
    {
        if (rider.Alive()?.MountedDino is not null) LockOffTarget();
    }

    void Tap(RayHit hit)
    {
        if (rider.Alive() is not { } player) return;

        var tapped = hit.Object.GetAbove<ITargettable>();
        if (tapped is TargettableFood food) food.OfferAgain();
        var deed = tapped?.DeedFor(player) ?? Deed.None;
        if (tapped is null || deed == Deed.None || tapped.Transform == Target && deed != Deed.Use) // work goes on with every click
        {
            bool isNew = tapped?.Transform != Target;
            LockOffTarget();
            if (tapped?.WhyNot(player) is { } words) Tell.Player(words);
            else if (isNew && tapped is TargettableDino far && far.IsWorthTheWay(player)) GoNear(player, far, nearEnough);
            else if (tapped is CraftingResource { Amount: > 0 } thing && player.MountedDino is null) GoNear(player, thing, thing.MaxTargetDistance / 2);
            else if (tapped is CraftingResource && OwnMount.CanWorkOnFoot) WorkOnFoot.TellToGetOff();
        }
        else Choose(player, tapped, deed);
    }

    /// <summary>
    /// On foot he begins at once to gather, heal or mend, and a hungry dinosaur to eat. A dinosaur that he has chosen comes before those that are
    /// nearer, until he steers.
    /// </summary>
    void Choose(Rider player, ITargettable target, Deed deed)
    {
        if (deed != Deed.GetOff && player.MountedDino is not null && target is not TargettableFood)
        {
            player.targetActionAI.LeaveWayFor(target);
            LockOn(player, target);
            return;
        }
        Target = target.Transform;
        if (deed == Deed.Use)
        {
            player.targetActionAI.LeaveWayFor(target);
            player.riderTargettingController.HandleTarget(target.Transform);
            target.TargettableActionOnPressed?.Invoke();
        }
        else if (deed == Deed.GetOff && target.WhyNot(player) is { } words) Tell.Player(words);
    }

    /// <summary>Walks to the target until the player can act on it. In a fight he then decides himself; what he can gather he gathers.</summary>
    void GoNear(Rider player, ITargettable target, float distance)
    {
        player.targetActionAI.LeaveWayFor(target);
        player.targetActionAI.PerformActionOnTargetWhenInRange(player.MountedDino?.Object ?? player.riderAnim.Object, target, distance, new TargetAction
        {
            actionToPerform = () =>
            {
                player.targetActionAI.Cancel();
                if (target.DeedFor(player) is var deed and not Deed.None) Choose(player, target, deed);
            },
        });
    }

    /// <summary>Locks on to an enemy that the player is going to attack.</summary>
    void FollowAction(ITargettable target)
    {
        if (rider.Alive() is { } player && NetworkRoomInfo.IsStoryRoom && target.Transform.Get<Dino>() is not null && target.Transform != Target) LockOn(player, target);
    }

    void LockOn(Rider player, ITargettable target)
    {
        Target = target.Transform;
        player.LockOnTarget(target);
        OnTargetChanged.Raise(target.Transform);
    }

    /// <summary>Driving on beside the enemy, or while turning the view, counts too: the lock leaves no way to turn the mount from him.</summary>
    bool SteersAway(Rider player, SceneObject enemy)
    {
        var stick = player.joyPawn.groundedInput?.InputDirection ?? default;
        bool fights = player.IsFighting, looksAway = stick.Y >= 0.5f && GameCamera.Instance.IsTurnedByPlayer;
        bool isAway = stick != default && (!player.lockedOn || stick.Y < (fights ? -0.5f : 0.5f) || looksAway || stick.Y >= 0.5f && IsBeside(player, enemy));
        if (player.targetActionAI.HasTarget) steeredAway = 0;
        else steeredAway = MathF.Max(0, steeredAway + (isAway ? Time.Delta : -Time.Delta / 2));
        return steeredAway > (fights && !looksAway ? secondsToSteerOutOfFight : secondsToSteerAway);
    }

    static bool IsBeside(Rider player, SceneObject enemy) =>
        player.MountedDino is { } mount && Footprint.Of(mount.Object).GapTo(Footprint.Of(enemy), out _) < besideDistance;

    bool IsInReach(Rider player, SceneObject thing) => Vector3.DistanceSquared(player.Object.Position, thing.Position) <= loseTargetDistance * loseTargetDistance;
}

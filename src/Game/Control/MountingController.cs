namespace PexloGames;

/// <summary>
/// Puts the rider on a dinosaur and takes it off again, on every player's screen. Getting off has two ways: <see cref="Dismount"/> is
/// the player's wish, which may be refused; <see cref="DismountInstant"/> is the game's order, which never is.
/// </summary>
public sealed partial class MountingController : PexloNetBehaviour
{
    public Rider rider = null!;

    RiderSeat seat = null!;
    float? ownTeleportDistance;

    public event Action? OnMountedDinoChanged;

    /// <summary>The last mounted dinosaur that is the rider's own.</summary>
    public Dino? lastMountedDino { get => field.Alive(); set; }

    /// <summary>The rider is getting on or off.</summary>
    public bool isInTransition => seat.IsClimbing;

    /// <summary>The rider is getting on, and does not sit yet.</summary>
    public bool dismounted => seat.State == SeatState.GettingOn;

    /// <summary>He still has a mounted dinosaur, but not for long.</summary>
    public bool IsGettingOff => seat.State == SeatState.GettingOff;

    /// <summary>Where the rider's root waits above the place beside the dinosaur while the rider climbs down.</summary>
    public Vector3 mountOffset => RiderSeat.AboveGround;

    /// <summary>The dinosaur that is ridden, or that the player is. Known only to the player whose rider this is.</summary>
    public Dino? MountedDino
    {
        get => field.Alive();
        private set
        {
            field = value;
            OnMountedDinoChanged?.Invoke();
        }
    }

    Animator riderAnim => rider.riderAnim;
    JoyPawn joyPawn => rider.joyPawn;
    CompressedTransformView? stream => field.Alive() ?? (field = Object.Get<CompressedTransformView>());

    public void Mount(Dino dinoToMount)
    {
        rider.StopLeading();
        joyPawn.JoyMovementStyle = MovementStyle.RUNNING;
        bool isSomebodyElses = dinoToMount.IsCaptured && dinoToMount.Owner != rider;
        if (isSomebodyElses || dinoToMount.Dead || MountedDino is not null || isInTransition) return;

        riderAnim.Object.SetParent(null); // it climbs from where it stands, and the root goes ahead
        SetMountedDino(dinoToMount);
        joyPawn.Halt();
        TellAll(nameof(MountRPC), MountRpcImpl, dinoToMount, instant: false);
    }

    /// <summary>Without the climb. With a player, only that one is told, and nothing changes here.</summary>
    public void MountInstant(Dino dinoToMount, NetPlayer? singleTarget = null)
    {
        if (singleTarget is not null)
        {
            if (ViewOf(dinoToMount) is { } view) netView?.Call(nameof(MountRPC), singleTarget, view.ViewId, true);
            return;
        }
        RiderMountInstantImpl(dinoToMount);
        TellAll(nameof(MountRPC), MountRpcImpl, dinoToMount, instant: true);
    }

    public void RiderMountInstantImpl(Dino dinoToMount)
    {
        TakeSeat(dinoToMount);
        GameCamera.Instance?.SetOrbitalRotations(0);
    }

    /// <summary>As an instant mount, but the player is the dinosaur from now on.</summary>
    internal void BecomeDino(Dino dino)
    {
        TakeSeat(dino);
        TellAll(nameof(DinoModeRPC), DinoModeImpl, dino);
    }

    /// <summary>As the player wishes. Nobody gets off in the air, nor while still getting on.</summary>
    public void Dismount()
    {
        rider.CurrentBattleEntity.IsInvincible = false;
        if (MountedDino is not { } dino || isInTransition || joyPawn.isFlying) return;

        rider.riderNavAgent.ResetPathIfEnabled();
        TellAll(nameof(DismountRPC), DismountRpcImpl, dino, instant: false);
        GameCamera.Instance?.SetOrbitalRotations(0);
    }

    /// <summary>
    /// As the game orders, whatever he is doing. When this returns he stands on the ground, for everybody, and the dinosaur may go.
    /// </summary>
    public void DismountInstant()
    {
        rider.CurrentBattleEntity.IsInvincible = false;
        seat.EndClimb();
        if (MountedDino is not { } dino) return;

        joyPawn.SetDown();
        JoyPawnCameraController.Instance?.SetJoyPawnCameraControllerParent(false);
        rider.riderNavAgent.ResetPathIfEnabled();
        TellAll(nameof(DismountRPC), DismountRpcImpl, dino, instant: true);
    }

    /// <summary>Ends getting on or off at once, because the rider was put somewhere else.</summary>
    public void EndClimb() => seat.EndClimb();

    /// <summary>In matches, where other players' riders fight through their dinosaurs.</summary>
    public void OnBattleEntitySetToDinoBattleEntity(Dino dinoToMount) => MountedDino = dinoToMount;
    public void OnBecomeDino(Dino dinoToBecome) => MountedDino = dinoToBecome;

    public void Mounted() => seat.HearClip(SeatState.GettingOn);

    public void Unmounted()
    {
        seat.HearClip(SeatState.GettingOff);
        rider.CurrentBattleEntity.IsInvincible = false;
    }

    // What everybody sees

    [Remote(From.Owner)]
    public void MountRPC(int dinoToMountViewId, bool instant)
    {
        if (FindDino(dinoToMountViewId) is { } dino) MountRpcImpl(dino, instant);
    }

    [Remote(From.Owner)]
    public void DismountRPC(int dinoToDismountViewId, bool instant)
    {
        if (FindDino(dinoToDismountViewId) is { } dino) DismountRpcImpl(dino, instant);
    }

    /// <summary>As for an instant mount, but the rider is not to be seen.</summary>
    [Remote(From.Owner)]
    public void DinoModeRPC(int dinoToMountViewId)
    {
        if (FindDino(dinoToMountViewId) is { } dino) DinoModeImpl(dino);
    }

    public void MountRpcImpl(Dino dinoToMount, bool instant)
    {
        if (stream is { } own && dinoToMount.Object.Get<CompressedTransformView>() is { } dinosStream)
        {
            ownTeleportDistance ??= own.TeleportDistance;
            own.TeleportDistance = dinosStream.TeleportDistance;
        }

        if (instant) seat.SitDown(dinoToMount, IsMine ? RiderSeat.AboveNode : Vector3.Zero);
        else seat.ClimbUp(dinoToMount);
        if (!IsMine) return;

        SetDinoAsMounted(dinoToMount);
        LookFrom(dinoToMount);
        GameCamera.Instance?.SetOrbitalRotations(0);
    }

    void DinoModeImpl(Dino dino)
    {
        seat.SitDown(dino, RiderSeat.AboveNode);
        rider.SetPlayingAsDino(true, dino);
        if (IsMine) SetDinoAsMounted(dino);
    }

    void DismountRpcImpl(Dino dino, bool instant)
    {
        if (ownTeleportDistance is { } distance) stream?.TeleportDistance = distance;
        ownTeleportDistance = null;
        if (instant)
        {
            seat.StandUp();
            rider.SetPlayingAsDino(false, dino);
        }
        else seat.ClimbDown();
        if (!IsMine) return;

        LetGoOfReins(dino);
        if (instant) ClearMountedDino();
    }

    /// <summary>Dinosaurs that only exist here, wild ones and those in habitats, are mounted here only.</summary>
    void TellAll(string method, Action<Dino, bool> here, Dino dino, bool instant)
    {
        if (ViewOf(dino) is { } view) netView?.Call(method, To.Others, view.ViewId, instant);
        here(dino, instant);
    }

    void TellAll(string method, Action<Dino> here, Dino dino)
    {
        if (ViewOf(dino) is { } view) netView?.Call(method, To.Others, view.ViewId);
        here(dino);
    }

    static NetView? ViewOf(Dino dino) => dino.netView is { ViewId: not 0 } view ? view : null;

    /// <summary>Nobody sits down on a dinosaur of somebody else.</summary>
    internal Dino? FindDino(int viewId)
    {
        var view = NetView.Find(viewId);
        if (view?.Object.Get<Dino>() is { } dino && view.OwnerNumber == netView?.OwnerNumber) return dino;

        Debug.LogError($"Failed to find dino with view id: {viewId}");
        return null;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        seat = new(rider, OnClimbEnded, OnDinoLeaves);
        OnMountedDinoChanged += OnMountedDinoChangedListener;
    }

    protected override void Tick() => seat.Tick();

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        OnMountedDinoChanged -= OnMountedDinoChangedListener;
    }

    void OnMountedDinoChangedListener()
    {
        if (MountedDino is { } dino && dino.Owner == rider) lastMountedDino = dino;
    }

    /// <summary>The rider never goes with a dinosaur, whoever sends it away.</summary>
    void OnDinoLeaves()
    {
        if (!IsAlive || App.IsQuitting) return;

        if (IsMine) DismountInstant();
        else if (seat.Dino is { } dino) DismountRpcImpl(dino, instant: true);
    }
}

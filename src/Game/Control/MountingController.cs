namespace PexloGames;

/// <summary>
/// Mounts and dismounts a rider in all games. <see cref="Dismount"/> is the player's own wish and can be refused. <see
/// cref="DismountInstant"/> is for the game's rules and always works.
/// </summary>
public sealed partial class MountingController : PexloNetBehaviour
{
    public Rider rider = null!;

    RiderSeat seat = null!;
    float? ownTeleportDistance;

    public Signal OnMountedDinoChanged { get; } = new();

    /// <summary>The dinosaur that the player mounted last, if it is his own.</summary>
    public Dino? lastMountedDino { get => field.Alive(); set; }

    /// <summary>True while the rider mounts or dismounts.</summary>
    public bool isInTransition => seat.IsClimbing;

    /// <summary>True while he is mounting and does not sit yet.</summary>
    public bool dismounted => seat.State == SeatState.GettingOn;

    /// <summary>True while he is dismounting. <see cref="MountedDino"/> is still set then.</summary>
    public bool IsGettingOff => seat.State == SeatState.GettingOff;

    /// <summary>The dinosaur that the player rides or plays as. Known only in his own game.</summary>
    public Dino? MountedDino
    {
        get => field.Alive();
        private set
        {
            field = value;
            OnMountedDinoChanged.Raise();
        }
    }

    Animator riderAnim => rider.riderAnim;
    JoyPawn joyPawn => rider.joyPawn;
    CompressedTransformView? stream => field.Alive() ?? (field = Object.Get<CompressedTransformView>());

    public void Mount(Dino dinoToMount)
    {
        rider.StopLeading();
        joyPawn.JoyMovementStyle = MovementStyle.RUNNING;
        if (dinoToMount.Owner is { } owner && owner != rider || dinoToMount.Dead || !rider.IsOnFoot) return;

        float leap = Vector3.Distance(riderAnim.Object.Position, dinoToMount.Object.Position);
        riderAnim.Object.SetParent(null); // the model climbs from its present place, while the root moves to the dinosaur at once
        SetMountedDino(dinoToMount);
        joyPawn.Halt();
        TellAll(nameof(MountRPC), MountRpcImpl, dinoToMount, instant: false);
        GameCamera.Instance?.FollowToSaddle(leap, dinoToMount.Object.Forward);
    }

    /// <summary>Mounts without an animation. If a single player is given, only he is told, and nothing changes here.</summary>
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

    /// <summary>Like <see cref="MountInstant"/>, but the player plays as the dinosaur.</summary>
    internal void BecomeDino(Dino dino)
    {
        bool sits = MountedDino == dino;
        TakeSeat(dino);
        TellAll(nameof(DinoModeRPC), DinoModeImpl, dino);
        if (!sits) GameCamera.Instance?.CutToSaddle();
    }

    /// <summary>Does nothing in the air and while the player is still mounting.</summary>
    public void Dismount()
    {
        rider.CurrentBattleEntity.IsInvincible = false;
        if (MountedDino is not { } dino || isInTransition || joyPawn.isFlying || rider.targetActionAI.IsPastReturn) return;

        rider.riderNavAgent.ResetPathIfEnabled();
        TellAll(nameof(DismountRPC), DismountRpcImpl, dino, instant: false);
        GameCamera.Instance?.SetOrbitalRotations(0);
        After(Wait.NextFrame, static () => GameCamera.Instance?.FollowToGround());
    }

    /// <summary>
    /// Always dismounts, whatever the player is doing. When this returns, the rider stands on the ground in all games and the dinosaur
    /// can be destroyed.
    /// </summary>
    public void DismountInstant()
    {
        rider.CurrentBattleEntity.IsInvincible = false;
        rider.Uproot();
        if (MountedDino is not { } dino) return;

        joyPawn.SetDown();
        JoyPawnCameraController.Instance?.SetJoyPawnCameraControllerParent(false);
        rider.riderNavAgent.ResetPathIfEnabled();
        TellAll(nameof(DismountRPC), DismountRpcImpl, dino, instant: true);
    }

    /// <summary>For matches, where other players' riders fight through their dinosaurs.</summary>
    public void OnBattleEntitySetToDinoBattleEntity(Dino dinoToMount) => MountedDino = dinoToMount;
    public void OnBecomeDino(Dino dinoToBecome) => MountedDino = dinoToBecome;

    public void Mounted() => seat.HearClip(SeatState.GettingOn);

    public void Unmounted()
    {
        seat.HearClip(SeatState.GettingOff);
        rider.CurrentBattleEntity.IsInvincible = false;
    }

    // The part that runs in all games

    [Remote(From.Owner, Rule.Ride)]
    public void MountRPC(int dinoToMountViewId, bool instant)
    {
        if (FindDino(dinoToMountViewId) is { } dino) MountRpcImpl(dino, instant);
    }

    [Remote(From.Owner, Rule.Ride)]
    public void DismountRPC(int dinoToDismountViewId, bool instant)
    {
        if (FindDino(dinoToDismountViewId) is { } dino) DismountRpcImpl(dino, instant);
    }

    /// <summary>Like an instant mount, but with an invisible rider.</summary>
    [Remote(From.Owner, Rule.Ride)]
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
        if (instant) GameCamera.Instance?.CutToSaddle();
        else GameCamera.Instance?.SetOrbitalRotations(0);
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
        rider.Uproot();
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

    /// <summary>Dinosaurs that exist only in this game, such as those in habitats, are mounted only here.</summary>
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

    /// <summary>Returns null if the dinosaur belongs to another player.</summary>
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
        Hear(rider.Displaced, seat.EndClimb);
        Hear(OnMountedDinoChanged, OnMountedDinoChangedListener);
    }

    protected override void Tick() => seat.Tick();

    void OnMountedDinoChangedListener()
    {
        if (MountedDino is { } dino && dino.Owner == rider) lastMountedDino = dino;
        if (rider == Game.LocalRider) Log.Info(MountedDino is { } mount ? $"The player rides {mount.Object.Name}" : "The player is on foot");
    }

    /// <summary>Detaches the rider from a dinosaur that is being destroyed.</summary>
    void OnDinoLeaves()
    {
        if (!IsAlive || App.IsQuitting) return;

        if (IsMine) DismountInstant();
        else if (seat.Dino is { } dino) DismountRpcImpl(dino, instant: true);
    }
}

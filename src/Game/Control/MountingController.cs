using System.Diagnostics.CodeAnalysis;

namespace PexloGames;

/// <summary>
/// Puts the rider on a dinosaur and takes it off again, on every player's screen. While it rides, the dinosaur hangs under the
/// rider's root, which the pawn moves, and the rider's model sits in the saddle.
/// </summary>
public sealed class MountingController : PexloNetBehaviour
{
    const float agentPause = 0.5f, buttonsDelay = 0.5f;

    /// <summary>The seat is this far above the node that marks the saddle.</summary>
    static readonly Vector3 seat = new(0, 0.2f, 0);

    public Rider rider = null!;

    float oldTeleportDistance = 8;
    bool isSeated;

    /// <summary>Where the rider's model stood when it set out for a saddle.</summary>
    (Vector3 Place, Quaternion Turned)? stood;

    public event Action? OnMountedDinoChanged;

    /// <summary>The last mounted dinosaur that is the rider's own.</summary>
    public Dino? lastMountedDino { get => field.Alive(); set; }

    /// <summary>The rider is getting on or off.</summary>
    public bool isInTransition { get; set; }

    /// <summary>What the clips tell: the rider's feet are on the ground.</summary>
    public bool dismounted { get; set; }

    /// <summary>Where the rider's root waits above the place beside the dinosaur while the rider climbs down.</summary>
    public Vector3 mountOffset { get; } = Vector3.UnitY;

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
    RiderClimb climb => field ??= new(riderAnim);
    GrassCollider? grassCollider => field.Alive() ?? (field = Object.Get<GrassCollider>());
    CompressedTransformView? stream => field.Alive() ?? (field = Object.Get<CompressedTransformView>());

    public void Mount(Dino dinoToMount)
    {
        rider.StopLeading();
        joyPawn.JoyMovementStyle = MovementStyle.RUNNING;
        bool isSomebodyElses = dinoToMount.IsCaptured && dinoToMount.Owner != rider;
        if (isSomebodyElses || MountedDino is not null || isInTransition) return;

        stood = (riderAnim.Object.Position, riderAnim.Object.Rotation);
        SetMountedDino(dinoToMount);
        isInTransition = true;
        rider.riderNavAgent.Warp(riderAnim.Object.Position);
        joyPawn.CanMove = false;
        joyPawn.isMounting = true;
        TellAll(nameof(MountRPC), MountRpcImpl, dinoToMount, instant: false);
    }

    /// <summary>Without the climb. With a player, only that one is told, and nothing changes here.</summary>
    public void MountInstant(Dino dinoToMount, NetPlayer? singleTarget = null)
    {
        if (singleTarget is not null)
        {
            if (ViewOf(dinoToMount) is { } view) netView?.Call(nameof(MountRPC), singleTarget, view.ViewId, true);
        }
        else
        {
            RiderMountInstantImpl(dinoToMount);
            TellAll(nameof(MountRPC), MountRpcImpl, dinoToMount, instant: true);
        }
        isInTransition = false;
    }

    public void RiderMountInstantImpl(Dino dinoToMount)
    {
        rider.StopLeading();
        joyPawn.JoyMovementStyle = MovementStyle.RUNNING;
        PauseAgent();
        LookFrom(dinoToMount);
        GameCamera.Instance?.SetOrbitalRotations(0);
        SetMountedDino(dinoToMount);
        SetRiderPositionMatchForwardToMount(dinoToMount.Object.Position + dinoToMount.yOffset);
    }

    /// <summary>As an instant mount, but the player is the dinosaur from now on.</summary>
    internal void BecomeDino(Dino dino)
    {
        rider.StopLeading();
        joyPawn.JoyMovementStyle = MovementStyle.RUNNING;
        PauseAgent();
        LookFrom(dino);
        SetMountedDino(dino);
        SetRiderPositionMatchForwardToMount(dino.Object.Position + dino.yOffset);
        if (ViewOf(dino) is { } view && netView is { } own) own.Call(nameof(DinoModeRPC), To.All, view.ViewId);
        else DinoModeImpl(dino);
    }

    /// <summary>Off for a moment, so that it does not pull the rider back to where it was.</summary>
    void PauseAgent()
    {
        bool wasEnabled = rider.riderNavAgent.Enabled;
        rider.ToggleRiderNavMeshAgent(false);
        this.PerformActionAfterDelay(() => rider.ToggleRiderNavMeshAgent(wasEnabled), agentPause);
    }

    public void Dismount()
    {
        if (!BeginDismount(out var dino)) return;

        rider.battleEntity.ToggleOverlay(true);
        GameCamera.Instance?.SetOrbitalRotations(180);
        rider.riderNavAgent.ResetPathIfEnabled();
        TellAll(nameof(DismountRPC), DismountRpcImpl, dino, instant: false);
    }

    public void DismountInstant()
    {
        if (!BeginDismount(out var dino)) return;

        JoyPawnCameraController.Instance?.SetJoyPawnCameraControllerParent(false);
        joyPawn.MovementProfile = rider.movementProfile;
        rider.riderNavAgent.ResetPathIfEnabled();
        TellAll(nameof(DismountRPC), DismountRpcImpl, dino, instant: true);
    }

    /// <summary>Nobody gets off in the air, nor while still getting on.</summary>
    bool BeginDismount([NotNullWhen(true)] out Dino? dino)
    {
        rider.CurrentBattleEntity.IsInvincible = false;
        dino = MountedDino;
        if (dino is null || isInTransition || joyPawn.isFlying) return false;

        return isInTransition = true;
    }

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
        // A repeated announcement finds the dinosaur's distance here, not the rider's own.
        if (!isSeated && stream is not null) oldTeleportDistance = stream.TeleportDistance;
        isSeated = true;
        if (stream is not null && dinoToMount.Object.Get<CompressedTransformView>() is { } dinosStream) stream.TeleportDistance = dinosStream.TeleportDistance;

        if (!instant)
        {
            Start(MountCoroutine(dinoToMount));
            return;
        }

        Reparent(Object, dinoToMount.Object, moveTo: true);
        if (IsMine)
        {
            AllowJoypawnMovement();
            SetDinoAsMounted(dinoToMount.Object.Rotation);
        }
        Reparent(dinoToMount.saddleNode, riderAnim.Object, moveTo: true, IsMine ? seat : Vector3.Zero);
        SetIK(true, dinoToMount);
        if (!IsMine) return;

        rider.battleEntity.ToggleOverlay(false);
        LookFrom(dinoToMount);
        GameCamera.Instance?.SetOrbitalRotations(0);
    }

    void DinoModeImpl(Dino dino)
    {
        Reparent(Object, dino.Object, moveTo: true);
        if (IsMine)
        {
            AllowJoypawnMovement();
            SetDinoAsMounted(dino.Object.Rotation);
            rider.battleEntity.ToggleOverlay(false);
        }
        Reparent(dino.saddleNode, riderAnim.Object, moveTo: true, seat);
        rider.SetPlayingAsDino(true, dino);
        SetIK(true, dino);
    }

    /// <summary>What follows from riding: how the pawn moves, who fights, who is heard.</summary>
    public void SetMountedDino(Dino dinoToMount)
    {
        Object.Position = dinoToMount.Object.Position;
        joyPawn.animator = dinoToMount.animator;
        joyPawn.dinoNavMeshAgent = dinoToMount.Object.Get<NavAgent>();
        joyPawn.MovementProfile = dinoToMount.movementProfile;
        MountedDino = dinoToMount;
        ToggleMovingSoundMaker(true);
        rider.riderTargettingController.OnDinoMounted();
        rider.riderCombat.OnDinoMounted(dinoToMount);
        UIManager.OnDinoChanged(rider.CurrentBattleEntity);
        this.PerformActionAfterDelay(EnableActionAbilityButtons, buttonsDelay);
        if (grassCollider is { } grass && dinoToMount.Object.Get<TargettableDino>() is { } size) grass.SetRadius(size.Radius);
    }

    public void SetRiderPositionMatchForwardToMount(Vector3 newPosition)
    {
        Object.Position = newPosition;
        if (MountedDino is { } dino) Object.Forward = dino.Object.Forward;
    }

    /// <summary>In matches, where other players' riders fight through their dinosaurs.</summary>
    public void OnBattleEntitySetToDinoBattleEntity(Dino dinoToMount) => MountedDino = dinoToMount;
    public void OnBecomeDino(Dino dinoToBecome) => MountedDino = dinoToBecome;

    public void Unmounted()
    {
        dismounted = true;
        rider.CurrentBattleEntity.IsInvincible = false;
    }

    public void Mounted() => dismounted = false;

    protected override void OnCreated()
    {
        base.OnCreated();
        OnMountedDinoChanged += OnMountedDinoChangedListener;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        OnMountedDinoChanged -= OnMountedDinoChangedListener;
    }

    void OnMountedDinoChangedListener()
    {
        if (MountedDino is { } dino && dino.Owner == rider) lastMountedDino = dino;
    }

    IEnumerator<Wait> MountCoroutine(Dino dino)
    {
        var model = riderAnim.Object;
        var (stoodAt, turned) = stood ?? (model.Position, model.Rotation);
        stood = null;
        model.SetParent(null);
        Object.Position = dino.Object.Position;
        Object.Forward = dino.Object.Forward;
        Reparent(Object, dino.Object, moveTo: true);
        riderAnim.SetTrigger(AnimationManager.MOUNT);
        riderAnim.SetBool(AnimationManager.ON_DINO, true);
        dismounted = true;
        if (IsMine)
        {
            rider.battleEntity.ToggleOverlay(false);
            LookFrom(dino);
            GameCamera.Instance?.SetOrbitalRotations(0);
            SetDinoAsMounted(dino.saddleNode.Rotation);
        }
        else SetNetTransform(false, dino);
        Reparent(dino.saddleNode, model, moveTo: true, seat);
        model.Forward = dino.Object.Forward;
        climb.GoUp(stoodAt, turned, dino.mountingNode, seat);

        for (float left = LongestWait("Mount"); dismounted && left > 0; left -= Time.Delta) yield return Wait.NextFrame;

        dismounted = false;
        joyPawn.isMounting = false;
        if (dino.IsAlive) SetIK(true, dino);
        if (IsMine)
        {
            rider.riderNavAgent.Enabled = true;
            AllowJoypawnMovement();
            isInTransition = false;
        }
        else SetNetTransform(true, dino);
    }

    void DismountRpcImpl(Dino dino, bool instant)
    {
        if (stream is not null) stream.TeleportDistance = oldTeleportDistance;
        isSeated = false;
        if (!instant)
        {
            Start(DismountCoroutine(dino));
            return;
        }

        SetIK(false, dino);
        rider.SetPlayingAsDino(false, dino);
        Reparent(null, dino.Object, moveTo: false);
        Reparent(Object, riderAnim.Object, moveTo: true);
        if (!IsMine) return;

        joyPawn.ResetStuff();
        riderAnim.SetBool(AnimationManager.ON_DINO, false);
        dismounted = false;
        ClearMountedDino();
        isInTransition = false;
        rider.ResetBattleEntityToRiders();
    }

    IEnumerator<Wait> DismountCoroutine(Dino dino)
    {
        var model = riderAnim.Object;
        var mountingNode = dino.mountingNode;
        SetIK(false, dino);
        Reparent(null, dino.Object, moveTo: false);
        Reparent(null, model, moveTo: false);
        riderAnim.SetTrigger(AnimationManager.DISMOUNT);
        Object.Position = mountingNode.Position + mountOffset;
        if (IsMine)
        {
            joyPawn.CanMove = false;
            GameCamera.Instance?.SetOrbitalRotations(0);
            riderAnim.SetFloat(AnimationManager.VELY, 0);
            joyPawn.animator.SetFloat(AnimationManager.VELY, 0);
            joyPawn.animator.SetFloat(AnimationManager.VELX, 0);
            joyPawn.animator.SetBool(AnimationManager.MOVING, false);
            joyPawn.MovementProfile = rider.movementProfile;
            ToggleMovingSoundMaker(false);
            joyPawn.animator = riderAnim;
            joyPawn.dinoNavMeshAgent = null;
            Objects.Destroy(dino.Object.Get<TargetFinder>());
            rider.ResetBattleEntityToRiders();
        }
        else SetNetTransform(false, dino);

        climb.GoDown(mountingNode);
        var ground = mountingNode.Position;
        for (float left = LongestWait("Dismount"); !dismounted && left > 0; left -= Time.Delta)
        {
            yield return Wait.NextFrame;
            if (mountingNode.IsAlive) ground = mountingNode.Position;
        }

        Object.Position = ground;
        model.SetParent(Object);
        climb.Land();
        if (IsMine)
        {
            riderAnim.SetBool(AnimationManager.ON_DINO, false);
            dismounted = false;
            rider.dinoAnimator = null;
            riderAnim.SetFloat(AnimationManager.VELY, 1);
            ClearMountedDino();
            isInTransition = false;
            joyPawn.SwapToPreviousMoveMode();
        }
        else SetNetTransform(true, dino);
    }

    /// <summary>A clip that was cut short does not leave the player frozen.</summary>
    float LongestWait(string clip) => riderAnim.GetLengthOfClip(clip) + 1;

    void AllowJoypawnMovement()
    {
        if (MountedDino is { } dino) rider.dinoAnimator = dino.animator;
        joyPawn.CanMove = true;
        TakeMoveModeOfView();
    }

    void TakeMoveModeOfView() => joyPawn.ChangeMoveMode(MainSceneUIManager.Instance?.CurrentView?.moveMode ?? MoveMode.Tank);

    void SetDinoAsMounted(Quaternion rotationForRiderAnim)
    {
        if (MountedDino is not { } dino) return;

        dino.IsMounted = true;
        riderAnim.Object.Position = dino.saddleNode.Position + seat;
        riderAnim.Object.Rotation = rotationForRiderAnim;
        riderAnim.SetBool(AnimationManager.ON_DINO, true);
    }

    void SetIK(bool on, Dino mountedDino)
    {
        var hold = rider.ikHandler;
        hold.leftHandTarget = on ? mountedDino.leftHandPoint : null;
        hold.rightHandTarget = on ? mountedDino.rightHandPoint : null;
        hold.leftFootTarget = on ? mountedDino.leftFootPoint : null;
        hold.rightFootTarget = on ? mountedDino.rightFootPoint : null;
    }

    /// <summary>Either the dinosaur's steps are heard or the rider's.</summary>
    void ToggleMovingSoundMaker(bool useMountedDino)
    {
        if (useMountedDino) MountedDino?.InitializeSoundMaker(joyPawn);
        MountedDino?.ToggleSoundMaker(useMountedDino);
        rider.movingSoundMaker.allowEnable = !useMountedDino;
        rider.movingSoundMaker.Enabled = !useMountedDino;
    }

    /// <summary>On other players' screens the clips move the rider for a while, not the news of where it is.</summary>
    void SetNetTransform(bool active, Dino dino)
    {
        foreach (var moved in new[] { riderAnim.Object, Object, dino.Object })
            if (moved.IsAlive && moved.Get<CompressedTransformView>() is { } view) view.Enabled = active;
    }

    void EnableActionAbilityButtons() => rider.riderActionUI?.ToggleAbilityButtons(true);

    void ClearMountedDino()
    {
        rider.dinoAnimator = null;
        joyPawn.animator = riderAnim;
        joyPawn.dinoNavMeshAgent = null;
        TakeMoveModeOfView();
        joyPawn.CanMove = true;
        ToggleMovingSoundMaker(false);
        grassCollider?.ResetRadius();
        if (MountedDino is { } dino) dino.IsMounted = false;
        MountedDino = null;
    }

    static void LookFrom(Dino dino)
    {
        if (dino.groundCamSettings is { } settings) GameCamera.Instance?.SetGroundFollowCameraSettings(settings, 0);
    }

    /// <summary>The child keeps its place in the world, or moves to its new parent.</summary>
    static void Reparent(SceneObject? parent, SceneObject child, bool moveTo, Vector3 offset = default)
    {
        child.SetParent(parent);
        if (moveTo && parent is not null) child.Position = parent.Position + offset;
    }

    /// <summary>Dinosaurs that only exist here, wild ones and those in habitats, are mounted here only.</summary>
    void TellAll(string method, Action<Dino, bool> here, Dino dino, bool instant)
    {
        if (ViewOf(dino) is { } view && netView is { } own) own.Call(method, To.All, view.ViewId, instant);
        else here(dino, instant);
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
}

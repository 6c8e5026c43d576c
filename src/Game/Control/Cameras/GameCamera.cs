namespace PexloGames;

/// <summary>
/// The component beside the main camera. It turns the view when the player drags, moves it back behind his mount, changes it when he
/// locks on to an enemy, and applies the settings of the live camera.
/// </summary>
[Order(Started = 100)]
public sealed partial class GameCamera : Component, ICameraListener, IClearsPicture
{
    public const string INPUT_MOUSE_X = "Mouse X", INPUT_MOUSE_Y = "Mouse Y";

    const float secondsAfterDrag = 1, mixesPerSecond = 4, sightWidthInFight = 3.5f;
    const float nearest = 0.6f, farthest = 1.6f, zoomPerLine = 0.12f, zoomSeconds = 0.15f, riseInFight = 0.3f, stepBackShare = 0.4f;

    /// <summary>Its camera is the farthest behind, often on a bank, from which it would only look down on the water.</summary>
    const float aboveLandOfFlyer = 0.65f;

    static readonly PerGame<GameCamera?> instance = new(() => null);

    /// <summary>Null in scenes without a player.</summary>
    public RiderCameras? riderCameras;

    /// <summary>Seconds, counted so that the way back begins slowly.</summary>
    public float recenterLerpTime = 999.2f;

    readonly List<FreeLookCamera> freeLookCams = [];
    readonly OverShoulder overShoulder = new();
    readonly PastOwnDino pastOwnDino = new();
    readonly TowardsView towardsView = new();
    readonly WalkingView walkingView = new();
    readonly FightView fightView = new();
    readonly HeadView tamedHeadView = new(highest: 0.62f, lowEnough: 0.52f); // under the clock and the plate
    readonly HeadView flyerHeadView = new(highest: 0.42f, lowEnough: 0.34f); // under the results of a match
    readonly BehindMountView behindMountView = new();
    bool isInitialized, isTamingDino, isDragging;
    float inputSensitivity = 100, sinceDrag = secondsAfterDrag, zoom = 1, risen;
    CameraProperties? activeCameraProperties;

    /// <summary>True in a fight, and until the player has seen his enemy fall.</summary>
    public bool ShowsFight => fightView.IsShown;

    /// <summary>Never null in scenes with a player.</summary>
    public static GameCamera Instance
    {
        get
        {
            if (instance.Value.Alive() is null) Objects.First<GameCamera>()?.Init();
            return instance.Value.Alive()!;
        }
        set => instance.Value = value;
    }

    public CameraBrain Brain { get; set; } = null!;
    public Camera Camera { get; set; } = null!;
    public RaycastForInteractables InteractablesRaycaster { get; set; } = null!;
    public CameraClickRaycaster CameraClickRaycaster { get; set; } = null!;
    public Bloom? bloomCamera { get => field.Alive(); set; }
    public CameraPreCullFix? CameraPreCullFix => field.Alive() ?? (field = Object.Get<CameraPreCullFix>());

    /// <summary>The group that the rider's cameras look at: the player and whoever he is dealing with.</summary>
    public TargetGroup lookatGroup { get; set; } = null!;

    /// <summary>The distance up to which labels of objects are visible.</summary>
    public float OverlayDrawDistance = 15;

    public bool IsTurnedByPlayer => sinceDrag == 0;

    /// <summary>True if dragging does not turn the view.</summary>
    public bool InputDisabled { get; set; }

    public void AdjustSensitivity(float newSensitivity) => inputSensitivity = newSensitivity;

    /// <summary>While the player tames a dinosaur, the view follows his face.</summary>
    public void SetPlayerTamingSettings(bool isTaming)
    {
        isTamingDino = isTaming;
        if (Game.LocalRider is not { } rider || riderCameras.Alive() is not { } cameras) return;

        // His own cameras, whichever is live: he may stop taming while a film shows something else.
        foreach (var camera in (FreeLookCamera[])[cameras.walkingFreeCam, cameras.mountedFreeCam])
        {
            camera.follow = isTaming ? rider.riderAnim.Object : rider.Object;
            camera.headingRecentring.enabled = isTaming;
        }
    }

    /// <summary>Degrees around the player. 0 is behind him. The picture comes there gradually, so that he sees himself on the way.</summary>
    public void SetOrbitalRotations(float angleDiff)
    {
        riderCameras.Alive()?.RiderStateBlender.Glide();
        riderCameras.Alive()?.playerLookCam.xAxis.value = angleDiff;
        foreach (var camera in freeLookCams) camera.xAxis.value = angleDiff;
    }

    /// <summary>Puts the picture behind a rider who sits at once, without a way there: that would lead through his mount.</summary>
    public void CutToSaddle()
    {
        SetOrbitalRotations(0);
        riderCameras.Alive()?.mountedFreeCam.PutBehind();
        riderCameras.Alive()?.RiderStateBlender.Cut();
    }

    /// <summary>Turns the player's own view around him, also while a film shows something else.</summary>
    public void TurnView(float degrees)
    {
        if (riderCameras.Alive() is { } cameras) (Game.LocalRider?.MountedDino is null ? cameras.walkingFreeCam : cameras.mountedFreeCam).xAxis.Move(degrees);
    }

    /// <summary>
    /// Comes over as fast as a rider who leaps that far into his saddle, or he would leave the picture. If his mount faces another way, the
    /// view takes its time to turn.
    /// </summary>
    public void FollowToSaddle(float distance, Vector3 facing)
    {
        const float near = 3, secondsOfLeap = 0.7f, degreesPerSecond = 120;
        if (riderCameras.Alive()?.RiderStateBlender is not { } views) return;

        float secondsOfTurn = Numbers.Angle(Object.Forward with { Y = 0 }, facing with { Y = 0 }) / degreesPerSecond;
        float seconds = MathF.Max(distance > near ? secondsOfLeap : views.blendSeconds, secondsOfTurn);
        if (seconds != views.blendSeconds) views.Glide(seconds);
    }

    /// <summary>Starts the way to a rider who gets off anew, because he has come down to the ground only now.</summary>
    public void FollowToGround()
    {
        if (riderCameras.Alive() is not { } cameras) return;

        cameras.RiderStateBlender.Glide();
        cameras.walkingFreeCam.CatchUp();
    }

    /// <summary>Keeps the view in its place after the player was turned.</summary>
    public void AdjustOrbitalRotations(float angleDiff)
    {
        StayBehind(-angleDiff);
        CameraPreCullFix?.SetCamPositionRotation(Object.Position, Object.Rotation);
    }

    /// <summary>The same for one step of a turn on the spot.</summary>
    public void StayBehind(float turnedBy)
    {
        foreach (var camera in freeLookCams) camera.StayBehind(turnedBy);
    }

    /// <summary>Puts the player's own view behind him, also while a film still shows the defeat after which he was moved.</summary>
    public void ResetOrbitalRotations()
    {
        fightView.End();
        riderCameras.Alive()?.walkingFreeCam.PutBehind();
        riderCameras.Alive()?.mountedFreeCam.PutBehind();
    }

    public void SetGroundFollowCameraSettings(GroundFollowCamSettings camSettings, float setDirection)
    {
        if (riderCameras.Alive()?.groundFreeLookCam is not { } camera) return;

        var orbits = camera.orbits;
        foreach (var (orbit, settings) in orbits.Zip([camSettings.TopRig, camSettings.MiddleRig, camSettings.BottomRig]))
        {
            orbit.height = settings.height;
            orbit.radius = settings.radius;
            orbit.aimOffset = camSettings.trackedObjectOffset;
        }
        orbits[1].yawDamping = camSettings.yawDampening;
        camera.xAxis.value = setDirection;
        riderCameras!.FitFightTo(camSettings);
    }

    protected override void OnCreated()
    {
        if (instance.Value.Alive() is { } other && other != this) Objects.Destroy(Object);
        else Init();
    }

    protected override void OnStarted()
    {
        bloomCamera = Object.Get<Bloom>();
        lookatGroup = Objects.Create<TargetGroup>("CameraLookAtGroup");
        if (Game.LocalRider is { } rider)
        {
            lookatGroup.Add(rider.Object, 1, 2);
            Camera.keepsInSight = rider.Object;
            riderCameras.Alive()?.Follow(rider, lookatGroup);
        }
        CameraAxis.Input = CameraInputMapping;
        Hear(InputReceiver.OnDragStartEvent, SetIsDragging);
        Hear(InputReceiver.OnDragEndEvent, DisableIsDragging);
        inputSensitivity = CameraSensitivityController.GetCameraSensitivity();
        Hear(CameraSensitivityController.OnSensitivityChanged, AdjustSensitivity);
    }

    protected override void Tick()
    {
        FollowPlayer();
        Fading.Step(Object, isNewView: false);
    }

    void FollowPlayer()
    {
        if (Brain.Alive()?.Live is not { } live) return;

        activeCameraProperties.Alive()?.OnUpdate();
        freeLookCams.Clear();
        CollectFreeLooks(live.Object);

        if (Game.LocalRider is not { } rider || riderCameras.Alive() is not { } cameras) return;
        bool moves = rider.joyPawn.IsSteered;
        sinceDrag = isDragging && InputReceiver.Touches > 0 ? 0 : sinceDrag + Time.Delta;
        bool isWalking = rider.MountedDino is null, isTalking = DialogueManager.Instance is { IsRunning: true }, isLeftAlone = sinceDrag >= secondsAfterDrag;
        var onFoot = cameras.walkingFreeCam.xAxis;
        if (isWalking) cameras.walkingFreeCam.headingRecentring.enabled = isTamingDino;
        else behindMountView.Follow(cameras.mountedFreeCam.xAxis, isFree: isLeftAlone && moves, recenterLerpTime);
        walkingView.Follow(onFoot, rider, Object, fightView.Shown, isTamingDino, isLeftAlone);
        bool isAlone = !isTalking && !isTamingDino && !rider.IsFighting;
        risen = towardsView.Follow(onFoot, rider, Object, moves, isFree: isWalking && isLeftAlone && isAlone);
        cameras.ChooseSide(rider.Object, OverShoulder.PatientOf(rider));
        bool hasTarget = rider.riderTargettingController.currentTargettable.Alive() is not null;
        (float aside, cameras.walkingFreeCam.glance) = pastOwnDino.Follow(rider, Object, isAlone && !hasTarget);
        cameras.LookOverShoulder(overShoulder.Follow(rider, Object, isTamingDino, ShowsFight), new(aside, risen * riseInFight));
        cameras.mountedFreeCam.aboveLand = rider.MountedDino is { canFly: true } ? aboveLandOfFlyer : 1;
        cameras.Mix(FightView.LockedEnemyOf(rider) is not null, Time.Delta * mixesPerSecond);
        cameras.walkingFreeCam.lookOffset = tamedHeadView.Follow(Tamed, Camera);
        bool isBehindResults = rider.joyPawn.isFlying && TeamPvPManager.Instance is { ShowsResults: true };
        cameras.mountedFreeCam.lookOffset = flyerHeadView.Follow(isBehindResults ? rider.MountedDino : null, Camera);
        if (live == cameras.RiderStateBlender) Zoom(cameras);
    }

    /// <summary>
    /// What gives way in this picture. Only now it is known whose picture it is: in the first one after a film, the player would
    /// otherwise look at the walls of a house behind him.
    /// </summary>
    void ICameraListener.OnPreCull()
    {
        if (Camera.HasCut) Fading.Step(Object, isNewView: true);
        if (Game.LocalRider is not { } rider || riderCameras.Alive() is not { } cameras || Brain.Alive()?.Live is not { } live) return;

        var film = GameManager.Instance?.cutsceneSequenceManager.Alive();
        KeepHeadInSight(rider, film?.Fallen?.Get<Dino>());
        bool isHisView = live == cameras.RiderStateBlender && PastOwnDino.IsHisView;
        Camera.opensWay = isHisView || film?.Fallen is not null || Camera.opensWay && Brain.IsBlending; // it may set out from within a rock
        Camera.keepsWhole = (rider.MountedDino ?? rider.lastMountedDino)?.Object;
        var alsoSeen = isHisView ? fightView.Shown.Alive() ?? Tamed?.Object ?? rider.riderTargettingController.currentTargettable.Alive()?.Object
            : film?.Shown;
        if (alsoSeen.Alive() is not null || !Brain.IsBlending) Camera.alsoKeepsInSight = alsoSeen; // trees come back when the camera has left them
    }

    void IClearsPicture.ClearPicture(SceneObject eye, bool isNewView)
    {
        if (Game.LocalRider is { } rider) pastOwnDino.ClearPicture(rider, eye, isNewView);
    }

    /// <summary>The view is back, and its first picture may come before the next tick.</summary>
    protected override void OnEnabled() => FollowPlayer();

    /// <summary>Another camera shows the world, such as the one above the base. What was in the way of this one must not be missing there.</summary>
    protected override void OnDisabled() => Fading.ShowAll();

    /// <summary>After the fighters have moved and taken their blows, because the enemy who has just fallen stays in the picture.</summary>
    protected override void LateTick()
    {
        if (Game.LocalRider is not { } rider || riderCameras.Alive() is not { } cameras) return;

        fightView.Follow(rider, cameras, this, turnsView: IsTurnedByPlayer, isBusy: isTamingDino || DialogueManager.Instance is { IsRunning: true });
    }

    void Init()
    {
        if (isInitialized) return;
        isInitialized = true;
        instance.Value = this;
        Brain = Object.Get<CameraBrain>()!;
        Camera = Object.Get<Camera>()!;
        InteractablesRaycaster = Object.Get<RaycastForInteractables>()!;
        CameraClickRaycaster = Object.Get<CameraClickRaycaster>()!;
        Hear(Brain.Alive()?.Activated, OnNewActiveCamera);
    }

    void SetIsDragging() => isDragging = true;
    void DisableIsDragging() => isDragging = false;

    /// <summary>Gives the cameras their input from dragging.</summary>
    float CameraInputMapping(string axisName)
    {
        if (InputDisabled || InputReceiver.Touches < 1) return 0;
        return inputSensitivity * axisName switch
        {
            INPUT_MOUSE_X => InputReceiver.dragDelta.X,
            INPUT_MOUSE_Y => InputReceiver.dragDelta.Y,
            _ => 0,
        };
    }

    void OnNewActiveCamera(VirtualCamera toCam, VirtualCamera? fromCam)
    {
        var properties = toCam.Object.Get<CameraProperties>();
        activeCameraProperties = properties;
        properties?.Apply(this);

        // On foot the model faces where he goes; from now on his whole object does. It stands upright, even if somebody has thrown him down.
        if (Game.LocalRider is not { MountedDino: null } rider) return;
        float turn = Turn.Angles(rider.riderAnim.Object.LocalRotation).Y;
        rider.Object.Rotation = Turn.Yaw(Turn.Angles(rider.riderAnim.Object.Rotation).Y);
        rider.riderAnim.Object.LocalRotation = Quaternion.Identity;
        if (riderCameras.Alive() is { } own && fromCam == own.RiderStateBlender) own.walkingFreeCam.StayBehind(turn); // or his view would swing round with him
    }

    void CollectFreeLooks(SceneObject o)
    {
        if (o.Get<FreeLookCamera>() is { } camera) freeLookCams.Add(camera);
        for (int i = 0; i < o.Children.Count; i++) CollectFreeLooks(o.Children[i]);
    }

    void Zoom(RiderCameras cameras)
    {
        if (!InputDisabled && !Pointer.IsOverWidget) zoom = Math.Clamp(zoom * (1 - Input.Wheel * zoomPerLine), nearest, farthest);
        float now = Numbers.Lerp(cameras.mountedFreeCam.zoom, zoom, Time.Delta / zoomSeconds);
        cameras.mountedFreeCam.zoom = now;
        cameras.walkingFreeCam.zoom = now * (1 + risen * stepBackShare + tamedHeadView.StepBack);
    }

    Dino? Tamed => isTamingDino ? TamingStateMachine.instance.Alive()?.dino.Alive() : null;

    /// <summary>Leaves between the camera and the rider's head become transparent. The opening is wider for a large mount and in a fight.</summary>
    /// <param name="fallen">His mount, if a film shows how it has fallen: then its own head is to be seen.</param>
    void KeepHeadInSight(Rider rider, Dino? fallen)
    {
        var seen = Camera.keepsInSight = fallen?.Object ?? rider.Object;
        if ((fallen is null ? rider.trackingPoints.Alive()?.Get(Point.Head) : fallen.headJoint).Alive() is { } head) Camera.sightOffset = head.Position - seen.Position;
        float body = (fallen ?? rider.MountedDino) is { } mount ? MathF.Max(1, Footprint.Of(mount.Object).Radius) : 1;
        Camera.sightWidth = fightView.IsShown ? MathF.Max(body, sightWidthInFight) : body;
    }
}

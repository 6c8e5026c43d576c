namespace PexloGames;

/// <summary>
/// The player's eye, beside the main camera and its brain. It turns drags into orbits, swings behind a dinosaur that is ridden, looks
/// from somewhere else when the player has locked on an enemy, and takes over the look of whichever camera is live.
/// </summary>
[Order(Started = 100)]
public sealed class GameCamera : Component
{
    public const string INPUT_MOUSE_X = "Mouse X", INPUT_MOUSE_Y = "Mouse Y";

    const float restsAfterDrag = 1, mixesPerSecond = 4, sightWidthInFight = 3.5f, watchesFall = 2.2f;

    static readonly PerGame<GameCamera?> instance = new(() => null);

    /// <summary>Where nobody plays there are none.</summary>
    public RiderCameras? riderCameras;

    /// <summary>Seconds, counted so that the way back begins slowly.</summary>
    public float recenterLerpTime = 999.2f;

    readonly List<FreeLookCamera> freeLookCams = [];
    readonly OverShoulder overShoulder = new();
    bool isInitialized, isTamingDino, isDragging;
    float inputSensitivity = 100, sinceDrag = restsAfterDrag, recentring, sinceLock;
    BattleEntity? enemy;
    CameraProperties? activeCameraProperties;

    /// <summary>Scenes in which somebody plays have one.</summary>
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

    /// <summary>What every camera of the rider looks at: he himself, and whom he deals with.</summary>
    public TargetGroup lookatGroup { get; set; } = null!;

    /// <summary>How far away the labels of things are still drawn.</summary>
    public float OverlayDrawDistance = 15;

    /// <summary>Drags no longer turn the view.</summary>
    public bool InputDisabled { get; set; }

    public void AdjustSensitivity(float newSensitivity) => inputSensitivity = newSensitivity;

    /// <summary>While the player tames, the view follows his face.</summary>
    public void SetPlayerTamingSettings(bool isTaming)
    {
        isTamingDino = isTaming;
        if (Game.LocalRider is not { } rider) return;
        foreach (var camera in freeLookCams)
        {
            camera.follow = isTaming ? rider.riderAnim.Object : rider.Object;
            camera.headingRecentring.enabled = isTaming;
        }
    }

    public void SetFollowTarget(SceneObject target)
    {
        foreach (var camera in freeLookCams) camera.follow = target;
    }

    /// <summary>0 is low, 1 is high.</summary>
    public void SetHeightRotations(float angleDiff)
    {
        riderCameras.Alive()?.playerLookCam.yAxis.value = angleDiff;
        foreach (var camera in freeLookCams) camera.yAxis.value = angleDiff;
    }

    /// <summary>Degrees around the player; 0 is behind him.</summary>
    public void SetOrbitalRotations(float angleDiff)
    {
        riderCameras.Alive()?.playerLookCam.xAxis.value = angleDiff;
        foreach (var camera in freeLookCams) camera.xAxis.value = angleDiff;
    }

    /// <summary>The player was turned, and his view shall not jump.</summary>
    public void AdjustOrbitalRotations(float angleDiff)
    {
        foreach (var camera in freeLookCams)
        {
            float value = camera.xAxis.value + angleDiff;
            camera.xAxis.value = value > 180 ? value - 360 : value < -180 ? value + 360 : value;
        }
        CameraPreCullFix?.SetCamPositionRotation(Object.Position, Object.Rotation);
    }

    public void ResetOrbitalRotations()
    {
        foreach (var camera in freeLookCams) (camera.xAxis.value, camera.yAxis.value) = (0, 0.5f);
    }

    public void SetGroundFollowCameraSettings(GroundFollowCamSettings camSettings, float setDirection)
    {
        if (riderCameras.Alive()?.groundFreeLookCam is not { } camera) return;

        var orbits = camera.orbits;
        foreach (var (orbit, settings) in orbits.Zip([camSettings.TopRig, camSettings.MiddleRig, camSettings.BottomRig]))
            (orbit.height, orbit.radius, orbit.aimOffset) = (settings.height, settings.radius, camSettings.trackedObjectOffset);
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
        InputReceiver.OnDragStartEvent += SetIsDragging;
        InputReceiver.OnDragEndEvent += DisableIsDragging;
        inputSensitivity = CameraSensitivityController.GetCameraSensitivity();
        CameraSensitivityController.OnSensitivityChanged += AdjustSensitivity;
    }

    protected override void OnDestroyed()
    {
        InputReceiver.OnDragStartEvent -= SetIsDragging;
        InputReceiver.OnDragEndEvent -= DisableIsDragging;
        CameraSensitivityController.OnSensitivityChanged -= AdjustSensitivity;
    }

    protected override void Tick()
    {
        if (Brain.Alive()?.Live is not { } live) return;

        activeCameraProperties.Alive()?.OnUpdate();
        freeLookCams.Clear();
        CollectFreeLooks(live.Object);

        if (Game.LocalRider is not { } rider || riderCameras.Alive() is not { } cameras) return;
        bool moves = rider.joyPawn.groundedInput is { } steering && steering.InputDirection != default;
        if (rider.MountedDino is null) cameras.walkingFreeCam.headingRecentring.enabled = isTamingDino;
        else SwingBehindDino(cameras.mountedFreeCam.xAxis, moves);
        cameras.ChooseSide(rider.Object);
        cameras.LookOverShoulder(overShoulder.Follow(rider, Object, isTamingDino));
        cameras.Mix(WatchesFight(rider, moves), Time.Delta * mixesPerSecond);
        Camera.sightWidth = Numbers.Lerp(1, sightWidthInFight, cameras.FightShare);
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
        Brain.Alive()?.Activated += OnNewActiveCamera;
    }

    void SetIsDragging() => isDragging = true;
    void DisableIsDragging() => isDragging = false;

    /// <summary>What all cameras read as the player's input.</summary>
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

        // On foot the model faces where he goes; from now on his whole object does.
        if (Game.LocalRider is not { MountedDino: null } rider) return;
        rider.Object.Rotation = rider.riderAnim.Object.Rotation;
        rider.riderAnim.Object.LocalRotation = Quaternion.Identity;
    }

    void CollectFreeLooks(SceneObject o)
    {
        if (o.Get<FreeLookCamera>() is { } camera) freeLookCams.Add(camera);
        for (int i = 0; i < o.Children.Count; i++) CollectFreeLooks(o.Children[i]);
    }

    /// <summary>While he is locked on an enemy; and to see him fall, unless the player has something else in mind.</summary>
    bool WatchesFight(Rider rider, bool moves)
    {
        if (rider.CurrentBattleEntity.Alive() is { InCombat: true } && LockOnController.Instance?.Target is { } locked)
        {
            (enemy, sinceLock) = (locked.Get<BattleEntity>(), 0);
            return true;
        }
        sinceLock += Time.Delta;
        if (moves || isDragging || sinceLock > watchesFall) enemy = null;
        return enemy.Alive() is { IsDead: true };
    }

    /// <summary>While he rides on, and has not turned the view for a second.</summary>
    void SwingBehindDino(CameraAxis axis, bool moves)
    {
        sinceDrag = isDragging && InputReceiver.Touches > 0 ? 0 : sinceDrag + Time.Delta;
        if (sinceDrag < restsAfterDrag || !moves || axis.value == 0)
        {
            recentring = 0;
            return;
        }
        axis.value = recentring < recenterLerpTime ? Numbers.Lerp(axis.value, 0, recentring / recenterLerpTime) : 0;
        recentring += Time.Delta;
    }
}

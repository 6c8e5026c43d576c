namespace PexloGames;

/// <summary>Moves the camera that shows the base from above. It follows the player, or moves to a place that should be shown.</summary>
public sealed partial class MainViewNavigator : Component
{
    const float SMOOTH_TIME = 0.4f, REACHED_POS_THRESHOLD = 10, longestFlight = 0.8f, speedChangeRate = 3, step = 0.5f;

    static readonly Vector3 camPanUpDirection = new Vector3(1, 0, -1).Normalised();

    public float leadOffsetFactor = 0.1f;
    public float zoomCamUpOffset = 0.1f;

    /// <summary>The vector from the point in the middle of the picture to the camera.</summary>
    Vector3 cameraOffset = new(-56, 88, 54);
    Vector3 velocity, targetPosition;
    SceneObject? targetTransform;
    TouchPanCamera? touchPanCamera;

    /// <summary>Where the player stood when the camera came to rest over another place, and when it has to leave that. Null while it does not rest.</summary>
    (Vector3 Stood, double Until)? rest;
    float zoomFactor, previousSpeedFollowMult, timeSinceStartedMovingToTarget, secondsToStay;
    bool followingPlayer = true, wasInBase = true;

    /// <summary>Raised when the camera arrives at its target. If the player drags, all listeners are removed.</summary>
    public Signal<object?, EventArgs> ReachedPosition { get; } = new();

    public JoyPawn? Player { get => field.Alive(); private set; }
    public bool MovingToTarget { get; private set; }

    /// <summary>True while something else than the player is in the middle.</summary>
    public bool ShowsAnotherPlace => MovingToTarget || !followingPlayer;

    TouchPanCamera Touch => touchPanCamera.Alive() ?? (touchPanCamera = Object.Get<TouchPanCamera>() ?? Object.Add<TouchPanCamera>());

    public void InitialiseNav(JoyPawn player) => Player = player;

    /// <summary>Allows or forbids the player to drag the view and to click things.</summary>
    public void ToggleTouchCam(bool on)
    {
        Touch.Enabled = on;
        Object.Get<RaycastForInteractables>()?.Enabled = on;
    }

    /// <summary>Flies to the target and stays there until the player moves or is attacked, at most for that time.</summary>
    public void MoveToLookAt(SceneObject target, float seconds = float.PositiveInfinity)
    {
        rest = null;
        secondsToStay = seconds;
        targetTransform = target;
        targetPosition = target.Position + cameraOffset;
        MovingToTarget = true;
        timeSinceStartedMovingToTarget = 0;
    }

    public void FollowPlayer()
    {
        rest = null;
        followingPlayer = true;
        MovingToTarget = false;
    }

    partial bool CanBeStopped { get; }

    protected override void OnEnabled() => HearWhileOn(InputReceiver.OnDragStartEvent, OnDragStart);

    protected override void OnStarted()
    {
        ToggleTouchCam(true);
        zoomFactor = Touch.zoom;
    }

    protected override void LateTick()
    {
        bool isInBase = Game.IsPlayerAtHome;
        if (isInBase && !wasInBase) followingPlayer = true;
        wasInBase = isInBase;
        ReturnWhenHeMoves();
        if (!isInBase) return;

        if (MovingToTarget) Fly();
        else if (followingPlayer && Player is { } pawn) Follow(pawn);
        else if (targetTransform.Alive() is { } shown) Approach(shown.Position); // the routine for a long way may end before the camera is quite there
    }

    void Fly()
    {
        if (targetTransform.Alive() is not { } target)
        {
            StayHere();
            return;
        }
        timeSinceStartedMovingToTarget += Time.RealDelta;
        Approach(target.Position);
        if (Vector3.Distance(Object.Position, targetPosition) >= REACHED_POS_THRESHOLD && timeSinceStartedMovingToTarget <= longestFlight) return;

        StayHere();
        ReachedPosition.Raise(this, EventArgs.Empty);
    }

    void StayHere()
    {
        MovingToTarget = followingPlayer = false;
        Rest(secondsToStay);
    }

    void Rest(float longest) => rest = (Player?.Object.Position ?? default, Time.RealSinceStart + longest);

    void ReturnWhenHeMoves()
    {
        if (rest is not var (stood, end) || Player is { } pawn && Vector3.Distance(pawn.Object.Position, stood) < step && Time.RealSinceStart < end
            && Game.LocalRider is not { IsFighting: true })
            return;

        FollowPlayer();
        PlayerScreen.Instance?.StopShowing();
    }

    void Follow(JoyPawn pawn)
    {
        float speed = pawn.Speed / pawn.MovementProfile.groundMoveSpeed;
        previousSpeedFollowMult = Numbers.Lerp(previousSpeedFollowMult, speed, Time.Delta * speedChangeRate);
        var lead = pawn.animator.Object.Forward * previousSpeedFollowMult * Touch.zoom * leadOffsetFactor;
        Approach(pawn.Object.Position + lead);
    }

    /// <summary>Moves towards the place from which the camera sees the point, within its limits.</summary>
    void Approach(Vector3 point)
    {
        float zoomed = Touch.zoom - zoomFactor;
        cameraOffset += camPanUpDirection * zoomed * zoomCamUpOffset - Object.Forward * zoomed;
        zoomFactor = Touch.zoom;

        var wanted = point + cameraOffset;
        targetPosition = new(Math.Clamp(wanted.X, Touch.boundsMin.X, Touch.boundsMax.X), wanted.Y, Math.Clamp(wanted.Z, Touch.boundsMin.Y, Touch.boundsMax.Y));
        Object.Position = Numbers.Smooth(Object.Position, targetPosition, ref velocity, SMOOTH_TIME, Time.Delta);
    }

    /// <summary>The player has dragged the view himself. It stays there until he moves.</summary>
    void OnDragStart()
    {
        if (!CanBeStopped) return;

        MovingToTarget = followingPlayer = false;
        ReachedPosition.Clear();
        targetTransform = null;
        Rest(float.PositiveInfinity);
    }
}

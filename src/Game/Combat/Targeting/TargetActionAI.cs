namespace PexloGames;

/// <summary>
/// Walks the player to his target, turns him towards it and performs the action. He can move freely again when the action is over,
/// when there is no path, or as soon as he steers. Keys that he held before the action do not count as steering.
/// </summary>
public sealed class TargetActionAI : Component
{
    enum Stage { Idle, Walking, Turning, Acting }

    const float PERFORM_ACTION_ANGLE_LIMIT = 20, reachSqr = 5, furthestFromMesh = 2;

    /// <summary>Paths end this much before the place, because nobody stops exactly at the end.</summary>
    const float stopMargin = 0.5f;

    /// <summary>The distance from the snout to another dinosaur's skin for an attack.</summary>
    const float strikeDistance = 0.6f;

    /// <summary>He steps back at this speed from who is nearer than his snout.</summary>
    const float stepBackSpeed = 6;

    /// <summary>A player who has moved less than this in so many seconds is stuck. If there is a path he gets more time.</summary>
    const float standingDistance = 0.75f, secondsToGiveUp = 1.5f, secondsToGiveUpWay = 4;

    /// <summary>Seconds after which he stops running after a target that is as fast as he is.</summary>
    const float secondsOfChase = 5;

    /// <summary>Degrees to the path's direction above which he is still turning. Smaller angles occur when he is stuck.</summary>
    const float turningDegrees = 45;

    /// <summary>The seconds after which an attack on a defeated target is ended.</summary>
    const float mostSecondsAfterDefeat = 3;

    /// <summary>Squared distance that the target has to move before a new path is searched.</summary>
    public float setPathSqrMag = 0.25f;

    readonly Action clear;

    JoypawnInputController joypawnInputController = null!;
    MainViewNavigator mainViewNavigator = null!;
    JoyPawn joypawn = null!;
    TargetAction? targetAction;
    Stage stage;
    float actedOnLostFor, stoppingDis, stoodFor, chasedFor, nearest;
    Vector3? previousDestination;
    Vector3 faced, stoodAt, targetStood;

    /// <summary>The direction that the player held when the action began. It is ignored until he changes it.</summary>
    (int X, int Y) heldBefore;

    public TargetActionAI() => clear = ClearTargetAndEnableMovement;

    public Signal OnFinished { get; } = new();

    public bool HasTarget => stage != Stage.Idle;
    public bool Enable => HasTarget;

    /// <summary>True if the player has arrived and turns to the target or performs the action.</summary>
    public bool performingAction => stage is Stage.Turning or Stage.Acting;

    /// <summary>True while nobody can break the action off, such as in the middle of a leap.</summary>
    public bool IsPastReturn => targetAction is { isPastReturn: true };

    /// <summary>The current target.</summary>
    public ITargettable? target { get => field.Alive(); private set; }

    /// <summary>The character that has to reach the target: the player or his mount.</summary>
    SceneObject? targetter { get => field.Alive(); set; }

    (int X, int Y) Steering
    {
        get
        {
            var stick = joypawnInputController.EditorJoypawnInput.InputDirection;
            return ((int)MathF.Round(stick.X), (int)MathF.Round(stick.Y));
        }
    }

    public void Initialize(JoypawnInputController joypawnInputController, MainViewNavigator mainViewNavigator)
    {
        this.joypawnInputController = joypawnInputController;
        this.mainViewNavigator = mainViewNavigator;
    }

    /// <summary>Ignored while another action is running.</summary>
    public void PerformActionOnTargetWhenInRange(SceneObject targetter, ITargettable target, float stoppingDistance, TargetAction targetAction)
    {
        if (HasTarget) return;

        this.targetter = targetter;
        this.target = target;
        this.targetAction = targetAction;
        stoppingDis = stoppingDistance;
        previousDestination = null;
        stoodFor = chasedFor = 0;
        heldBefore = Steering;
        targetStood = target.TargetPosition;
        stage = Stage.Walking;
    }

    /// <summary>Whoever chooses something else on his way does not want to arrive there any more.</summary>
    public void LeaveWayFor(ITargettable chosen)
    {
        if (!performingAction && target is { } other && other != chosen) Cancel();
    }

    public void Cancel()
    {
        if (HasTarget) ClearTargetAndEnableMovement();
    }

    protected override void OnCreated()
    {
        joypawn = Object.Get<JoyPawn>()!;
        Hear(Object.Get<Rider>()?.Displaced, Cancel);
    }

    /// <summary>The target may tell of its end only when the player has gone with his scene.</summary>
    protected override void OnDestroyed() => targetAction?.unsubActionFinishedCallback?.Invoke(clear);

    protected override void Tick()
    {
        if (!HasTarget) return;

        var now = Steering;
        bool steers = now.X != 0 && now.X != heldBefore.X || now.Y != 0 && now.Y != heldBefore.Y
            || joypawn.canFly && joypawn.flyingInput is { InputDirection.Y: > 0 };
        heldBefore = (now.X == heldBefore.X ? now.X : 0, now.Y == heldBefore.Y ? now.Y : 0);
        // An attack may end shortly after its target has fallen, but an action that never ends must not hold the player for ever.
        actedOnLostFor = stage == Stage.Acting && target is { IsTargettable: false } ? actedOnLostFor + Time.Delta : 0;
        bool isLost = target is null || targetter is null || !target.IsTargettable && (stage != Stage.Acting || actedOnLostFor > mostSecondsAfterDefeat);
        if (isLost || steers && !IsPastReturn) ClearTargetAndEnableMovement();
        else if (stage == Stage.Walking) Walk(targetter!, target!);
        else if (stage == Stage.Turning && !joypawn.Stunned) TurnTo(targetter!, target!);
    }

    void Walk(SceneObject walker, ITargettable to)
    {
        var offset = (to.TargetPosition - walker.Position) with { Y = 0 };
        CountStandstill();
        if (!joypawn.CanMove)
        {
            previousDestination = null; // a talk, page, film or spell has stopped him, and he goes on after it
            return;
        }
        if (IsThere(walker, to, offset.Length()))
        {
            Arrive(walker, to);
            return;
        }
        bool isOutrun = IsOutrun(to);
        if (isOutrun || GetsNoNearer(walker))
        {
            ClearTargetAndEnableMovement();
            if (!HasGone(to)) Tell.Player("You can't get there from here");
            else if (isOutrun) Tell.Player("You can't catch up with it");
            return;
        }

        // Somebody whose talk has to wait may have stopped him, and another view ends his way.
        if (joypawn.navAgent is { IsStopped: true } || joypawn.moveMode != MoveMode.Tap) previousDestination = null;
        var destination = PlaceBefore(walker, to, offset.Normalised());
        if (previousDestination is { } before && Vector3.DistanceSquared(before, destination) <= setPathSqrMag) return;

        joypawn.SetPath(destination);
        previousDestination = destination;
        joypawn.CanRotate = true;
    }

    /// <summary>
    /// The place to stand in front of the target. If nobody can stand there, the nearest walkable point lies too high, for example on a rock,
    /// or a fence is between it and the dinosaur, the target's own position is used.
    /// </summary>
    Vector3 PlaceBefore(SceneObject walker, ITargettable to, Vector3 way)
    {
        var place = to.TargetPosition - way * ((targetAction!.nearerIfHeCan ?? stoppingDis) - stopMargin);
        bool isGround = Navigation.Sample(place, out var onMesh, furthestFromMesh);
        bool leadsThere = isGround && CanReach(walker, onMesh) && (to is not TargettableDino || Navigation.IsStraight(onMesh, to.TargetPosition, joypawn.navAgent!.areas));
        if (!leadsThere && CanReach(walker, to.TargetPosition)) return to.TargetPosition;

        return isGround ? onMesh : place;
    }

    bool CanReach(SceneObject walker, Vector3 place) => Navigation.CanReach(walker.Position, place, joypawn.navAgent!.CreateQueryFilter());

    /// <summary>True if the target has moved away. No message is needed then.</summary>
    bool HasGone(ITargettable to) => Vector3.DistanceSquared(targetStood, to.TargetPosition) > setPathSqrMag;

    bool IsThere(SceneObject walker, ITargettable to, float distance)
    {
        // The middles of long dinosaurs are further apart than their snouts.
        var own = Footprint.Of(walker);
        if (to is TargettableDino && own.Spine != Vector3.Zero
            && Footprint.Of(to.Transform).DistanceTo(walker.Position) < own.Snout + strikeDistance) return true;

        if (distance * distance > reachSqr + stoppingDis * stoppingDis) return false;
        return targetAction!.nearerIfHeCan is not { } nearer || distance <= nearer || stoodFor > secondsToGiveUp;
    }

    void CountStandstill()
    {
        var (here, ahead) = (joypawn.Object.Position with { Y = 0 }, joypawn.Object.Forward);
        stoodFor += Time.Delta;
        if (joypawn.CanMove && Vector3.Distance(here, stoodAt) < standingDistance && Numbers.Angle(faced, ahead) < turningDegrees) return;

        stoodAt = here;
        faced = ahead;
        stoodFor = 0;
    }

    bool GetsNoNearer(SceneObject walker) =>
        stoodFor > secondsToGiveUpWay
        || stoodFor > secondsToGiveUp && previousDestination is { } goal && !CanReach(walker, goal);

    /// <summary>What counts is the way that is left: the one out at a gate leads away from the target first.</summary>
    bool IsOutrun(ITargettable to)
    {
        const float gain = 0.5f;
        float distance = joypawn.navAgent is { HasPath: true } guide
            ? Vector3.Distance(joypawn.Object.Position, guide.NextPosition) + guide.RemainingDistance + Vector3.Distance(guide.PathEnd, to.TargetPosition)
            : float.PositiveInfinity;
        if (!HasGone(to) || chasedFor == 0 || distance < nearest - gain) (nearest, chasedFor) = (distance, 0);
        return (chasedFor += Time.Delta) > secondsOfChase;
    }

    void Arrive(SceneObject walker, ITargettable at)
    {
        mainViewNavigator.ToggleTouchCam(false);
        joypawnInputController.ToggleInput(false);
        joypawn.StopPathfinding();
        joypawn.CanRotate = joypawn.CanMove = false;
        joypawn.navAgent?.Enabled = false;
        if (at.RequiresFacing) TurnTo(walker, at);
        else Act();
    }

    void TurnTo(SceneObject walker, ITargettable at)
    {
        stage = Stage.Turning;
        var way = (at.TargetPosition - walker.Position) with { Y = 0 };
        if (Numbers.Angle(walker.Forward with { Y = 0 }, way) < PERFORM_ACTION_ANGLE_LIMIT)
        {
            Act();
            return;
        }
        joypawn.RotateTowardsTarget(at.TargetPosition);
        if (at is TargettableDino && Footprint.Of(at.Transform).DistanceTo(walker.Position) < Footprint.Of(walker).Snout)
            joypawn.Shove(-way.Normalised() * stepBackSpeed * Time.Delta); // or a long neck would swing through who stands at his flank
    }

    void Act()
    {
        stage = Stage.Acting;
        var action = targetAction!;
        action.subActionFinishedCallback?.Invoke(clear);
        action.actionToPerform();
    }

    void ClearTargetAndEnableMovement()
    {
        var action = targetAction;
        targetAction = null;
        target = null;
        targetter = null;
        stage = Stage.Idle;
        action?.unsubActionFinishedCallback?.Invoke(clear);
        mainViewNavigator.ToggleTouchCam(true);
        joypawnInputController.ToggleInput(true);
        joypawn.CanRotate = true;
        if (PlayerScreen.Instance is not { HoldsPlayer: true }) joypawn.CanMove = true;
        joypawn.LeavePath();
        OnFinished.Raise();
    }
}

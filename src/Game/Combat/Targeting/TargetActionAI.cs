namespace PexloGames;

/// <summary>
/// Nothing is done from afar: this walks the player up to his target, turns him to it, and has him act. He gets his freedom back when
/// the action is over, when there is no way, or at once when he steers himself: what he held already when he asked does not count.
/// </summary>
public sealed class TargetActionAI : Component
{
    enum Stage { Idle, Walking, Turning, Acting }

    const float PERFORM_ACTION_ANGLE_LIMIT = 20, reachSqr = 5, furthestFromMesh = 2;

    /// <summary>Nobody stands exactly where his way ends.</summary>
    const float stopsShort = 0.5f;

    /// <summary>From his dinosaur's snout to the skin of another.</summary>
    const float strikesFrom = 0.6f;

    /// <summary>Who after so many seconds is still within that reach gets no nearer. Where there is a way he tries longer: he may yet squeeze through.</summary>
    const float standsWithin = 0.75f, givesUpAfter = 1.5f, givesUpWayAfter = 4;

    /// <summary>So many seconds he runs after somebody who is as fast as he.</summary>
    const float chases = 5;

    /// <summary>Degrees from which he is still turning into his way. Less is the to and fro of one who is wedged in.</summary>
    const float turnsAbove = 45;

    /// <summary>The target must have moved that far, squared, before he looks for a new way.</summary>
    public float setPathSqrMag = 0.25f;

    readonly Action clear;

    JoypawnInputController joypawnInputController = null!;
    MainViewNavigator mainViewNavigator = null!;
    JoyPawn joypawn = null!;
    TargetAction? targetAction;
    Stage stage;
    float stoppingDis, stoodFor, chasedFor, nearest;
    Vector3? previousDestination;
    Vector3 faced, stoodAt, targetStood;

    /// <summary>Where he steered already when he asked for the action, for as long as he holds it.</summary>
    (int X, int Y) heldBefore;

    public TargetActionAI() => clear = ClearTargetAndEnableMovement;

    public event Action? OnFinished;

    public bool HasTarget => stage != Stage.Idle;
    public bool Enable => HasTarget;

    /// <summary>The rider has arrived, and turns to the target or acts on it.</summary>
    public bool performingAction => stage is Stage.Turning or Stage.Acting;

    ITargettable? target { get => field.Alive(); set; }

    /// <summary>Whoever must reach the target: the rider, or his dinosaur.</summary>
    SceneObject? targetter { get => field.Alive(); set; }

    (int X, int Y) Steering => joypawnInputController.EditorJoypawnInput.InputDirection is var stick ? ((int)MathF.Round(stick.X), (int)MathF.Round(stick.Y)) : default;

    public void Initialize(JoypawnInputController joypawnInputController, MainViewNavigator mainViewNavigator) =>
        (this.joypawnInputController, this.mainViewNavigator) = (joypawnInputController, mainViewNavigator);

    /// <summary>While he is busy with one target, others are not heard.</summary>
    public void PerformActionOnTargetWhenInRange(SceneObject targetter, ITargettable target, float stoppingDistance, TargetAction targetAction)
    {
        if (HasTarget) return;

        (this.targetter, this.target, this.targetAction, stoppingDis) = (targetter, target, targetAction, stoppingDistance);
        (previousDestination, stoodFor, chasedFor) = (null, 0, 0);
        (heldBefore, targetStood) = (Steering, target.TargetPosition);
        stage = Stage.Walking;
    }

    public void Cancel()
    {
        if (HasTarget) ClearTargetAndEnableMovement();
    }

    protected override void OnCreated() => joypawn = Object.Get<JoyPawn>()!;

    protected override void Tick()
    {
        if (!HasTarget) return;

        var now = Steering;
        bool steers = now.X != 0 && now.X != heldBefore.X || now.Y != 0 && now.Y != heldBefore.Y;
        heldBefore = (now.X == heldBefore.X ? now.X : 0, now.Y == heldBefore.Y ? now.Y : 0);
        bool isLost = target is null || targetter is null || stage != Stage.Acting && !target.IsTargettable;
        if (isLost || steers && !targetAction!.isPastReturn) ClearTargetAndEnableMovement();
        else if (stage == Stage.Walking) Walk(targetter!, target!);
        else if (stage == Stage.Turning) TurnTo(targetter!, target!);
    }

    void Walk(SceneObject walker, ITargettable to)
    {
        var offset = (to.TargetPosition - walker.Position) with { Y = 0 };
        CountStandstill();
        if (IsThere(walker, to, offset.Length()))
        {
            Arrive(walker, to);
            return;
        }
        if (GetsNoNearer(walker) || IsOutrun(to, offset.Length()))
        {
            ClearTargetAndEnableMovement();
            if (!HasGone(to)) UIFramework.Instance?.ShowInfo("You can't get there from here");
            return;
        }

        var destination = PlaceBefore(walker, to, offset.Normalised());
        if (previousDestination is { } before && Vector3.DistanceSquared(before, destination) <= setPathSqrMag) return;

        joypawn.SetPath(destination);
        previousDestination = destination;
        joypawn.CanRotate = true;
    }

    /// <summary>The nearest walkable point may lie on a rock beside the way. Then he goes to the target itself, and stops when he is there.</summary>
    Vector3 PlaceBefore(SceneObject walker, ITargettable to, Vector3 way)
    {
        var place = to.TargetPosition - way * ((targetAction!.nearerIfHeCan ?? stoppingDis) - stopsShort);
        if (!Navigation.Sample(place, out var onMesh, furthestFromMesh)) return place;

        return CanReach(walker, onMesh) || !CanReach(walker, to.TargetPosition) ? onMesh : to.TargetPosition;
    }

    bool CanReach(SceneObject walker, Vector3 place) => Navigation.CanReach(walker.Position, place, joypawn.navAgent!.CreateQueryFilter());

    /// <summary>An animal that ran off needs no word.</summary>
    bool HasGone(ITargettable to) => Vector3.DistanceSquared(targetStood, to.TargetPosition) > setPathSqrMag;

    bool IsThere(SceneObject walker, ITargettable to, float distance)
    {
        // Long bodies meet snout to snout before their middles are that near.
        if (to is TargettableDino && Footprint.Of(walker) is var own && own.Spine != Vector3.Zero
            && Footprint.Of(to.Transform).DistanceTo(walker.Position) < own.Snout + strikesFrom) return true;

        if (distance * distance > reachSqr + stoppingDis * stoppingDis) return false;
        return targetAction!.nearerIfHeCan is not { } nearer || distance <= nearer || stoodFor > givesUpAfter;
    }

    void CountStandstill()
    {
        var (here, ahead) = (joypawn.Object.Position with { Y = 0 }, joypawn.Object.Forward);
        stoodFor += Time.Delta;
        if (joypawn.CanMove && Vector3.Distance(here, stoodAt) < standsWithin && Numbers.Angle(faced, ahead) < turnsAbove) return;

        (stoodAt, faced, stoodFor) = (here, ahead, 0);
    }

    bool GetsNoNearer(SceneObject walker) =>
        stoodFor > givesUpWayAfter
        || stoodFor > givesUpAfter && previousDestination is { } goal && !CanReach(walker, goal);

    bool IsOutrun(ITargettable to, float distance)
    {
        const float gain = 0.5f;
        if (!HasGone(to) || chasedFor == 0 || distance < nearest - gain) (nearest, chasedFor) = (distance, 0);
        return (chasedFor += Time.Delta) > chases;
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
        if (Numbers.Angle(walker.Forward with { Y = 0 }, way) < PERFORM_ACTION_ANGLE_LIMIT) Act();
        else joypawn.RotateTowardsTarget(at.TargetPosition);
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
        (targetAction, target, targetter, stage) = (null, null, null, Stage.Idle);
        action?.unsubActionFinishedCallback?.Invoke(clear);
        mainViewNavigator.ToggleTouchCam(true);
        joypawnInputController.ToggleInput(true);
        joypawn.CanRotate = joypawn.CanMove = true;
        joypawn.StopPathfinding();
        joypawn.MoveAsViewWants(); // much may have come in between: another mount, a film, a page
        OnFinished?.Invoke();
    }
}

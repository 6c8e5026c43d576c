namespace PexloGames;

// Chooses the mode of movement.
partial class JoyPawn
{
    readonly JoypawnDirectionMovement directional;
    readonly JoypawnTankMovement tank;
    readonly JoypawnFlyingMovement flying;
    readonly JoypawnTapMovement tap;

    AbstractJoypawnMovement? current;

    public JoyPawn()
    {
        directional = new(this);
        tank = new(this);
        flying = new(this);
        tap = new(this);
    }

    public MoveMode PreviousMoveMode { get; private set; }

    public MoveMode moveMode
    {
        get;
        set
        {
            PreviousMoveMode = field;
            field = value;
            current?.OnEnd();

            // A path that was clicked continues.
            if (value == MoveMode.Tap && PreviousMoveMode == MoveMode.Tap) return;
            current = MovementFor(value);
            current.OnStart();
        }
    }

    /// <summary>In the air the modes for walking become flying, or the player could not land.</summary>
    public void ChangeMoveMode(MoveMode value) => moveMode = isFlying && canFly && value is (MoveMode.Tank or MoveMode.Directional) ? MoveMode.Flying : value;

    void FollowView(ViewNames? previousView, ViewNames? newView)
    {
        MoveAsViewWants();
        directional.OnViewChanged(previousView, newView);
    }

    /// <summary>Sets the mode for the open view, which is different for a mounted player.</summary>
    internal void MoveAsViewWants()
    {
        var wanted = PlayerScreen.Instance?.MoveMode ?? MoveMode.Tank;
        ChangeMoveMode(wanted == MoveMode.Tank && Game.CurrentMountedDino is null ? MoveMode.Directional : wanted);
    }

    /// <summary>The second joystick lifts him off the ground.</summary>
    internal void TakeOffIfWanted()
    {
        if (flyingInput is { InputDirection.Y: > 0 } && canFly) moveMode = MoveMode.Flying;
    }

    AbstractJoypawnMovement MovementFor(MoveMode mode) => mode switch
    {
        MoveMode.Tank => tank,
        MoveMode.Flying => flying,
        MoveMode.Tap => tap,
        _ => directional,
    };
}

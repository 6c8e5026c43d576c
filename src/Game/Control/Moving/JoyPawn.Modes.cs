namespace PexloGames;

// Which way of moving carries out the input now.
partial class JoyPawn
{
    readonly JoypawnDirectionMovement directional;
    readonly JoypawnTankMovement tank;
    readonly JoypawnFlyingMovement flying;
    readonly JoypawnTapMovement tap;

    AbstractJoypawnMovement? current;

    public JoyPawn()
    {
        (directional, tank, flying, tap) = (new(this), new(this), new(this), new(this));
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

            // A way that was tapped goes on.
            if (value == MoveMode.Tap && PreviousMoveMode == MoveMode.Tap) return;
            current = MovementFor(value);
            current.OnStart();
        }
    }

    /// <summary>In the air, walking modes mean flying: otherwise he could not come down.</summary>
    public void ChangeMoveMode(MoveMode value) => moveMode = isFlying && canFly && value is (MoveMode.Tank or MoveMode.Directional) ? MoveMode.Flying : value;
    [ByName] public void SwapToTapMoveMode() => ChangeMoveMode(MoveMode.Tap);

    [ByName]
    public void SwapToPreviousMoveMode() => ChangeMoveMode((PreviousMoveMode, moveMode) switch
    {
        (MoveMode.Tank, _) => Game.CurrentMountedDino is null ? MoveMode.Directional : MoveMode.Tank,
        var (before, now) when before != now => before,
        (MoveMode.Tap, _) => isFlying ? MoveMode.Flying : MoveMode.Directional,
        _ => MoveMode.Tap,
    });

    void FollowView(ViewNames? previousView, ViewNames? newView)
    {
        MoveAsViewWants();
        directional.OnViewChanged(previousView, newView);
    }

    /// <summary>In the saddle he steers another way than on foot.</summary>
    internal void MoveAsViewWants()
    {
        var wanted = MainSceneUIManager.Instance?.CurrentView?.moveMode ?? MoveMode.Directional;
        ChangeMoveMode(wanted == MoveMode.Tank && Game.CurrentMountedDino is null ? MoveMode.Directional : wanted);
    }

    AbstractJoypawnMovement MovementFor(MoveMode mode) => mode switch
    {
        MoveMode.Tank => tank,
        MoveMode.Flying => flying,
        MoveMode.Tap => tap,
        _ => directional,
    };
}

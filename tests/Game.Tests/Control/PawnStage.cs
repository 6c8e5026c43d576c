namespace PexloGames.Tests;

/// <summary>A pawn on nothing but itself, with sticks that the test holds.</summary>
sealed class PawnStage : IDisposable
{
    public readonly GameHost Game = new();
    public readonly JoyPawn Pawn;
    readonly HeldStick steering, climbing;

    public PawnStage(MovementProfile? profile = null)
    {
        (Pawn, steering, climbing) = Game.Do(() =>
        {
            var root = new SceneObject("Player");
            root.Add<CharacterController>();
            var model = new SceneObject("Model");
            model.SetParent(root);
            var pawn = root.Add<JoyPawn>();
            pawn.animator = model.Add<Animator>();
            pawn.MovementProfile = profile ?? new MovementProfile();
            var sticks = (root.Add<HeldStick>(), root.Add<HeldStick>());
            (pawn.groundedInput, pawn.flyingInput) = sticks;
            new SceneObject("Eye").Add<Camera>().Object.Add<GameCamera>();
            return (pawn, sticks.Item1, sticks.Item2);
        });
        Game.Frames(1);
    }

    /// <summary>Degrees to the right of +z.</summary>
    public float Heading => Turn.Angles(Pawn.Object.Rotation).Y;

    public void Push(float x, float y, float seconds)
    {
        steering.Direction = new(x, y, 0);
        Game.Run(seconds);
    }

    public void Dispose() => Game.Dispose();
}

sealed class HeldStick : AbstractJoypawnInput
{
    public Vector3 Direction;
    public override Vector3 InputDirection => Direction;
    public override bool IsPressed { get => Direction != default; set { } }
}

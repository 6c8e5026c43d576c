namespace PexloGames;

/// <summary>The game steers the player to a target: it turns him, comes near, and backs away from what is too close.</summary>
public sealed class AIJoypawnInput : AbstractJoypawnInput
{
    /// <summary>Turns below this part of half a circle are left out.</summary>
    public float deadZone = 0.1f;

    /// <summary>Between the two distances it stands. With both 0 it always comes nearer.</summary>
    public float StopDistanceSqrd, MoveBackDisSqrd;

    float yMovement;

    /// <summary>Who is steered.</summary>
    public SceneObject? aiTransform { get => field.Alive(); set; }

    /// <summary>Where the pawn is to walk.</summary>
    public SceneObject? targetT { get => field.Alive(); set; }

    public override bool IsPressed { get; set; }
    public override bool IsDown { get; set; }

    public override Vector3 InputDirection
    {
        get
        {
            if (aiTransform is not { } steered || targetT is not { } target) return default;

            var way = target.Position - steered.Position;
            float turn = Numbers.AngleAbout(steered.Forward, way, Vector3.UnitY) / 180;
            if (MathF.Abs(turn) < deadZone) turn = 0;
            yMovement = float.Lerp(yMovement, Goal(way.LengthSquared()), Math.Clamp(Time.Delta * 5, 0, 1));
            return new(turn, yMovement, 0);
        }
    }

    float Goal(float distanceSquared) =>
        distanceSquared <= MoveBackDisSqrd ? -1 : distanceSquared < StopDistanceSqrd ? 0 : 1;
}

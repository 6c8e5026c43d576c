namespace PexloGames;

/// <summary>Input from the game that steers the player to a target. It also moves him back if he is too close.</summary>
public sealed class AIJoypawnInput : AbstractJoypawnInput
{
    /// <summary>Smaller turns are ignored, as a fraction of half a circle.</summary>
    public float deadZone = 0.1f;

    /// <summary>Between these squared distances the player stands. If both are 0, he always approaches.</summary>
    public float StopDistanceSqrd, MoveBackDisSqrd;

    float yMovement;

    /// <summary>The character that is steered.</summary>
    public SceneObject? aiTransform { get => field.Alive(); set; }

    /// <summary>The target.</summary>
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

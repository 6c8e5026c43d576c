namespace PexloGames;

/// <summary>Bends a limb of two bones so that its end reaches a point.</summary>
public sealed class SimpleIKSolver : Component
{
    public SceneObject pivot = null!, upper = null!, lower = null!, effector = null!, tip = null!;
    public Vector3 normal = Vector3.UnitY, target = Vector3.UnitZ;

    float upperLength, lowerLength, effectorLength;

    /// <summary>The angles of the upper and the lower joint in degrees. Null if the point is out of reach.</summary>
    public static (float Upper, float Lower)? Bend(float upperLength, float lowerLength, float distance)
    {
        float a = upperLength, b = lowerLength, c = distance;
        float atUpper = MathF.Acos((a * a + c * c - b * b) / (2 * a * c)), atLower = MathF.Acos((a * a + b * b - c * c) / (2 * a * b));
        return float.IsNaN(atUpper) || float.IsNaN(atLower) ? null : (float.RadiansToDegrees(atUpper), float.RadiansToDegrees(atLower));
    }

    protected override void OnCreated()
    {
        upperLength = Vector3.Distance(upper.Position, lower.Position);
        lowerLength = Vector3.Distance(lower.Position, effector.Position);
        effectorLength = Vector3.Distance(effector.Position, tip.Position);
    }

    protected override void LateTick()
    {
        var effectorTarget = target + normal * effectorLength;
        pivot.LookAt(effectorTarget);
        if (Bend(upperLength, lowerLength, Vector3.Distance(upper.Position, effectorTarget)) is { } bend)
        {
            upper.LocalRotation = Turn.By(new(-bend.Upper, 0, 0));
            lower.LocalRotation = Turn.By(new(180 - bend.Lower, 0, 0));
        }
        effector.LookAt(target);
    }
}

namespace PexloGames;

/// <summary>
/// The middle of a ridden dinosaur stays on walkable ground, but its head is metres ahead and its flanks are wide. This keeps them,
/// and backwards the tail, out of walls, fences and trunks. Around posts and trunks it dodges.
/// </summary>
static class LongBody
{
    const float height = 0.8f, wallsFrom = 0.6f, slack = 0.1f, comesOutPerSecond = 3, dodgeShare = 0.5f, fastestDodge = 4;

    static readonly LayerMask solid = LayerMask.Of("Default", "Terrain", "floor", "Obstacle", "Tree");

    /// <summary>What is left of a velocity beside what the body touches, and the way out for a part of it that is inside.</summary>
    public static (Vector3 Velocity, Vector3 WayOut) KeepOut(SceneObject root, CapsuleCollider body, Vector3 velocity)
    {
        var (ahead, right, middle, speed) = (root.Forward, root.Right, root.Position + Vector3.UnitY * height, velocity.Length());
        if (Vector3.Dot(velocity, ahead) < 0) ahead = -ahead;
        var (shoulder, deepest, wayOut) = (right * body.radius * 0.7f, slack, Vector3.Zero);

        bool isMiddleHeld = Feels(middle, ahead, body.height / 2);
        bool isLeftHeld = Feels(middle - shoulder, ahead, body.height / 2), isRightHeld = Feels(middle + shoulder, ahead, body.height / 2);
        Feels(middle, right, body.radius);
        Feels(middle, -right, body.radius);
        if ((isLeftHeld || isMiddleHeld) && !isRightHeld) velocity += right * MathF.Min(speed * dodgeShare, fastestDodge);
        else if ((isRightHeld || isMiddleHeld) && !isLeftHeld) velocity -= right * MathF.Min(speed * dodgeShare, fastestDodge);
        if (velocity.Length() > speed) velocity = velocity.Normalised() * speed;
        return (velocity, wayOut * comesOutPerSecond * Time.Delta);

        bool Feels(Vector3 from, Vector3 way, float reach)
        {
            if (!Physics.Ray(from, way, out var hit, reach, solid, TriggerRule.Ignore) || hit.Normal.Y > wallsFrom) return false;

            var away = (hit.Normal with { Y = 0 }).Normalised();
            velocity -= away * MathF.Min(0, Vector3.Dot(velocity, away));
            if (reach - hit.Distance <= deepest) return true;
            deepest = reach - hit.Distance;
            wayOut = away * (deepest - slack);
            return true;
        }
    }
}

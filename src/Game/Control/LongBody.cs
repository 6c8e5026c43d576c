namespace PexloGames;

/// <summary>
/// The middle of a ridden dinosaur stays on walkable ground, but its head is metres ahead and its flanks are wide. This keeps them,
/// and backwards the tail, out of walls, fences and trunks.
/// </summary>
static class LongBody
{
    const float height = 0.8f, wallsFrom = 0.6f, slack = 0.1f, comesOutPerSecond = 3;

    static readonly LayerMask solid = LayerMask.Of("Default", "Terrain", "floor", "Obstacle", "Tree");

    /// <summary>What is left of a velocity beside the walls that the body touches, and the way out for a part of it that is inside.</summary>
    public static (Vector3 Velocity, Vector3 WayOut) KeepOut(SceneObject root, CapsuleCollider body, Vector3 velocity)
    {
        var (ahead, right, middle) = (root.Forward, root.Right, root.Position + Vector3.UnitY * height);
        if (Vector3.Dot(velocity, ahead) < 0) ahead = -ahead;
        var (shoulder, deepest, wayOut) = (right * body.radius * 0.7f, slack, Vector3.Zero);

        Feel(middle, ahead, body.height / 2);
        Feel(middle - shoulder, ahead, body.height / 2);
        Feel(middle + shoulder, ahead, body.height / 2);
        Feel(middle, right, body.radius);
        Feel(middle, -right, body.radius);
        return (velocity, wayOut * comesOutPerSecond * Time.Delta);

        void Feel(Vector3 from, Vector3 way, float reach)
        {
            if (!Physics.Ray(from, way, out var hit, reach, solid, TriggerRule.Ignore) || hit.Normal.Y > wallsFrom) return;

            var away = (hit.Normal with { Y = 0 }).Normalised();
            velocity -= away * MathF.Min(0, Vector3.Dot(velocity, away));
            if (reach - hit.Distance <= deepest) return;
            deepest = reach - hit.Distance;
            wayOut = away * (deepest - slack);
        }
    }
}

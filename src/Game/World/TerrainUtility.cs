namespace PexloGames;

/// <summary>Queries about the ground: its distance below a point, its slope, and how a character leans with it.</summary>
public static class TerrainUtility
{
    public const float MIN_MOVE_DISTANCE_FOR_UPDATE = 0.1f, MIN_ROTATION_FOR_UPDATE = 0.01f;

    /// <summary>Bridges count for leaning. Terrain queries ignore them.</summary>
    static readonly LayerMask ground = LayerMask.Of("Default", "Terrain", "floor"), land = LayerMask.Of("Default", "Terrain");

    /// <summary>Finds the ground below a point that is raised by an offset. If there is none, all coordinates of the result are infinite.</summary>
    public static Vector3 GetDownwardTerrainIntersect(Vector3 startPos, float detectionRange, float yOffset) =>
        RayDown(startPos + Vector3.UnitY * yOffset, detectionRange, out var hit) ? hit.Point : new(float.PositiveInfinity);

    public static bool GetDistanceAboveTerrain(SceneObject thing, out float distance, float detectionRange)
    {
        bool isAbove = RayDown(thing.Position, detectionRange, out var hit);
        distance = isAbove ? hit.Distance : float.NaN;
        return isAbove;
    }

    /// <summary>The terrain below a point, even if there is a bridge between them. The point has to lie slightly above the ground.</summary>
    public static Terrain? GetTargetStandTerrain(Vector3 targetPos, float detectionRange) =>
        Physics.Ray(targetPos, -Vector3.UnitY, out var hit, detectionRange, land, TriggerRule.Ignore) ? hit.Terrain : null;

    /// <summary>The normal of the ground below an object. For a flying object it points straight up.</summary>
    public static Vector3 GetNormal(SceneObject thing, bool isFlying)
    {
        const float lift = 0.5f, reach = 100;
        if (isFlying || !RayDown(thing.Position + Vector3.UnitY * lift, reach, out var hit)) return Vector3.UnitY;
        return hit.Terrain is { } terrain ? GetTerrainNormal(thing, terrain) : hit.Normal;
    }

    public static Vector3 GetTerrainNormal(SceneObject thing, Terrain terrain) => terrain.NormalAt(thing.Position);

    /// <summary>Tilts an object with the slope by a few degrees per call. Its heading does not change.</summary>
    public static void UpdateInclineRotation(SceneObject thing, Vector3 previousPosition, ref Quaternion previousRotation, float inclineRotationPerFrame,
        bool isFlying)
    {
        var now = thing.Rotation;
        float heading = Turn.Angles(now).Y, turned = heading - Turn.Angles(previousRotation).Y;
        if (Vector3.Distance(previousPosition, thing.Position) < MIN_MOVE_DISTANCE_FOR_UPDATE && MathF.Abs(turned) < MIN_ROTATION_FOR_UPDATE) return;

        var normal = GetNormal(thing, isFlying || IsWading(thing));
        var forward = thing.Forward with { Y = 0 };
        var wanted = forward.Length() > 0.1f && normal.Length() > 0.1f ? Balanced(Turn.FromTo(Vector3.UnitY, normal) * Turn.Look(forward)) : now;
        var carried = Turn.Yaw(turned) * previousRotation; // or whoever turns fast would keep his lean until he stands
        var lean = Turn.Angles(Turn.Toward(carried, wanted, inclineRotationPerFrame));
        thing.Rotation = previousRotation = Turn.By(new(lean.X, heading, lean.Z));
    }

    /// <summary>How an object lies on the ground, however steep it is.</summary>
    public static Quaternion GetLyingRotation(SceneObject thing) =>
        Turn.FromTo(Vector3.UnitY, GetNormal(thing, isFlying: false)) * Turn.Look(thing.Forward with { Y = 0 });

    /// <summary>Water carries whoever wades. The steep ground below it would have him stand upright when he comes out.</summary>
    static bool IsWading(SceneObject thing)
    {
        const float depth = 0.3f;
        foreach (var water in Objects.All<WaterGenerator>())
            if (thing.Position.Y < water.Object.Position.Y + water.waterHeight - depth) return true;
        return false;
    }

    /// <summary>Limits the tilt on a steep slope, where an animal's legs would make up for the rest.</summary>
    static Quaternion Balanced(Quaternion onGround)
    {
        const float mostPitch = 24, mostRoll = 12;
        var angles = Turn.Angles(onGround);
        return Turn.By(new(Math.Clamp(Numbers.AngleTo(0, angles.X), -mostPitch, mostPitch), angles.Y,
            Math.Clamp(Numbers.AngleTo(0, angles.Z), -mostRoll, mostRoll)));
    }

    static bool RayDown(Vector3 from, float reach, out RayHit hit) => Physics.Ray(from, -Vector3.UnitY, out hit, reach, ground, TriggerRule.Ignore);
}

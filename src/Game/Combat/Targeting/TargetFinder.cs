namespace PexloGames;

/// <summary>Finds targets around the player: first close ones, and others only if there are none. Only those with the highest priority count.</summary>
public sealed class TargetFinder : Component
{
    public LayerMask targettableLayerMask = LayerMask.Of("Targettable", "Horse", "Players", "Resource", "Quest");
    public float closeDetectionRadius = 12, farDetectionRadius = 25;

    /// <summary>The angle to the side, in degrees, in which targets are found.</summary>
    public float closeDetectionConeRadius = 40, farDetectionConeRadius = 165;

    Collider?[] found = new Collider?[4];

    public TargettingType targettingType { get; set; } = TargettingType.DISTANCE_BASED;

    public void Initialize(TargetFinder targetFinder)
    {
        targettableLayerMask = targetFinder.targettableLayerMask;
        closeDetectionRadius = targetFinder.closeDetectionRadius;
        farDetectionRadius = targetFinder.farDetectionRadius;
        farDetectionConeRadius = targetFinder.farDetectionConeRadius;
    }

    public SceneObject? FindTarget(Rider targetter)
    {
        var near = Search(targetter, closeDetectionRadius);
        if (near.IsEmpty) return MostInFront(targetter, Search(targetter, farDetectionRadius), farDetectionConeRadius);
        return targettingType == TargettingType.DISTANCE_BASED ? Nearest(targetter, near) : MostInFront(targetter, near, closeDetectionConeRadius);
    }

    /// <summary>Why he can do nothing with the nearest thing that has an answer to that.</summary>
    public string? WhyNothing(Rider targetter)
    {
        int hits = PhysicsExtensions.OverlapSphereNonAllocExtend(Object.Position, closeDetectionRadius, ref found!, targettableLayerMask);
        return found.Take(hits).OrderBy(near => Vector3.DistanceSquared(Object.Position, near!.Object.Position))
            .Select(near => near!.Object.Get<ITargettable>()?.WhyNot(targetter)).FirstOrDefault(static words => words is not null);
    }

    /// <summary>Also one whom <see cref="FindTarget"/> leaves out, because the player looks elsewhere.</summary>
    public bool IsEnemyNear(Rider targetter)
    {
        foreach (var near in Search(targetter, closeDetectionRadius))
            if (near!.Object.Get<ITargettable>()?.DeedFor(targetter) == Deed.Strike) return true;
        return false;
    }

    /// <summary>Moves the valid targets of the highest priority to the front of the buffer and returns them.</summary>
    ReadOnlySpan<Collider?> Search(Rider targetter, float radius)
    {
        int hits = PhysicsExtensions.OverlapSphereNonAllocExtend(Object.Position, radius, ref found!, targettableLayerMask);
        int kept = 0, best = int.MinValue;
        for (int i = 0; i < hits; i++)
        {
            if (found[i]!.Object.Get<ITargettable>() is not { } thing || thing.PriorityIndex < best || !thing.CanTarget(targetter.Object)) continue;

            if (thing.PriorityIndex > best) (best, kept) = (thing.PriorityIndex, 0);
            found[kept++] = found[i];
        }
        return found.AsSpan(0, kept);
    }

    static SceneObject? Nearest(Rider targetter, ReadOnlySpan<Collider?> candidates)
    {
        var from = targetter.Object.Position;
        SceneObject? nearest = null;
        float least = float.PositiveInfinity;
        foreach (var candidate in candidates)
        {
            float distance = Vector3.DistanceSquared(from, candidate!.Object.Position);
            if (distance < least) (nearest, least) = (candidate.Object, distance);
        }
        return nearest;
    }

    static SceneObject? MostInFront(Rider targetter, ReadOnlySpan<Collider?> candidates, float mostDegrees)
    {
        var from = targetter.Object.Position;
        var looks = targetter.Ahead;
        SceneObject? best = null;
        float most = float.NegativeInfinity;
        foreach (var candidate in candidates)
        {
            var way = candidate!.Object.Position - from;
            if (MathF.Abs(Numbers.AngleAbout(looks, way with { Y = 0 }, targetter.Object.Up)) > mostDegrees) continue;

            float ahead = Vector3.Dot(targetter.Object.Forward, way.Normalised());
            if (ahead > most) (best, most) = (candidate.Object, ahead);
        }
        return best;
    }
}

using System.Buffers;

namespace PexloGames;

/// <summary>The visible skin of an animal in its present pose. Every corner is looked at, so don't ask in every frame.</summary>
static class Skin
{
    /// <summary>Nobody aims so well that he meets every neck and toe.</summary>
    const float usualMargin = 0.25f;
    const float farthest = 1000;

    /// <summary>Where a ray meets the skin, or passes close by; null if it misses.</summary>
    public static float? DistanceTo(SkinnedRenderer body, in Ray ray, float margin = usualMargin)
    {
        if (body.mesh is not { } mesh || !body.Bounds.IsCrossed(ray.From, ray.At(farthest), margin)) return null;

        float nearest = float.PositiveInfinity;
        var corners = RentCorners(body, mesh);
        for (int i = 0; i < mesh.Positions.Length; i++)
        {
            float along = Vector3.Dot(corners[i] - ray.From, ray.Direction);
            if (along > 0 && along < nearest && Vector3.DistanceSquared(corners[i], ray.At(along)) < margin * margin) nearest = along;
        }
        for (int i = 0; i + 2 < mesh.Triangles.Length; i += 3)
            if (Meets(ray, corners[mesh.Triangles[i]], corners[mesh.Triangles[i + 1]], corners[mesh.Triangles[i + 2]]) is { } along && along < nearest) nearest = along;
        ArrayPool<Vector3>.Shared.Return(corners);
        return float.IsFinite(nearest) ? nearest : null;
    }

    /// <summary>True if a straight way comes so close to the skin.</summary>
    public static bool IsNear(SkinnedRenderer body, Vector3 from, Vector3 to, float room)
    {
        if (body.mesh is not { } mesh || !body.Bounds.IsCrossed(from, to, room)) return false;

        var corners = RentCorners(body, mesh);
        var way = to - from;
        float length = MathF.Max(way.LengthSquared(), 1e-6f);
        bool isNear = false;
        for (int i = 0; i + 2 < mesh.Triangles.Length && !isNear; i += 3)
        {
            var (a, b, c) = (corners[mesh.Triangles[i]], corners[mesh.Triangles[i + 1]], corners[mesh.Triangles[i + 2]]);
            isNear = IsClose(a) || IsClose((a + b + c) / 3); // the neighbours look at the other corners
        }
        ArrayPool<Vector3>.Shared.Return(corners);
        return isNear;

        bool IsClose(Vector3 place) =>
            Vector3.DistanceSquared(place, from + way * Math.Clamp(Vector3.Dot(place - from, way) / length, 0, 1)) < room * room;
    }

    /// <summary>The box around it in a space that is turned like this.</summary>
    public static Bounds BoundsIn(Quaternion turned, SkinnedRenderer body)
    {
        if (body.mesh is not { } mesh) return Bounds.Around(Vector3.Transform(body.Object.Position, Quaternion.Inverse(turned)), default);

        var corners = RentCorners(body, mesh);
        var seen = corners.AsSpan(0, mesh.Positions.Length);
        foreach (ref var corner in seen) corner = Vector3.Transform(corner, Quaternion.Inverse(turned));
        var box = Bounds.Of(seen);
        ArrayPool<Vector3>.Shared.Return(corners);
        return box;
    }

    /// <summary>All corners in the world. The array has to be returned, and may be longer.</summary>
    static Vector3[] RentCorners(SkinnedRenderer body, Mesh mesh)
    {
        var corners = ArrayPool<Vector3>.Shared.Rent(mesh.Positions.Length);
        var bones = body.Bones;
        for (int i = 0; i < mesh.Positions.Length; i++)
        {
            var place = mesh.Positions[i];
            if (bones.Length > 0 && i < mesh.Weights.Length)
            {
                var pull = mesh.Weights[i];
                var shares = mesh.Weights[i].Shares;
                place = Vector3.Transform(place, bones[pull.Bone0]) * shares.X + Vector3.Transform(place, bones[pull.Bone1]) * shares.Y
                    + Vector3.Transform(place, bones[pull.Bone2]) * shares.Z + Vector3.Transform(place, bones[pull.Bone3]) * shares.W;
            }
            corners[i] = body.Object.PointToWorld(place);
        }
        return corners;
    }

    static float? Meets(in Ray ray, Vector3 a, Vector3 b, Vector3 c)
    {
        var (ab, ac, to) = (b - a, c - a, ray.From - a);
        var across = Vector3.Cross(ray.Direction, ac);
        float area = Vector3.Dot(ab, across);
        if (area == 0) return null;

        var around = Vector3.Cross(to, ab);
        float u = Vector3.Dot(to, across) / area, v = Vector3.Dot(ray.Direction, around) / area, along = Vector3.Dot(ac, around) / area;
        return u >= 0 && v >= 0 && u + v <= 1 && along > 0 ? along : null;
    }
}

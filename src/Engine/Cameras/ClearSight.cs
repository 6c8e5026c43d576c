using System.Numerics;

namespace Engine;

/// <summary>Keeps hills and walls from hiding the target of a camera.</summary>
sealed class ClearSight
{
    float free = 1, aimedFree = 1;

    /// <summary>Moves the camera nearer if something is in between, and slowly back afterwards. It also stays above the ground.</summary>
    public Vector3 Keep(Vector3 place, Vector3 target, LayerMask hindrances, float delta, bool isNew)
    {
        const float margin = 0.35f, nearerSeconds = 0.3f, backSeconds = 1.2f;
        var way = place - target;
        float length = way.Length(), clear = length;
        var side = Vector3.Cross(Vector3.UnitY, way).Normalised() * margin;
        foreach (var shift in (ReadOnlySpan<Vector3>)[Vector3.Zero, side, -side, new(0, -margin, 0)])
            clear = Math.Min(clear, Math.Max(0, Reach(target, way + shift, length + margin, hindrances) - margin));

        // Smoothed twice, so that the movement also starts softly.
        float wanted = length > 0 ? clear / length : 1;
        float share = isNew ? 1 : Damping.Share(wanted < free ? nearerSeconds : backSeconds, delta);
        aimedFree = float.Lerp(aimedFree, wanted, share);
        free = float.Lerp(free, aimedFree, share);

        place = target + way * free;
        if (Terrain.GroundUnder(place, out float ground)) place.Y = Math.Max(place.Y, ground + margin);
        return place;
    }

    /// <summary>The free distance in a direction. Tree trunks do not count, because the camera can look past them.</summary>
    static float Reach(Vector3 from, Vector3 way, float length, LayerMask hindrances)
    {
        const float aboveGround = 0.5f, behindTrunk = 1.5f;
        var direction = way.Normalised();
        for (float passed = 0; passed < length;)
        {
            if (!Physics.Ray(from + direction * passed, direction, out var hit, length - passed, hindrances, TriggerRule.Ignore)) break;
            if (hit.Terrain.Alive() is null || !Terrain.GroundUnder(hit.Point, out float ground) || hit.Point.Y < ground + aboveGround)
                return passed + hit.Distance;
            passed += hit.Distance + behindTrunk;
        }
        return length;
    }
}

using System.Numerics;

namespace Engine;

/// <summary>
/// Keeps hills and walls from hiding the target of a camera. The camera moves nearer, and where it would come so near that it only saw his back,
/// it rises and looks down on him.
/// </summary>
sealed class ClearSight
{
    const float margin = 0.35f;

    /// <summary>Beside a wall, so much above the ground is enough of the way up: the camera must not fly over it.</summary>
    const float flattest = 0.3f;

    float free = 1, aimedFree = 1, risen, aimedRise;

    /// <summary>Returns where the camera may be, and how it turns with that. It also stays above the ground.</summary>
    /// <param name="aim">How far above the target the camera looks. It comes nearer to that point, or his head would leave the picture.</param>
    public (Vector3 Place, Quaternion Turn) Keep(Vector3 place, Vector3 target, float aim, LayerMask hindrances, float delta, bool isNew)
    {
        const float nearerSeconds = 0.3f, backSeconds = 1.2f, leastRise = 0.05f;
        var way = place - target;
        float length = way.Length();
        var side = Vector3.Cross(Vector3.UnitY, way).Normalised();

        // Smoothed twice, so that the movement also starts softly.
        float clear = Clear(target, way, side, hindrances), rise = LeastRise(target, way, side, clear, hindrances);
        float share = isNew ? 1 : Damping.Share(rise > risen ? nearerSeconds : backSeconds, delta);
        aimedRise = float.Lerp(aimedRise, rise, share);
        risen = float.Lerp(risen, aimedRise, share);
        var turn = Quaternion.Identity;
        float rises = Math.Min(risen, MostRise(way)); // the player may have raised it himself since
        if (rises > leastRise)
        {
            turn = Rise(side, rises);
            way = Vector3.Transform(way, turn);
            clear = Clear(target, way, side, hindrances);
        }

        float wanted = length > 0 ? clear / length : 1;
        share = isNew ? 1 : Damping.Share(wanted < free ? nearerSeconds : backSeconds, delta);
        aimedFree = float.Lerp(aimedFree, wanted, share);
        free = float.Lerp(free, aimedFree, share);

        place = target + way * free + Vector3.UnitY * (aim * (1 - free));
        if (Terrain.GroundUnder(place, out float ground)) place.Y = Math.Max(place.Y, ground + margin / Math.Max(flattest, Terrain.NormalUnder(place).Y));
        return (place, turn);
    }

    /// <summary>By how many degrees the camera has to go up around its target to have enough room. If there is none, it goes where it finds most.</summary>
    /// <param name="before">How much of the usual way is free.</param>
    static float LeastRise(Vector3 target, Vector3 way, Vector3 side, float before, LayerMask hindrances)
    {
        const float enough = 0.6f, step = 12; // the angles in degrees
        float length = way.Length(), needed = length * enough;
        if (before >= needed || length == 0) return 0;

        float highest = MostRise(way);
        var (best, most) = (0f, before);
        for (float rise = step; rise <= highest; rise += step)
        {
            float room = Clear(target, Vector3.Transform(way, Rise(side, rise)), side, hindrances);
            if (room >= needed) return rise - step * (room - needed) / (room - before);

            if (room > most) (best, most) = (rise, room);
            before = room;
        }
        return best;
    }

    /// <summary>How many degrees are left until it looks down too steeply. Past the vertical, the picture would stand on its head.</summary>
    static float MostRise(Vector3 way)
    {
        const float steepest = 72;
        return Math.Max(0, steepest - MathF.Asin(way.Normalised().Y) * 180 / MathF.PI);
    }

    static Quaternion Rise(Vector3 side, float degrees) => Quaternion.CreateFromAxisAngle(side, -degrees * MathF.PI / 180);

    /// <summary>The free part of the way to the camera, which is no mere point.</summary>
    static float Clear(Vector3 target, Vector3 way, Vector3 side, LayerMask hindrances)
    {
        float length = way.Length(), clear = length;
        foreach (var shift in (ReadOnlySpan<Vector3>)[Vector3.Zero, side * margin, -side * margin, new(0, -margin, 0)])
            clear = Math.Min(clear, Math.Max(0, Reach(target, way + shift, length + margin, hindrances) - margin));
        return clear;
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

using System.Numerics;

namespace Engine;

/// <summary>Common calculations with numbers. Shares are limited to the range from 0 to 1, angles are in degrees.</summary>
public static class Numbers
{
    public static float Lerp(float from, float to, float share) => float.Lerp(from, to, Math.Clamp(share, 0, 1));

    /// <summary>A number that depends on the name alone, in every run.</summary>
    public static int OfName(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name) hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    /// <summary>The position of a value between two others, from 0 to 1.</summary>
    public static float Share(float from, float to, float value) => from == to ? 0 : Math.Clamp((value - from) / (to - from), 0, 1);

    /// <summary>The same share for a movement that starts and ends slowly.</summary>
    public static float Soft(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }

    /// <summary>Moves a number towards another one without passing it.</summary>
    public static float Toward(float from, float to, float step) => MathF.Abs(to - from) <= step ? to : from + MathF.Sign(to - from) * step;

    public static Vector3 Toward(Vector3 from, Vector3 to, float step)
    {
        var way = to - from;
        float length = way.Length();
        return length <= step || length == 0 ? to : from + way / length * step;
    }

    /// <summary>The difference between two angles, from -180 to 180.</summary>
    public static float AngleTo(float from, float to) => Damping.Wrap(to - from);

    /// <summary>Wraps a value into the range from 0 to the length.</summary>
    public static float Repeat(float value, float length) => Math.Clamp(value - MathF.Floor(value / length) * length, 0, length);

    /// <summary>Moves between 0 and the length, back and forth.</summary>
    public static float PingPong(float value, float length) => length - MathF.Abs(Repeat(value, length * 2) - length);

    /// <summary>The angle between two directions, from 0 to 180; 0 for a zero vector.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        float lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * 180 / MathF.PI;
    }

    /// <summary>The signed angle about an axis, from -180 to 180. About an axis that points up, a turn to the right is positive.</summary>
    public static float AngleAbout(Vector3 from, Vector3 to, Vector3 axis) =>
        Angle(from, to) * (Vector3.Dot(axis, Vector3.Cross(from, to)) < 0 ? -1 : 1);

    /// <summary>Follows a target with acceleration and deceleration, without passing it. The caller stores the velocity between the calls.</summary>
    public static float Smooth(float from, float to, ref float velocity, float seconds, float delta, float fastest = float.PositiveInfinity)
    {
        if (delta <= 0) return from;

        float stiffness = 2 / MathF.Max(0.0001f, seconds), x = stiffness * delta, left = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        float furthest = fastest * seconds, way = Math.Clamp(from - to, -furthest, furthest), goal = from - way;
        float pull = (velocity + stiffness * way) * delta;
        velocity = (velocity - stiffness * pull) * left;
        float result = goal + (way + pull) * left;
        if (to > from != result > to) return result;

        velocity = 0;
        return to;
    }

    public static Vector3 Smooth(Vector3 from, Vector3 to, ref Vector3 velocity, float seconds, float delta)
    {
        var (x, y, z) = (velocity.X, velocity.Y, velocity.Z);
        var result = new Vector3(
            Smooth(from.X, to.X, ref x, seconds, delta), Smooth(from.Y, to.Y, ref y, seconds, delta), Smooth(from.Z, to.Z, ref z, seconds, delta));
        velocity = new(x, y, z);
        return result;
    }
}

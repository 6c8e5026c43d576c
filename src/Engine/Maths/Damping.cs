using System.Numerics;

namespace Engine;

/// <summary>Lets a value follow another one smoothly. After the damping time, 1 % of the difference is left.</summary>
static class Damping
{
    public static float Share(float seconds, float delta) => seconds <= 0 ? 1 : 1 - MathF.Exp(-4.6f * delta / seconds);

    public static Vector3 Follow(Vector3 now, Vector3 wanted, float seconds, float delta) => Vector3.Lerp(now, wanted, Share(seconds, delta));

    /// <summary>Follows an angle in degrees, in the shorter direction.</summary>
    public static float FollowAngle(float now, float wanted, float seconds, float delta) => now + Wrap(wanted - now) * Share(seconds, delta);

    /// <summary>Limits an angle to the range from -180 to 180.</summary>
    public static float Wrap(float degrees) => degrees - 360 * MathF.Floor((degrees + 180) / 360);
}

using System.Numerics;

namespace Engine;

/// <summary>The view from the sun, for the shadow map of a camera.</summary>
static class SunLook
{
    const float depth = 160;

    /// <summary>The centre is in front of the camera, where most of the visible area is.</summary>
    public static Matrix4x4 Around(Vector3 eye, Vector3 ahead, Vector3 toSun, QualityLook look)
    {
        var middle = eye + new Vector3(ahead.X, 0, ahead.Z).Normalised() * look.ShadowReach * 0.55f - new Vector3(0, 3, 0);
        return Toward(middle, toSun, look.ShadowReach * 0.9f, look.ShadowSize);
    }

    /// <summary>The matrix of an orthographic view along the sunlight, for a square area.</summary>
    static Matrix4x4 Toward(Vector3 middle, Vector3 toSun, float half, int pixels)
    {
        var turn = Turn.Look(-toSun, MathF.Abs(toSun.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY);
        Vector3 x = Vector3.Transform(Vector3.UnitX, turn), y = Vector3.Transform(Vector3.UnitY, turn), z = Vector3.Transform(Vector3.UnitZ, turn);

        // Rounded to whole pixels, or the edges of shadows would flicker when the camera moves.
        float pixel = half * 2 / pixels;
        float atX = MathF.Round(Vector3.Dot(x, middle) / pixel) * pixel, atY = MathF.Round(Vector3.Dot(y, middle) / pixel) * pixel,
            atZ = Vector3.Dot(z, middle);
        return new Matrix4x4(
            x.X / half, y.X / half, z.X / depth, 0,
            x.Y / half, y.Y / half, z.Y / depth, 0,
            x.Z / half, y.Z / half, z.Z / depth, 0,
            -atX / half, -atY / half, -atZ / depth, 1);
    }
}

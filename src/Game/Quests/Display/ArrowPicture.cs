/*
 * Computes the arrow from two line segments that meet at the tip, in coordinates from 0 to 1
 * across the texture. Paint colours each pixel by its Distance to the nearer segment, and Texture
 * hands out the result.
 */
namespace PexloGames;

/// <summary>Makes the texture of the arrows on the ground: white, pointing right, with a dark rim that stands out on sand.</summary>
static class ArrowPicture
{
    const int side = 64;
    const float halfWidth = 0.115f, rim = 0.03f, rimLight = 0.4f, softness = 0.02f;

    static readonly Vector2 upper = new(0.26f, 0.12f), tip = new(0.66f, 0.5f), lower = new(0.26f, 0.88f);
    static readonly PerGame<Texture> texture = new(static () => new Texture(side, side, Paint()) { Name = "Arrow", Repeats = true });

    public static Texture Texture => texture.Value;

    static Rgba[] Paint()
    {
        var pixels = new Rgba[side * side];
        for (int i = 0; i < pixels.Length; i++)
        {
            var at = new Vector2((i % side + 0.5f) / side, (i / side + 0.5f) / side);
            float away = MathF.Min(Distance(at, upper, tip), Distance(at, lower, tip));
            // Opaque up to 0.095 from the segment and gone at 0.115; at 0.105 the share is 0.5, so
            // alpha is 127.
            float seen = 255 * Math.Clamp((halfWidth - away) / softness, 0, 1);
            byte light = (byte)(seen * float.Lerp(rimLight, 1, Math.Clamp((halfWidth - rim - away) / softness, 0, 1)));
            pixels[i] = new(light, light, light, (byte)seen);
        }
        return pixels;
    }

    static float Distance(Vector2 point, Vector2 from, Vector2 to)
    {
        var way = to - from;
        // Clamped to the ends of the segment, which makes the strokes end round instead of running
        // on.
        float share = Math.Clamp(Vector2.Dot(point - from, way) / way.LengthSquared(), 0, 1);
        return Vector2.Distance(point, from + way * share);
    }
}

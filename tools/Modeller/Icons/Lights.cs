namespace Modeller.Icons;

/// <summary>Soft white shapes that are coloured and placed over or under other things.</summary>
static class Lights
{
    const int size = 192;

    /// <summary>Brightest in the middle.</summary>
    public static Picture Glow() => Paint(1, 1, place => 1 - place.Length());

    /// <summary>Brightest at the edges of the screen.</summary>
    public static Picture Vignette() => Paint(16, 9, place => MathF.Max(MathF.Abs(place.X), MathF.Abs(place.Y)) * .5f + place.Length() * .5f - .45f);

    /// <summary>A beam that is brightest at its lower end.</summary>
    public static Picture Beam() => Paint(1, 2, place => (1 - MathF.Abs(place.X)) * (place.Y + 1) * .6f);

    /// <summary>Coordinates are from -1 to 1.</summary>
    static Picture Paint(int wide, int high, Func<Vector2, float> strength)
    {
        int width = size * wide / Math.Max(wide, high), height = size * high / Math.Max(wide, high);
        return Pixels.Paint(width, height, (x, y) =>
        {
            float soft = Math.Clamp(strength(new Vector2((x + .5f) / width, (y + .5f) / height) * 2 - Vector2.One), 0, 1);
            return new Vector4(soft * soft * (3 - 2 * soft));
        });
    }
}

/*
 * Blends colours between keys that At expects in ascending order of time; outside them the nearest
 * end key's colour holds.
 */
namespace Engine;

/// <summary>Colours along a line from 0 to 1.</summary>
[ContentRecord]
public sealed class Gradient
{
    public List<GradientKey> keys = [];

    public Gradient() { }

    public Gradient(params GradientKey[] keys) => this.keys = [.. keys];

    public static Gradient Between(Colour start, Colour end) => new(new GradientKey { colour = start }, new GradientKey { time = 1, colour = end });

    public Colour At(float time)
    {
        if (keys.Count == 0) return new(1, 1, 1);

        // Finds the first key that is not before the time. If that is neither the first key nor
        // past the end, a.time < time <= b.time, so the division below never has a zero divisor.
        int next = 0;
        while (next < keys.Count && keys[next].time < time) next++;
        if (next == 0) return keys[0].colour;
        if (next == keys.Count) return keys[^1].colour;

        var (a, b) = (keys[next - 1], keys[next]);
        return a.colour.Toward(b.colour, (time - a.time) / (b.time - a.time));
    }
}

[ContentRecord]
public sealed class GradientKey
{
    public float time;
    public Colour colour = new(1, 1, 1);
}

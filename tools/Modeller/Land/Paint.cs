
namespace Modeller.Land;

/// <summary>The colour of a thing at its foot and at its top: things are darker below, which shapes them more than any shadow.</summary>
public readonly record struct Paint(Vector3 Low, Vector3 High)
{
    public static readonly Paint
        White = new(new(0.86f, 0.90f, 0.97f), new(0.96f, 0.98f, 1)),
        Iron = new(new(0.24f, 0.26f, 0.32f), new(0.40f, 0.43f, 0.50f)),
        Bone = new(new(0.86f, 0.78f, 0.62f), new(0.99f, 0.95f, 0.86f)),
        Hay = Of("#A08C50", "#E8D694"), // any yellower, and it would be gold in the sun
        Rope = new(new(0.62f, 0.48f, 0.30f), new(0.80f, 0.66f, 0.44f)),
        LampLight = new(new(1, 0.70f, 0.30f), new(1, 0.84f, 0.48f));

    /// <summary>One colour, a little darker at the foot.</summary>
    public static Paint Of(string hex) => new(Read(hex) * 0.82f, Read(hex));

    public static Paint Of(string low, string high) => new(Read(low), Read(high));

    public static Vector3 Read(string hex) => Colours.Parse(hex);

    public Vector3 At(float height) => Vector3.Lerp(Low, High, Math.Clamp(height, 0, 1));

    public Paint Toward(Paint other, float share) => new(Vector3.Lerp(Low, other.Low, share), Vector3.Lerp(High, other.High, share));

    public static Paint operator *(Paint paint, float light) => new(paint.Low * light, paint.High * light);
}

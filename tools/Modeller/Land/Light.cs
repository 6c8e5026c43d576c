
namespace Modeller.Land;

/// <summary>Sun, sky and air as pictures show them; the colours are squared, as light adds up.</summary>
public sealed record Light(Vector3 ToSun, Vector3 Sun, Vector3 Sky, Vector3 Ground, Vector3 Fog, Vector3 Zenith, float FogPerUnit)
{
    public static readonly Light Studio = new(
        Shape.Unit(new(-0.55f, 0.62f, -0.56f)), new Vector3(1, 0.86f, 0.66f) * 1.6f, new Vector3(0.46f, 0.60f, 0.92f) * 0.75f,
        new Vector3(0.42f, 0.42f, 0.30f) * 0.45f, Paint.Read("#CFDDE6"), Paint.Read("#A9C3D6"), 0);

    /// <summary>From light as it adds up to what the screen shows, with soft highlights.</summary>
    public static Vector3 Show(Vector3 c) => Vector3.SquareRoot(c / (c * 0.40f + new Vector3(0.66f)));

    public Vector3 SkyAt(float height)
    {
        var colour = Vector3.Lerp(Fog, Zenith, Curves.Step(0, 0.6f, height));
        return colour * colour * 0.85f;
    }
}

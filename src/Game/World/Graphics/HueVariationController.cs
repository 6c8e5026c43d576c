namespace PexloGames;

/// <summary>Varies the colour of leaves across the land, along four waves.</summary>
public sealed class HueVariationController : Component
{
    public Colour color = new(0.5f, 0.75f, 0.25f);

    // For each wave: its direction as a fraction of a full turn, its share beside the others, and its length.
    public float angle0, angle1, angle2, angle3;
    public float strength0, strength1, strength2, strength3;
    public float size0, size1, size2, size3;

    public void Apply()
    {
        var angles = new Vector4(angle0, angle1, angle2, angle3) * MathF.Tau;
        var sizes = new Vector4(size0, size1, size2, size3);
        var strengths = new Vector4(strength0, strength1, strength2, strength3);
        ShaderGlobals.Set("_Hue_Color", color);
        ShaderGlobals.Set("_HueDirectionX", PerUnit(Vector4.Cos(angles), sizes));
        ShaderGlobals.Set("_HueDirectionY", PerUnit(Vector4.Sin(angles), sizes));
        float sum = Vector4.Dot(strengths, Vector4.One);
        ShaderGlobals.Set("_HueAmplitude", sum == 0 ? Vector4.Zero : strengths / sum);
    }

    protected override void OnCreated() => Apply();

    /// <summary>A wave with length 0 has no effect.</summary>
    static Vector4 PerUnit(Vector4 directions, Vector4 sizes) =>
        Vector4.ConditionalSelect(Vector4.Equals(sizes, Vector4.Zero), Vector4.Zero, directions / sizes);
}

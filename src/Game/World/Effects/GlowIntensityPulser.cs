namespace PexloGames;

/// <summary>Pulses the glow of an object evenly. Objects with the same frequency pulse together.</summary>
public sealed class GlowIntensityPulser : Component
{
    static readonly int glow = ShaderName.Id("_GlowStrength");

    public float lowIntensity;
    public float highIntensity = 100;

    /// <summary>Pulses per second.</summary>
    public float frequency = 3;

    Renderer? r;

    protected override void OnStarted() => r = Object.Get<Renderer>();

    protected override void Tick()
    {
        float middle = (highIntensity + lowIntensity) / 2, swing = (highIntensity - lowIntensity) / 2;
        r.Alive()?.Material.Properties.Set(glow, middle + swing * (float)Math.Sin(Math.Tau * frequency * Time.SinceStart));
    }
}

namespace PexloGames;

/// <summary>Pulses the glow of an object.</summary>
public sealed partial class EmissionIntensityPulser : Component
{
    const string emission = "_EmissionAmount";

    public float lowIntensity;
    public float highIntensity = 1;

    /// <summary>Seconds in which the glow rises, or falls.</summary>
    public float glowDuration = 2.5f;

    Renderer? r;
    float currentIntensity, currentTime;

    protected override void OnEnabled() => (currentIntensity, currentTime) = (lowIntensity, 0);

    protected override void OnStarted() => r = Object.Get<Renderer>();

    protected override void Tick()
    {
        currentTime += Time.Delta;
        float more = Numbers.PingPong(currentTime, glowDuration) * (highIntensity - lowIntensity);
        currentIntensity = more + lowIntensity;
        r.Alive()?.Material.Set(emission, currentIntensity);
    }
}

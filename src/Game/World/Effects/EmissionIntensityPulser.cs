namespace PexloGames;

/// <summary>Pulses the glow of an object, and emits particles while it is bright.</summary>
public sealed class EmissionIntensityPulser : Component
{
    const string emission = "_EmissionAmount";
    const float bright = 0.5f;

    public float lowIntensity;
    public float highIntensity = 1;

    /// <summary>Seconds in which the glow rises, or falls.</summary>
    public float glowDuration = 2.5f;

    Renderer? r;
    float currentIntensity, currentTime;

    public EmissionParticleEffect? emissionEffectHandler { get => field.Alive(); set; }

    public void Init(EmissionParticleEffect e) => emissionEffectHandler = e;

    protected override void OnEnabled() => (currentIntensity, currentTime) = (lowIntensity, 0);

    protected override void OnStarted() => r = Object.Get<Renderer>();

    protected override void Tick()
    {
        currentTime += Time.Delta;
        float more = Numbers.PingPong(currentTime, glowDuration) * (highIntensity - lowIntensity);
        if (more > bright) emissionEffectHandler?.EnableParticles();
        else emissionEffectHandler?.DisableParticles();
        currentIntensity = more + lowIntensity;
        r.Alive()?.Material.Set(emission, currentIntensity);
    }
}

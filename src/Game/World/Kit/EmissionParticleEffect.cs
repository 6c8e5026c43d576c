namespace PexloGames;

/// <summary>Particles that start and stop with the glow of an object.</summary>
public sealed class EmissionParticleEffect : Component
{
    /// <summary>If it is not set, the particle system beside this component is used.</summary>
    public ParticleSystem? particleSystem;

    /// <summary>If it is not set, the one beside this component is used, or that of the egg in the shop to which it belongs.</summary>
    public EmissionIntensityPulser? emissionPulser;
    public bool playOnEnable = true;

    public void EnableParticles()
    {
        if (particleSystem.Alive() is { IsStopped: true } stopped) stopped.Play();
    }

    /// <summary>Stops new particles. Existing ones stay until their end.</summary>
    public void DisableParticles()
    {
        if (particleSystem.Alive() is { IsStopped: false } playing) playing.Stop();
    }

    protected override void OnCreated()
    {
        particleSystem = particleSystem.Alive() ?? Object.Get<ParticleSystem>();
        emissionPulser = emissionPulser.Alive() ?? Object.Get<EmissionIntensityPulser>();
    }

    protected override void OnEnabled()
    {
        if (playOnEnable) EnableParticles();
    }

    protected override void Tick()
    {
        if (emissionPulser.Alive() is null) emissionPulser = Object.GetAbove<EggShopObject>()?.eggSpawnPosition.GetBelow<EmissionIntensityPulser>();
        if (emissionPulser.Alive() is not { } glow) return;

        if (glow.IsBright) EnableParticles();
        else DisableParticles();
    }

    protected override void OnDisabled() => DisableParticles();
}

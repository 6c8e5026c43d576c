namespace PexloGames;

/// <summary>Particles that come and go with the glow of a thing.</summary>
public sealed class EmissionParticleEffect : Component
{
    /// <summary>Without one, that beside it.</summary>
    public ParticleSystem? particleSystem;
    public EmissionIntensityPulser? emissionPulser;
    public bool playOnEnable = true;

    public void EnableParticles()
    {
        if (particleSystem.Alive() is { IsStopped: true } stopped) stopped.Play();
    }

    /// <summary>Stops new particles; those in the air live on.</summary>
    public void DisableParticles()
    {
        if (particleSystem.Alive() is { IsStopped: false } playing) playing.Stop();
    }

    protected override void OnCreated()
    {
        particleSystem = particleSystem.Alive() ?? Object.Get<ParticleSystem>();
        emissionPulser = emissionPulser.Alive() ?? Object.Get<EmissionIntensityPulser>();
        emissionPulser.Alive()?.Init(this);
    }

    protected override void OnEnabled()
    {
        if (playOnEnable) EnableParticles();
    }

    protected override void OnDisabled() => DisableParticles();
}

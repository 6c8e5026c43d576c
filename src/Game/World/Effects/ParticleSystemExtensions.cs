namespace PexloGames;

/// <summary>The modules of a particle system that decide its look.</summary>
public readonly record struct EmitterModules(ParticleSystem system, ParticleMain main, ParticleShape shape, ParticleEmission emission,
    ParticleVelocity lifetimeVelocity);

/// <summary>Helpers that change running particle systems.</summary>
public static partial class ParticleSystemExtensions
{
    public static void SetEmissionRateOverTime(this ParticleSystem ps, float emissionRate) => ps.emission.rateOverTime = emissionRate;

    public static EmitterModules GetModules(this ParticleSystem pSys) => new(pSys, pSys.main, pSys.shape, pSys.emission, pSys.velocityOverLifetime);
}

namespace PexloGames;

/// <summary>Destroys the effect when its last particle is gone.</summary>
public sealed class AutoDestroyParticle : Component
{
    ParticleSystem? ps;

    protected override void OnStarted() => ps = Object.Get<ParticleSystem>();

    protected override void Tick()
    {
        if (ps.Alive() is { IsAliveWithChildren: false }) Objects.Destroy(Object);
    }
}

namespace PexloGames;

/// <summary>The base of components that move the particles beside them in every frame, as long as they have a target.</summary>
public abstract class ParticleGuide : Component
{
    public SceneObject? target;

    ParticleSystem? pSys;
    Particle[] particles = [];

    /// <param name="particles">Those that live. What is changed in them is kept.</param>
    protected abstract void Guide(Span<Particle> particles, Vector3 from, Vector3 to);

    protected override void OnStarted()
    {
        pSys = Object.Get<ParticleSystem>();
        if (pSys.Alive()?.main.inWorldSpace == false) Debug.LogWarning("ParticleAttractPoint requires particle system to simulate in worldSpace", pSys);
    }

    protected override void LateTick()
    {
        if (target.Alive() is not { } goal || pSys.Alive() is not { } system) return;

        if (particles.Length < system.ParticleCount) particles = new Particle[system.ParticleCount * 2];
        var living = particles.AsSpan(0, system.ReadParticles(particles));
        Guide(living, Object.Position, goal.Position);
        system.WriteParticles(living);
    }
}

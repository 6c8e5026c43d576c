namespace PexloGames;

/// <summary>Lays the particles beside it along the way to a place, the oldest farthest.</summary>
public sealed class ParticleMoveToPoint : Component
{
    public SceneObject? target;

    /// <summary>How far along a particle is at its age, both 0 to 1.</summary>
    public Curve blendCurve = Curve.EaseInOut(0, 1, 1, 1);

    ParticleSystem? pSys;
    Particle[] particles = [];

    protected override void OnStarted()
    {
        pSys = Object.Get<ParticleSystem>();
        if (pSys.Alive()?.main.inWorldSpace == false) Debug.LogWarning("ParticleAttractPoint requires particle system to simulate in worldSpace", pSys);
    }

    protected override void LateTick()
    {
        if (target.Alive() is not { } goal || pSys.Alive() is not { } system) return;

        if (particles.Length < system.main.maxParticles) particles = new Particle[system.main.maxParticles];
        var living = particles.AsSpan(0, system.ReadParticles(particles));
        foreach (ref var particle in living) particle.Position = Vector3.Lerp(Object.Position, goal.Position, blendCurve.At(particle.Age));
        system.WriteParticles(living);
    }
}

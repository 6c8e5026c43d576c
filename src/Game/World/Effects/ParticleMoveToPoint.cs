namespace PexloGames;

/// <summary>Lays the particles beside it along the way to a place, the oldest farthest.</summary>
public sealed class ParticleMoveToPoint : ParticleGuide
{
    /// <summary>How far along a particle is at its age, both 0 to 1.</summary>
    public Curve blendCurve = Curve.EaseInOut(0, 1, 1, 1);

    protected override void Guide(Span<Particle> particles, Vector3 from, Vector3 to)
    {
        foreach (ref var particle in particles) particle.Position = Vector3.Lerp(from, to, blendCurve.At(particle.Age));
    }
}

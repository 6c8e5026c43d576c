namespace PexloGames;

/// <summary>Spreads the particles beside it along the way to a place. The oldest are the nearest to it.</summary>
public sealed class ParticleMoveToPoint : ParticleGuide
{
    /// <summary>The position on the way for a particle's age, both from 0 to 1.</summary>
    public Curve blendCurve = Curve.EaseInOut(0, 1, 1, 1);

    protected override void Guide(Span<Particle> particles, Vector3 from, Vector3 to)
    {
        foreach (ref var particle in particles) particle.Position = Vector3.Lerp(from, to, blendCurve.At(particle.Age));
    }
}

namespace PexloGames;

/// <summary>Pulls the particles beside it to a place and removes those that arrive.</summary>
public sealed class ParticleAttractPoint : ParticleGuide
{
    /// <summary>
    /// Two curves over the way from the emitter (0) to the target (1): how much of a particle's own velocity is replaced, and how
    /// strong the pull is.
    /// </summary>
    public Curve blendCurve = Curve.EaseInOut(0, 1, 1, 1), forceCurve = Curve.EaseInOut(0, 2, 1, 4);
    public float forceMultiplier = 1;

    /// <summary>Particles that are nearer than this to the target are removed.</summary>
    public float particleKillDistance = 0.1f;

    /// <summary>Called with the number of particles that have arrived in this frame.</summary>
    public Action<int>? OnParticleDeath { get; set; }

    protected override void Guide(Span<Particle> particles, Vector3 from, Vector3 to)
    {
        int arrived = 0;
        foreach (ref var particle in particles)
        {
            float share = Numbers.Share(0, Vector3.Distance(from, to), Vector3.Distance(particle.Position, from));
            var pull = (to - particle.Position).Normalised() * forceCurve.At(share) * forceMultiplier;
            particle.Velocity = Vector3.Lerp(particle.Velocity, pull, blendCurve.At(share));
            particle.RemainingLifetime = share * particle.StartLifetime;
            if (Vector3.Distance(particle.Position, to) >= particleKillDistance) continue;

            particle.RemainingLifetime = -1;
            arrived++;
        }
        if (arrived > 0) OnParticleDeath?.Invoke(arrived);
    }
}

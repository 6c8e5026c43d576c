using System.Numerics;

namespace Engine;

/// <summary>Many small things that are born, fly and fade: dust, sparks, steam. Activating its object plays it.</summary>
[Unfinished("emits nothing")]
public sealed class ParticleSystem : Component
{
    public ParticleMain main = new();
    public ParticleEmission emission = new();
    public ParticleShape shape = new();
    public ParticleVelocity velocityOverLifetime = new();

    /// <summary>Multiplied with the start colour.</summary>
    public Gradient colourOverLifetime = Gradient.Between(Colour.White, Colour.White);

    /// <summary>Multiplied with the start size.</summary>
    public Curve sizeOverLifetime = Curve.Constant(1);

    /// <summary>Emits, or would if it had not run out yet.</summary>
    public bool IsPlaying { get; private set; }
    public bool IsStopped => !IsPlaying && ParticleCount == 0;
    public int ParticleCount { get; private set; }

    /// <summary>Something is still to be seen or to come, here or in a system below.</summary>
    public bool IsAliveWithChildren => IsPlaying || ParticleCount > 0;

    public void Play(bool withChildren = true) { }

    /// <summary>Ends the emission. What flies goes on, unless it is cleared.</summary>
    public void Stop(bool withChildren = true, bool clear = false) { }

    public void Emit(int count) { }

    /// <summary>Copies the living particles out, and gives their number.</summary>
    public int ReadParticles(Span<Particle> into) => 0;

    /// <summary>Puts them back in place of all living ones. One without time left is gone.</summary>
    public void WriteParticles(ReadOnlySpan<Particle> from) { }
}

public record struct Particle
{
    /// <summary>In the world or in the object's space, as the system simulates.</summary>
    public Vector3 Position;
    public Vector3 Velocity;
    public float RemainingLifetime;
    public float StartLifetime;
    public float StartSize;
    public Colour StartColour;
    public float Angle;
    public float Spin;
}

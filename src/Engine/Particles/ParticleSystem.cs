using System.Numerics;

namespace Engine;

/// <summary>Emits many small particles, such as dust, sparks or steam.</summary>
public sealed partial class ParticleSystem : Component
{
    const float gravityOfTheWorld = 9.81f;

    /// <summary>Whatever the content says.</summary>
    const int mostParticles = 100_000;

    public ParticleMain main = new();
    public ParticleEmission emission = new();
    public ParticleShape shape = new();
    public ParticleVelocity velocityOverLifetime = new();

    /// <summary>Multiplied with the start colour.</summary>
    public Gradient colourOverLifetime = Gradient.Between(Colour.White, Colour.White);

    /// <summary>Multiplied with the start size.</summary>
    public Curve sizeOverLifetime = Curve.Constant(1);

    Particle[] particles = [];
    int count;
    float time, owed;
    uint chance;

    /// <summary>True while it emits particles: until it is stopped, or until the end of a system that does not loop.</summary>
    public bool IsPlaying { get; private set; }
    public int ParticleCount => count;

    /// <summary>True while there are particles, or more will be emitted, here or in a system below.</summary>
    public bool IsAliveWithChildren
    {
        get
        {
            foreach (var system in Object.GetAllBelow<ParticleSystem>())
                if (system.IsPlaying || system.count > 0) return true;
            return false;
        }
    }

    public ReadOnlySpan<Particle> Particles => particles.AsSpan(0, count);

    public void Play(bool withChildren = true)
    {
        ForEach(withChildren, static system => system.Begin());
    }

    /// <summary>Stops emitting. Existing particles remain unless they are cleared.</summary>
    public void Stop(bool withChildren = true, bool clear = false)
    {
        ForEach(withChildren, system =>
        {
            system.IsPlaying = false;
            if (clear) system.count = 0;
        });
    }

    public void Emit(int number)
    {
        int most = Math.Min(main.maxParticles, mostParticles);
        for (int i = 0; i < number && count < most; i++)
        {
            if (count == particles.Length) Array.Resize(ref particles, Math.Min(Math.Max(32, count * 2), most));
            particles[count++] = Born();
        }
    }

    /// <summary>Copies the living particles and returns their number.</summary>
    public int ReadParticles(Span<Particle> into)
    {
        int read = Math.Min(count, into.Length);
        particles.AsSpan(0, read).CopyTo(into);
        return read;
    }

    /// <summary>Replaces all living particles. Those without remaining lifetime are dropped.</summary>
    public void WriteParticles(ReadOnlySpan<Particle> from)
    {
        if (from.Length > particles.Length) Array.Resize(ref particles, from.Length);
        count = 0;
        foreach (ref readonly var particle in from)
            if (particle.RemainingLifetime > 0) particles[count++] = particle;
    }

    protected internal override void OnCreated()
    {
        if (Object.Get<ParticleRenderer>() is null) Object.Add<ParticleRenderer>();
    }

    protected internal override void OnEnabled()
    {
        count = 0;
        IsPlaying = false;
        if (main.playsAtOnce) Begin();
    }

    protected internal override void OnDisabled()
    {
        IsPlaying = false;
        count = 0;
    }

    internal void Step(float delta)
    {
        delta *= main.simulationSpeed;
        if (delta <= 0 || !IsPlaying && count == 0) return;

        Move(delta);
        if (IsPlaying) GiveBirth(delta);
    }

    void Begin()
    {
        if (IsPlaying || !IsActive) return;

        IsPlaying = true;
        time = 0;
        owed = 0;
        if (chance == 0) chance = (uint)Id * 2654435761 | 1;
        if (!main.prewarm || !main.loop) return;

        const float step = 1 / 20f;
        for (float past = 0; past < main.duration; past += step) Step(step);
    }

    void GiveBirth(float delta)
    {
        float before = time;
        time += delta;
        foreach (var burst in emission.bursts)
            if (emission.enabled && burst.time >= before && burst.time < time) Emit(burst.count);
        if (emission.enabled)
        {
            owed += emission.rateOverTime * emission.rateMultiplier * delta;
            Emit((int)owed);
            owed -= (int)owed;
        }
        if (time < main.duration) return;

        if (main.loop) time -= main.duration;
        else IsPlaying = false;
    }

    void Move(float delta)
    {
        var fall = new Vector3(0, -gravityOfTheWorld * main.gravity * delta, 0);
        if (!main.inWorldSpace && main.gravity != 0) fall = Object.PointFromWorld(Object.Position + fall);
        bool isPushed = velocityOverLifetime.IsSet;
        int alive = 0;
        for (int i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.RemainingLifetime -= delta;
            if (particle.RemainingLifetime <= 0) continue;

            particle.Velocity += fall;
            particle.Position += (isPushed ? PushedVelocityOf(particle) : particle.Velocity) * delta;
            particle.Angle += particle.Spin * delta;
            particles[alive++] = particle;
        }
        count = alive;
    }

    /// <summary>Where a particle was so many seconds ago, for pictures between two steps.</summary>
    internal Vector3 PlaceBefore(in Particle particle, float seconds) =>
        particle.Position - (velocityOverLifetime.IsSet ? PushedVelocityOf(particle) : particle.Velocity) * (seconds * main.simulationSpeed);

    internal float AgeBefore(in Particle particle, float seconds) =>
        (particle with { RemainingLifetime = particle.RemainingLifetime + seconds * main.simulationSpeed }).Age;

    Vector3 PushedVelocityOf(in Particle particle) =>
        velocityOverLifetime.Add(particle.Velocity, main.inWorldSpace ? particle.Position - Object.Position : particle.Position, particle.Age);

    Particle Born()
    {
        var (place, direction) = shape.Birth(Object, Chance(), Chance(), Chance());
        float life = main.startLifetime.At(Chance()) * main.startLifetimeMultiplier;
        var velocity = direction * main.startSpeed.At(Chance());
        if (main.inWorldSpace) (place, velocity) = (Object.PointToWorld(place), Vector3.TransformNormal(velocity, Object.ToWorld));
        return new Particle
        {
            Position = place,
            Velocity = velocity,
            RemainingLifetime = life,
            StartLifetime = life,
            StartSize = main.startSize.At(Chance()),
            StartColour = main.startColour.At(Chance()),
            Angle = main.startAngle.At(Chance()),
            Spin = main.spin.At(Chance()),
        };
    }

    /// <summary>Uses its own random numbers, because the sequence of the game's shared ones must not depend on effects.</summary>
    float Chance()
    {
        chance ^= chance << 13;
        chance ^= chance >> 17;
        chance ^= chance << 5;
        return (chance >> 8) / 16777216f;
    }

    void ForEach(bool withChildren, Action<ParticleSystem> what)
    {
        if (!withChildren) what(this);
        else
            foreach (var system in Object.GetAllBelow<ParticleSystem>()) what(system);
    }
}

public record struct Particle
{
    /// <summary>In the world or relative to the object, depending on the system.</summary>
    public Vector3 Position;
    public Vector3 Velocity;
    public float RemainingLifetime;
    public float StartLifetime;
    public float StartSize;
    public Colour StartColour;

    /// <summary>In degrees, and in degrees per second.</summary>
    public float Angle;
    public float Spin;

    /// <summary>From 0 at the start to 1 at the end of its lifetime.</summary>
    public readonly float Age => StartLifetime > 0 ? Math.Clamp(1 - RemainingLifetime / StartLifetime, 0, 1) : 1;
}

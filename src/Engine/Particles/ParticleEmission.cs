namespace Engine;

[ContentRecord]
public sealed class ParticleEmission
{
    public bool enabled = true;

    /// <summary>Particles per second.</summary>
    public float rateOverTime = 10;
    public float rateMultiplier = 1;
    public List<ParticleBurst> bursts = [];
}

/// <summary>Emits many particles at once, at a time in each cycle.</summary>
[ContentRecord]
public sealed class ParticleBurst
{
    public float time;
    public int count;
}

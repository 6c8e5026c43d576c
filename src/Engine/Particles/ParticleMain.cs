namespace Engine;

[ContentRecord]
public sealed class ParticleMain
{
    /// <summary>Of one round of emission, in seconds.</summary>
    public float duration = 5;
    public bool loop = true;

    /// <summary>Plays whenever its object is activated, not only when it is told to.</summary>
    public bool playsAtOnce = true;

    /// <summary>Begins as if it had already played one round.</summary>
    public bool prewarm;
    public int maxParticles = 1000;
    public FromTo startLifetime = new(5);
    public float startLifetimeMultiplier = 1;
    public FromTo startSpeed = new(1);
    public FromTo startSize = new(0.2f);

    /// <summary>Degrees, and degrees per second.</summary>
    public FromTo startAngle = new(0);
    public FromTo spin = new(0);
    public ParticleColour startColour = new();
    public float simulationSpeed = 1;
    public float gravity;

    /// <summary>Particles stay behind when the object moves.</summary>
    public bool inWorldSpace;
}

/// <summary>One colour, any between two, or any of a gradient.</summary>
[ContentRecord]
public sealed class ParticleColour
{
    public Colour colour = Colour.White;
    public Colour? to;
    public Gradient? gradient;

    public Colour At(float share) => gradient?.At(share) ?? (to is { } other ? colour.Toward(other, share) : colour);
}

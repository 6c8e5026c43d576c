namespace Engine;

[ContentRecord]
public sealed class ParticleMain
{
    /// <summary>The length of one cycle in seconds.</summary>
    public float duration = 5;
    public bool loop = true;

    /// <summary>True if it starts whenever its object is activated.</summary>
    public bool playsAtOnce = true;

    /// <summary>True if it starts as if one cycle was already over.</summary>
    public bool prewarm;
    public int maxParticles = 1000;
    public FromTo startLifetime = new(5);
    public float startLifetimeMultiplier = 1;
    public FromTo startSpeed = new(1);
    public FromTo startSize = new(0.2f);

    /// <summary>In degrees, and in degrees per second.</summary>
    public FromTo startAngle = new(0);
    public FromTo spin = new(0);
    public ParticleColour startColour = new();
    public float simulationSpeed = 1;
    public float gravity;

    /// <summary>True if particles do not follow the object.</summary>
    public bool inWorldSpace;
}

/// <summary>One colour, a random one between two, or a random one of a gradient.</summary>
[ContentRecord]
public sealed class ParticleColour
{
    public Colour colour = Colour.White;
    public Colour? to;
    public Gradient? gradient;

    public Colour At(float share) => gradient?.At(share) ?? (to is { } other ? colour.Toward(other, share) : colour);
}

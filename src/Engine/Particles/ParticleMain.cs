namespace Engine;

[ContentRecord]
public sealed class ParticleMain
{
    /// <summary>Of one round of emission, in seconds.</summary>
    public float duration = 5;
    public bool loop = true;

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
}

[ContentRecord]
public sealed class ParticleEmission
{
    public bool enabled = true;

    /// <summary>Particles per second.</summary>
    public float rateOverTime = 10;
    public float rateMultiplier = 1;
    public List<ParticleBurst> bursts = [];
}

[ContentRecord]
public sealed class ParticleBurst
{
    public float time;
    public int count;
}

[ContentRecord]
public sealed class ParticleShape
{
    public ParticleShapeKind kind = ParticleShapeKind.Cone;

    /// <summary>Half the opening of a cone, in degrees.</summary>
    public float angle = 25;
    public float radius = 0.5f;

    /// <summary>Of a cone that is filled with births, or of a line.</summary>
    public float length;
    public System.Numerics.Vector3 box = System.Numerics.Vector3.One;

    /// <summary>Particles are born on its surface.</summary>
    [FromCode] public SkinnedRenderer? skinnedMesh;
}

public enum ParticleShapeKind { Point, Cone, Sphere, Circle, Box, SkinnedMesh }

[ContentRecord]
public sealed class ParticleVelocity
{
    public Curve x = new(), y = new(), z = new();

    /// <summary>Away from the middle of the system.</summary>
    public Curve radial = new();
    public Curve speed = Curve.Constant(1);
}

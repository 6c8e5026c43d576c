using System.Numerics;

namespace Engine;

/// <summary>Additional velocity that depends on the age of a particle.</summary>
[ContentRecord]
public sealed class ParticleVelocity
{
    public Curve x = new(), y = new(), z = new();

    /// <summary>Away from the centre of the system.</summary>
    public Curve radial = new();

    /// <summary>A factor for the whole velocity.</summary>
    public Curve speed = Curve.Constant(1);

    internal bool IsSet => x.keys.Count + y.keys.Count + z.keys.Count + radial.keys.Count > 0 || speed.keys is not [{ value: 1 }];

    internal Vector3 Add(Vector3 velocity, Vector3 fromMiddle, float age) =>
        (velocity + new Vector3(x.At(age), y.At(age), z.At(age)) + fromMiddle.Normalised() * radial.At(age)) * speed.At(age);
}

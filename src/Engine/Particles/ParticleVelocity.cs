using System.Numerics;

namespace Engine;

/// <summary>What is added to the particles' own speed as they grow older.</summary>
[ContentRecord]
public sealed class ParticleVelocity
{
    public Curve x = new(), y = new(), z = new();

    /// <summary>Away from the middle of the system.</summary>
    public Curve radial = new();

    /// <summary>Multiplies all of it.</summary>
    public Curve speed = Curve.Constant(1);

    internal bool IsSet => x.keys.Count + y.keys.Count + z.keys.Count + radial.keys.Count > 0 || speed.keys is not [{ value: 1 }];

    internal Vector3 Add(Vector3 velocity, Vector3 fromMiddle, float age) =>
        (velocity + new Vector3(x.At(age), y.At(age), z.At(age)) + fromMiddle.Normalised() * radial.At(age)) * speed.At(age);
}

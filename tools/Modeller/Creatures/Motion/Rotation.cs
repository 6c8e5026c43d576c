namespace Modeller.Creatures;

static class Rotation
{
    public const float Degrees = 180 / MathF.PI;

    public static Quaternion Pitch(float degrees) => Turn.By(new(degrees, 0, 0));

    /// <summary>The shortest turn from one direction to another.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        (from, to) = (from / from.Length(), to / to.Length());
        float same = 1 + Vector3.Dot(from, to);
        return same < 1e-4f ? Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI) : Quaternion.Normalize(new(Vector3.Cross(from, to), same));
    }

    /// <summary>Only the part of a rotation that turns left or right.</summary>
    public static Quaternion Level(Quaternion rotation)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        return Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(forward.X, forward.Z));
    }
}

using System.Numerics;

namespace Engine;

/// <summary>Position, rotation and lens of a camera: field of view, near, far and orthographic size.</summary>
readonly record struct CameraPose(Vector3 Position, Quaternion Rotation, Vector4 Lens)
{
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public static CameraPose Of(SceneObject place, Lens lens) =>
        new(place.Position, place.Rotation, new(lens.fieldOfView, lens.near, lens.far, lens.orthographicSize));

    public CameraPose Toward(CameraPose other, float share) =>
        new(Vector3.Lerp(Position, other.Position, share), Quaternion.Slerp(Rotation, other.Rotation, share), Vector4.Lerp(Lens, other.Lens, share));
}

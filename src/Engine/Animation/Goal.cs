using System.Numerics;

namespace Engine;

public enum Limb { LeftHand, RightHand, LeftFoot, RightFoot }

/// <summary>A point in world space that a hand or foot reaches for. It has to be set in every update.</summary>
public sealed class Goal
{
    public Vector3 Position { get; set; }
    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    /// <summary>0 to 1.</summary>
    public float PositionWeight { get; set; }
    public float RotationWeight { get; set; }

    /// <summary>Sets the position of an object as the goal. Null clears the goal.</summary>
    public void Set(SceneObject? target, float weight = 1)
    {
        PositionWeight = RotationWeight = target is null ? 0 : weight;
        if (target is not null) (Position, Rotation) = (target.Position, target.Rotation);
    }

    internal void Clear() => PositionWeight = RotationWeight = 0;
}

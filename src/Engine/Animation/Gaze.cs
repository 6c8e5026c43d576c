using System.Numerics;

namespace Engine;

/// <summary>Turns neck and head sideways to a target. Their pitch stays as in the clips.</summary>
sealed class Gaze
{
    const float mostDegrees = 65, behindDegrees = 130, turnRate = 4, still = 0.1f;

    /// <summary>The current angle in degrees; positive to the right.</summary>
    float turned;

    public bool IsIdle => MathF.Abs(turned) < still;

    public void Step(Pose pose, SceneObject? target, SceneObject model, float delta)
    {
        var neck = pose.Model.NeckNodes;
        if (neck.Length == 0) return;

        turned = Numbers.Lerp(turned, target is null ? 0 : Wanted(model.PointFromWorld(target.Position) - pose[neck[^1]].Position), delta * turnRate);
        pose.Bend(neck, turned);
    }

    static float Wanted(Vector3 way)
    {
        float angle = MathF.Atan2(way.X, way.Z) * 180 / MathF.PI;
        return MathF.Abs(angle) > behindDegrees ? 0 : Math.Clamp(angle, -mostDegrees, mostDegrees);
    }
}

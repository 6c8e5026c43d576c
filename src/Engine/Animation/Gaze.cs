using System.Numerics;

namespace Engine;

/// <summary>Turns neck and head to the side on which somebody is. Up and down they move as the clips have it.</summary>
sealed class Gaze
{
    const float widest = 65, behind = 130, swiftness = 4, still = 0.1f;

    /// <summary>Degrees to the right.</summary>
    float turned;

    public bool IsIdle => MathF.Abs(turned) < still;

    public void Step(Pose pose, SceneObject? target, SceneObject model, float delta)
    {
        var neck = pose.Model.NeckNodes;
        if (neck.Length == 0) return;

        turned = Numbers.Lerp(turned, target is null ? 0 : Wanted(model.PointFromWorld(target.Position) - pose[neck[^1]].Position), delta * swiftness);
        pose.Bend(neck, turned);
    }

    static float Wanted(Vector3 way)
    {
        float angle = MathF.Atan2(way.X, way.Z) * 180 / MathF.PI;
        return MathF.Abs(angle) > behind ? 0 : Math.Clamp(angle, -widest, widest);
    }
}
